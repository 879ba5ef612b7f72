// The guild's storehouse: what members have put in, and whoever needs it takes out.
#pragma once

#include "engine/ui/toggle.h"
#include "guild/goods/guild_inven_lists.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PendingAnswer;

// Stands beside a good: how much of it the player takes.
class HVToolTipPrefabScript : public Component
{
public:
    std::function<void(const s_RewardItemData&)> ToolTipCallback;

    void StartHVToolTip(const Object& cell, const s_RewardItemData& line);

    static void describe(Class<HVToolTipPrefabScript>);

private:
    void SellMtrlCountPlus();
    void SellMtrlCountMinus();
    void OKBtnClick();
    void ShowCount(int count);

    s_RewardItemData itemData;
    int itemSelectValue = 0;
    vec3 gap{0, 0, 0}; // to the right of the cell
    Ref<Sprite> wareToolTipBack;
    Ref<TextureView> itemTexture;
    Ref<Label> countLabel, nameLabel;
    Ref<Button> plusBtn, minusBtn;
};

class UIPanelGuildInvenScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildInven();

    void on_create() override;

    static void describe(Class<UIPanelGuildInvenScript>);

private:
    void SelectToggle(int tab);
    void ShowGoods();
    Sequence ShowGoodsAfter(PendingAnswer);
    void SetBottomLabel();
    void HideToolTip() { hvToolTip->object().setActive(false); }
    void Take(const s_RewardItemData&);
    void Donate();
    void UIPopupWareCallback(const s_RewardItemData&);

    int seleteToggleIndex = 0;
    std::vector<Ref<Toggle>> toggleGroup;
    Ref<GuildMaterialList> materials;
    Ref<GuildAccessoryList> accessories;
    Ref<HVToolTipPrefabScript> hvToolTip;
    Ref<Label> bottomLabel;
    Ref<Object> materialView, accessoryView, emptyText;
};

} // namespace quillhaven
