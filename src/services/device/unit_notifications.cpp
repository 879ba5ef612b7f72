// When the player is called back for a building, a crop or an animal.
#include <optional>

#include "adventures/animal_manager.h"
#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "town/units/field_unit.h"
#include "town/units/shop_tabs.h"

namespace quillhaven
{

namespace
{

// Below zero, so it can't be mistaken for a place in pMtrlData.
constexpr int building = -1; // in place of a slot

std::optional<e_LocalPushType> TypeOfPush(const FieldUnit& unit, int slot)
{
    // Asked before the kind of unit, so construction gives BUILDING for a farm as for a kitchen.
    if (slot == building)
        return BUILDING;
    switch (unit.unit_att_type)
    {
    case Farming:
        return PRODUCT_V1;
    case Barns:
        return PRODUCT_V2;
    case Kitchens:
    case Crafts:
        return PRODUCT_V3;
    }
    // Units whose unit_att_type matched no case are told apart by unit_type; the rest have no
    // push.
    if (unit.unit_type == FIELD_ZOO_HOUSE)
        return ANIMAL_FEED;
    return unit.unit_type == FIELD_ADV_CRAFT ? std::optional(ADV_CRAFT) : std::nullopt;
}

std::string KeyOfPush(e_LocalPushType type, const FieldUnit& unit, int slot)
{
    // The slot keeps several products of one unit apart. Adding and removing both build the key
    // here, so they must be given the same unit and slot.
    return CreateLocalPushKey(type, unit.guid, slot == building ? "" : std::to_string(slot));
}

Instant EndOf(e_LocalPushType type, const FieldUnit& unit, int slot)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    // Buildings and animals know how long is left, which is added to the server's time: a feed
    // delay of 600 gives now plus ten minutes. Products hold their end as a point in time.
    if (type == BUILDING)
        return now + unit.timeSpan();
    if (type != ANIMAL_FEED)
        return unit.pMtrlData.at(size_t(slot)).MtrlCompletTime;
    const auto animal = AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(unit.unit_index);
    return now + std::chrono::seconds(animal.animalFeedDelayTime);
}

} // namespace

void AddLocalPushDataForFieldUnit(const FieldUnit& unit, int slot)
{
    if (const auto type = TypeOfPush(unit, slot))
        AddLocalPushData({*type, KeyOfPush(*type, unit, slot), EndOf(*type, unit, slot)});
}

void RemoveLocalPushDataForFieldUnit(const FieldUnit& unit, int slot)
{
    // No end is needed here, as type and key suffice to remove a push.
    if (const auto type = TypeOfPush(unit, slot))
        RemoveLocalPushData(*type, KeyOfPush(*type, unit, slot));
}

} // namespace quillhaven
