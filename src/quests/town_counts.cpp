#include <algorithm>
#include <array>

#include "events/places/hv_event_objects_manager.h"
#include "guild/hv_guild_manager.h"
#include "heroes/user_heroes.h"
#include "quests/quest_manager.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/slots.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr std::array workshops = {FIELD_FACTORY_V0, FIELD_FACTORY_V1, FIELD_FACTORY_V2, FIELD_FACTORY_V3,
                                  FIELD_FACTORY_V10};

bool IsWorkshop(const FieldUnit& unit)
{
    return std::ranges::count(workshops, unit._unit_DB().unit_type) > 0;
}

int CountUnits(const auto& fits)
{
    return int(std::ranges::count_if(FieldUnitManager::Instance()->_fieldUnitList,
                                     [&](const FieldUnitPtr& unit) { return fits(*unit); }));
}

// All that is reported once it stands.
bool IsBuilt(const FieldUnit& unit)
{
    return !IsSite(unit) && unit.unit_type != FIELD_ROAD;
}

int LevelOf(int building) // of the highest one
{
    int level = 0;
    for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
        if (unit->unit_index == building)
            level = std::max(level, unit->_upgrade_DB().level);
    return level;
}

int CountHeroes(int s_UserHeroData::*what, int value)
{
    return int(std::ranges::count_if(My<HeroList>().userHeroAllData,
                                     [&](const s_UserHeroData& hero) { return value == 0 || hero.*what == value; }));
}

// A place that has come to its end has done all.
int StoryStep(int place, int needed)
{
    const s_MapEventObj object = HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(place);
    return object.event_step == -1 ? needed : object.event_step;
}

bool HasJoinedGuild()
{
    const auto guild = HVGuildManager::Instance();
    return guild->userGuildData.guildIndex > 0 || std::ranges::any_of(guild->guildSearchData, [](const auto& found) {
               return found.joinCheck == int(JoinState::Asked);
           });
}

bool HasVisitor(int who)
{
    return std::ranges::any_of(CitizenManager::Instance()->GetFieldCitizenListOnBuildingShop(),
                               [who](const s_VipData& vip) { return vip.vip_guid > 0 && vip.vip_index == who; });
}

} // namespace

std::optional<int> CountInTown(eMissionKind kind, int value, int needed)
{
    constexpr int workshopTab = 3;
    using enum eMissionKind;
    switch (kind)
    {
    case BUILDING_HAVE_COUNT:
        return CountUnits(
            [&](const FieldUnit& unit) { return IsBuilt(unit) && (value == 0 || unit.unit_att_type == value); });
    case BUILDING_SPECIAL_HAVE_COUNT:
        return CountUnits([&](const FieldUnit& unit) { return IsBuilt(unit) && unit.unit_index == value; });
    case BUILDING_SPECIAL_LEVEL:
        return LevelOf(value);
    case EIGHT:
        return CountUnits(
            [&](const FieldUnit& unit) { return unit.unit_att_type == workshopTab && unit.level >= value; });
    case TWENTY_SIX:
        return CountHeroes(&s_UserHeroData::grade, value);
    case ACQUIRE_HERO:
        return CountHeroes(&s_UserHeroData::heroIndex, value);
    case WARE_CAPACITY:
    {
        const auto storehouse = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
        return storehouse ? std::optional(storehouse->_upgrade_DB().warehouse_capa) : std::nullopt;
    }
    case STORY_EVENT_STEP:
        return StoryStep(value, needed);
    case FORTY:
        return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(value).event_step;
    case POPULATION_COUNT:
        return int(UserDataManager::Instance()->GetPopulationLimit());
    case MASTERY_BUILDING_LEVEL:
        return CountUnits([&](const FieldUnit& unit) {
                   return IsWorkshop(unit) && (value == 0 || unit.unit_index == value) && unit.masteryLevel == needed;
               }) > 0
                   ? needed
                   : 0;
    case GUILD_JOIN:
        return HasJoinedGuild();
    case FIELD_CHARACTER_BUY:
        return HasVisitor(value);
    default:
        return {};
    }
}

} // namespace quillhaven
