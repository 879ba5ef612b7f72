/*
 * Creates characters from the rows of _FieldNpc_DB and gives them figures in the town. Workers and
 * monsters go into _FieldNpcList, get an AI where one fits, and are found again by their owner's
 * guid, so a lost figure can be rebuilt from the data kept there. Characters from the map, a
 * purchase or a download get a figure without an AI, and the link on it keeps them, not the list.
 * HeroInvenList holds plain copies without figures, free until an owner is set.
 */
#include "town/fighters/field_npc_manager.h"

#include <algorithm>

#include "engine/answer.h"
#include "engine/field/field_sprite.h"
#include "engine/http.h"
#include "engine/layout.h"
#include "engine/world.h"
#include "net/guid_manager.h"
#include "town/fighters/work_mode_ai.h"

namespace quillhaven
{

namespace
{

const std::string figureFolder = "Prefabs/", workerFolder = "Prefabs/Q_Prefabs/NPC/";

// The guid is the new local number as text: 42 becomes "42". Health, attack and defence come from
// the row, while level stays 0; figure and list are left to the callers.
FieldNpcPtr NewNpc(const FieldNpcData_DB& row)
{
    auto npc = std::make_shared<FieldNpc>();
    npc->_npc_DB = row;
    npc->local_guid = GuidManager::Instance()->GetLocalGuid();
    npc->guid = std::to_string(npc->local_guid);
    npc->npc_index = row.npc_index;
    npc->job_group = row.job_group;
    npc->hp = row.base_hp;
    npc->ap = row.base_ap;
    npc->dp = row.base_dp;
    return npc;
}

void StandAt(FieldNpc& npc, vec3 place)
{
    const Cell home = cellUnder(place);
    npc.pos_x = home.column;
    npc.pos_z = home.row;
}

void Show(const FieldNpcPtr& npc, const std::string& figure, vec3 place)
{
    // Without a figure the character lives on with an empty Cur_Prefab, which ReWorkFieldNpc and
    // ReCreateMonsterByGuid take as the sign to build one.
    npc->Cur_Prefab = instantiate(findLayout(figure), nullptr);
    if (!npc->Cur_Prefab)
        return;
    npc->Cur_Prefab->setWorldPosition(place);
    const auto link = npc->Cur_Prefab->get<FieldNpcObject>();
    (link ? *link : npc->Cur_Prefab->add<FieldNpcObject>()).fieldNpc = npc;
}

void GiveWork(const FieldNpc& npc)
{
    if (!npc.Cur_Prefab)
        return;
    // The side is asked before the job, so a monster gets its AI whatever its job_group. Jobs
    // without a branch, such as HERO_MINER, get none.
    if (npc.src_player == RC_PLAYER_3)
        npc.Cur_Prefab->add<Monster1_AI>();
    else if (npc.job_group == HERO_CHEF)
        npc.Cur_Prefab->add<Chef_AI>();
    else if (npc.job_group == HERO_FARMER)
        npc.Cur_Prefab->add<Farmer_AI>();
    else if (npc.job_group == HERO_WARRIOR)
        npc.Cur_Prefab->add<Warrior_AI>();
}

vec3 HomeOf(const FieldNpc& npc)
{
    // Rows count up while z goes down in the world: cell (4,7) lies at (4, 0, -7).
    return {npc.pos_x, 0, -npc.pos_z};
}

void SendOut(const FieldNpcPtr& worker, vec3 place)
{
    Show(worker, workerFolder + worker->_npc_DB.model_name, place);
    GiveWork(*worker);
}

void SendOutMonster(const FieldNpcPtr& monster)
{
    // Reads the home cell, so StandAt must have run before; the figure appears at that cell's
    // centre.
    Show(monster, workerFolder + "Monster1", cellCentre({monster->pos_x, monster->pos_z}));
    GiveWork(*monster);
}

} // namespace

std::vector<FieldNpcData_DB> FieldNpcManager::HeroList(int jobGroup) const
{
    std::vector<FieldNpcData_DB> heroes;
    for (const auto& [index, row] : _FieldNpc_DB)
        if (row.job_group == jobGroup)
            heroes.push_back(row);
    return heroes;
}

FieldJobData_DB FieldNpcManager::HeroJob(int job) const
{
    const auto found = std::ranges::find(_FieldJob_DB, job, &FieldJobData_DB::index);
    return found == _FieldJob_DB.end() ? FieldJobData_DB() : *found;
}

FieldNpcPtr FieldNpcManager::CreateFieldNpc_temp(int hero, vec3 place, const Work& work)
{
    const auto row = _FieldNpc_DB.find(hero);
    if (row == _FieldNpc_DB.end())
        return nullptr;
    const FieldNpcPtr npc = NewNpc(row->second);
    npc->assign_unit_guid = work.owner;
    npc->workstate = work.state;
    npc->target_event = work.place;
    npc->target_event_index = work.event;
    StandAt(*npc, place);
    // Owner, work and home are filled in before the AI is added. The character joins the list even
    // if no figure could be made.
    SendOut(npc, place);
    return _FieldNpcList.emplace_back(npc);
}

FieldNpcPtr FieldNpcManager::CreateFieldMob_temp(int monster, vec3 place, vec3 base, const std::string& owner)
{
    const auto row = _FieldNpc_DB.find(monster);
    if (row == _FieldNpc_DB.end())
        return nullptr;
    const FieldNpcPtr npc = NewNpc(row->second);
    npc->src_player = RC_PLAYER_3;
    npc->assign_unit_guid = owner;
    npc->base_pos = base;
    StandAt(*npc, place);
    SendOutMonster(npc);
    return _FieldNpcList.emplace_back(npc);
}

bool FieldNpcManager::DeleteNpcByGuid(const std::string& guid)
{
    const auto found = std::ranges::find(_FieldNpcList, guid, [](const auto& npc) { return npc->guid; });
    if (found == _FieldNpcList.end())
        return false;
    // This lets go of the list's share; the figure isn't removed here, and its link still holds
    // the character.
    _FieldNpcList.erase(found);
    return true;
}

bool FieldNpcManager::ReWorkFieldNpc(const std::string& owner)
{
    for (const FieldNpcPtr& npc : _FieldNpcList)
    {
        // A free character has no guid at all and so differs from any owner, even an empty one.
        if (npc->assign_unit_guid != owner)
            continue;
        // A hidden figure is shown again; a lost one is built anew at the home cell, with a new
        // AI. Only the first character of this owner is handled.
        if (npc->Cur_Prefab)
            npc->Cur_Prefab->setActive(true);
        else
            SendOut(npc, HomeOf(*npc));
        return true;
    }
    return false;
}

void FieldNpcManager::ReCreateMonsterByGuid(const std::string& owner)
{
    // Those that have a figure are passed over and keep their present health; the others start
    // again with the values of their row.
    for (const FieldNpcPtr& npc : _FieldNpcList)
        if (npc->assign_unit_guid == owner && !npc->Cur_Prefab)
        {
            npc->hp = npc->_npc_DB.base_hp;
            npc->ap = npc->_npc_DB.base_ap;
            npc->dp = npc->_npc_DB.base_dp;
            SendOutMonster(npc);
        }
}

Ref<Object> FieldNpcManager::GetMonsterByGuid(const std::string& owner) const
{
    // The first with health left decides: if it has no figure the result is empty, and no other is
    // tried.
    for (const FieldNpcPtr& npc : _FieldNpcList)
        if (npc->assign_unit_guid == owner && npc->hp > 0)
            return npc->Cur_Prefab;
    return {};
}

void FieldNpcManager::LoadNpcFromMap()
{
    for (const FieldNpc_MAP& placed : _FieldNpc_MAPList)
        CreateFieldNpc({.npc_index = placed.npc_index, .pos_x = placed.pos_x, .pos_z = placed.pos_z});
}

FieldNpcPtr FieldNpcManager::CreateFieldNpc(const FieldNpcData_S& known)
{
    const auto row = _FieldNpc_DB.find(known.npc_index);
    if (row == _FieldNpc_DB.end())
        return nullptr;
    const FieldNpcPtr npc = NewNpc(row->second);
    // Both numbers are replaced together; without a known guid the fresh pair from NewNpc stays.
    if (!known.guid.empty())
    {
        npc->guid = known.guid;
        npc->local_guid = known.local_guid;
    }
    npc->level = known.level;
    npc->workstate = known.workstate;
    npc->pos_x = known.pos_x;
    npc->pos_z = known.pos_z;
    Show(npc, figureFolder + row->second.model_name, HomeOf(*npc));
    return npc;
}

FieldNpcPtr FieldNpcManager::CreateFieldNpc_Buy(int index, Cell touched)
{
    return CreateFieldNpc({.npc_index = index, .pos_x = touched.column, .pos_z = touched.row});
}

void FieldNpcManager::AddHeroInven(const FieldNpcData_DB& row)
{
    FieldNpc hero = *NewNpc(row);
    hero._job_DB = HeroJob(row.job_group);
    // The cast limits the assignment to the equipment, so guid, index and health stay as NewNpc
    // set them.
    static_cast<Equipment&>(hero) = hero._job_DB;
    HeroInvenList.push_back(std::move(hero));
}

void FieldNpcManager::AdddHeroInvenByIndex(int index)
{
    if (const auto row = _FieldNpc_DB.find(index); row != _FieldNpc_DB.end())
        AddHeroInven(row->second);
}

std::vector<FieldNpc> FieldNpcManager::HeroInvenListByJop(int jobGroup) const
{
    std::vector<FieldNpc> heroes;
    for (const FieldNpc& hero : HeroInvenList)
        if (hero.job_group == jobGroup && !hero.assign_unit_guid)
            heroes.push_back(hero);
    return heroes;
}

// The text is compared with npc_index, not with guid: "12" finds the first hero of index 12. The
// pointer leads into HeroInvenList, so don't keep it across changes to that list.
const FieldNpc* FieldNpcManager::HeroInvenDataByGuid(const std::string& index) const
{
    for (const FieldNpc& hero : HeroInvenList)
        if (std::to_string(hero.npc_index) == index)
            return &hero;
    return nullptr;
}

void FieldNpcManager::HeroInvenDataGuidSet(int index, const std::string& owner)
{
    const auto hero = std::ranges::find(HeroInvenList, index, &FieldNpc::npc_index);
    if (hero != HeroInvenList.end())
        hero->assign_unit_guid = owner;
}

void FieldNpcManager::LoadFieldNpc()
{
    if (!url.empty())
        restart(download, Download());
}

Sequence FieldNpcManager::Download()
{
    const auto list = http().get(url);
    co_await finished(list);
    if (!list->error().empty())
        co_return;
    const Answer answer = parseAnswer(list->body(), url);
    // What isn't read here, such as health, comes from _FieldNpc_DB, so that must be filled first;
    // a row with an unknown npc_index makes nothing.
    for (const Answer& row : answer["unit"])
    {
        const auto number = [&row](const char* key) { return Number(row[key]); };
        const FieldNpcData_S npc{.guid = row["guid"].AsText(),
                                 .local_guid = number("local_guid"),
                                 .npc_index = number("npc_index"),
                                 .pos_x = number("pos_x"),
                                 .pos_z = number("pos_z"),
                                 .level = number("level"),
                                 .workstate = NPC_WORKSTATE(number("workstate"))};
        CreateFieldNpc(npc);
    }
}

void FieldNpcObject::ChangeShader(int transparent)
{
    // Expects a figure with a single child, and takes 0 for solid or 1 for half clear; otherwise
    // nothing changes.
    if (object().childCount() != 1 || transparent < 0 || transparent > 1)
        return;
    if (const auto picture = object().child(size_t(0))->get<FieldSprite>())
        picture->material.colors["_TintColor"] = {1, 1, 1, transparent ? 0.5f : 1};
}

void FieldRobotObject::TouchOnNpc()
{
    if (touchOnObject)
        touchOnObject->setActive(true);
}

void FieldRobotObject::on_start()
{
    if (!createForTest)
        return;
    // The robot stands in the scene already, so its own object becomes the figure without Show. It
    // has no row in the table: its health stays 0, and it doesn't join _FieldNpcList.
    fieldNpc = NewNpc({.job_group = NPC_ROBOT});
    fieldNpc->Cur_Prefab = object();
    StandAt(*fieldNpc, object().worldPosition());
    // GiveWork has no branch for robots, so the AI is added here, once fieldNpc is filled.
    object().add<Robot_AI>();
    if (touchOnObject)
        touchOnObject->setActive(false);
}

const LayoutClasses fieldNpcManagerClasses{classOf<FieldNpcObject>, classOf<FieldRobotObject>};

void FieldRobotObject::describe(Class<FieldRobotObject> c)
{
    c.fields<&FieldRobotObject::createForTest, &FieldRobotObject::touchOnObject>();
}

} // namespace quillhaven
