// Characters who work and fight in the town: everybody in the tables, those who are there, and those whom the player
// has.
#pragma once

#include <map>

#include "core/singletons.h"
#include "town/fighters/field_npc.h"

namespace quillhaven
{

class FieldNpcManager : public NamedManager<FieldNpcManager>
{
public:
    static constexpr const char* objectName = "FieldNpcManager";

    std::map<int, FieldNpcData_DB> _FieldNpc_DB; // by number
    std::vector<FieldJobData_DB> _FieldJob_DB;
    std::vector<FieldNpcData_DB> HeroList(int jobGroup) const;
    FieldJobData_DB HeroJob(int job) const; // an empty one where there is none

    // Who is in the town, with a figure and work to do. None when nobody has that number.
    std::vector<FieldNpcPtr> _FieldNpcList;
    struct Work
    {
        std::string owner; // a building or an event
        NPC_WORKSTATE state = DO_FREE;
        Cell place;
        int event = 0;
    };
    FieldNpcPtr CreateFieldNpc_temp(int hero, vec3 place, const Work&);
    FieldNpcPtr CreateFieldMob_temp(int monster, vec3 place, vec3 base, const std::string& owner);
    bool DeleteNpcByGuid(const std::string& guid); // its figure stays
    bool ReWorkFieldNpc(const std::string& owner); // sends somebody out again
    void ReCreateMonsterByGuid(const std::string& owner);
    Ref<Object> GetMonsterByGuid(const std::string& owner) const; // one that lives

    // Who only stands there: where a map says so, or where the player's finger is.
    struct FieldNpc_MAP
    {
        int npc_index = 0, pos_x = 0, pos_z = 0;
    };
    std::vector<FieldNpc_MAP> _FieldNpc_MAPList;
    void LoadNpcFromMap();
    FieldNpcPtr CreateFieldNpc(const FieldNpcData_S&);
    FieldNpcPtr CreateFieldNpc_Buy(int index, Cell touched);

    // Whom the player has
    std::vector<FieldNpc> HeroInvenList;
    void AddHeroInven(const FieldNpcData_DB&);
    void AdddHeroInvenByIndex(int index);
    std::vector<FieldNpc> HeroInvenListByJop(int jobGroup) const; // those who are free
    const FieldNpc* HeroInvenDataByGuid(const std::string& index) const;
    void HeroInvenDataGuidSet(int index, const std::string& owner);

    std::string url;     // of a list of characters to try the town with; empty: there is none
    void LoadFieldNpc(); // they come once it has arrived

private:
    Sequence Download();
    Running download;
};

// On a figure: whose it is.
class FieldNpcObject : public Component
{
public:
    FieldNpcPtr fieldNpc;

    void ChangeShader(int transparent); // 1: half
};

// On the figure of a robot. One that is `createForTest` is nobody's, and stands where it was put.
class FieldRobotObject : public FieldNpcObject
{
public:
    bool createForTest = false;
    Ref<Object> touchOnObject;

    void TouchOnNpc();
    void on_start() override;

    static void describe(Class<FieldRobotObject>);
};

} // namespace quillhaven
