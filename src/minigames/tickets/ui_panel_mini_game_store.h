// Sells for clovers what helps in a play. Who has too few clovers can buy the rest of them for cash.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class UIPanelMiniGameStore;

class MiniGameStoreItem : public Component
{
public:
    void SetItem(const s_MiniGameItem&, const Ref<UIPanelMiniGameStore>&);

    static void describe(Class<MiniGameStoreItem>);

private:
    void ItemClick();
    void CashPopUpOk(int clovers, int cash);

    s_MiniGameItem gItemData;
    Ref<UIPanelMiniGameStore> gStorePanel;
    Ref<Label> gItemNameLabel, gItemDesLabel, gItemHaveLabel, gItemPriceLabel;
    Ref<Sprite> gItemTex;
};

class MiniGameStoreItems : public VKScroll
{
public:
    static void describe(Class<MiniGameStoreItems> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;
};

class UIPanelMiniGameStore : public HVUIPanelInterface
{
public:
    void StartUI(); // with gCurrentMiniItemList
    void UpdateClover();
    int CloverCount() const { return gCloverCount; }

    void ExitBtnClick() override;

    static void describe(Class<UIPanelMiniGameStore>);

private:
    Sequence SetData(); // once it is known what clovers cost

    Ref<Label> gCloverLabel;
    Ref<MiniGameStoreItems> gWrapContent;
    int gCloverCount = 0;
    Running filling;
};

} // namespace quillhaven
