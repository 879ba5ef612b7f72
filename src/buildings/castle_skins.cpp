/*
 * Reads the castle looks into a table, words the time a look lasts or has left, and asks the
 * server to delete one. Rows with index 0 are dropped by the function handed to the table. Time
 * left is counted from the server's clock.
 */
#include "buildings/castle_skins.h"
#include "data/table_reading.h"

#include "core/game_time_manager.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void dropNone(std::vector<FieldCastleSkinData_DB>& skins)
{
    std::erase_if(skins, [](const FieldCastleSkinData_DB& skin) { return skin.index == 0; });
}

} // namespace

void FieldCastleSkinData_DB::columns(Columns<FieldCastleSkinData_DB>& c)
{
    using R = FieldCastleSkinData_DB;
    c.field("index", &R::index);
    c.field("skin_name", &R::skin_name);
    c.field("img", &R::img);
    c.field("model_name", &R::model_name);
    c.field("use_day", &R::use_day);
    c.field("pay_type", &R::pay_type);
    c.field("skin_pay", &R::skin_pay);
    c.field("warehouse", &R::warehouse);
    c.field("inn", &R::inn);
    c.field("achiv", &R::achiv);
    c.field("trainning", &R::trainning);
    c.field("new_state", &R::new_state);
    c.field("bundle", &R::bundle);
    c.field("sale", &R::sale);
}
Table<FieldCastleSkinData_DB>
    _fieldCastleSkin_DB({"castle_skin", &FieldCastleSkinData_DB::index, Repeated::LastWins, {"castleskin"}, dropNone});

bool FieldCastleSkinData_DB::IsEndTime() const
{
    return GameTimeManager::Instance()->g_ServerTime >= endTime;
}

// A look that hasn't started shows its whole use_day, which holds seconds in spite of its name; a
// started one shows what is left until endTime. The test for the end comes first, so the
// subtraction only runs while something is left.
std::string FieldCastleSkinData_DB::GetEndTime() const
{
    if (IsStart() && IsEndTime())
        return Text(616);
    const Duration left =
        IsStart() ? endTime - GameTimeManager::Instance()->g_ServerTime : Duration(std::chrono::seconds(use_day));
    return Text(615, left.days(), left.hours(), left.minutes(), left.seconds());
}

// The first unit that fits wins and the rest is dropped: 90000 seconds give 1 with text 611, 7200
// give 2 with text 612. Zero or less fits no unit and gives an empty text.
std::string FieldCastleSkinData_DB::GetPeriodDay() const
{
    const std::pair<int, int> units[] = {{86400, 611}, {3600, 612}, {60, 613}, {1, 614}};
    for (const auto& [length, label] : units)
        if (use_day >= length)
            return Text(label, use_day / length);
    return "";
}

void DBSend_DeleteCastleSkin(e_ServerPHPType script, int skin, int itemNumber)
{
    Send(script, "castledel", {UserDataManager::Instance()->UserGuid(), skin, itemNumber});
}

} // namespace quillhaven
