#include "events/season/event_popups.h"

#include <algorithm>

#include "engine/layout.h"
#include "events/season/event_picture.h"
#include "events/season/main_season_event_shortcut_script.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "minigames/mini_game_event_tables.h"
#include "rewards/reward_icons.h"
#include "town/units/unit_requests.h"
#include "town/units/unit_tables.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Whatever else is due waits until the player has left it.
void Enter(FIELD_UNIT_TYPE building)
{
    if (building != FIELD_NONE)
        GoToEventBuilding(building);
    SeasonEventManager::Instance()->CheckBeforeEventReward();
}

// How often the town has seen the festival in this season. They come every four weeks, for seven days.
int TimesBefore(Instant festival)
{
    constexpr Duration apart = 28 * 24h, seen = 5 * 24h; // who comes later has hardly met the guest
    const DateTime day = toDateTime(festival);
    const int month = day.month - day.month % 3; // in which the season has begun
    const Instant season = *toInstant({month > 0 ? day.year : day.year - 1, month > 0 ? month : 12, 1});
    const Instant since = std::max(season, UserDataManager::Instance()->CreateCharDate - seen);
    return int((festival - since).ticks / apart.ticks);
}

FestivalGreeting GreetingOf(const s_SeasonEvent_UIInfo& festival, Instant start)
{
    const auto returns = festivalReturns.findAll(festival.index);
    const size_t turn = size_t(TimesBefore(start)) % (returns.size() + 1);
    return turn > 0 ? *returns[turn - 1] : FestivalGreeting{festival.index, festival.startDesc, festival.startConvNum};
}

} // namespace

const GameScreen<UIPanelPopupEventStart> eventStartScreen{e_UiPanel_EventStart, "UIPanelPopupEventStart"};
const GameScreen<UIPanelPopupEventAttend> eventAttendScreen{e_UiPanel_EventAttend, "UIPanelPopupEventAttend"};
const GameScreen<UIPanelEventPopupScriptBack> eventPopupScreen{e_UiPanel_EventPopup, "UIPanelEventPopup"};

void EventGreeting::describe(Class<EventGreeting> c)
{
    using T = EventGreeting;
    c.fields<&T::titleLabel, &T::descLabel, &T::eventTexture>();
    c.click("exitBtn", &T::ExitBtnClick).click("okBtn", &T::OkBtnClick);
}

void EventGreeting::Show(const std::string& title, const std::string& text, const TexturePtr& picture)
{
    titleLabel->text = title;
    descLabel->text = text;
    eventTexture->texture = picture;
}

void EventGreeting::OkBtnClick()
{
    isLedThere = true;
    ExitBtnClick();
}

void EventGreeting::Close()
{
    HVUIPanelInterface::Close();
    GoOn(std::exchange(isLedThere, false) ? place : FIELD_NONE);
}

void EventGreeting::GoOn(FIELD_UNIT_TYPE entered)
{
    Enter(entered);
}

// --- It begins

void UIPanelPopupEventStart::describe(Class<UIPanelPopupEventStart> c)
{
    c.base<EventGreeting>();
    c.field<&UIPanelPopupEventStart::effectParent>();
}

void UIPanelPopupEventStart::StartPopupEventStart()
{
    const auto events = SeasonEventManager::Instance();
    const s_MiniGameEventData& game = events->CurrentMiniGameData;
    if (const s_SeasonEvent_UIInfo* season = events->GetCurrentSeasonEventUIInfo())
    {
        const FestivalGreeting greeting = GreetingOf(*season, events->CurrentSeasonEventData.start);
        Show(season->title, greeting.text, EventPicture(season->startBG, season->folder));
        ShowEffect(season->startEff);
        talk = greeting.talk;
        place = FIELD_EVENT_MALL;
    }
    else
    {
        Show(game.title, game.startDesc, EventPicture(game.startBG, game.folder));
        ShowEffect(game.startEff);
        talk = game.conv_start;
        place = FIELD_EVENT_MANAGE;
    }
}

void UIPanelPopupEventStart::ShowEffect(const std::string& name)
{
    effectParent->destroyChildren();
    instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, name), effectParent);
}

void UIPanelPopupEventStart::GoOn(FIELD_UNIT_TYPE entered)
{
    const int line = std::exchange(talk, 0);
    if (line == 0 || !OpenTalk(line, [entered] { Enter(entered); }))
        Enter(entered);
}

// --- It goes on

void UIPanelPopupEventAttend::describe(Class<UIPanelPopupEventAttend> c)
{
    c.base<EventGreeting>();
}

void UIPanelPopupEventAttend::StartPopupEventAttend()
{
    constexpr int title = 64407, text = 64408;
    const s_MiniGameEventData& game = SeasonEventManager::Instance()->CurrentMiniGameData;
    place = FIELD_EVENT_TICKET;
    Show(Text(title), Text(text, game.title), EventPicture(game.startBG, game.folder));
}

// --- It is over

void UIPanelEventPopupScriptBack::describe(Class<UIPanelEventPopupScriptBack> c)
{
    using T = UIPanelEventPopupScriptBack;
    c.base<EventGreeting>();
    c.fields<&T::keepsakeObj, &T::keepsake, &T::keepsakeLabel>();
}

void UIPanelEventPopupScriptBack::StartEventEnd(EventType type, int eventIndex, int reachedStep)
{
    constexpr int farewell = 64409;
    const bool isSeason = type == EventType::Season;
    Show(isSeason ? eventUIData.find(eventIndex).title : miniGameEventData.find(eventIndex).title, Text(farewell),
         EventPicture("event_end"));
    keepsakeObj->setActive(false);
    if (!isSeason)
        return;
    for (const auto& [step, reward] : seasonEventData.find(eventIndex).rewardData)
        if (reward.Reward_kind == e_RewardType::Building && step < reachedStep)
            UIEventPopupStart(reward.Reward_value);
}

void UIPanelEventPopupScriptBack::UIEventPopupStart(int unitIndex)
{
    constexpr int staysHere = 64410;
    keepsakeObj->setActive(true);
    IconTextureSetByRewardDate(keepsake, {e_RewardType::Building, unitIndex, 1});
    keepsakeLabel->text = Text(staysHere, _fieldUnit_DB.find(unitIndex).name);
    DBSend_Set_FUnitUnlock(unitIndex);
}

} // namespace quillhaven
