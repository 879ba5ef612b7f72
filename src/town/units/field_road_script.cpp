#include "town/units/field_road_script.h"

#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

const LayoutClasses fieldRoadClass{classOf<FieldRoadScript>};

bool FieldRoadScript::AddObject(const FieldUnitPtr& building)
{
    const auto place = std::ranges::find_if(aside_Obj, [](const auto& aside) { return aside.expired(); });
    if (place == aside_Obj.end())
        return false;
    *place = building;
    return true;
}

void FieldRoadScript::SubObject(const FieldUnitPtr& building)
{
    for (auto& aside : aside_Obj)
        if (aside.lock() == building)
            aside.reset();
}

void FieldRoadScript::RemoveSideUnitObject()
{
    for (auto& aside : aside_Obj)
        LookForRoad(std::exchange(aside, {}).lock());
}

void FieldRoadScript::LookForRoad(const FieldUnitPtr& building)
{
    if (const auto behaviour = PartOf<FieldUnitObject>(building))
    {
        behaviour->ResetOldPos();
        behaviour->NoRoadIconCheck();
    }
}

} // namespace quillhaven
