#include "heroes/inn/inn_requests.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "events/gifts/event_gacha.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/inn/inn_hiring.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/user_heroes.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "town/units/unit_requests.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Instant TimeOf(const Answer& value) // "0": none
{
    const std::string text = value.AsText();
    return text == "0" ? Instant() : readInstant(text);
}

// What draws cost, which are free, and those of events

s_UserGachaData DrawsOf(const Answer& data)
{
    const Answer &rare = data[0], &draws = data[1];
    return {.goldOneCount = Number(draws[0]),
            .goldTenCount = Number(draws[1]),
            .cashOneCount = Number(draws[2]),
            .cashTenCount = Number(draws[3]),
            .goldDiscount = Number(draws[11]),
            .cashDiscount = Number(draws[10]),
            .fristDiscount = Number(draws[12]),
            .cashBuyCount = Number(data[2]),
            .goldFreeMaxCount = Number(draws[4]),
            .cashFreeMaxCount = Number(draws[5]),
            .goldFreeUseCount = Number(draws[7]),
            .cashFreeUseCount = Number(draws[8]),
            .resetWaitTime = TimeOf(draws[6]),
            .goldCuponWaitTime = TimeOf(draws[9]),
            .cashCuponWaitTime = TimeOf(draws[13]),
            .rareCashCount = Number(rare[3]),
            .rareItemKey = Number(rare[0]),
            .rareMaxTime = rare[3].AsText(),
            .rareItemData = {.reward_kind = e_RewardType::Character,
                             .reward_value = Number(rare[1]),
                             .reward_amount = 1,
                             .reward_grade = Number(rare[2])}};
}

s_EventGachaData EventOf(const Answer& row)
{
    return {.index = Number(row[0]),
            .type = e_EventGachaType(Number(row[1])),
            .startTime = TimeOf(row[2]),
            .endTime = TimeOf(row[3]),
            .onceDrawCash = Number(row[4]),
            .fiveDrawCash = Number(row[5]),
            .remainingCount = Number(row[6])};
}

void DBCallBack_GetGachaData(const Answer& answer)
{
    const auto inn = HVGachaManager::Instance();
    if (StateManager::Instance()->GetLevel_2_State() == L2_PLAY_FIELD_GAME)
        RenewHeroListAll();
    inn->SetUserGachaData(DrawsOf(answer["data"]));
    inn->EventGachaInit();
    for (const Answer& row : answer["data"][3])
        inn->SetEventGachaServerData(EventOf(row));
    const bool noPanel = answer["pong"][1].AsInt() != 0;
    if (!noPanel)
        UiManager::Instance()->DisableLoadingActiveUI();
}

// What was drawn

void CountNewHero(const s_RewardItemData& hero)
{
    const auto quests = QuestManager::Instance();
    const int job = GetCharAllDataByCharIndex(hero.reward_value).job;
    quests->QuestStateChange(eMissionKind::ACQUIRE_HERO, hero.reward_value, 1);
    quests->QuestStateChange(eMissionKind::HERO_BUY, job, 1);
    quests->QuestStateChange(eMissionKind::TWENTY_SIX, hero.reward_grade, 1);
    quests->ArchiveStateChange(ARCHIVE_HeroGetByJob, job, 0, 1);
}

bool HasHero(const std::vector<s_RewardItemData>& drawn)
{
    return std::ranges::any_of(drawn, IsHero, &s_RewardItemData::reward_kind);
}

// Heroes come with the next list of them, buildings into storage.
void Take(const std::vector<s_RewardItemData>& drawn)
{
    for (const s_RewardItemData& item : drawn)
        if (IsHero(item.reward_kind))
            CountNewHero(item);
        else if (item.reward_kind != e_RewardType::Building)
            AddInvenItem(item, {});
    if (HasHero(drawn))
        DBSend_GetMyHero(true);
    AskForBuildings(drawn);
}

void SpendMileage()
{
    const auto user = UserDataManager::Instance();
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::CustomMileage, "마일리지 뽑기", 0, 0, user->maxGachaMileage);
    user->SetGachaMileage(0, true);
}

void GainMileage(int gained, bool areMore)
{
    const auto user = UserDataManager::Instance();
    if (gained <= 0 || user->IsGachaMileageFull())
        return;
    SendAnalyticsCustomEventGetCurrency(e_RewardType::CustomMileage, "가챠 마일리지 획득", areMore ? 2 : 1, 0, gained);
    user->AddGachaMileage(gained);
}

// The next free one has its time, unless there is none to wait for.
void CountFreeDraw(e_GachaPrice price, Instant next)
{
    const auto inn = HVGachaManager::Instance();
    const bool isForGold = price == GACHA_GOLD;
    s_UserGachaData draws = inn->UserGachaData();
    if (isForGold && draws.goldFreeUseCount >= draws.goldFreeMaxCount)
        return;
    ++(isForGold ? draws.goldFreeUseCount : draws.cashFreeUseCount);
    if (next.isSet())
        (isForGold ? draws.goldCuponWaitTime : draws.cashCuponWaitTime) = next;
    inn->SetUserGachaData(draws);
}

std::vector<s_RewardItemData> DrawnIn(const Answer& answer)
{
    std::vector<s_RewardItemData> drawn;
    for (const Answer& row : answer["data"][1])
        drawn.push_back({.reward_kind = e_RewardType(row[1].AsInt()),
                         .reward_value = Number(row[2]),
                         .reward_amount = Number(row[3]),
                         .reward_grade = Number(row[4])});
    return drawn;
}

void DBCallBack_BuyGacha(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    const auto price = e_GachaPrice(pong[1].AsInt());
    const bool isFree = pong[2].AsInt() == 1;
    if (isFree)
        CountFreeDraw(price, TimeOf(data[0]));
    const std::vector<s_RewardItemData> drawn = DrawnIn(answer);
    if (drawn.empty())
        return;
    Take(drawn);
    if (price == GACHA_MILEAGE)
        SpendMileage();
    else
        GainMileage(Number(data[2]), drawn.size() > 1);
    if (HasHero(drawn))
        TutorialManager::Instance()->TutorialNextStep("CashOne"_lesson);
}

std::vector<s_RewardItemData> DrawnAtEventIn(const Answer& answer)
{
    std::vector<s_RewardItemData> drawn;
    for (const Answer& row : answer["data"][2])
    {
        const auto kind = e_RewardType(row[0].AsInt());
        const int amount = Number(row[2]); // of heroes their grade
        drawn.push_back({.reward_kind = kind,
                         .reward_value = Number(row[1]),
                         .reward_amount = IsHero(kind) ? 1 : amount,
                         .reward_grade = IsHero(kind) ? amount : 0});
    }
    return drawn;
}

void DBCallback_EventGacha(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    const std::vector<s_RewardItemData> drawn = DrawnAtEventIn(answer);
    if (drawn.empty())
        return;
    Take(drawn);
    GainMileage(Number(data[3]), false);
    const int toBest = Number(answer["drawsToBest"]); // the count begins anew after the best
    HVGachaManager::Instance()->UpdateEventGachaRemainigCount(Number(pong[1]), toBest ? toBest : Number(pong[2]));
}

// Heroes for sale

s_InnSellHeroData OfferOf(const Answer& row)
{
    std::vector<int> skills;
    for (const Answer& skill : row[6])
        if (skill.AsInt() > 0)
            skills.push_back(Number(skill));
    return {.heroIndex = Number(row[0]),
            .skillList = std::move(skills),
            .rare = Number(row[1]),
            .grade = Number(row[7]),
            .point = Number(row[8]),
            .gold = Number(row[3]),
            .cash = Number(row[4]),
            .discount = Number(row[9]),
            .isSoldOut = row[5].AsInt() == 1};
}

void DBCallBack_ResetInnHeroBuyList(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    const auto inn = HVGachaManager::Instance();
    if (data[0].AsInt() > 0)
        UserDataManager::Instance()->SpendCash(data[0].AsInt());
    if (const Instant reset = TimeOf(data[1]); reset.isSet() || inn->RemainInnHeroResetTime() <= Duration())
        inn->SetInnHeroResetTime(reset);
    const auto before = std::exchange(inn->InnSellHeroList, {});
    for (const Answer& row : data[2])
        inn->InnSellHeroList.push_back(OfferOf(row));
    inn->InnHeroResetAdLevel = Number(data[3]);
    inn->InnHeroResetAdCoolTime = TimeOf(data[5]);
    inn->InnHeroResetAdCount = Number(data[6]);
    inn->InnHeroResetAdMaxCount = Number(data[7]);
    const bool areOthers = !inn->AreHeroesKnown() || inn->InnSellHeroList != before;
    if (areOthers)
        inn->SetIsResetList(true);
    inn->StartResetInnHeroTimer();
    if (const auto screen = FindOpenScreen<UIPanelHeroHotelScript>(); screen && areOthers)
        screen->CallbackResetHeroList();
}

void DBCallBack_BuyInnHero(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto user = UserDataManager::Instance();
    if (data[0].AsInt() > 0)
        user->SpendGold(data[0].AsInt());
    if (data[1].AsInt() > 0)
        user->SpendCash(data[1].AsInt());
}

int IndexOfHiredAtInn(const Answer& answer)
{
    return Number(answer["data"][2]);
}

} // namespace

const ServerModes innModes{
    {"inninfo", Script::Inn, DBCallBack_GetGachaData},
    {"buygacha", Script::Inn, DBCallBack_BuyGacha},
    {"buygachaevent", Script::Inn, DBCallback_EventGacha},
    {"herobuylist", Script::Hero, DBCallBack_ResetInnHeroBuyList},
    {"herobuyone", Script::Hero, DBCallBack_BuyInnHero},
    {"guildupdate", Script::Hero},
};

namespace
{

PendingAnswer AskForInn()
{
    HVGachaManager::Instance()->Init();
    DBSend_ResetInnHeroBuyList(INN_RESET_TIME);
    return DBSend_GetGachaData(SmallAmountUserHeroJobIndex(0), true);
}

} // namespace

const TownNews innNews{{.mode = "inninfo", .ask = AskForInn, .of = TownOf::Player, .onceBuilt = true}};

PendingAnswer DBSend_GetGachaData(const std::vector<int>& jobs, bool noPanel)
{
    if (!noPanel)
        UiManager::Instance()->EnableLoadingActiveUI();
    return Send("inninfo", {jobs}, {.ping = {int(noPanel)}});
}

PendingDraw DBSend_BuyGacha(e_GachaPrice price, int count, bool isFree)
{
    enum
    {
        One = 1,
        More,
        Free,
    };
    auto values = UserValues();
    values["BUY_KIND"] = price;
    values["BUY_TYPE"] = isFree ? Free : count == 1 ? One : More;
    SendAllAnalyticsCustomEvent("INN_GACHA", values);
    const int isLed = TutorialManager::Instance()->TutorialState();
    return {Send("buygacha", {price, count, int(isFree), isLed}, {.ping = {price, int(isFree)}}), DrawnIn};
}

PendingDraw DBSend_EventGacha(int eventGacha, int count, int remainingCount)
{
    constexpr int unused = 0;
    return {Send("buygachaevent", {eventGacha, count, unused}, {.ping = {eventGacha, std::max(remainingCount, 0)}}),
            DrawnAtEventIn};
}

std::optional<PendingAnswer> DBSend_ResetInnHeroBuyList(e_InnReset reset, bool fromEventObject)
{
    constexpr int innGarden = 49, done = 2;
    const auto places = HVEventObjectsManager::Instance();
    if (UserDataManager::Instance()->UserLevel() < GameDataManager::dgShotcoutBtnLevel)
        return {};
    if (!fromEventObject && places->MapEventObjDataByEventObjID(innGarden).event_play != done)
        return {};
    if (reset == INN_RESET_CASH)
        SendAllAnalyticsCustomEvent("INN_BUY_RE", UserValues());
    HVGachaManager::Instance()->StopResetInnHeroTimer();
    const PendingAnswer others = Send("herobuylist", {reset}, {.netLock = reset != INN_RESET_TIME}); // nobody waits
    HVGachaManager::Instance()->askedForOthers = others.Request();
    return others;
}

Pending<int> DBSend_BuyInnHero(int slot)
{
    return {Send("herobuyone", {slot}), IndexOfHiredAtInn};
}

void DBSend_GetGuildUpdate(int cash)
{
    const s_InnCharData& offer = My<InnVisitors>().userInnCharData;
    Send("guildupdate", {cash, toText(offer.rest_DateTime), offer.hero_index});
}

} // namespace quillhaven
