// Shows the scene of an expedition's stage in each of its plays, and lets a designer move what stands there. Nothing is
// written: what looks good goes into DungeonStageTypeData.json by hand.
#pragma once

#include "devtools/developer_page.h"
#include "dungeon/dungeon_stages.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"

namespace quillhaven
{

class StageScene;

class DungeonStageSetting : public HVUIPanelInterface
{
public:
    int stageIndex = 0;
    bool jsonLoad = true; // Apply takes the stage from the tables
    int stageState = 1;   // 1 to 6: its plays; 7: everybody walks in
    std::vector<s_ObjPositionData> heroList, monsterList, objList, charObjList;

    void LoadJson();
    void Apply();
    void StageAniPlayType();

    void on_start() override;
    static void describe(Class<DungeonStageSetting>);

private:
    enum Group
    {
        Heroes,
        Monsters,
        Things,
        People,
        GroupCount,
    };

    template <int step>
    void TurnStage();
    template <int step>
    void TurnState();
    template <int step>
    void TurnGroup();
    template <int step>
    void TurnEntry();
    void AddEntry();
    void RemoveEntry();
    void Reload(); // what was tried out is forgotten
    void ReloadBtnClick() { start(ReadStages()); }
    Sequence ReadStages();

    std::vector<s_ObjPositionData>& ListOf(Group);
    size_t Play() const; // whose values are shown and changed
    void ShowPlace();
    void ShowEntry();
    void TakeEntry(); // as the fields say

    s_DungeonStageTypeData stageTypeData;
    Group group = Heroes;
    size_t entry = 0;

    Ref<StageScene> scene;
    Ref<Object> mainModelParent;
    Ref<Label> stageLabel, stateLabel, groupLabel, entryLabel;
    Ref<InputField> who, x, y, z, angle, animation, startEffect, endEffect;
    Ref<Toggle> shown;
};

} // namespace quillhaven
