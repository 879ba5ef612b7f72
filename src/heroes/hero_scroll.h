// Who can work and fight in the town, as the HUD's panels list them: those whom a building offers, and those whom the
// player has.
#pragma once

#include "data/field_unit_type.h"
#include "town/fighters/field_npc_manager.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

enum HERO_LIST_TYPE
{
    HERO_LIST_NONE,
    HERO_LIST_BUY,
    HERO_LIST_INVEN,
};

struct HeroItem : Component // on a row
{
    FieldNpcData_DB heroItem;
};

// Rows show whatever their layout has a place for.
class HeroRows : public VKScroll
{
public:
    static void describe(Class<HeroRows> c) { c.base<VKScroll>(); }

protected:
    void Show(std::vector<FieldNpcData_DB>);
    void itemCustom(Object& row, int index) override;

private:
    std::vector<FieldNpcData_DB> heroList;
};

class HeroScroll : public HeroRows
{
public:
    void startHeroScroll(HERO_LIST_TYPE, FIELD_UNIT_TYPE building);

    static void describe(Class<HeroScroll> c) { c.base<HeroRows>(); }
};

class HeroInvenScroll : public HeroRows // in the panel of a building
{
public:
    void startHeroScroll(HERO_LIST_TYPE);

    static void describe(Class<HeroInvenScroll> c) { c.base<HeroRows>(); }
};

} // namespace quillhaven
