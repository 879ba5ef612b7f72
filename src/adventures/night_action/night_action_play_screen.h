// What the plays of a night have in common on the screen: a line flies by, a watch counts down, and time runs until the
// next level. NightActionManager tells what happens in the town.
#pragma once

#include "adventures/night_action/night_action_tables.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class TimeLabelScript;

class NightActionPlayScreen : public HVUIPanelInterface
{
public:
    void StartPlay(const s_NightActionData&);
    void ExitUIPanelNightAction();

    void PlayTimeUpdate(const std::string& second, const std::string& milliscond);
    virtual void TouchScoreUpdate(int /*level*/, int /*count*/) {} // hit
    virtual void DeleteScoreUpdate(int level, int count) = 0;      // gone
    virtual void LevelTimeOut(int endLevel);

    void ExitBtnClick() override {} // they play to the end
    void SystemCloseCall() override;

    static void describe(Class<NightActionPlayScreen>);

protected:
    virtual void Prepare() = 0;
    virtual Sequence LeaveLevel(); // before the next one shows itself
    virtual void NightActionEnd(bool timeout) = 0;

    Sequence LabelMoveAction(Ref<Label>, float height, double rest, double delay = 0);

    s_NightActionData actionData;
    int actionEndLevel = 0;
    Ref<Object> modelPosition; // who comes next
    Ref<TimeLabelScript> mainTimeLabelGroup;

private:
    Sequence Begin();
    Sequence CountDown();
    Sequence StartCountLabel();
    Sequence GoToNextLevel();
    Sequence End();

    Ref<Object> endLabelGroup, countWatchGroup, deleteGroup;
    Ref<Label> startLabel, countWatchLabel, endLabelTop, endLabelBottom, startCountGroupTitle, startCountGroupTime;
};

} // namespace quillhaven
