/*
 * Lives through a citizen's day and answers the player's touch. Do_AI picks a routine by the type
 * in the citizen's row, and the routine poses the figure, walks it and calls Feel for what floats
 * over its head. A touch goes through TouchOnCitizen: a waiting costume reward comes first,
 * otherwise the reward of the first touch and then a line of text. Both paths share touch_first,
 * SkillRewardType, gift and giftsEnd, which decide what icon may show. CitizenDataSetting has to
 * run before the rest, since Row looks things up by citizenIndex.
 */
#include "town/people/citizen_controller.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "data/game_data_manager.h"
#include "engine/random.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "services/ad_manager.h"
#include "shops/fixed_charge_requests.h"
#include "shops/ui_panel_fixed_charge_alert.h"
#include "town/people/character_script.h"
#include "town/people/citizen_manager.h"
#include "town/people/find_path.h"
#include "town/units/event_units.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool Chance()
{
    return randomInt(0, 2) == 0;
}

} // namespace

void CitizenController::CitizenDataSetting(int citizen, int hero, int subscription, int noAds)
{
    citizenIndex = citizen;
    CharIndex = hero;
    fixedChangeIdx = subscription;
    noAdsPackageDataIndex = noAds;
    touch_first = My<MetToday>().citizens.contains(citizen);
    if (const auto hands = object().get<CharacterScript>())
        hands->EnableWeapon(false);
    Idle();
    // The fields above are set first because Idle and Subscription read them. A new figure has an
    // empty giftsEnd, so for a subscriber BeginNextDay sees a new day, forgets touch_first and
    // shows the gift.
    if (Subscription())
        BeginNextDay();
    else
        Feel(Row().idle_ani_emoticon);
    CitizenAiSetting();
}

void CitizenController::StayLonger(int noAds)
{
    const auto end = [](int offer) { return AdManager::GetEndTimeByNoAdsPackageDataIndex(offer); };
    if (end(noAds) > end(noAdsPackageDataIndex))
        noAdsPackageDataIndex = noAds;
}

void CitizenController::TakeOver(const CitizenController& former)
{
    touch_first = former.touch_first;
    touch_count = former.touch_count;
    SetRewardSkill(former.SkillRewardType);
    Feel(Row().idle_ani_emoticon);
}

int64_t CitizenController::GoalOwner() const
{
    return UserDataManager::Instance()->UserGuid();
}

// --- Their day

Sequence CitizenController::Do_AI()
{
    switch (e_CitizenType(Row().type))
    {
    case e_CitizenType::CitizenType1:
        return Stand();
    case e_CitizenType::CitizenType2:
        return Pace();
    case e_CitizenType::CitizenType4:
        return Perform();
    // Types 3, 5 and 6 come here. Those with an offer need Roam, the one routine that asks HasLeft
    // and BeginNextDay.
    default:
        return Roam();
    }
}

// The player may have built where they stand. Who sits does so on a bench.
void CitizenController::StepAside()
{
    const vec3 place = object().position();
    if (Row().idle_ani == "Sit" || CFindPath::IsTile(cellUnder(place)))
        return;
    if (const auto free = FreeGroundNear(place, 1, 1, 0, 1))
        object().setPosition(cellCentre(*free));
}

Sequence CitizenController::Stand()
{
    constexpr double rests = 10, acts = 3;
    for (;;)
    {
        StepAside();
        co_await seconds(rests);
        // One time in two they rest on, so they act after two rests, or 20 seconds, on average.
        // Going back to the top also checks their place again.
        if (Chance())
            continue;
        Act();
        Feel(Row().action_ani_emoticon);
        co_await seconds(acts);
        Idle();
        Feel(Row().idle_ani_emoticon);
    }
}

Sequence CitizenController::Pace()
{
    constexpr double acts = 3;
    for (;;)
    {
        Idle(); // they walk all the time
        Feel(Row().idle_ani_emoticon);
        co_await WalkTo(Row().end_position);
        // Half of the time they don't act at all, a quarter of the time exactly once, and once on
        // average. At the start position they turn round without acting.
        while (Chance())
        {
            Act();
            Feel(Row().action_ani_emoticon);
            co_await seconds(acts);
        }
        Idle();
        Feel(Row().idle_ani_emoticon);
        co_await WalkTo(Row().start_position);
    }
}

Sequence CitizenController::Perform()
{
    constexpr double rests = 10;
    for (;;)
    {
        StepAside();
        Idle();
        Feel(Row().idle_ani_emoticon);
        co_await seconds(rests);
        const double length = Act();
        co_await seconds(length);
    }
}

Sequence CitizenController::Roam()
{
    constexpr double stays = 10;
    for (;;)
    {
        // Asked once a round, so who has to leave still finishes the walk or pose under way. The
        // routine ends together with the figure it moves.
        if (HasLeft())
            co_return object().destroy();
        BeginNextDay();
        const bool walks = Row().move_check != 0;
        // The order counts: a walk already begun goes on, then a building is looked for, and a
        // road only if that fails.
        if (walks && (OnTheWay() || Find_Target_FiedUnit() || Find_Target_Road()))
        {
            StartWalking();
            Feel(Row().idle_ani_emoticon);
            co_await Walk();
            Chance() ? Idle() : Act();
            Feel(Row().idle_ani_emoticon);
            co_await seconds(stays);
            continue;
        }
        if (!walks)
            StepAside();
        // Reads as (walks || Chance()) ? Act() : Idle(). A walker who found nowhere to go acts for
        // certain, while one who never walks acts half of the time.
        walks || Chance() ? Act() : Idle();
        if (!walks)
            Feel(Row().idle_ani_emoticon);
        // ShowGift dereferences Subscription, so that has to be asked first. Calling it each round
        // brings the icon back after LineOfCompanion has set gift to Unknown.
        if (!walks && Subscription())
            ShowGift();
        co_await seconds(Row().loop_time);
    }
}

double CitizenController::Idle()
{
    const s_CitizenNpcData& row = Row();
    return Pose(row.idle_weapon, row.idle_ani, row.idle_weapon01, row.idle_weapon02);
}

double CitizenController::Act()
{
    const s_CitizenNpcData& row = Row();
    return Pose(row.action_weapon, row.action_ani, row.action_weapon01, row.action_weapon02);
}

void CitizenController::StartWalking()
{
    Pose("None", "Walk", Row().idle_weapon01, Row().idle_weapon02);
}

double CitizenController::Pose(const std::string& type, const std::string& name, const std::string& left,
                               const std::string& right)
{
    const double length = CitizenFieldAniStart(type, name);
    if (const auto hands = object().get<CharacterScript>())
        hands->ChangeWeapon(left, right);
    return length;
}

// --- What floats over their heads

// Who has been touched shows their mood; the others would like to be.
void CitizenController::Feel(int emoticon)
{
    // The reward's icon stays until it is collected, whatever mood the routines ask for.
    if (SkillRewardType > 0)
        return;
    if (!touch_first)
        return Invite();
    DeleteSpeechBubble();
    if (emoticon > 0)
        MakeEmoticon(toText(emoticon));
    else
        DeleteEmoticon();
}

void CitizenController::Invite()
{
    // Feel comes here again and again; an icon already up, such as that of a gift, is left alone.
    if (!IsEmoticon())
        ShowIcon("41", 101);
}

void CitizenController::ShowIcon(const std::string& icon, int ani, int bubble)
{
    MakeLabEmoticon(icon, ani, bubble);
    SetTouchCallBack(callOf(this, &CitizenController::TouchOnCitizen));
}

void CitizenController::SetRewardSkill(int kind)
{
    if (kind == SkillRewardType)
        return;
    SkillRewardType = kind;
    DeleteEmoticon();
    constexpr const char* icons[] = {"56", "54", "55"};
    // Kind 1 takes icons[0], "56", and kind 3 takes icons[2], "55". Kind 0 only removes what was
    // there.
    if (kind >= 1 && kind <= 3)
        ShowIcon(icons[kind - 1], 101);
}

// --- The player touches them

void CitizenController::TouchOnCitizen()
{
    constexpr int firstLevel = 5;
    constexpr double speaks = 5;
    const auto state = StateManager::Instance();
    if (UserDataManager::Instance()->UserLevel() < firstLevel || state->activeOutBreakState ||
        state->activeScreenShotState)
        return;
    if (SkillRewardType > 0)
        return GiveSkillReward();
    // Before touch_first is read, since a new day sets it back to false and this touch then counts
    // as the first.
    BeginNextDay();
    if (!touch_first)
    {
        touch_first = true;
        PlayClick();
        // For a companion this also sets gift, which NextLine reads further down, so the reward
        // has to come before the words.
        GiveFirstReward();
        DeleteEmoticon();
    }
    if (!IsEmoticon())
        Speak(NextLine(), speaks);
}

void CitizenController::GiveFirstReward()
{
    const auto type = e_CitizenType(Row().type);
    if (type == e_CitizenType::CitizenType5)
        return AskForGift();
    if (type == e_CitizenType::CitizenType6)
        return;
    const s_RewardItemData gold{.reward_kind = e_RewardType::Gold, .reward_amount = GetFieldNpcRewardGold()};
    AddInvenItem(gold, {.IsUpdateServer = true, .saveType = e_SaveActivityType::CHAR, .saveList = {citizenIndex}});
    // Remembered by row, so that a figure made anew for this row starts with touch_first set and
    // pays nothing.
    My<MetToday>().citizens.insert(citizenIndex);
    SendAnalyticsCustomEventGetCurrency(gold.reward_kind, "주민 터치", CharIndex, 0, gold.reward_amount);
    FlyReward(object(), gold);
}

void CitizenController::CollectSkillReward()
{
    if (SkillRewardType > 0)
        GiveSkillReward();
}

// What the costume has earned is worked out and asked for by the wardrobe.
void CitizenController::GiveSkillReward()
{
    constexpr double apart = 0.2;
    constexpr float lower = 0.5f;
    // Set back before the reward is given, so that another touch can't give it twice and Feel may
    // show moods again.
    SkillRewardType = 0;
    const std::vector<s_RewardItemData> rewards = HVCharCustomizeManager::Instance()->GetCustomReward();
    for (const s_RewardItemData& each : rewards)
        SendAnalyticsCustomEventGetCurrency(each.reward_kind, "코스튬 타임 태스킹", CharIndex, 0, each.reward_amount);
    CitizenManager::Instance()->FlyRewards(object(), rewards, apart, lower);
    DeleteEmoticon();
    CitizenAiSetting();
}

// Their three lines one after the other, and from then on the same one.
std::string CitizenController::NextLine()
{
    const s_CitizenNpcData& row = Row();
    switch (e_CitizenType(row.type))
    {
    case e_CitizenType::CitizenType3:
        return CitizenManager::Instance()->GetNpcMentByLevel();
    case e_CitizenType::CitizenType5:
        return LineOfCompanion();
    case e_CitizenType::CitizenType6:
        return TimeWithoutAds();
    default:
        // With 3 lines touch_count goes 0, 1, 2 and stays at 3, because only the branch that finds
        // a line counts on. An empty list gives ment_complete at once.
        return touch_count < int(row.mentList.size()) ? row.mentList[size_t(touch_count++)] : row.ment_complete;
    }
}

// --- Those who come with an offer

const s_FixedChargeData* CitizenController::Subscription() const
{
    // The result points into the player's list, so callers look it up anew instead of keeping it.
    const auto& subscriptions = My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList;
    const auto found = std::ranges::find(subscriptions, fixedChangeIdx, &s_FixedChargeData::uniqueIdx);
    return found == subscriptions.end() || !found->isSubscribing ? nullptr : &*found;
}

CitizenController::Gift CitizenController::GiftOf(const s_FixedChargeData& subscription)
{
    constexpr int64_t soon = 72; // hours
    if (!subscription.isReceivedReward)
        return Gift::Waits;
    const int64_t left = GameTimeManager::Instance()->RemainHourFromSystemDateTime(subscription.fixedChargeEndTime);
    // With 71 hours left it is EndsSoon, with 72 still Received. A gift not yet taken has gone
    // before this, however near the end is.
    return left < soon ? Gift::EndsSoon : Gift::Received;
}

void CitizenController::ShowGift()
{
    const Gift now = GiftOf(*Subscription());
    if (std::exchange(gift, now) == now)
        return;
    DeleteEmoticon();
    if (now == Gift::Waits)
        ShowIcon("61", 1, 7);
    else if (now == Gift::EndsSoon)
        ShowIcon("13", 0);
    else
        ShowIcon("41", 101);
}

void CitizenController::BeginNextDay()
{
    const bool isOver = !Subscription();
    const Instant end = isOver ? Instant() : My<Subscriptions>().gFixedChargePackge.receiveResetTime;
    // Without a subscription both values are an empty Instant, so ordinary citizens stop here and
    // keep touch_first. A subscriber gets past when receiveResetTime changes, and once more when
    // the subscription ends, which leaves the plain invitation.
    if (std::exchange(giftsEnd, end) == end)
        return;
    touch_first = false;
    // Otherwise ShowGift could find the same gift as the day before and draw nothing.
    gift = Gift::Unknown;
    if (!isOver)
        return ShowGift();
    DeleteEmoticon();
    Invite();
}

void CitizenController::AskForGift()
{
    const s_FixedChargeData* subscription = Subscription();
    if (!subscription)
        return;
    gift = GiftOf(*subscription);
    if (gift == Gift::Waits)
        DBSend_FixedChargeReward(fixedChangeIdx).Then(callOf(this, &CitizenController::CallBackDailyReward));
    else if (gift == Gift::EndsSoon)
        UIPanelFixedChargeAlert::StartUI(fixedChangeIdx, CharIndex);
}

void CitizenController::CallBackDailyReward()
{
    if (const s_FixedChargeData* subscription = Subscription())
        CitizenManager::Instance()->FlyRewards(object(), subscription->rewardItemList);
}

std::string CitizenController::LineOfCompanion()
{
    const s_CitizenNpcData& row = Row();
    // Waits is what AskForGift leaves behind when it has sent for the gift in this same touch, and
    // it earns ment_complete. Unknown makes the next ShowGift draw its icon again, which the touch
    // has deleted.
    const bool hasGiven = std::exchange(gift, Gift::Unknown) == Gift::Waits;
    return hasGiven || row.mentList.empty() ? row.ment_complete
                                            : row.mentList[size_t(randomInt(0, int(row.mentList.size())))];
}

bool CitizenController::HasLeft() const
{
    return Row().type == int(e_CitizenType::CitizenType6) &&
           AdManager::GetEndTimeByNoAdsPackageDataIndex(noAdsPackageDataIndex) <=
               GameTimeManager::Instance()->g_ServerTime;
}

std::string CitizenController::TimeWithoutAds() const
{
    constexpr int soon = 168 * 3600;
    const Instant end = AdManager::GetEndTimeByNoAdsPackageDataIndex(noAdsPackageDataIndex);
    const int left = int(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(end));
    // 168 hours are 604800 seconds, or seven days. With less than that left, asking for the line
    // also opens the alert.
    if (left < soon)
        UIPanelFixedChargeAlert::StartUINoAds(noAdsPackageDataIndex);
    return Text(1977) + "\n" + IntSecondToTimeStringForBp(left);
}

} // namespace quillhaven
