// What the types of units mean to the town: a castle that others look for, a board whose dragon sets out, a lab with
// its hero ...
#pragma once

#include "data/reward_item.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

struct FieldUnit_MAP_NET;

void TakeItsPlace(const FieldUnitPtr&); // built or not
void BeginWork(const FieldUnitPtr&);    // once it is built

std::vector<s_RewardItemData> GiftsOf(const FieldUnitData_DB&); // people, room for them, and happiness
void HandOut(std::vector<s_RewardItemData> gifts, const FieldUnit& from);
void AddLabWork(const FieldUnit_MAP_NET& lab);

constexpr bool TakesOrders(FIELD_UNIT_TYPE type) // goods that somebody carries away
{
    return type == FIELD_BOARD || type == FIELD_WHAEL_BOARD ||
           (type >= FIELD_ELEPHANT_BOARD_1 && type <= FIELD_ELEPHANT_BOARD_3);
}

// A season's event puts it up, and its level is its look.
constexpr bool IsSeasonal(FIELD_UNIT_TYPE type)
{
    return type == FIELD_EVENT_MALL || type == FIELD_EVENT_DECO || type == FIELD_EVENT_INFO ||
           type == FIELD_EVENT_NOTICE || type == FIELD_EVENT_MANAGE || type == FIELD_EVENT_TICKET;
}

} // namespace quillhaven
