#include "town/people/people_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "events/season/season_event_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "town/people/citizen_controller.h"
#include "town/people/citizen_manager.h"
#include "town/people/vip_controller.h"
#include "ui/localization_manager.h"
#include "ui/popups/error_popup.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

PendingAnswer AskForPeople(int kind, bool netLock)
{
    const int onlyOne = kind != 0;
    return Send("mypeople", {}, {.ping = {onlyOne, kind}, .netLock = netLock});
}

Instant TimeOf(const Answer& text)
{
    return readInstant(text.AsText(), "yyyyMMddHHmmss");
}

s_VipAskData RequestOf(const Answer& row)
{
    const auto number = [&row](size_t position) { return Number(row[position]); };
    return {.mtrl = number(0),
            .amount = number(1),
            .xp = number(2),
            .gold = number(3),
            .ask_time = TimeOf(row[4]),
            .state = RequestState(number(5)),
            .ask_full_time = number(6)};
}

s_VipData ResidentOf(const Answer& row)
{
    s_VipData resident{.vip_guid = row[0].AsInt(),
                       .vip_index = Number(row[1]),
                       .vip_grade = Number(row[2]),
                       .vip_get_count = Number(row[3]),
                       .askCoolTime = TimeOf(row[4]),
                       .mtrlMakeTime = TimeOf(row[6]),
                       .vip_inven_type = Number(row[7])};
    if (row[5].empty())
        return resident;
    resident.vipAskData = RequestOf(row[5]);
    if (resident.vipAskData.ask_time <= GameTimeManager::Instance()->g_ServerTime)
        resident.vipAskData.state = RequestState::Expired;
    return resident;
}

void LearnAll(std::vector<s_VipData> residents)
{
    const auto season = SeasonEventManager::Instance();
    const int guest = season->CurrentSeasonEventData.fieldCharacter;
    if (season->IsActiveSeasonEvent() && IsOwnTown() &&
        std::ranges::count(residents, guest, &s_VipData::vip_index) == 0)
        DBSend_BuyPeople(guest); // comes for nothing
    CitizenManager::Instance()->RenewVipListAll(residents);
}

void DBCallBack_MyPeople(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    if (data.empty())
        return;
    const auto town = CitizenManager::Instance();
    town->newMarkList.clear();
    for (const Answer& kind : data[1])
        town->newMarkList.insert(Number(kind));
    My<MetToday>().citizens.clear();
    for (const Answer& citizen : answer["met"])
        My<MetToday>().citizens.insert(Number(citizen));
    std::vector<s_VipData> residents;
    for (const Answer& row : data[0])
        residents.push_back(ResidentOf(row));
    if (pong[1].AsInt() == 0)
        return LearnAll(std::move(residents));
    const auto newcomer = std::ranges::find(residents, Number(pong[2]), &s_VipData::vip_index);
    if (newcomer != residents.end())
        town->UpdateVipData(*newcomer);
}

void DBCallBack_BuyPeople(const Answer& answer)
{
    const Answer& data = answer["data"];
    CitizenManager::Instance()->BuyPeopleCallBack(data[0].AsInt(), TimeOf(data[1]), TimeOf(data[2]));
    UserDataManager::Instance()->CheckLevelUpContentReward();
}

void DBCallBack_UpdatePeople(const Answer& answer)
{
    const Answer& data = answer["data"];
    const bool eventEnds = answer["pong"][1].AsInt() != 0;
    CitizenManager::Instance()->UpdatePeopleCallBack(data[0].AsInt(), Number(data[1]), eventEnds);
    SeasonEventManager::Instance()->WaitCreateLevelUp = true;
}

void DBCallBack_MtrlPeople(const Answer& answer)
{
    CitizenManager::Instance()->UpdateVipAskData(answer["pong"][1].AsInt(), RequestOf(answer["data"]));
}

void ReceiveFrom(int64_t resident, const s_RewardItemData& gift)
{
    AddInvenItem(gift);
    for (const auto& figure : CitizenManager::Instance()->GetVipGroup()->getBelow<VipController>(true))
        if (figure->Resident() == resident)
            FlyReward(figure->object(), gift);
}

// What a fair adds, for all but a season's guest. Our server tells what it has given.
int GiftFrom(int64_t resident, bool isExpired, const Answer& answer)
{
    if (DBSendManager::Instance()->isServerOurs)
        return Number(answer["gift"]);
    return isExpired || CitizenManager::Instance()->GetVipData(resident).event_vip ? 0 : GiftOfOperationEvent();
}

void DBCallBack_MtrlPeopleReward(const Answer& answer)
{
    const Answer& pong = answer["pong"];
    const bool isExpired = pong[2].AsInt() != 0;
    CitizenManager::Instance()->UpdateMtrlPeopleReward(pong[1].AsInt(), isExpired, TimeOf(answer["data"][0]));
    if (const int points = Number(answer["points"]))
        SeasonEventManager::Instance()->CurrentSeasonRankPoint = points;
    if (const int gift = GiftFrom(pong[1].AsInt(), isExpired, answer))
        ReceiveFrom(pong[1].AsInt(), {.reward_kind = e_RewardType::Mater, .reward_value = gift, .reward_amount = 1});
}

void DBCallBack_PeopleTimeTask(const Answer& answer)
{
    CitizenManager::Instance()->UpdatePeopleTimeTask(answer["pong"][1].AsInt(), TimeOf(answer["data"][0]));
}

void DBCallBack_NewMarkPeople(const Answer& answer)
{
    auto& residents = CitizenManager::Instance()->myAllVipList;
    for (const Answer& kind : answer["data"])
        if (const auto seen = std::ranges::find(residents, Number(kind), &s_VipData::vip_index);
            seen != residents.end())
            seen->newState = false;
}

} // namespace

const ServerModes peopleModes{
    {"mypeople", Script::People, DBCallBack_MyPeople, {.beginsWith = HostId}},
    {"buypeople", Script::People, DBCallBack_BuyPeople},
    {"peoplegradeup", Script::People},
    {"peopleupdate", Script::People, DBCallBack_UpdatePeople},
    {"mtrlpeople", Script::People, DBCallBack_MtrlPeople},
    {"mtrlpeoplereward", Script::People, DBCallBack_MtrlPeopleReward},
    {"peopletimetask", Script::People, DBCallBack_PeopleTimeTask},
    {"peoplenewmarks", Script::People, DBCallBack_NewMarkPeople},
};

// The season that is on brings a guest, and the one before took its own along.
const TownNews peopleNews{{.mode = "mypeople", .ask = DBSend_MyPeople, .after = {"eventinfo"}}};

PendingAnswer DBSend_MyPeople()
{
    return AskForPeople(0, false);
}

void DBSend_MyPeople(int kind)
{
    AskForPeople(kind, true);
}

void DBSend_NewMarkPeople(const std::vector<int>& kinds)
{
    Send("peoplenewmarks", {kinds});
}

void DBSend_BuyPeople(int kind)
{
    CitizenManager::Instance()->buy_vipIndex = kind;
    Send("buypeople", {kind});
}

PendingAnswer DBSend_UpgradePeople(int64_t resident, int eventKind)
{
    const bool isAsked = eventKind == 0; // or a season's guest rises by themselves
    const int next = CitizenManager::Instance()->GetVipData(resident).vip_grade + 1;
    const auto rise = [=](const Answer& answer) {
        const int grade = Number(answer["data"][1]);
        CitizenManager::Instance()->UpgradePeopleCallBack(resident, grade ? grade : next, eventKind);
    };
    return Send("peoplegradeup", {resident}, {.ping = {eventKind}, .netLock = isAsked}).Then(rise);
}

void DBSend_UpdatePeople(int64_t resident, int place)
{
    constexpr int itsEventGoesOn = 0;
    Send("peopleupdate", {resident, place}, {.ping = {itsEventGoesOn}});
}

void DBSend_MtrlPeople(int64_t resident, int event)
{
    Send("mtrlpeople", {resident, event}, {.ping = {resident}, .netLock = false});
}

PendingAnswer DBSend_MtrlPeopleReward(int64_t resident, bool isExpired, int kind)
{
    const int64_t player = UserDataManager::Instance()->UserGuid();
    if (player == 0 || resident == 0)
    {
        ShowErrorPopup(Text(198), player == 0 ? "User GUID is EMPTY" : "VIP GUID is EMPTY", [] {});
        return PendingAnswer::Here();
    }
    const auto season = SeasonEventManager::Instance();
    const int event = kind == season->CurrentSeasonEventData.fieldCharacter ? season->CurrentEventIndex : 0;
    const int end = isExpired;
    // In turn: residents whom the server tells of at the same time would wish again too early.
    return SendInTurn("mtrlpeoplereward", {resident, end, event}, {.ping = {resident, end}, .netLock = !isExpired});
}

PendingAnswer DBSend_PeopleTimeTask(int64_t resident)
{
    return Send("peopletimetask", {resident}, {.ping = {resident}, .netLock = false});
}

} // namespace quillhaven
