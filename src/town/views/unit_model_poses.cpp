// Which parts of a model show while its building is idle, works or is done, and who works there.
#include "core/game_res_manager.h"
#include "engine/field/hit_box.h"
#include "town/people/citizen_tables.h"
#include "town/views/unit_model_script.h"

namespace quillhaven
{

namespace
{

enum Choice
{
    AsBefore,
    Count,    // the first so many
    Only,     // the one at this place
    AllBut,   // the one at this place
    Numbered, // the one with this number
    InGroups, // the first so many of each group; the others stay as they are
    Lead,     // the first one, if it comes before this place; the others stay as they are
    NoLead,   // hides it
};

enum Staff
{
    Stays,
    Leaves,
    StopsHammering,
    OfTheHouse, // who works in such a building
    FarmerOnceSown,
    Farmer,
    FruitPicker,
    Lumberjack,
    MineWorker,
    TreeCutter,
    Fisher,
    Miner,
};

struct PoseRow
{
    Choice choice = AsBefore;
    int place = 0;
    Staff staff = Stays;
    int also = -1;     // the place of another one that shows
    bool anew = false; // its clip begins again
};

// clang-format off
constexpr PoseRow poses[][3] = { // by kind, from 1
    // idle                      working                    complete
    {{Numbered, 1},              {Numbered, 1},             {Numbered, 2}},
    {{Count, 0},                 {Only, 0},                 {Only, 1}},
    {{Only, 0},                  {Only, 1},                 {Only, 2}},
    {{Count, 0},                 {Only, 0, Stays, 2},       {Only, 2, Stays, 3}},
    {{Only, 0, Stays, -1, true}, {Only, 0},                 {Count, 2, StopsHammering}},
    {{Count, 0},                 {InGroups, 3},             {Lead, 3}},
    {{Only, 0, FarmerOnceSown},  {Only, 1, Farmer},         {Only, 2, StopsHammering}},
    {{Only, 0},                  {Only, 0, FruitPicker},    {Count, 2, StopsHammering}},
    {{Lead, 2},                  {NoLead, 2},               {Lead, 2}},
    {{NoLead, 2},                {Lead, 2},                 {NoLead, 2}},
    {{Only, 0},                  {Only, 0, Lumberjack},     {Only, 1, StopsHammering}},
    {{},                         {},                        {}},
    {{},                         {Only, 1, MineWorker},     {Only, 2, StopsHammering}},
    {{},                         {AsBefore, 0, OfTheHouse}, {AsBefore, 0, Leaves}},
    {{Only, 0},                  {Only, 1, TreeCutter},     {Only, 2, Leaves}},
    {{Only, 0},                  {Only, 0, Fisher},         {Count, 2, Leaves}},
    {{Only, 0},                  {Only, 1, OfTheHouse},     {Only, 2, Leaves}},
    {{Only, 0},                  {Only, 0, FruitPicker},    {Only, 1, Leaves}},
    {{NoLead, 2, Leaves},        {Lead, 2, Leaves},         {NoLead, 2, Miner}},
    {{NoLead, 3, Leaves},        {AllBut, 2, Leaves},       {Only, 2, Miner}},
};
// clang-format on

struct Worker
{
    const char* name;
    vec3 place{0}; // on the model; none: where it has somebody stand
    float turn = 0;
};

const std::map<Staff, Worker> workers = {
    {Farmer, {"FarmerCitizen", {0.5f, 0, 0}, 270}},
    {FruitPicker, {"FruitCitizen", {-0.68f, 0, 0}, 90}},
    {Lumberjack, {"LumberCitizen", {0, 0, 0.25f}}},
    {MineWorker, {"C_hu_minor_t001_003"}},
    {TreeCutter, {"CuttingtreeCitizen"}},
    {Fisher, {"FisherCitizen"}},
    {Miner, {"MiningCitizen", {-0.45f, 0, 0.82f}, -45}},
};

using Parts = std::vector<ModelPart>;

// Also those in groups.
template <class Test>
void ShowThose(const Parts& parts, const Test& isShown)
{
    for (const ModelPart& part : parts)
        part.group.empty() ? part.object->setActive(isShown(part)) : ShowThose(part.group, isShown);
}

void ShowFirst(const Parts& parts, int count)
{
    ShowThose(parts, [count](const ModelPart& part) { return part.place < count; });
}

void ShowAlso(const Parts& parts, int place)
{
    for (const ModelPart& part : parts)
        if (!part.group.empty())
            ShowAlso(part.group, place);
        else if (part.place == place)
            return part.object->setActive(true);
}

void SwitchLead(const Parts& parts, int before, bool shown)
{
    if (parts.empty() || parts.front().place >= before)
        return;
    const ModelPart& lead = parts.front();
    lead.group.empty() ? lead.object->setActive(shown) : SwitchLead(lead.group, before, shown);
}

void Show(const Parts& parts, const PoseRow& pose)
{
    const int place = pose.place;
    switch (pose.choice)
    {
    case AsBefore:
        break;
    case Count:
        ShowFirst(parts, place);
        break;
    case Only:
        ShowThose(parts, [place](const ModelPart& part) { return part.place == place; });
        break;
    case AllBut:
        ShowThose(parts, [place](const ModelPart& part) { return part.place != place; });
        break;
    case Numbered:
        ShowThose(parts, [place](const ModelPart& part) { return part.number == place; });
        break;
    case InGroups:
        for (const ModelPart& part : parts)
            ShowFirst(part.group, place);
        break;
    case Lead:
    case NoLead:
        SwitchLead(parts, place, pose.choice == Lead);
        break;
    }
    ShowAlso(parts, pose.also);
}

// Nobody comes where somebody works already.
void Employ(FieldUnit& unit, const Worker& worker, const Ref<Object>& where)
{
    if (unit.cur_CitizenPrefab)
        return;
    const auto looks = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::CHARACTER, worker.name);
    unit.cur_CitizenPrefab = instantiate(looks, where);
    if (!unit.cur_CitizenPrefab)
        return;
    unit.cur_CitizenPrefab->setPosition(worker.place);
    unit.cur_CitizenPrefab->setAngles({0, worker.turn, 0});
}

void Change(unit_model_script& model, Staff staff)
{
    FieldUnit& unit = *model.selFieldUnit;
    if (staff == Stays || (staff == FarmerOnceSown && unit.cur_farm_index < 1))
        return;
    if (staff == Leaves)
        return model.DeleteUnitNpc();
    if (staff == OfTheHouse)
        return (void)model.CreateUnitNpc(unit_model_script::Working);
    if (staff != StopsHammering)
    {
        const Worker& worker = workers.at(staff == FarmerOnceSown ? Farmer : staff);
        Employ(unit, worker, worker.place == vec3(0) ? model.GetCharPostion() : model.object());
    }
    if (unit.cur_CitizenPrefab)
        unit.cur_CitizenPrefab->call(staff == StopsHammering ? "HannerAniEnd" : "StartNpcAni");
}

} // namespace

void unit_model_script::Pose(State state, int ani_type)
{
    if (ani_type < 1 || ani_type > int(std::size(poses)))
        return;
    const PoseRow& pose = poses[ani_type - 1][state];
    Show(parts, pose);
    if (pose.anew && animator)
        animator->forget();
    if (selFieldUnit)
        Change(*this, pose.staff);
}

void unit_model_script::SubModelSetActivePair(bool first, bool second)
{
    if (parts.size() < 2)
        return;
    parts[0].object->setActive(first);
    parts[1].object->setActive(second);
}

void unit_model_script::RoadSubSetActiveByOrder(bool shown, int order)
{
    constexpr size_t shapes = 16; // behind the base
    if (order != 0)
        for (size_t i = 1; i <= shapes && i < object().childCount(); ++i)
            object().child(i)->setActive((int(i) == order) == shown);
}

void unit_model_script::SetModelRotate(int angle)
{
    for (const ModelPart& group : parts)
        for (const ModelPart& part : group.group)
        {
            const vec3 angles = part.object->angles();
            part.object->setAngles({angles.x, -angle, angles.z});
        }
}

void unit_model_script::SetBuildingOnGround(int ground)
{
    if (object().childCount() <= 2)
        return;
    object().child(1)->setActive(ground == 1);
    object().child(2)->setActive(ground != 1);
}

void unit_model_script::UpdateTower(int level)
{
    constexpr int roof = 1;
    ShowFirst(parts, level + 3);
    const auto found = std::ranges::find(parts, roof, &ModelPart::number);
    if (found == parts.end())
        return;
    const float height = float(level) + 0.6f, rise = height - found->object->position().y;
    found->object->setPosition({0, height, 0});
    for (const auto& touched : object().getBelow<HitBox>())
    {
        touched->size.y += rise;
        touched->centre.y += rise / 2;
    }
}

bool unit_model_script::CreateUnitNpc(int state)
{
    if (!selFieldUnit || selFieldUnit->cur_CitizenPrefab)
        return false;
    const std::string& name = fieldUnitCharAllData.find(selFieldUnit->unit_index).char_name;
    if (!name.empty())
        Employ(*selFieldUnit, {name.c_str()}, GetCharPostion());
    if (!selFieldUnit->cur_CitizenPrefab)
        return false;
    TakeUpWork(state);
    return true;
}

void unit_model_script::DeleteUnitNpc()
{
    if (selFieldUnit && selFieldUnit->cur_CitizenPrefab)
        selFieldUnit->cur_CitizenPrefab->destroy();
}

void unit_model_script::PlayRouletteAction()
{
    PlayClip("idle01");
    PlayInnEffect(true);
    if (selFieldUnit)
        Employ(*selFieldUnit, {"C_hu_merchant_t001_010"}, GetCharPostion());
}

} // namespace quillhaven
