/*
 * Turns production starts and harvests into server requests and writes the answers back into the
 * slots. A single slot is sent straight from its building, while fields and barns first gather in
 * lists of the ProductManager, which are emptied here into one request. After a start is sent, its
 * slots are marked with the current ping, and the callback named in the mode table applies the
 * returned rows together with that request's number. A harvest raises a shared count when it is
 * sent and lowers it when it is answered. Four flags in the ProductManager stay up between the
 * sending of a field or barn list and its answer.
 */
#include "production/product_requests.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "core/local_push.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "data/shared_tables.h"
#include "engine/json.h"
#include "engine/text.h"
#include "events/season/season_event_manager.h"
#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/guid_manager.h"
#include "net/server_modes.h"
#include "net/told_cost.h"
#include "production/product_manager.h"
#include "production/queues/craft_queue.h"
#include "production/storehouse/inventory.h"
#include "production/ui_product_drag.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Declared ahead because the mode table takes their addresses, while their bodies stand at the
// end, after the senders.
void DBCallBack_Get_SetProdTask(const Answer&);
void DBCallBack_Get_SetProdTaskField(const Answer&);
void DBCallBack_SetProdTaskRanch(const Answer&);
void DBCallBack_SetProdTaskOnce(const Answer&);
void DBCallBack_Get_CollectProdTask(const Answer&);
void DBCallBack_Get_CollectProdTaskField(const Answer&);
void DBCallBack_CollectProdTaskRanch(const Answer&);
void DBCallBack_SetInstantProdTask(const Answer&);
void DBCallBack_Get_Mtrl(const Answer&);
void DBCallBack_Get_InstantItem(const Answer&);

} // namespace

// Ties each mode to its script and to the callback that takes its answer. The names must match
// those given to SendInTurn and Send below, letter for letter. A mode with nullptr has no callback
// here, so only the PendingAnswer its sender returns can tell of the outcome.
const ServerModes productModes{
    {"setprodtask", Script::Funit, DBCallBack_Get_SetProdTask, {.target = {1}}},
    {"setprodtaskfield", Script::Funit, DBCallBack_Get_SetProdTaskField},
    {"setprodtaskranch", Script::Funit, DBCallBack_SetProdTaskRanch},
    {"setprodtaskonce", Script::Funit, DBCallBack_SetProdTaskOnce},
    {"collectprodtask", Script::Funit, DBCallBack_Get_CollectProdTask, {.target = {1}}},
    {"collectprodtaskfield", Script::Funit, DBCallBack_Get_CollectProdTaskField},
    {"collectprodtaskranch", Script::Funit, DBCallBack_CollectProdTaskRanch},
    {"instantprodtask", Script::Funit, DBCallBack_SetInstantProdTask, {.target = {1}}},
    {"setprodmanager", Script::Funit, nullptr, {.target = {1}}},
    {"mtrl", Script::Mtrl, DBCallBack_Get_Mtrl},
    {"instantitem", Script::Mtrl, DBCallBack_Get_InstantItem},
};

namespace
{

// The server can't know of a building that it has not numbered yet.
bool IsKnown(const std::string& unitGuid)
{
    constexpr int restarts = 384;
    const auto guid = parseNumber<int64_t>(unitGuid);
    // Numbers above the local base are those given on this side. With a base of 1000, building
    // 1000 passes and 1001 brings up the error. A guid that does not parse as a number passes too.
    if (!guid || *guid <= GuidManager::Instance()->GetLocalBaseGuid())
        return true;
    DBSendManager::Instance()->PopupError(Text(restarts) + "\n[task guid error = " + unitGuid + ']');
    return false;
}

// Stops at the first unknown building, so a list brings up one error at most. An empty list counts
// as known, which is why the senders test for that separately.
bool AreKnown(const ProductManager::Starts& starts)
{
    return std::ranges::all_of(starts, [](const auto& start) { return IsKnown(start.second.seedFieldUnitGuid); });
}

// Until the answer, a slot knows which request told of it.
void Remember(const std::string& unitGuid, int slot)
{
    // Has to run after the send, so that the current ping is that of the request just made. It
    // replaces the unsent mark that BeginSlot left. A building that is no longer found is passed
    // over.
    if (const FieldUnitPtr unit = FieldUnitManager::Instance()->FieldUnitByGuid(unitGuid))
        unit->pMtrlData[size_t(slot)].started_by = GuidManager::Instance()->GetCurPingGuid();
}

void Remember(const ProductManager::Starts& starts)
{
    // Starts count their slots from 1 and pMtrlData from 0: slot number 3 marks element 2.
    for (const auto& [key, start] : starts)
        Remember(start.seedFieldUnitGuid, start.seedSlotNum - 1);
}

// Reads one row by position, so the order of the columns is part of the protocol. The slot number
// in column 6 counts from 1 and is brought down to an index. The request number goes along with
// the row, for the slot was marked with one when it began.
void ApplySlot(const Answer& row, int request)
{
    s_Material_Server slot;
    slot.unit_guid = row[0].AsText();
    slot.material_index = Number(row[1]);
    slot.MtrlCompletTime = readInstant(row[2].AsText());
    slot.get_reduce_time = Number(row[3]);
    slot.get_count = Number(row[4]);
    slot.get_exp = Number(row[5]);
    slot.slot_index = Number(row[6]) - 1;
    slot.get_bonus_count = Number(row[7]);
    slot.get_bonus_exp = Number(row[8]);
    FieldUnitManager::Instance()->UpdateMaterialState(slot, request);
}

void ApplySlots(const Answer& answer)
{
    // One answer may bring many rows, but they share the one request number in the first pong
    // value. Without rows nothing changes.
    for (const Answer& row : answer["data"])
        ApplySlot(row, Number(answer["pong"][0]));
}

void UpdateGuildMission()
{
    constexpr int production = 12;
    HVGuildManager::Instance()->UpdateMyMissionUI(production);
}

// Experience is under way: the level-up waits for it.
void CountHarvest(int change)
{
    // Each +1 from a sender needs its -1 from the callback of the same mode. If one were left out,
    // the count would never return to zero and the level-up would go on waiting.
    DBSendManager::Instance()->exp_call_count += change;
}

// The count has to go down before AddExp(0), or the level-up would still find this very harvest
// under way. Adding nothing is enough to have it looked at again.
void HarvestAnswered()
{
    UpdateGuildMission();
    QuestManager::Instance()->SendReports();
    CountHarvest(-1);
    UserDataManager::Instance()->AddExp(0); // a level-up may have waited
}

// The value is sent to the server as a number, from 0 for Other to 4 for Continuous, so the order
// must not change.
enum ProductionKind
{
    Other,
    Field,
    Barn,
    OfEvent,
    Continuous,
};

ProductionKind KindOf(const FieldUnit& unit, int material)
{
    const auto event = SeasonEventManager::Instance()->GetCurrentSeasonEventProductInfo();
    switch (unit.unit_type)
    {
    case FIELD_FACTORY_V0:
        return Field;
    case FIELD_FACTORY_V2:
        return Barn;
    case FIELD_FACTORY_V3:
        // Both the good and the building must be those of the event; the same good made elsewhere
        // is Other.
        return event.mtrl_index == material && event.bulding_index == unit.unit_index ? OfEvent : Other;
    case FIELD_FACTORY_V10:
        return Continuous;
    default:
        return Other;
    }
}

void ReportEventProduct(int material)
{
    OrderedJson values = UserValues();
    values["User_Current_Exp"] = UserDataManager::Instance()->GetExp();
    values["Event_Produce_Index"] = material;
    SendAllAnalyticsCustomEvent("EVENT_PRODUCE_STATS", values);
}

} // namespace

// One slot

PendingAnswer DBSend_Get_SetProdTask(int slot, FieldUnit& unit)
{
    // Tested before BeginSlot, so that a building without a server number keeps its slot
    // untouched.
    if (!IsKnown(unit.guid))
        return PendingAnswer::Here();
    // The slot must already hold the chosen product, since BeginSlot reads its times and bonuses.
    // It changes the slot in place and returns what the server is to be told, so the building
    // shows the work before any answer comes.
    const s_fieldProductSeedData start = BeginSlot(unit, unit.pMtrlData[size_t(slot)]);
    const ProductionKind kind = KindOf(unit, start.seedMtrlNum);
    if (kind == OfEvent)
        ReportEventProduct(start.seedMtrlNum);
    const PendingAnswer answer =
        SendInTurn("setprodtask",
                   {start.seedFieldUnitGuid, start.seedMtrlNum, start.seedSlotNum, start.seedRewardMtrlAddAcount,
                    start.seedRewardDiscountGold, start.seedRewardDiscountProductTime, start.seedRewardXpAddAcount,
                    start.seedMasteryBuffKind, kind},
                   {.netLock = false});
    Remember(unit.guid, slot);
    return answer;
}

PendingAnswer DBSend_Get_CollectProdTask(int slot, const FieldUnit& unit)
{
    // Only a reference: the material and the slot number are read from the slot itself, so whoever
    // calls must not empty it until this returns.
    const s_Material& done = unit.pMtrlData[size_t(slot)];
    // An empty slot, or one with time left, sends nothing and leaves the harvest count alone.
    if (done.material_index == 0 || done.MtrlTimeSpan() > Duration())
        return PendingAnswer::Here();
    const bool isQueue = HasCraftQueue(unit);
    // Only a craft queue has its answer awaited and its slot index carried in the ping; other
    // buildings send 0 there.
    const PendingAnswer answer =
        SendInTurn("collectprodtask", {unit.guid, done.material_index, done.slot_index + 1, unit.unit_type},
                   {.ping = {isQueue ? slot : 0}, .netLock = false, .isAwaited = isQueue});
    CountHarvest(1);
    return answer;
}

// Fields

void DBSend_Get_SetProdTaskField()
{
    const auto products = Products();
    // Tested before the list is taken: if one building is unknown, nothing is sent and the whole
    // list stays where it is.
    if (products->fieldProductSeedDataList.empty() || !AreKnown(products->fieldProductSeedDataList))
        return;
    // Takes the list and leaves an empty one in a single step, so that starts added from now on
    // belong to the next request.
    const auto starts = std::exchange(products->fieldProductSeedDataList, {});
    const auto& first = starts.begin()->second;
    if (starts.size() > 1)
        TutorialManager::Instance()->TutorialNextStep("SweptSeeds"_lesson);
    // Up until DBCallBack_Get_SetProdTaskField lowers it, so it has to be raised before the
    // request leaves.
    products->fieldProductSeedDataSendChk = true;
    // The first start speaks for the whole sweep: its building's index and type are kept with the
    // number of fields, so six sown fields give a count of 6.
    products->FieldProductArchiveData = {first.seedFieldUnitIndex, first.seedFieldUnitAttType, int(starts.size())};
    std::vector<PostValue> rows;
    // Each field has a row with its own guid and material, so one sweep may hold several kinds of
    // crop.
    for (const auto& [guid, start] : starts)
        rows.push_back({guid, start.seedMtrlNum, start.seedSlotNum, start.seedRewardMtrlAddAcount,
                        start.seedRewardDiscountGold, start.seedRewardDiscountProductTime, start.seedRewardXpAddAcount,
                        start.seedMasteryBuffKind, 0});
    SendInTurn("setprodtaskfield", {rows}, {.netLock = false});
    Remember(starts);
}

void DBSend_SetProdTaskOnce()
{
    const auto products = Products();
    if (products->fieldProductOnceDataList.empty() || !AreKnown(products->fieldProductOnceDataList))
        return;
    // No flag is raised for this mode, unlike the other lists; taking the list out is what keeps a
    // start from being sent twice.
    const auto starts = std::exchange(products->fieldProductOnceDataList, {});
    std::vector<PostValue> rows;
    // The four bonuses form a nested value inside the row, whereas the field request lays them out
    // flat. The two layouts are not interchangeable.
    for (const auto& [guid, start] : starts)
        rows.push_back({guid, start.seedFieldUnitIndex, start.seedMtrlNum,
                        PostValue{start.seedRewardMtrlAddAcount, start.seedRewardDiscountGold,
                                  start.seedRewardDiscountProductTime, start.seedRewardXpAddAcount},
                        start.seedMasteryBuffKind, start.seedFieldUnitType});
    SendInTurn("setprodtaskonce", {rows}, {.netLock = false});
    Remember(starts);
    // This request gathers as well as starts, so it is counted as a harvest, and its callback both
    // applies the slots and lowers the count.
    CountHarvest(1);
}

void DBSend_Get_CollectProdTaskField()
{
    const auto products = Products();
    // A reference to the list, not a copy. It must not be cleared until the guids have been copied
    // into the request, or an empty list would be sent.
    const auto& waiting = products->fieldProductCollectDataList;
    if (waiting.empty())
        return;
    if (waiting.size() > 1)
        TutorialManager::Instance()->TutorialNextStep("SweptHarvest"_lesson);
    products->fieldProductCollectDataSendChk = true;
    SendInTurn("collectprodtaskfield", {std::vector<std::string>(waiting.begin(), waiting.end())}, {.netLock = false});
    products->fieldProductCollectDataList.clear();
    CountHarvest(1);
}

// Barns: each request tells of one barn and one good

void DBSend_SetProdTaskRanch()
{
    const auto products = Products();
    if (products->farmUnitProductStartDataList.empty() || !AreKnown(products->farmUnitProductStartDataList))
        return;
    const auto starts = std::exchange(products->farmUnitProductStartDataList, {});
    // Guid and material come from the first start alone, so the list must not mix barns or goods.
    // The rows add only what differs from slot to slot: its number and its bonuses.
    const auto& first = starts.begin()->second;
    products->farmUnitProductStartDataSendChk = true;
    std::vector<PostValue> slots;
    for (const auto& [key, start] : starts)
        slots.push_back({start.seedSlotNum, start.seedRewardMtrlAddAcount, start.seedRewardDiscountGold,
                         start.seedRewardDiscountProductTime, start.seedRewardXpAddAcount, start.seedMasteryBuffKind});
    SendInTurn("setprodtaskranch", {first.seedFieldUnitGuid, first.seedMtrlNum, slots}, {.netLock = false});
    Remember(starts);
    // Reported to the quests at once, with the number of slots as the amount, while a field sweep
    // only stores the same three values in the ProductManager.
    QuestManager::Instance()->ArchiveStateChange(ARCHIVE_MtrlProduct, first.seedFieldUnitIndex,
                                                 first.seedFieldUnitAttType, int(starts.size()));
}

void DBSend_CollectProdTaskRanch()
{
    const auto products = Products();
    // Taken before the test for emptiness, which does no harm: an empty list is replaced by an
    // empty one. No building is checked here, as a harvest tells of work already begun.
    const auto harvest = std::exchange(products->farmUnitProductCollectDataList, {});
    if (harvest.empty())
        return;
    const auto& first = harvest.begin()->second;
    products->farmUnitProductCollectDataSendChk = true;
    std::vector<int> slots;
    for (const auto& [key, slot] : harvest)
        slots.push_back(slot.collectSlotNum);
    SendInTurn("collectprodtaskranch",
               {first.collectFieldUnitGuid, first.collectMtrlNum, slots, first.collectFieldUnitType},
               {.netLock = false});
    CountHarvest(1);
}

// The rest

PendingAnswer DBSend_SetInstantProdTask(int slot, const FieldUnit& unit, int price, int couponIdx)
{
    const Duration left = unit.pMtrlData[size_t(slot)].MtrlTimeSpan();
    // Only a craft queue tells how long was left, with a second added: 12 whole seconds left are
    // sent as 13. Other buildings, and work that is done already, send 0.
    PostDataMaker data{unit.guid, slot + 1, HasCraftQueue(unit) && left > Duration() ? left.wholeSeconds() + 1 : 0,
                       int(IsLed())};
    // Without a coupon the value is left out altogether, so the request has four values or five.
    if (couponIdx > 0)
        data.Add(couponIdx);
    // The product will be ready now, so a notice planned for its former end must not appear.
    RemoveLocalPushDataForFieldUnit(unit, slot);
    return SendInTurn("instantprodtask", data, {.ping = {price}});
}

// No callback belongs to this mode; whoever calls has to use the returned answer to learn how it
// went.
PendingAnswer DBSend_Get_SetProdManager(const std::string& unit_guid, int64_t hero, int64_t formerHero)
{
    return SendInTurn("setprodmanager", {unit_guid, hero, formerHero});
}

// A mini-game that is over has taken its tickets back by then.
const TownNews materialNews{{.mode = "mtrl", .ask = [] { return DBSend_Get_Mtrl(); }, .after = {"eventinfo"}},
                            {.mode = "instantitem", .ask = DBSend_Get_InstantItem}};

PendingAnswer DBSend_Get_Mtrl(bool netLock)
{
    // Only reads what the player holds and changes no slot, so it need not wait its turn as the
    // starts and harvests do.
    return Send("mtrl", {}, {.netLock = netLock});
}

PendingAnswer DBSend_Get_InstantItem()
{
    return Send("instantitem", {}, {.netLock = false});
}

// The answers

namespace
{

void DBCallBack_Get_SetProdTask(const Answer& answer)
{
    // Here the data is itself the one row, not a list of rows as in the field and barn answers.
    // Its second column, the material, also completes the name of the lesson.
    ApplySlot(answer["data"], Number(answer["pong"][0]));
    TutorialManager::Instance()->TutorialNextStep("MtrlProduct"_lesson + answer["data"][1].AsText());
}

void DBCallBack_Get_SetProdTaskField(const Answer& answer)
{
    // Lowered before the rows are applied, so whatever reacts to the new slots no longer finds the
    // request open.
    Products()->fieldProductSeedDataSendChk = false;
    ApplySlots(answer);
    QuestManager::Instance()->SendReports();
}

void DBCallBack_SetProdTaskRanch(const Answer& answer)
{
    Products()->farmUnitProductStartDataSendChk = false;
    ApplySlots(answer);
    QuestManager::Instance()->SendReports();
}

void DBCallBack_SetProdTaskOnce(const Answer& answer)
{
    // The new starts are applied first; only then is the harvest closed, which may set off a
    // level-up.
    ApplySlots(answer);
    HarvestAnswered();
}

void DBCallBack_Get_CollectProdTask(const Answer&)
{
    UpdateGuildMission();
    CountHarvest(-1);
}

void DBCallBack_Get_CollectProdTaskField(const Answer&)
{
    Products()->fieldProductCollectDataSendChk = false;
    HarvestAnswered();
}

void DBCallBack_CollectProdTaskRanch(const Answer&)
{
    Products()->farmUnitProductCollectDataSendChk = false;
    HarvestAnswered();
}

// What follows it in a queue ends a little later.
void DBCallBack_SetInstantProdTask(const Answer& answer)
{
    CorrectCash(answer["pong"][2].AsInt(), answer);
    // These slots were not begun by the request answered here, so 0 is passed in place of a
    // request number.
    for (const Answer& later : answer["later"])
        ApplySlot(later, 0);
}

void DBCallBack_Get_Mtrl(const Answer& answer)
{
    // The answer is the whole stock, not a change to it. Emptying first makes a material that is
    // no longer listed disappear instead of keeping its old count.
    Clear_materialAllInvenData();
    for (const Answer& row : answer["data"])
        InsertMaterialInven(Number(row[0]), Number(row[1]), true);
}

void DBCallBack_Get_InstantItem(const Answer& answer)
{
    GetCouponData();
    // Each row is a kind of coupon and how many of it there are.
    for (const Answer& row : answer["data"])
        UserDataManager::Instance()->AddCoupon(eCouponItem(row[0].AsInt()), Number(row[1]), true);
}

} // namespace

} // namespace quillhaven
