// The lists of the heroes whom a building offers, and of those whom the player has.
// The feature itself is still to come.
#pragma once

#include "data/field_unit_type.h"
#include "engine/object.h"
#include "town/inhabitants/field_npc_manager.h"

namespace quillhaven
{

enum HERO_LIST_TYPE
{
    HERO_LIST_NONE,
    HERO_LIST_BUY,
    HERO_LIST_INVEN,
    HERO_LIST_DG,
};

struct HeroItem : Component // a row
{
    FieldNpcData_DB heroItem;
};

class HeroScroll : public Component
{
public:
    void startHeroScroll(HERO_LIST_TYPE, FIELD_UNIT_TYPE /*building*/) {}
};

class HeroInvenScroll : public Component
{
public:
    void startHeroScroll(HERO_LIST_TYPE) {}
};

} // namespace quillhaven
