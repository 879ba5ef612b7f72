// The stages on the four kinds of boards. A board's screen makes one for each of its slots:
//
//     const auto stage = addChild(stageGroup, HVDGStagePrefabNew::prefab)->get<HVDGStagePrefabNew>();
//     stage->StartHV_DGStagePrefab(nowBoardIndex, slot);
//     stage->StageUpdate();
#pragma once

#include "dungeon/stage/hv_dg_stage_info_prefab.h"
#include "dungeon/stage/stage_object.h"

namespace quillhaven
{

class BoardStage : public StageObject
{
public:
    Ref<HVDGStageInfoPrefab> infoPrefab;

    void StartHV_DGStagePrefab(int board, int slot); // an empty place, until StageUpdate
    void HideInfo() {}                               // heroes are about to set out

    static void describe(Class<BoardStage>);
};

// One beside the other, in a list that brings one of them to the middle
class HVDGStagePrefabNew : public BoardStage
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStagePrefabNew";

    static void describe(Class<HVDGStagePrefabNew>);
};

// Three at a time
class HVDGStageThreePrefabNew : public BoardStage
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStageThreePrefabNew";

    static void describe(Class<HVDGStageThreePrefabNew>);
};

class HVDGStageMagicPrefabNew : public HVDGStageThreePrefabNew
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStageMagicPrefabNew";

    static void describe(Class<HVDGStageMagicPrefabNew>);
};

// Floor by floor: the slot is the floor
class HVDGStageFourPrefabNew : public BoardStage
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/HVDGStageFourPrefabNew";

    std::function<void()> StageSuccessRewardEnd; // its rewards are taken: the board moves on to the next floor

    static void describe(Class<HVDGStageFourPrefabNew>);
};

} // namespace quillhaven
