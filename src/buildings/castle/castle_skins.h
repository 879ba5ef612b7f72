// The looks of the castle: those that there are, and the copies that the player owns, some of them for a while only.
#pragma once

#include "core/game.h"
#include "data/field_unit_type.h"
#include "data/table.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct FieldCastleSkinData_DB
{
    int index = 0;
    std::string skin_name, img, model_name;
    std::string warehouse, inn, achiv, trainning; // models of the buildings that change with it
    int bundle = 1;
    int use_day = 0; // seconds for which a copy can be worn; 0: for ever
    int pay_type = 0, skin_pay = 0;
    int sale = 0; // 1: the shop may offer it
    int new_state = 0;

    // Of a copy
    int item_number = 0;
    bool isUsed = false;                 // the castle wears it
    Instant endTime = Instant::latest(); // not set: it has not been worn yet

    bool IsStart() const { return endTime.isSet(); }
    bool IsEndTime() const;
    std::string GetEndTime() const;   // what is left of it
    std::string GetPeriodDay() const; // "7 days": its time in its largest unit
    bool IsSameCopy(const FieldCastleSkinData_DB& other) const
    {
        return index == other.index && item_number == other.item_number;
    }

    const std::string& ModelFor(FIELD_UNIT_TYPE) const; // which a building wears; empty: it keeps its own

    static void columns(Columns<FieldCastleSkinData_DB>&);
};
extern Table<FieldCastleSkinData_DB> _fieldCastleSkin_DB;

PendingAnswer DBSend_GetCastleSkinInfo(); // of the town that is shown
void DBCallBack_GetCastleSkinInfo(const Answer&);

void DBSend_ChangeCastleSkin(int skin, int itemNumber); // 0, 0: the castle wears its own look
void DBCallBack_ChangeCastleSkin(const Answer&);

void DBSend_DeleteCastleSkin(int skin, int itemNumber);

} // namespace quillhaven
