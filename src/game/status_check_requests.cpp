/*
 * Asks the server for the state of offers and rewards, one kind at a time or all at once, and
 * stores the answer in PackageOffers and the managers. DBSend_UIStatusCheck fills a request from
 * that same shared state, so what one answer stored is what a later request reports. Marks sent in
 * the ping come back in the pong, and DBCallBack_UIStatusCheck uses them to tell a full list from
 * a single package, sale or claim before it hands each entry to the Take function of its kind.
 */
#include "net/status_check_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "quests/levels/level_goals.h"
#include "quests/levels/level_reward_tables.h"
#include "shops/package_offers.h"
#include "town/scenes/touch_play_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes statusCheckModes{{"checkstatus", Script::User, DBCallBack_UIStatusCheck}};

namespace
{

// What the server has to know of a kind; none when there is nothing to ask.
std::optional<std::vector<PostValue>> ValuesOf(StatusKind kind, int rewardIndex)
{
    using Values = std::vector<PostValue>;

    // An empty optional and an empty list differ here: `return {}` makes DBSend_UIStatusCheck send
    // nothing at all, while `Values{}` still sends the kind alone.
    PackageOffers& state = My<PackageOffers>();
    const s_TimeSaleTimeCheck& sale = state.timeSaleTimeData;
    switch (kind)
    {
    case StatusKind::TouchPlay:
        return Values{1};
    case StatusKind::NpcShop:
        return Values{0};
    case StatusKind::PeriodPackage:
    {
        const auto& packages = state.CurrentPeriodPackageIndexList;
        // The cast turns a negative index into a huge number, so the one comparison below refuses
        // -1 as well as an index past the end.
        const size_t current = size_t(state.CurrentPeriodPackageIndex);
        if (current >= packages.size() || packages[current].popupState != 1)
            return {};
        return Values{packages[current].index, 0, toText(packages[current].saleEndTime)};
    }
    case StatusKind::ConditionalPackage:
        // TakeConditionalPackage stores type 0 when no package is offered, so there is nothing to
        // report then.
        if (state.CurrentConditionalTypeIndex == 0 || !state.ConditionalPopupState)
            return {};
        return Values{state.CurrentConditionalTypeIndex, 0, toText(state.ConditionalTypeStartTime)};
    case StatusKind::LevelReward:
    case StatusKind::LevelStepReward:
        if (rewardIndex == 0)
            return {};
        return Values{rewardIndex, UserDataManager::Instance()->GetData()};
    case StatusKind::TimeSaleStart:
        return Values{toText(sale.timesale_startTime), toText(sale.timesale_refreshTime)};
    case StatusKind::TimeSale:
        return Values{
            sale._index, sale._type, sale._state, toText(sale.timesale_endTime), toText(sale.timesale_againTime),
            sale._isBuy};
    default:
        return Values{};
    }
}

// A table is fetched only while it is empty. Everything needs both tables, a reward kind only its
// own, and the other kinds need none.
void LoadRewardTables(StatusKind kind)
{
    const bool all = kind == StatusKind::Everything;
    if ((all || kind == StatusKind::LevelReward) && My<LevelUpGoals>().LevelUpContentRewardData.empty())
        GetLevelRewardData();
    if ((all || kind == StatusKind::LevelStepReward) && My<LevelUpGoals>().LevelUpContentStepRewardData.empty())
        GetLevelStepRewardData();
}

} // namespace

// With empty set, a blank text takes the place of the values and ValuesOf is not called. Without
// it, ValuesOf may find nothing to ask; then no request goes out and the caller gets
// PendingAnswer::Here().
PendingAnswer DBSend_UIStatusCheck(StatusKind kind, bool empty, int rewardIndex, bool netLock)
{
    LoadRewardTables(kind);
    PostDataMaker data{kind};
    if (empty)
        data.Add("");
    else if (const auto values = ValuesOf(kind, rewardIndex); !values)
        return PendingAnswer::Here();
    else if (!values->empty())
        data.Add(*values);

    // The order in the ping matters: the callback finds rewardIndex at pong[2] and these two marks
    // at pong[3] and pong[4], one place later than they stand here. A check of the current time
    // sale sends "0" and "1"; with empty set both are "0".
    const auto isSingle = [&](StatusKind asked) { return !empty && kind == asked ? "1" : "0"; };
    return Send("checkstatus", data,
                {.ping = {kind, rewardIndex, isSingle(StatusKind::PeriodPackage), isSingle(StatusKind::TimeSale)},
                 .netLock = netLock});
}

namespace
{

// With empty set and reward index 0 the answer is taken as full lists, which replace what was
// stored. Touch play is initialised first because the answer writes its completion time.
PendingAnswer AskForAllStatuses()
{
    TouchPlayManager::Instance()->Init_TouchPlay();
    return DBSend_UIStatusCheck(StatusKind::Everything, true, 0, true);
}

} // namespace

// What was bought often enough is no longer offered.
const TownNews statusNews{{.mode = "checkstatus", .ask = AskForAllStatuses, .after = {"mygoodscnt"}}};

namespace
{

// The answer, kind by kind

void TakePeriodPackages(const Answer& values, bool isSingle)
{
    constexpr int leastLevel = 7;

    const auto read = [](const Answer& package) {
        return s_PeriodPackageSaleEndTimeData{Number(package[0]), Number(package[1]), readInstant(package[2].AsText())};
    };
    // A single answer is itself the package, while a full answer is a list of packages. A single
    // check answered with nothing falls through to the reset below and adds none.
    if (isSingle && !values.empty())
        return UpdatePeriodPacakgePopupData(read(values));
    InitPeriodPacakgePopup();
    for (const Answer& package : values)
        if (package.size() >= 3 && package[0].AsInt() >= 1 && UserDataManager::Instance()->UserLevel() >= leastLevel)
            AddPeriodPackagePopupData(read(package));
}

void TakeConditionalPackage(const Answer& values)
{
    PackageOffers& state = My<PackageOffers>();
    // Fewer than three values mean no offer. The fields are then reset, which also makes ValuesOf
    // refuse a later check of this kind.
    const bool isOffered = values.size() >= 3;
    state.CurrentConditionalTypeIndex = isOffered ? Number(values[0]) : 0;
    state.ConditionalPopupState = isOffered && values[1].AsInt() != 0;
    state.ConditionalTypeStartTime = isOffered ? readInstant(values[2].AsText()) : Instant();
}

std::vector<s_RewardItemData> HeroesAmong(const Answer& rewards)
{
    // Each reward is read as kind, value, amount and grade. Kinds other than heroes are dropped,
    // so the result may be empty.
    std::vector<s_RewardItemData> heroes;
    for (const Answer& reward : rewards)
    {
        const auto kind = e_RewardType(reward[0].AsInt());
        if (IsHero(kind))
            heroes.push_back({.reward_kind = kind,
                              .reward_value = Number(reward[1]),
                              .reward_amount = Number(reward[2]),
                              .reward_grade = Number(reward[3])});
    }
    return heroes;
}

// The rewards that the player has, or what the one brings that they have just claimed.
void TakeLevelRewards(const Answer& values, int claimed)
{
    const auto user = UserDataManager::Instance();
    // Without a claim the answer lists the rewards already had, so the hash is emptied first and
    // nothing stale stays in it.
    if (claimed < 1)
    {
        My<LevelUpGoals>().RewardedLevelUpContentRewardHash.clear();
        for (const Answer& reward : values)
            user->AddRewardedLevelupContent(Number(reward[0]));
        return;
    }
    // After a claim the answer holds the contents of that reward. With claimed 3, the heroes are
    // given for reward 3, then 3 is marked as had, and only then does the check look for what is
    // left.
    user->GiveLevelUpContentReward(claimed, HeroesAmong(values));
    user->AddRewardedLevelupContent(claimed);
    user->CheckLevelUpContentReward();
}

void TakeLevelStepRewards(const Answer& values, int claimed)
{
    // Works as TakeLevelRewards does, on the hash of the steps; both end in the same check.
    const auto user = UserDataManager::Instance();
    if (claimed < 1)
    {
        My<LevelUpGoals>().RewardedLevelUpContentStepRewardHash.clear();
        for (const Answer& step : values)
            user->AddRewardedLevelupContentStep(Number(step[0]));
        return;
    }
    user->GiveLevelUpContentStepReward(claimed, HeroesAmong(values));
    user->AddRewardedLevelupContentStep(claimed);
    user->CheckLevelUpContentReward();
}

// The time sale

int64_t SecondsTo(Instant end)
{
    // Callers take a negative result as past and 1 or more as still ahead; 0 counts as neither.
    return GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(end);
}

// Expects six values. The real again time is derived: a sale that ends at 12:00 with a refresh
// time of 3600 seconds gets 13:00. It uses the refresh time stored at that moment, so a
// TimeSaleStart entry counts only if it was handled before.
s_TimeSaleTimeCheck ReadTimeSale(const Answer& values)
{
    s_TimeSaleTimeCheck sale{Number(values[0]), Number(values[1]), Number(values[2]), readInstant(values[3].AsText()),
                             readInstant(values[4].AsText())};
    sale._isBuy = Number(values[5]);
    const double refresh = My<PackageOffers>().timeSaleTimeData.timesale_refreshTime;
    sale.timesale_realAgainTime = sale.timesale_endTime + Duration::ofSeconds(refresh);
    return sale;
}

// The last sale is over. It is forgotten where it may come again.
void EndTimeSales(const std::vector<s_TimeSaleTimeCheck>& sales, const s_TimeSaleTimeCheck& last)
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (hud && hud->gTimeSaleObj)
        hud->gTimeSaleObj->setActive(false);
    // With a refresh time of 60, an end 100 seconds ago and an again time 20 seconds ahead, the
    // real again time lies 40 seconds back. The next sale is then due, and an unbought one is
    // forgotten.
    const bool isNextDue = SecondsTo(last.timesale_againTime) >= 1 && SecondsTo(last.timesale_realAgainTime) < 0;
    for (const s_TimeSaleTimeCheck& sale : sales)
        if (sale._index == last._index && (SecondsTo(sale.timesale_againTime) < 0 || (sale._isBuy == 0 && isNextDue)))
            AddTimeSaleData({});
}

void TakeTimeSales(const Answer& values)
{
    if (values.empty())
        return TimeSaleListClear();
    std::vector<s_TimeSaleTimeCheck> sales;
    for (const Answer& one : values)
    {
        s_TimeSaleTimeCheck& sale = sales.emplace_back(ReadTimeSale(one));
        // A purchase counts only until the again time. This is cleared before EndTimeSales reads
        // it.
        if (SecondsTo(sale.timesale_againTime) < 0)
            sale._isBuy = 0;
    }
    // The sale that ends latest comes first. `last` refers to that front element, so sales must
    // not be sorted or grown after it is bound.
    std::stable_sort(sales.begin(), sales.end(),
                     [](const auto& one, const auto& other) { return one.timesale_endTime > other.timesale_endTime; });
    const s_TimeSaleTimeCheck& last = sales.front();
    if (SecondsTo(last.timesale_endTime) < 0)
        EndTimeSales(sales, last);
    // Past the again time nothing is added and no check starts. Before it the end decides: 30
    // seconds ahead starts the check of the running sale, 0 or less the wait for the next one.
    if (SecondsTo(last.timesale_againTime) >= 1)
    {
        AddTimeSaleData(last);
        if (SecondsTo(last.timesale_endTime) >= 1)
            StartTimeSaleTimeCheck();
        else
            StartTimeSaleAgainCheck();
    }
    My<PackageOffers>().timeSalePackageList = std::move(sales);
}

void TakeBoughtTimeSale(const Answer& values)
{
    // The values are one sale here, not a list. The stored list is kept, and only a bought sale
    // joins it.
    const s_TimeSaleTimeCheck sale = ReadTimeSale(values);
    AddTimeSaleData(sale);
    if (sale._isBuy == 1)
        My<PackageOffers>().timeSalePackageList.push_back(sale);
}

void TakeTimeSaleStart(const Answer& values)
{
    if (values.empty())
        return;
    s_TimeSaleTimeCheck& sale = My<PackageOffers>().timeSaleTimeData;
    // Both are kept as plain numbers, unlike the instants in the rest of the sale; ReadTimeSale
    // takes the refresh time as seconds.
    sale.timesale_startTime = readNumber<double>(values[0].AsText());
    sale.timesale_refreshTime = readNumber<double>(values[1].AsText());
}

void TakeTouchPlay(const Answer& values)
{
    const auto touchPlay = TouchPlayManager::Instance();
    touchPlay->Complete_DateTime = readInstant(values[0].AsText());
    touchPlay->ComputePassTime();
}

} // namespace

void DBCallBack_UIStatusCheck(const Answer& answer)
{
    const Answer& asked = answer["pong"];
    const int claimed = Number(asked[2]);
    const bool isOnePackage = asked[3].AsInt() != 0, isOneSale = asked[4].AsInt() != 0;

    // An entry with a blank time counts as no answer. The flag makes sure that ComputePassTime
    // still runs at the end, even when no such entry came.
    bool hasTouchPlay = false;
    for (const Answer& entry : answer["data"])
    {
        const Answer& values = entry[1];
        switch (StatusKind(entry[0].AsInt()))
        {
        case StatusKind::TouchPlay:
            if (values[0].AsText().empty())
                break;
            TakeTouchPlay(values);
            hasTouchPlay = true;
            break;
        case StatusKind::PeriodPackage:
            TakePeriodPackages(values, isOnePackage);
            break;
        case StatusKind::ConditionalPackage:
            TakeConditionalPackage(values);
            break;
        case StatusKind::LevelReward:
            TakeLevelRewards(values, claimed);
            break;
        case StatusKind::LevelStepReward:
            TakeLevelStepRewards(values, claimed);
            break;
        case StatusKind::TimeSaleStart:
            TakeTimeSaleStart(values);
            break;
        case StatusKind::TimeSale:
            // A single check that comes back empty goes to TakeTimeSales, which clears the list.
            if (isOneSale && !values.empty())
                TakeBoughtTimeSale(values);
            else
                TakeTimeSales(values);
            break;
        default:
            break;
        }
    }
    if (!hasTouchPlay)
        TouchPlayManager::Instance()->ComputePassTime();
}

} // namespace quillhaven
