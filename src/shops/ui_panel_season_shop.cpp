/*
 * Sells items in tabs, where a tab appears only while it has something on sale. A tap on the
 * building opens the panel, and ArrangeTaps collects the tabs that ItemsOf finds not empty.
 * ShowTap then fills the list, the material count and the time left for one of them. ItemsOf is
 * asked anew each time, so times and purchase limits are checked again whenever a tab is shown or
 * Refresh is called. Place numbers refer to the collected list and to the toggles alike, so both
 * must be in the same order.
 */
#include "shops/ui_panel_season_shop.h"

#include <algorithm>

#include "buildings/ui_building_time.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "rewards/reward_icons.h"
#include "shops/season_shop_requests.h"
#include "shops/season_shop_tables.h"
#include "town/units/material_requests.h"
#include "town/views/unit_taps.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

const GameScreen<UIPanelSeasonShop> seasonShopScreen{e_UiPanel_SeasonShop, "UIPanelSeasonShop"};

const UnitTaps seasonShopTaps{{FIELD_SEASON_SHOP, [](const FieldUnitPtr& shop) {
                                   const auto events = SeasonEventManager::Instance();
                                   // Brings OperEventIsOpen up to date before the next line reads
                                   // it.
                                   events->CheckOperEvent();
                                   if (!events->OperEventIsOpen && !QuestManager::Instance()->IsActiveTimeAttack())
                                       return UIBuildingTime::StartUnitInfo(shop); // it has nothing to sell
                                   OpenScreen<UIPanelSeasonShop>()->StartSeasonShop();
                               }}};

namespace
{

bool IsOfTimeAttack(e_SeasonShopType tab)
{
    // Relies on the order of the enum: C and whatever stands before it belong to the time attack.
    return tab <= e_SeasonShopType::C;
}

bool IsOnSale(const s_SeasonShopData& item)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    // Type 0 has no time limits. Otherwise the start belongs to the time on sale and the end does
    // not.
    const bool isInTime = item._type == 0 || (item._startTime <= now && now < item._endTime);
    // A count of 0 means no limit. With a count of 3, an item is still on sale after two purchases
    // and gone after the third.
    return isInTime && (item._count == 0 || TimesBoughtInSeasonShop(item._index) < item._count);
}

std::vector<s_SeasonShopData> ItemsOf(const s_SeasonShopTapData& tab)
{
    // These are copies, so the material written into a price below does not change the shared
    // table.
    std::vector<s_SeasonShopData> items;
    // An empty list is enough to hide the tab, as ArrangeTaps leaves out tabs without items.
    if (IsOfTimeAttack(tab._index) && !QuestManager::Instance()->IsActiveTimeAttack())
        return items;
    for (const s_SeasonShopData& item : _SeasonShopDataList)
        if (item._category == tab._index && IsOnSale(item))
            items.push_back(item);
    // Each fair has a material of its own.
    if (tab._index == e_SeasonShopType::D)
        for (s_SeasonShopData& item : items)
            if (item._price.reward_kind == e_RewardType::Mater)
                item._price.reward_value = tab._mtrl;
    // Stable, so items with the same _sort keep their order from the table.
    std::ranges::stable_sort(items, {}, &s_SeasonShopData::_sort);
    return items;
}

} // namespace

void UIPanelSeasonShop::describe(Class<UIPanelSeasonShop> c)
{
    using T = UIPanelSeasonShop;
    c.fields<&T::gTaps, &T::gScroll, &T::gMtrlObj, &T::gTimeObj, &T::gMtrlTexture, &T::gMtrlCount, &T::gTimeLabel>();
    c.click("exitBtn", &T::ExitBtnClick);
    for (const char* tab : {"Tap1", "Tap2", "Tap3", "Tap4", "Tap5", "Tap6", "Tap7", "Tap8", "Tap9"})
        c.click(tab, &T::TapClick);
}

void UIPanelSeasonShop::StartSeasonShop()
{
    Clear_Mtrl_list();
    // The shop can be opened without a main screen, hence the test.
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UiPanelAlpha(0, false);
    ArrangeTaps();
}

void UIPanelSeasonShop::ArrangeTaps()
{
    const auto quests = QuestManager::Instance();
    const auto events = SeasonEventManager::Instance();
    events->CheckOperEvent();
    // The fair's tab must be added or taken away before the tabs are copied below, or the list
    // would show the former state.
    events->OperEventIsOpen ? quests->AddSeasonShopTab() : quests->SubSeasonShopTab();

    _CurrentSeasonShopTapDataList.clear();
    std::ranges::copy_if(quests->SeasonShopTabs(), std::back_inserter(_CurrentSeasonShopTapDataList),
                         [](const s_SeasonShopTapData& tab) { return !ItemsOf(tab).empty(); });
    for (size_t i = 0; i < gTaps.size(); ++i)
    {
        // Toggles beyond the last tab are hidden: with four tabs, places 0 to 3 are shown and the
        // rest are switched off.
        const bool isShown = i < _CurrentSeasonShopTapDataList.size();
        gTaps[i]->object().setActive(isShown);
        if (isShown)
            gTaps[i]->object().child("Caption")->get<Label>()->text = _CurrentSeasonShopTapDataList[i]._name;
    }
    const bool isOpen = !_CurrentSeasonShopTapDataList.empty();
    gMtrlObj->setActive(isOpen);
    // Off until ShowTap finds that the tab has an end time; with no tabs at all it stays off.
    gTimeObj->setActive(false);
    if (isOpen)
        ShowTap(0);
    else
        gScroll->SeasonShopScrollSet({});
}

void UIPanelSeasonShop::TapClick()
{
    // The place of the first toggle that is on, which is also the place of its tab in the list.
    const auto chosen = size_t(std::ranges::find_if(gTaps, &Toggle::value) - gTaps.begin());
    if (chosen == buttonValue)
        return;
    PlayClick();
    ShowTap(chosen);
}

void UIPanelSeasonShop::ShowTap(size_t place)
{
    // Needs a place within the list, as at() throws for others.
    const s_SeasonShopTapData& tab = _CurrentSeasonShopTapDataList.at(place);
    buttonValue = place;
    gTaps[place]->setValue(true);
    gMtrlCount->text = toText(MaterialInvenCountByIndex(tab._mtrl));
    IconTextureSetByRewardDate(gMtrlTexture, {.reward_kind = e_RewardType::Mater, .reward_value = tab._mtrl});
    gScroll->SeasonShopScrollSet(ItemsOf(tab));
    ShowTimeLeft(tab._index);
}

void UIPanelSeasonShop::ShowTimeLeft(e_SeasonShopType tab)
{
    // The fair counts down to the end of its event and the time attack tabs to the end of theirs.
    // Other tabs show no time.
    const bool isOfEvent = tab == e_SeasonShopType::D;
    gTimeObj->setActive(isOfEvent || IsOfTimeAttack(tab));
    if (!gTimeObj->activeSelf())
        return;
    gTimeLabel->CountTo(isOfEvent ? SeasonEventManager::Instance()->OperEvnetData._endTime
                                  : QuestManager::Instance()->_timeAttackSeasonData._endTime,
                        InTwoUnits);
    gTimeLabel->onEnd = {callOf(this, &UIPanelSeasonShop::TimeIsOver)};
}

// Its tab goes when the shop opens again.
void UIPanelSeasonShop::TimeIsOver()
{
    // Hides only the time. The list stays as it is until something calls Refresh or opens the shop
    // again.
    gTimeObj->setActive(false);
}

void UIPanelSeasonShop::Refresh()
{
    // Stays on the same tab while it still has items. If it has sold out, or there were no tabs,
    // the tabs are collected again and the first is shown.
    if (buttonValue < _CurrentSeasonShopTapDataList.size() &&
        !ItemsOf(_CurrentSeasonShopTapDataList[buttonValue]).empty())
        return ShowTap(buttonValue);
    ArrangeTaps();
}

} // namespace quillhaven
