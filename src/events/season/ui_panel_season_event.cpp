/*
 * Shows the season's event: its steps and rewards, the guest and how far the wish is met, the
 * product and the time left. StartSeasonEvent draws through ShowSeason and then presses the new
 * stamps. ShowSeason keeps what it drew in shownStep and shownRewards; on_update compares them
 * with the manager's data and draws again when either differs. PressNewStamps reads shownStep too,
 * so it has to come after ShowSeason.
 */
#include "events/season/ui_panel_season_event.h"

#include <algorithm>

#include "engine/preferences.h"
#include "events/ranks/event_rank_screens.h"
#include "events/season/event_picture.h"
#include "events/season/event_requests.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "events/season/ui_panel_season_event_help.h"
#include "production/storehouse/material_tables.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "town/people/citizen_manager.h"
#include "town/people/visitor_tables.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

namespace
{

// Looked up anew at each call and returned by value, so ShowGuest works on one snapshot of grade
// and count.
s_VipData GuestOfSeason()
{
    return CitizenManager::Instance()->GetVipDataByIndex(
        SeasonEventManager::Instance()->CurrentSeasonEventData.fieldCharacter);
}

} // namespace

const GameScreen<UIPanelSeasonEvent> seasonEventScreen{e_UiPanel_SeasonEvent, "UIPanelEvent"};

void UIPanelSeasonEvent::describe(Class<UIPanelSeasonEvent> c)
{
    using T = UIPanelSeasonEvent;
    c.fields<&T::steps, &T::titleLabel, &T::mentLabel, &T::countLabel, &T::timeLabel, &T::backTexture, &T::guestTexture,
             &T::productTexture, &T::guestGauge, &T::rankPointLabel, &T::productBtn>();
    c.click("exitBtn", &T::ExitBtnClick).click("helpBtn", &T::HelpBtnClick);
    c.click("productBtn", &T::ProductBtnClick).click("rankBtn", &T::RankBtnClick);
}

void UIPanelSeasonEvent::StartSeasonEvent()
{
    const auto events = SeasonEventManager::Instance();
    const s_SeasonEvent_UIInfo* season = events->GetCurrentSeasonEventUIInfo();
    // Without a season there is nothing to draw. A panel that has shown nothing yet keeps
    // shownStep at 0, and on_update then leaves it alone.
    if (!season)
        return Close();
    ShowSeason(*season, events->CurrentEventStep, events->acquiredRewardList);
    // Pressed only on opening. A step reached while the panel is open is redrawn by on_update, and
    // its stamp waits for the next StartSeasonEvent.
    PressNewStamps();
}

void UIPanelSeasonEvent::StartTestSeasonEvent(int eventIndex, int step)
{
    const s_SeasonEvent_UIInfo& season = eventUIData.find(eventIndex);
    const int last = int(season.stepInfo.size());
    // With steps 1 to 5 in stepInfo, step 3 stays 3, while 0 or 9 becomes 5. The empty list means
    // that no reward waits, so the steps before it appear as Paid.
    ShowSeason(season, season.stepInfo.contains(step) ? step : last, {});
}

void UIPanelSeasonEvent::on_update()
{
    const auto events = SeasonEventManager::Instance();
    // Zero means that ShowSeason has not run. The step alone is not enough to compare, since the
    // list of waiting rewards can change while the step stays the same.
    if (shownStep == 0 || (shownStep == events->CurrentEventStep && shownRewards == events->acquiredRewardList))
        return;
    if (const s_SeasonEvent_UIInfo* season = events->GetCurrentSeasonEventUIInfo())
        ShowSeason(*season, events->CurrentEventStep, events->acquiredRewardList);
}

void UIPanelSeasonEvent::ShowSeason(const s_SeasonEvent_UIInfo& season, int step, const std::vector<int>& unpaid)
{
    using enum SeasonEventStep::State;
    // These two are what on_update measures the manager's data against. Left unset, they would
    // make every update draw again.
    shownStep = step;
    shownRewards = unpaid;
    titleLabel->text = season.title;
    backTexture->texture = EventPicture(season.back_main, season.folder);
    for (int number = 1; const auto& shown : steps)
    {
        const bool isWaiting = std::ranges::count(unpaid, number) > 0;
        // The layout may hold more step widgets than this season has steps; the surplus ones are
        // hidden.
        shown->object().setActive(season.stepInfo.contains(number));
        shown->onRewardClick = [this](int won) { TakeReward(won); };
        // The order of the tests matters: a waiting reward counts only for steps already passed.
        // With step 3 and unpaid {1}, step 1 is Won, 2 is Paid, 3 is UnderWay and 4 is ToCome.
        shown->ShowStep(season, number, number > step ? ToCome : number == step ? UnderWay : isWaiting ? Won : Paid);
        ++number;
    }
    ShowGuest();
    ShowWays();
}

// What they wish for, and how often they were served. After the last reward each wish brings rank points.
void UIPanelSeasonEvent::ShowGuest()
{
    constexpr int rankPoints = 64403, allIsWon = 64404, wish = 64417;
    const auto events = SeasonEventManager::Instance();
    const s_VipData guest = GuestOfSeason();
    const s_VipInfoData& kind = vipInfoDataList.find(guest.vip_index);
    const s_Material& product = materialAllData.find(events->GetCurrentSeasonEventProductInfo().mtrl_index);
    // Steps count from 1, so with five rewards step 5 is still under way and only step 6 means
    // that all are won.
    const bool isAllWon = size_t(events->CurrentEventStep) > events->CurrentSeasonEventData.rewardData.size();
    guestTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, kind.char_img);
    mentLabel->text = isAllWon ? Text(allIsWon) : Text(wish, kind.name, product.name);
    guestGauge->object().setActive(!isAllWon);
    rankPointLabel->object().setActive(isAllWon);
    rankPointLabel->text = Text(rankPoints, events->CurrentSeasonRankPoint);

    // Grades count from 1 and the table from 0: grade 1 reads entry 0, grade 0 does as well, and a
    // grade beyond the table reads the last entry.
    const size_t grade = size_t(std::clamp(guest.vip_grade - 1, 0, s_VipInfoData::grades - 1));
    const int wanted = kind.grade_data[grade].up_count;
    guestGauge->setValue(shareOf(guest.vip_get_count, wanted));
    countLabel->object().setActive(!isAllWon);
    countLabel->text = std::to_string(guest.vip_get_count) + "/" + std::to_string(wanted);
}

void UIPanelSeasonEvent::ShowWays()
{
    const auto events = SeasonEventManager::Instance();
    const int product = events->GetCurrentSeasonEventProductInfo().mtrl_index;
    // A material index of 0 is taken as no product, and the button goes away.
    productBtn->setActive(product != 0);
    productTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM,
                                                                                    materialAllData.find(product).icon);
    timeLabel->CountTo(events->CurrentEventEnd, IntSecondToTimeStringForBp);
}

// Each step's stamp comes down once; the device remembers which did.
void UIPanelSeasonEvent::PressNewStamps()
{
    constexpr auto season = "SeasonEventAniIndex", step = "SeasonEventAniStepIndex";
    // The season is recognised by its end in whole hours, so a shift within the same hour does not
    // bring the old stamps down again.
    const int now = int(SeasonEventManager::Instance()->CurrentEventEnd.ticks / Duration(1h).ticks);
    // For another season the remembered step is worthless, and counting starts from 0.
    const int pressed = preferences().number(season) == now ? preferences().number(step) : 0;
    // With pressed 2 and shownStep 5, the stamps of steps 3 and 4 come down; step 5 is still under
    // way. The second test stops at the last widget if the season has more steps than the layout.
    for (int number = pressed + 1; number < shownStep && size_t(number) <= steps.size(); ++number)
        steps[size_t(number - 1)]->PressStamp();
    // The two numbers belong together: the step is believed only while the season stored beside it
    // matches.
    preferences().set(season, now);
    preferences().set(step, shownStep - 1);
}

// Only sends the request and changes nothing on the screen. The step is drawn anew once on_update
// finds the manager's list changed.
void UIPanelSeasonEvent::TakeReward(int step)
{
    DBSend_EventReward(EventType::Season, SeasonEventManager::Instance()->CurrentEventIndex, step, 0, 0);
}

// --- Where it leads

void UIPanelSeasonEvent::ProductBtnClick()
{
    PlayClick();
    const int workshop = SeasonEventManager::Instance()->GetCurrentSeasonEventProductInfo().bulding_index;
    UiManager::Instance()->CloseUiPanelGameObj(object());
    QuestManager::Instance()->MissionLink(int(eMissionLink::BUILDING_SHOP_INDEX), 0, workshop);
}

// Unlike ProductBtnClick, this leaves the panel open while the ranks are shown.
void UIPanelSeasonEvent::RankBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelEventRank>()->StartEventRank(EventType::Season,
                                                   SeasonEventManager::Instance()->CurrentEventIndex);
}

void UIPanelSeasonEvent::HelpBtnClick()
{
    PlayClick();
    if (const s_SeasonEvent_UIInfo* season = SeasonEventManager::Instance()->GetCurrentSeasonEventUIInfo())
        OpenScreen<UIPanelSeasonEventHelp>()->StartSeasonEventHelp(*season, 0);
}

} // namespace quillhaven
