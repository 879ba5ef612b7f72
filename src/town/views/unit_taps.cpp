/*
 * Answers a tap on a building. AnswerTap opens what is listed for the unit's type; failing that, a
 * unit without a visible balloon may start a conversation by its index. The tutorial is told
 * afterwards in either case.
 */
#include "town/views/unit_taps.h"

#include <unordered_map>

#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"

namespace quillhaven
{

namespace
{

// Some have no screen, but something to tell.
const std::unordered_map<int, int> conversations{
    {75, 10060}, {159, 10070}, {214, 10080}, {262, 10090}}; // by unit index

void Talk(int unitIndex)
{
    // A unit index without an entry stays silent.
    if (const auto found = conversations.find(unitIndex); found != conversations.end())
        OpenTalk(found->second);
}

} // namespace

bool HasBalloon(const FieldUnit& unit)
{
    // A balloon that exists but is hidden does not count.
    return unit.ItemBalloonBack_Prefab && unit.ItemBalloonBack_Prefab->active();
}

void AnswerTap(const FieldUnitPtr& unit)
{
    if (const UnitTap* tap = UnitTaps::find<&UnitTap::type>(unit->_unit_DB().unit_type))
        tap->open(unit);
    else if (!HasBalloon(*unit))
        Talk(unit->unit_index);
    TutorialManager::Instance()->TutorialUnitClickCheck(*unit);
}

} // namespace quillhaven
