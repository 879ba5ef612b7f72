// The race: missions, the standing of the league, boxes, and the podium.
#pragma once

#include "core/next_question.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "guild/guild_floor_h_prefab_script.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class CoworkMissionScroll;
class CoworkRaceScroll;
class GuildCoworkAward;
class GuildGameRewardPop;
class GuildGameRewardPopConfirm;
class HVItemInfoScript;
struct s_CoworkMissionInfoData;
struct s_CoworkMissionUserData;
enum class MissionPick;

enum class eCoworkTabState
{
    MISSION,
    RANK,
    REWARD,
    LEAGUE,
};

class UIPanelGuildCoworkScript : public HVUIPanelInterface
{
public:
    Ref<Object> gamePointIconObj;                     // where medals fly to
    Ref<GuildGameRewardPopConfirm> gRewardPopConfirm; // what a box has brought
    bool gIsMedalMoving = false;                      // until it has landed, all else waits

    void StartGuildCoworkPanel(Ref<GuildFloorHPrefabScript> opener = {});
    void StartGuildCoworkPanelReward(Ref<GuildFloorHPrefabScript> opener = {});
    void SetLoadingObjState(bool isLoading) { gLoadingObj->setActive(isLoading); }
    void ShowNoGameChar(); // nothing is on

    // For the board
    int SelectedMission() const { return selected; }
    void MissionItemClick(int mission);
    void ShowMyResult(Object& cell);

    void ExitBtnClick() override;
    void SystemCloseCall() override;

    static void describe(Class<UIPanelGuildCoworkScript>);

private:
    void Open(Ref<GuildFloorHPrefabScript> opener, eCoworkTabState);
    Sequence Begin(eCoworkTabState);
    Sequence LoadMissions();

    void TabBtnClick(eCoworkTabState);
    void MissionTabClick() { TabBtnClick(eCoworkTabState::MISSION); }
    void RankTabClick() { TabBtnClick(eCoworkTabState::RANK); }
    void RewardTabClick() { TabBtnClick(eCoworkTabState::REWARD); }
    void LeagueTabClick() { TabBtnClick(eCoworkTabState::LEAGUE); }
    void ShowTab(eCoworkTabState);
    void LeaveRace();
    void SetPointDay();
    Sequence Show_Mission();
    Sequence Show_Race();
    void ShowRaceView();
    void Speak(size_t bubble);
    void ShowMissionDirect();
    void ShowGameOpenDay();
    void RaceBegins() { restart(showing, LoadNewRace()); }
    Sequence LoadNewRace();

    void ShowMissionInfo();
    void SelectMyMission();
    void ShowSelectedUserMission();
    void ShowPicture(const s_CoworkMissionInfoData&);
    void ShowButton(const s_CoworkMissionUserData&, const s_CoworkMissionInfoData&);
    void ShowTime(const s_CoworkMissionUserData&, const s_CoworkMissionInfoData&);
    Sequence CountTime();

    bool AreAllTaken() const;
    void SelectMissionClick();
    void AskToGiveUp();
    void CancelMissionClick();
    Sequence PickMission(MissionPick);
    Sequence FlyMedal(Ref<Object> from, int points);
    void MedalLabelUpdate();

    void GuideBtnClick();
    void GuildScoreBtnClick();
    void ShowRewardInfo();
    Sequence LoadRewardInfo();

    std::vector<int> gTitleLabelLocalNumList; // texts, by the kind of race
    std::vector<int> gBubbleLabelIdxList;     // texts: there is no race, it has just begun, the player came too late
    bool gIsOldRaceShow = false;              // as lanes of a pool
    bool gIsForceRaceShow = false;            // also before anybody has points

    std::vector<Ref<Object>> gTabCheckSpriteList; // by tab
    Ref<Object> tab_Mission, tab_Race, tab_Reward, tab_League;
    Ref<Object> gamePointGroupObj, gameTimeGroupObj, guideBtn, gLoadingObj;
    Ref<Label> gUITitleLabel, TotalPoint, TotalJoinCount;
    Ref<Countdown> OpenDay;

    Ref<Object> MissionEndObj, gMissionDirectBtn; // somebody tells why there is nothing to see
    Ref<Object> gameStartDayTitle;
    Ref<Countdown> gaemStartDay; // when the next race begins
    Ref<TextureView> MissionEndCharTex;
    Ref<Label> gBubbleLabel;

    Ref<Object> right_SelObj, missionBtnObj, missionFullLabelObj; // the chosen mission
    Ref<Label> No_SelectedLabel, Sel_MissionTitle, Sel_MissionCount, Sel_MissionTime, Sel_MissionPoint;
    Ref<Label> Sel_MissionBtnLabel;
    Ref<Slider> Sel_CountGuage;
    Ref<Sprite> Sel_MissionImgSpr;
    Ref<TextureView> Sel_MissionImgTex;

    Ref<CoworkMissionScroll> coworkMissionScroll;
    Ref<CoworkRaceScroll> coworkRaceScroll;
    Ref<GuildGameRewardPop> guildGameRewardPop;
    Ref<GuildCoworkAward> guildCoworkAward;
    Ref<Object> gRacePrefab;
    int gRacePrefabType = -1;

    eCoworkTabState gTabState = eCoworkTabState::MISSION;
    int selected = 0; // mission; 0: none
    Ref<GuildFloorHPrefabScript> floorMyCoworkObj;
    Running showing, counting, asking;
    NextQuestion nextRace;
};

} // namespace quillhaven
