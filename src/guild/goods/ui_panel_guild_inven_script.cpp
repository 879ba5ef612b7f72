#include "guild/goods/ui_panel_guild_inven_script.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/goods/goods_requests.h"
#include "guild/goods/ui_panel_guild_donation_accessory_script.h"
#include "guild/hv_guild_manager.h"
#include "production/storehouse/material_tables.h"
#include "production/storehouse/ui_popup_ware.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildInvenScript> guildInvenScreen{e_UiPanel_GuildInven, "UIPanelGuildInven", {.z = -500}};
const LayoutClasses guildInvenToolTipClass{classOf<HVToolTipPrefabScript>};

namespace
{

constexpr int accessoryTab = 4;

int PiecesStored()
{
    int pieces = 0;
    for (const s_RewardItemData& line : HVGuildManager::Instance()->guildInvenMaterialAllData)
        pieces += line.reward_amount;
    return pieces;
}

int MostStored()
{
    const auto level = size_t(std::max(HVGuildManager::Instance()->userGuildData.guildLevel, 1));
    return GameGuildData().guildNowlevelData.at(level - 1).wareHouseMax;
}

} // namespace

// --- The tooltip

void HVToolTipPrefabScript::describe(Class<HVToolTipPrefabScript> c)
{
    using T = HVToolTipPrefabScript;
    c.fields<&T::gap, &T::wareToolTipBack, &T::itemTexture, &T::countLabel, &T::nameLabel, &T::plusBtn, &T::minusBtn>();
    c.click("plusBtn", &T::SellMtrlCountPlus).click("minusBtn", &T::SellMtrlCountMinus);
    c.click("okBtn", &T::OKBtnClick);
}

void HVToolTipPrefabScript::StartHVToolTip(const Object& cell, const s_RewardItemData& line)
{
    itemData = line;
    IconTextureSetByRewardDate(itemTexture, line);
    nameLabel->text = materialAllData.find(line.reward_value).name;
    ShowCount(1);
    const bool isOnLeft = cell.position().x < 0; // there is more room on the other side
    wareToolTipBack->object().setScale({isOnLeft ? -1 : 1, 1, 1});
    object().setActive(true);
    object().setWorldPosition(cell.worldPosition());
    object().setPosition(object().position() + (isOnLeft ? gap : vec3(-gap.x, gap.y, gap.z)));
}

void HVToolTipPrefabScript::ShowCount(int count)
{
    itemSelectValue = count;
    countLabel->text = CountText(count);
    plusBtn->setEnabled(count < itemData.reward_amount);
    minusBtn->setEnabled(count > 1);
}

void HVToolTipPrefabScript::SellMtrlCountPlus()
{
    PlayClick();
    ShowCount(itemSelectValue + 1);
}

void HVToolTipPrefabScript::SellMtrlCountMinus()
{
    PlayClick();
    ShowCount(itemSelectValue - 1);
}

void HVToolTipPrefabScript::OKBtnClick()
{
    object().setActive(false);
    itemData.reward_amount = itemSelectValue;
    ToolTipCallback(itemData);
}

// --- The screen

void UIPanelGuildInvenScript::describe(Class<UIPanelGuildInvenScript> c)
{
    using T = UIPanelGuildInvenScript;
    c.field<&T::toggleGroup>(5);
    c.fields<&T::materials, &T::accessories, &T::hvToolTip, &T::bottomLabel, &T::materialView, &T::accessoryView,
             &T::emptyText>();
    c.click("exitBtn", &T::ExitBtnClick).click("donateBtn", &T::Donate).click("Window", &T::HideToolTip);
}

void UIPanelGuildInvenScript::on_create()
{
    for (size_t tab = 0; tab < toggleGroup.size(); ++tab)
        toggleGroup[tab]->onChange = {[this, tab] {
            if (toggleGroup[tab]->value())
                SelectToggle(int(tab));
        }};
    materials->onMove = callOf(this, &UIPanelGuildInvenScript::HideToolTip);
    materials->onClick = [this](GuildInvenMaterialPrefabScript& item) {
        HVSoundManager::Instance()->StartSound(137);
        hvToolTip->StartHVToolTip(item.object(), item.itemData);
    };
    hvToolTip->ToolTipCallback = callOf(this, &UIPanelGuildInvenScript::Take);
    accessories->onTake = [this](int accessory) {
        Take({.reward_kind = e_RewardType::Accessory, .reward_value = accessory, .reward_amount = 1});
    };
}

void UIPanelGuildInvenScript::StartUIPanelGuildInven()
{
    toggleGroup.front()->setValue(true);
    SelectToggle(0);
}

void UIPanelGuildInvenScript::SelectToggle(int tab)
{
    PlayClick();
    seleteToggleIndex = tab;
    ShowGoods();
}

Sequence UIPanelGuildInvenScript::ShowGoodsAfter(PendingAnswer agreement)
{
    co_await agreement;
    ShowGoods();
}

void UIPanelGuildInvenScript::ShowGoods()
{
    auto lines = HVGuildManager::Instance()->GetInvenDataByToggleIndex(seleteToggleIndex);
    const bool areAccessories = seleteToggleIndex == accessoryTab;
    HideToolTip();
    emptyText->setActive(lines.empty());
    materialView->setActive(!areAccessories);
    accessoryView->setActive(areAccessories);
    if (areAccessories)
    {
        std::vector<int> each;
        for (const s_RewardItemData& line : lines)
            each.insert(each.end(), size_t(line.reward_amount), line.reward_value);
        accessories->Show(std::move(each));
    }
    else
        materials->Show(std::move(lines));
    SetBottomLabel();
}

void UIPanelGuildInvenScript::SetBottomLabel()
{
    bottomLabel->text = formatText("{0}/{1}", PiecesStored(), MostStored());
}

void UIPanelGuildInvenScript::Take(const s_RewardItemData& item)
{
    start(ShowGoodsAfter(DBSend_GetGuildWareHouseItem(item)));
    HVGuildManager::Instance()->GuildInvenGetItem(item);
}

void UIPanelGuildInvenScript::Donate()
{
    constexpr int isFull = 42318;
    const auto given = callOf(this, &UIPanelGuildInvenScript::UIPopupWareCallback);
    const int room = MostStored() - PiecesStored();
    PlayClick();
    HideToolTip();
    if (room <= 0)
        return ShowMessage(Text(isFull));
    if (seleteToggleIndex == accessoryTab)
    {
        const auto screen = OpenScreen<UIPanelGuildDonationAccessoryScript>();
        screen->StartGuildDonationAccessoryScript();
        screen->UIPopupWareCallback = given;
        return;
    }
    const auto popup = OpenScreen<UIPopupWare>();
    popup->object().setPosition({0, 0, -1000});
    popup->StartGuildUIPopupWare(room);
    popup->UIPopupWareCallback = given;
}

void UIPanelGuildInvenScript::UIPopupWareCallback(const s_RewardItemData& item)
{
    start(ShowGoodsAfter(DBSend_PutGuildWareHouseItem(item)));
    HVGuildManager::Instance()->AddGuildInvenItem(item);
    if (PiecesStored() >= MostStored()) // or they would go on giving there
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_GuildDonationAccessory);
}

} // namespace quillhaven
