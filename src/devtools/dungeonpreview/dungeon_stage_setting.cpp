/*
 * Previews an expedition stage and lets its places be edited. LoadJson copies four lists out of
 * the tables, the input fields change those copies, and Apply puts them back into stageTypeData,
 * rebuilds the place and hands the data to the scene. The flag jsonLoad decides whether Apply
 * reads the tables first: an edit clears it so that the change survives, and Reload sets it again.
 * The chosen state, group and entry decide which values the fields show and take.
 */
#include "devtools/dungeonpreview/dungeon_stage_setting.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "devtools/viewers/fresh_content.h"
#include "dungeon/dungeon_tables.h"
#include "dungeon/stage/stage_scene.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

// One past the last play, because walking in is a state of this tool and not a play with data of
// its own.
constexpr int walkIn = int(s_ObjPositionData::plays) + 1;

// Adding count keeps the remainder from going negative: one step back from 0 among 6 gives (0 - 1
// + 6) % 6 = 5. A count of 0 would divide by zero, so callers check for empty lists.
int Turned(int number, int step, int count) // from 0, and around
{
    return (number + step + count) % count;
}

} // namespace

const DeveloperScreen<DungeonStageSetting> stagePreview{"Expedition stages", "UIPanelStagePreview"};

void DungeonStageSetting::describe(Class<DungeonStageSetting> c)
{
    using T = DungeonStageSetting;
    c.field<&T::scene>("view/scene").field<&T::mainModelParent>("view/scene/mainModelGroup");
    c.field<&T::stageLabel>("stage/name/text").field<&T::stateLabel>("state/name/text");
    c.field<&T::groupLabel>("group/name/text").field<&T::entryLabel>("entry/name/text");
    c.fields<&T::who, &T::x, &T::y, &T::z, &T::angle, &T::animation, &T::startEffect, &T::endEffect, &T::shown>();
    c.click("stage/back", &T::TurnStage<-1>).click("stage/next", &T::TurnStage<1>);
    c.click("state/back", &T::TurnState<-1>).click("state/next", &T::TurnState<1>);
    c.click("group/back", &T::TurnGroup<-1>).click("group/next", &T::TurnGroup<1>);
    c.click("entry/back", &T::TurnEntry<-1>).click("entry/next", &T::TurnEntry<1>);
    c.click("addBtn", &T::AddEntry).click("removeBtn", &T::RemoveEntry).click("reloadBtn", &T::ReloadBtnClick);
    c.click("closeBtn", &T::ExitBtnClick);
}

void DungeonStageSetting::on_start()
{
    for (const auto& field : {who, x, y, z, angle, animation, startEffect, endEffect})
        field->onSubmit = {callOf(this, &DungeonStageSetting::TakeEntry)};
    stageIndex = dungeonStageAllDataTable.first().stageIndex;
    Apply();
    shown->onChange = {callOf(this, &DungeonStageSetting::TakeEntry)};
}

// Whoever the player sends stands where the tables name no hero: here it is the first ones that there are.
void DungeonStageSetting::LoadJson()
{
    stageTypeData = dungeonStageTypeAllDataTable.find(dungeonStageAllDataTable.find(stageIndex).stageTypeIndex);
    heroList = stageTypeData.stageCharPositionDataList;
    monsterList = stageTypeData.stageMonsterPositionDataList;
    objList = stageTypeData.stageSubPrefabList;
    charObjList = stageTypeData.stageSubCharPrefabList;
    int hero = 0;
    // The counter also goes up for places that name a hero, so an unnamed one gets its own rank in
    // the list: indices 0, 1002, 0 become 1, 1002, 3.
    for (s_ObjPositionData& place : heroList)
        if (++hero; place.objIndex == 0)
            place.objIndex = hero;
}

// Loaded and edited data take the same way to the scene, since the lists are written back before
// Preview. The state is set again at the end, so an edit keeps the play that was being looked at.
void DungeonStageSetting::Apply()
{
    if (jsonLoad && stageIndex == 0)
        return;
    if (jsonLoad)
        LoadJson();
    stageTypeData.stageCharPositionDataList = heroList;
    stageTypeData.stageMonsterPositionDataList = monsterList;
    stageTypeData.stageSubPrefabList = objList;
    stageTypeData.stageSubCharPrefabList = charObjList;
    ShowPlace();
    scene->Preview(stageTypeData);
    StageAniPlayType();
}

void DungeonStageSetting::ShowPlace()
{
    const std::string& name = stageTypeData.stageMainPrefab;
    // The old model goes first, or models would pile up with each edit. If none can be made, the
    // parent stays empty and the label still changes.
    mainModelParent->destroyChildren();
    const auto place = instantiate(
        GameResManager::Instance()->LoadFieldObjectRes_Sub(e_ResourceType::DG_STAGE, name, name), mainModelParent);
    if (place)
        place->setLayers(object().layer);
    stageLabel->text = toText(stageIndex) + "  " + dungeonStageAllDataTable.find(stageIndex).stageTitle;
}

// States count from 1, so state 3 reads names[2] and poses Ready + 2; the names must keep the
// order of the plays. The fields are filled again because their values differ from play to play.
void DungeonStageSetting::StageAniPlayType()
{
    constexpr const char* names[] = {"Ready", "On the way", "Succeeded", "Failed", "Accident", "Helped", "Walks in"};
    stateLabel->text = names[stageState - 1];
    if (stageState == walkIn)
        scene->WalkIn();
    else
        scene->Pose(e_StagePlay(int(e_StagePlay::Ready) + stageState - 1));
    ShowEntry();
}

// --- What is shown

template <int step>
void DungeonStageSetting::TurnStage()
{
    const auto& stages = dungeonStageAllDataTable.rows();
    const auto now = std::ranges::find(stages, stageIndex, &s_DungeonStageData::stageIndex);
    if (stages.empty())
        return;
    // If stageIndex is no longer in the table, the search yields the number of rows, and Turned
    // still brings it into range: with 5 rows a step back gives (5 - 1 + 5) % 5 = 4.
    stageIndex = stages[size_t(Turned(int(now - stages.begin()), step, int(stages.size())))].stageIndex;
    // The next stage may have shorter lists.
    entry = 0;
    Reload();
}

template <int step>
void DungeonStageSetting::TurnState()
{
    // Shifted to count from 0 and back: one step on from 7 gives (6 + 1 + 7) % 7 + 1 = 1.
    stageState = Turned(stageState - 1, step, walkIn) + 1;
    StageAniPlayType();
}

void DungeonStageSetting::Reload()
{
    jsonLoad = true;
    Apply();
}

Sequence DungeonStageSetting::ReadStages()
{
    const std::vector<AnyTable*> stages{&dungeonStageAllDataTable, &dungeonStageTypeAllDataTable};
    // Both tables are read before Reload, since LoadJson goes from the stage in one to its type in
    // the other.
    co_await ReadAnew(stages);
    Reload();
}

// --- What stands there

template <int step>
void DungeonStageSetting::TurnGroup()
{
    group = Group(Turned(group, step, GroupCount));
    entry = 0;
    ShowEntry();
}

template <int step>
void DungeonStageSetting::TurnEntry()
{
    if (const int count = int(ListOf(group).size()); count > 0)
        entry = size_t(Turned(int(entry), step, count));
    ShowEntry();
}

// The new entry is at first in the working list alone. The scene gets it when a field is submitted
// and TakeEntry calls Apply.
void DungeonStageSetting::AddEntry()
{
    entry = ListOf(group).size();
    ListOf(group).emplace_back();
    ShowEntry();
}

void DungeonStageSetting::RemoveEntry()
{
    auto& list = ListOf(group);
    if (entry >= list.size())
        return;
    list.erase(list.begin() + ptrdiff_t(entry));
    entry = 0;
    // Otherwise Apply would read the tables and bring the entry back.
    jsonLoad = false;
    Apply();
}

std::vector<s_ObjPositionData>& DungeonStageSetting::ListOf(Group of)
{
    return of == Heroes ? heroList : of == Monsters ? monsterList : of == Things ? objList : charObjList;
}

// Walking in shares the values of "On the way", index 1, so an edit made in state 7 changes state
// 2 as well.
size_t DungeonStageSetting::Play() const
{
    constexpr size_t onTheWay = 1;
    return stageState == walkIn ? onTheWay : size_t(stageState - 1);
}

void DungeonStageSetting::ShowEntry()
{
    constexpr const char* names[] = {"Heroes", "Monsters", "Things", "Others"};
    const auto& list = ListOf(group);
    const bool isThere = entry < list.size();
    groupLabel->text = names[group];
    entryLabel->text = isThere ? formatText("{0} / {1}", entry + 1, list.size()) : "0";
    // Without an entry the fields show defaults, so nothing of the last one stays in view.
    const s_ObjPositionData place = isThere ? list[entry] : s_ObjPositionData();
    const size_t play = Play();
    who->setValue(group == Things ? place.objModelName : toText(place.objIndex));
    x->setValue(toText(float(place.posXList[play])));
    y->setValue(toText(float(place.posYList[play])));
    z->setValue(toText(float(place.posZList[play])));
    angle->setValue(toText(place.angleList[play]));
    animation->setValue(place.aniPlayName[play]);
    startEffect->setValue(place.startEff[play]);
    endEffect->setValue(place.endEff[play]);
    // Filling the toggle must not count as an edit: its handler is TakeEntry, which calls Apply,
    // and that leads back here. It is put aside for the moment and then restored.
    const auto told = std::exchange(shown->onChange, {});
    shown->setValue(place.objEnable[play] == "1");
    shown->onChange = told;
}

// One submitted field takes over the values of them all, for the current play. The model name or
// index belongs to the entry as a whole and changes for its other plays too.
void DungeonStageSetting::TakeEntry()
{
    auto& list = ListOf(group);
    if (entry >= list.size())
        return;
    s_ObjPositionData& place = list[entry];
    const size_t play = Play();
    const auto takeNumber = [](const Ref<InputField>& field, auto& number) {
        // Text that is no number leaves the old value, which ShowEntry then writes back into the
        // field.
        number = parseNumber<std::decay_t<decltype(number)>>(field->value()).value_or(number);
    };
    if (group == Things)
        place.objModelName = who->value();
    else
        takeNumber(who, place.objIndex);
    takeNumber(x, place.posXList[play]);
    takeNumber(y, place.posYList[play]);
    takeNumber(z, place.posZList[play]);
    takeNumber(angle, place.angleList[play]);
    place.aniPlayName[play] = animation->value();
    place.startEff[play] = startEffect->value();
    place.endEff[play] = endEffect->value();
    place.objEnable[play] = shown->value() ? "1" : "0";
    jsonLoad = false;
    Apply();
}

} // namespace quillhaven
