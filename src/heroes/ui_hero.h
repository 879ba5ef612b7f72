// The HUD's panels of heroes: around the list of those whom a building offers, and of those whom the player has.
#pragma once

#include "engine/classes.h"
#include "engine/object.h"
#include "town/fighters/field_npc_manager.h"

namespace quillhaven
{

class UIHero : public Component
{
public:
    Ref<Object> productObj; // the building for which the player chooses a hero

    void ClickHeroItem(const Ref<Object>& row);     // asks whether the player wants to hire
    void ClickJopChange(const Ref<Object>& hidden); // the hero changes to other work
    void HeroInvenAdd(const FieldNpcData_DB&);      // the player has hired

    static void describe(Class<UIHero>) {}
};

} // namespace quillhaven
