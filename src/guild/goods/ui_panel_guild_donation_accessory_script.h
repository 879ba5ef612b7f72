// The player picks what the guild's heroes shall carry from now on.
#pragma once

#include <functional>

#include "data/reward_item.h"
#include "engine/ui/tween.h"
#include "guild/goods/guild_inven_lists.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildDonationAccessoryScript : public HVUIPanelInterface
{
public:
    using ItemDataDelegate = std::function<void(const s_RewardItemData&)>;
    ItemDataDelegate UIPopupWareCallback; // told what the player has given

    void StartGuildDonationAccessoryScript();

    void on_create() override;

    static void describe(Class<UIPanelGuildDonationAccessoryScript>);

private:
    void ItemListEdit();
    void ItemClick(int accessory);
    void SellBtnClick();

    int selectItemIndex = 0; // 0: none
    Ref<GuildAccessoryList> itemGroup;
    Ref<Object> emptyText;
    Ref<PositionTween> main, sub; // the list, and what slides out of it
    Ref<Label> subTitle, accessoryCombatPoint;
    Ref<Sprite> accessoryIcon, iconBack;
};

} // namespace quillhaven
