/*
 * Holds the table of castle skins and keeps the player's copies in step with the server. An answer
 * to castleinfo fills two lists in TownSkinManager, one of wearable copies and one of copies whose
 * time is over. The loaded flag there is false from the moment the list is asked for, or a change
 * of skin is sent, until a new list has been read. Choosing a skin leads to a fresh list, and the
 * town is redrawn from what the manager then says is worn.
 */
#include "buildings/castle/castle_skins.h"
#include "core/town_news.h"
#include "data/table_reading.h"

#include "buildings/shop/ui_building.h"
#include "buildings/town_skin_manager.h"
#include "core/game_time_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/time_texts.h"

namespace quillhaven
{

namespace
{

// With these rows gone, index 0 can stand for "no such skin", which the callback below and the
// package code test for.
void dropNone(std::vector<FieldCastleSkinData_DB>& skins)
{
    std::erase_if(skins, [](const FieldCastleSkinData_DB& skin) { return skin.index == 0; });
}

} // namespace

void FieldCastleSkinData_DB::columns(Columns<FieldCastleSkinData_DB>& c)
{
    using R = FieldCastleSkinData_DB;
    c.fields<&R::index, &R::skin_name, &R::img, &R::model_name, &R::use_day, &R::pay_type, &R::skin_pay, &R::warehouse,
             &R::inn>();
    c.fields<&R::achiv, &R::trainning, &R::new_state>().mayLack();
    c.fields<&R::bundle, &R::sale>();
    c.pictures<&R::img>();
}
Table<FieldCastleSkinData_DB>
    _fieldCastleSkin_DB({"castle_skin", &FieldCastleSkinData_DB::index, Repeated::LastWins, {"castleskin"}, dropNone});

bool FieldCastleSkinData_DB::IsEndTime() const
{
    return GameTimeManager::Instance()->g_ServerTime >= endTime;
}

// A copy not worn yet shows its whole time: with use_day 604800 that is 7 days, 0 hours, 0
// minutes, 0 seconds. Once started, it shows what is left, or a fixed text when that is used up.
std::string FieldCastleSkinData_DB::GetEndTime() const
{
    if (IsStart() && IsEndTime())
        return Text(616);
    const Duration left =
        IsStart() ? endTime - GameTimeManager::Instance()->g_ServerTime : Duration(std::chrono::seconds(use_day));
    return Text(615, left.days(), left.hours(), left.minutes(), left.seconds());
}

std::string FieldCastleSkinData_DB::GetPeriodDay() const
{
    return use_day > 0 ? GetStringTimeSpan_HM(std::chrono::seconds(use_day), false) : "";
}

const std::string& FieldCastleSkinData_DB::ModelFor(FIELD_UNIT_TYPE type) const
{
    // Static because a reference to it is returned and must outlive the call.
    static const std::string none;
    switch (type)
    {
    case FIELD_CASTLE:
        return model_name;
    case FIELD_STORAGE:
        return warehouse;
    case FIELD_INN:
        return inn;
    case FIELD_TRAINING:
        return trainning;
    case FIELD_ACHIEVE:
        return achiv;
    default:
        return none;
    }
}

// --- What the server is asked

const ServerModes castleSkinModes{
    {"castleinfo", Script::SkinChange, DBCallBack_GetCastleSkinInfo, {.beginsWith = HostId}},
    {"castleselect", Script::SkinChange, DBCallBack_ChangeCastleSkin},
    {"castledel", Script::SkinChange},
};

const TownNews castleSkinNews{{.mode = "castleinfo", .ask = DBSend_GetCastleSkinInfo}};

PendingAnswer DBSend_GetCastleSkinInfo()
{
    TownSkinManager::Instance()->isLoadedHaveCastleSkinList = false;
    return Send("castleinfo", {}, {.netLock = false});
}

void DBCallBack_GetCastleSkinInfo(const Answer& answer)
{
    const auto skins = TownSkinManager::Instance();
    skins->haveCastleSkinList.clear();
    skins->endTimeCastleSkinList.clear();
    for (const Answer& row : answer["data"])
    {
        const bool isGone = row[4].AsInt() == 1;
        // Starts from a copy of the table row; the end, the worn flag and the item number are then
        // filled in from the server's row. An index that the table doesn't know is skipped.
        FieldCastleSkinData_DB copy = _fieldCastleSkin_DB.find(Number(row[0]));
        if (copy.index == 0 || isGone)
            continue;
        const std::string end = row[1].AsText();
        // An end of "0" means no end, so the copy gets the latest instant and its time doesn't run
        // out.
        copy.endTime = end == "0" ? Instant::latest() : readInstant(end);
        copy.isUsed = row[2].AsInt() != 0;
        copy.item_number = Number(row[3]);
        // A copy that is worn stays in the wearable list even when its time is over; it moves to
        // the other list once the castle has taken it off.
        const bool isOver = copy.IsStart() && copy.IsEndTime() && !copy.isUsed;
        (isOver ? skins->endTimeCastleSkinList : skins->haveCastleSkinList).push_back(copy);
    }
    // Set only when both lists are complete, and before the shop is told to draw them.
    skins->isLoadedHaveCastleSkinList = true;
    if (const auto shop = FindOpenScreen<UIBuilding>())
        shop->UpdateCastleSkins();
}

void DBSend_ChangeCastleSkin(int skin, int itemNumber)
{
    TownSkinManager::Instance()->isLoadedHaveCastleSkinList = false;
    Send("castleselect", {skin, itemNumber}).IfEnded([] {
        // Goes by the copy the manager holds as worn, not by the arguments; with none worn, the
        // castle gets its own look back.
        const auto* worn = TownSkinManager::Instance()->WornCastleSkin();
        worn ? FieldUnitManager::Instance()->CompleteFieldUnit_BuyCastle(*worn)
             : FieldUnitManager::Instance()->CompleteFieldUnit_ReleaseCastleSkin();
    });
}

// The time of a copy begins when it is worn first.
void DBCallBack_ChangeCastleSkin(const Answer&)
{
    DBSend_GetCastleSkinInfo();
    TownSkinManager::Instance()->StartCheckCastleSkinEndTime();
}

void DBSend_DeleteCastleSkin(int skin, int itemNumber)
{
    Send("castledel", {skin, itemNumber});
}

} // namespace quillhaven
