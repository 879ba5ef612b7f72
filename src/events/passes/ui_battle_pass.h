// The pass of the season: missions bring points, and points bring rewards, more of them to those who have bought it.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "events/passes/ui_battle_pass_reward_pop.h"
#include "quests/missions.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class PassList;

inline constexpr int comingMissions = 9999; // a slot that only tells when there are more of the season's missions

class UIBattlePass : public HVUIPanelInterface
{
public:
    void StartUI();
    void MissionPointDropOk();      // a mission has brought points
    void NormalMissionSet();        // others have taken the place of the normal missions
    void BattlePassRewardRefresh(); // the pass was bought
    void BpExit() { Close(); }      // the season is over

    void PickReward(int step, bool isPaid, Ref<Object> from);

    void on_create() override;

    static void describe(Class<UIBattlePass>);

private:
    enum Tab
    {
        Normal,
        OfSeason,
    };

    void Close() override;
    Sequence LoadMissions();
    void TotalBtnClick();
    void ExtraBtnClick();

    void Refresh();
    void ShowSeason();
    void ShowMissions();
    const std::vector<s_BattlePassMission>& ShownMissions() const;
    void ShowPoints();
    void ShowExtra();
    void ShowMarks();

    Ref<TextureView> seasonTexture, backTexture;
    Ref<Label> titleLabel, pointLabel, nextLabel, extraLabel;
    Ref<Countdown> seasonTimeLabel, missionTimeLabel;
    Ref<Slider> pointBar, extraBar;
    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<Object>> tabMarks;
    Ref<PassList> missionScroll, rewardScroll;
    Ref<Object> buyBtn, boughtMark, extraBtn, missionTimeObj;
};

} // namespace quillhaven
