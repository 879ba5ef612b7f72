#include "town/units/server_unit.h"

namespace quillhaven
{

namespace
{

s_Material_Server ReadSlot(const Answer& row)
{
    const auto number = [&](size_t position) { return Number(row[position]); };
    s_Material_Server slot;
    slot.material_index = number(0);
    slot.MtrlCompletTime = readInstant(row[1].AsText());
    slot.get_reduce_time = number(2);
    slot.get_count = number(3);
    slot.get_exp = number(4);
    slot.slot_index = number(5) - 1;
    slot.get_bonus_count = number(6);
    slot.get_bonus_exp = number(7);
    slot.get_bonus_count_type = number(8);
    return slot;
}

std::vector<s_Material_Server> ReadSlots(const Answer& rows)
{
    std::vector<s_Material_Server> slots;
    for (size_t i = 0; i < rows.size() && i < FieldUnit::slotCount; ++i)
    {
        const s_Material_Server slot = ReadSlot(rows[i]);
        if (slot.material_index > 0 && slot.slot_index >= 0 && slot.slot_index < FieldUnit::slotCount)
            slots.push_back(slot);
    }
    return slots;
}

} // namespace

FieldUnit_MAP_NET ReadServerUnit(const Answer& row)
{
    const auto number = [&](size_t position) { return Number(row[position]); };
    FieldUnit_MAP_NET unit;
    unit.unit_guid = number(0);
    unit.unit_index = number(1);
    unit.unit_level = number(2);
    unit.pos_x = number(4);
    unit.pos_y = number(5);
    unit.pos_z = number(6);
    const FIELD_UNIT_TYPE type = _fieldUnit_DB.find(unit.unit_index).unit_type;
    if (type == FIELD_ROAD || type == FIELD_WALL)
        unit.unit_level = number(7);
    else
        unit.rotate = number(7) % 4 * 90;
    unit.buildCompleteTime = readInstant(row[8].AsText());
    unit.build_reduce_time = number(9);
    unit.slot_num = number(10);
    unit.pMtrlData_SV = ReadSlots(row[11]);
    unit.hero_user_index = number(12);
    unit.labBuffCompleteTime = readInstant(row[13].AsText());
    unit.masteryStep = number(14);
    unit.merged = number(15);
    return unit;
}

} // namespace quillhaven
