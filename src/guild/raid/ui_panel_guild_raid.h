// The guild's raid: eight monsters, each with its stage, what the guild has got for them, and where it stands.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/guild_floor_h_prefab_script.h"
#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class GuildRaidRank;
class GuildRaidRewardBox;
class RaidGlobalTab;
class RaidMapStageInfo;
class RaidMapStageItem;
class RaidRewardTab;

enum class eRaidUITabType
{
    NONE = -1,
    MAP,
    RANK,
    REWARD,
    LEAGUE,
    GLOBAL,
};

class UIPanelGuildRaid : public HVUIPanelInterface
{
public:
    void StartUI(Ref<GuildFloorHPrefabScript> opener);
    void TabClick(eRaidUITabType);

    void SelectStage(const RaidMapStageItem&);
    void RewardBoxClick(GuildRaidRewardBox&);

    // The player's heroes have reached a stage, or have brought its monster down.
    void EnterCharacterPoint(int stage);
    void CheckEnterStageClear(int stage, int addedPoints);
    void RememberClear(const sGuildRaidStageServerData& stage) { gStageClearInfoDataList.push_back(stage); }

    void SetParticipateRewardData(bool isForceMoveToField);
    void ForceMoveToField();

    void ExitBtnClick() override;
    void SystemCloseCall() override { Close(); }

    void on_create() override;
    void on_hidden() override;

    static void describe(Class<UIPanelGuildRaid>);

private:
    bool IsActionOrMoving() const { return clearShow.lasts(); }
    void Close() override;

    Sequence CallBackStartUI();
    Sequence CallBackStartRankTab();
    void StartMap();
    void ShowLeague();
    void EnterStageLobby();

    Sequence ShowClears();
    void AddRaidPoint(int stage, int added);
    void RaidPointMoveEnd();

    void GuideBtnClick();
    void HonorBtnClick();
    void RewardInfoBtnClick();
    void ScoreBtnClick();
    void ClickPRBtn();

    eRaidUITabType gRaidUITabType = eRaidUITabType::NONE;
    Ref<GuildFloorHPrefabScript> gMainHPrefab;
    std::vector<Ref<Button>> gTabBtnList;
    std::vector<Ref<Object>> gTabCheckObjList, gTabMainObjList;
    Ref<Countdown> gRemainTimeLabel;
    Ref<Label> gScorePointLabel;
    Ref<Object> gScorePointTrf;

    // The map
    std::vector<Ref<RaidMapStageItem>> gRaidMapStageItemList;
    Ref<RaidMapStageInfo> gStageInfo;
    int gSelectStageNum = -1;
    std::vector<sGuildRaidStageServerData> gStageClearInfoDataList; // of which the player is still to hear
    Ref<Object> gClearInfoTrf;
    Ref<Label> gClearInfoLabel;
    Running clearShow;

    // The other tabs
    Ref<GuildRaidRank> gRank;
    Ref<RaidRewardTab> gRewards;
    Ref<RaidGlobalTab> gGlobal;
    std::vector<Ref<Object>> gLeagueCharTrfList; // a stand for each
    Ref<Label> gLeagueLabel;

    // Rewards for taking part
    Ref<Object> gPRBtn, gPRCheckRewardObj, gPRBoxOffObj;
    Ref<Label> gPRLabel;
    Ref<Sprite> gPRProgressSlider;
    bool gIsAllPRAccept = false;
};

void TakeSpoils(const sGuildRaidStageServerData&); // the server has given them

} // namespace quillhaven
