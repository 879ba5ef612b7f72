// Leads players through what is new to them. A table tells the way: each of its rows waits for one action of the player
// and shows where it is done. The rows of a step follow one another, and who leaves within a step begins it anew.
//
// Actions have names: "Build", "ExitButton", "MtrlReap1", the unit index of a building that is tapped. A button says
// its own where it is described: `c.click("BuildBtn", &T::BuildBtnClick).lesson("Build")`. What is done in other ways
// asks first and tells afterwards: `doGuided("Build"_lesson, [] { OpenShop(); })`, or with the two calls below where
// these stand apart.
//
// A row blocks all other actions, unless it is half-free: that one only shows and tells.
//
// Its sources go by subject: tutorial_manager.cpp begins, saves and ends, tutorial_manager_steps.cpp lets actions pass
// and goes on when they are done, tutorial_manager_showing.cpp shows a row, tutorial_manager_checks.cpp leaves out what
// the player has done already, and tutorial_manager_guide.cpp has what helps players beside the tutorial.
#pragma once

#include <array>
#include <functional>
#include <map>
#include <set>

#include "core/singletons.h"
#include "tutorial/tutorial_tables.h"
#include "user/records/materials.h"

namespace quillhaven
{

struct FieldUnit;

// A building whose own tutorial has run.
struct s_UnitFirstClickInfo
{
    std::string fGuid;
    int fIndex = 0;
};

// A building that waits for its first tap, and the finger over it.
struct s_tutorialStartUnitInfo
{
    int unit_index = 0;
    Ref<Object> unit_finger;
};

class TutorialManager : public NamedManager<TutorialManager>
{
public:
    static constexpr const char* objectName = "_TutorialManager";

    // --- How far the player has come, as the server keeps it

    enum RunState
    {
        NotBegun,
        UnderWay,
        Over,
    };
    int tutorialRunState = NotBegun;
    int tutorialStep = 0, tutorialSubStep = 0;
    int tutorialConv = 0, tutorialConvSave = 0; // the conversation's line: now, and when the player left

    // Short tutorials to come, above 0. Some wait until a feature is opened, and begin with the step that the constant
    // `tutorialActiveStep` gives; from the eighth to the sixteenth they are steps that wait for a level.
    std::array<int, 20> tutorialActiveEndStep{};
    bool HasYetToTeach(size_t place) const { return tutorialActiveEndStep.at(place) > 0; }

    void TutorialInit();                   // as before the server has told
    void TutorialStart(bool uiState);      // at `tutorialStep`; `uiState`: a screen covers the town
    void TutorialStartByIndex(int _index); // at that row, for developers
    void TutorialExit();
    void TutorialLevelUpChk();     // begins what has waited for the player's level
    void TutorialLevelUpStepChk(); // drops it: the level brings another one

    // --- The row that waits

    bool tutorialState = false; // there is one
    s_Tutorial tutorialData;
    size_t tutorialArrayIndex = 0;                       // its place in the table
    int amountCount = 0;                                 // how often its action was done
    static const s_Tutorial& TutorialFindStep(int step); // its first row; one of zeros when there is none

    bool TutorialState() const { return tutorialState && tutorialData.tutorial_halffree != 1; } // it blocks
    bool TutorialActionState() const; // the same, but for one step in which people at night may be touched
    bool TutorialEventState() const;  // it is about something that stands in the town for an event
    bool Is_FreindVisitOK() const;    // it is about helping friends
    static bool Is_TrainingLevelOK();

    // --- What the player does. Some actions concern a building: with it, only the one that the row means will do.

    bool TutorialPassByValue(std::string_view action, const FieldUnit* = nullptr) const; // may they?
    void TutorialNextStep(std::string_view action, const FieldUnit* = nullptr);          // they have
    void TutorialNextStepDelay(std::string action, float delay); // they will have, in so many seconds
    void TutorialNextLvStep(std::string action);           // the same, once the level is there for which a row waits
    void TutorialUnitClickCheck(const FieldUnit& clicked); // the first tap may begin a tutorial of its own
    void TutorialMenuClickCheck(const FieldUnit& opened, std::string_view action); // the same, from the HUD

    // What takes its time is over: a product, a construction; an expedition of this kind.
    void TutorialNextStepTimeJumpto(const FieldUnit& ready);
    void TutorialNextStepTimeJumpto(int dgKind);
    void TutorialLevelupChangeData(int userlevel);          // half-free rows give way to the one about that level
    void TutorialBuildOkChangeData(const FieldUnit& built); // and to the one about that building

    // --- What it shows

    void TutorialProgress();        // the row, anew
    void TutorialProductProgress(); // what is to be dragged onto a field, or gathered from it
    Ref<Object> tutorialPopup, tutorialArrow;
    Ref<Object> finger;
    Ref<Object> fieldUnitObj; // in the town, where the finger follows it
    vec3 fingerGap{0};        // from there
    void TutorialFingerActiveSet(bool shown);
    void TutorialNightActionFingerSet(const Ref<Object>& charObj); // points at who has turned up at night
    std::function<void()> ProductRefreshCallback;                  // an open screen shows its products anew
    std::vector<s_MaterialInven> tutorialEventUseItemList;         // what the player has put into something in the town

    // --- What the player may have done already

    void TutorialStepCompleteChkForRoulette(); // the server has told of the wheel
    void TutorialLevelUpNeedExpSet();          // gives what is missing to the level for which a row waits
    int tutoNextChkLv = 0;                     // that level; 0: none

    // --- Up to a level, a bubble shows what to do next, kind by kind

    int workGuideLevel = 0;
    float workGuideFindDelayTime = 0; // seconds
    int workGuideMentDelayTime = 0;
    Ref<Object> workGuideIconObj;
    std::set<int> workGuideValue; // the kinds that are done with
    void WorkGuideStartChk();     // looks now
    void WorkGuideFind();         // looks in a while
    void WorkGuideFindEnd();

    // --- Buildings whose first tap begins a tutorial have a finger over them

    std::map<int, s_tutorialStartUnitInfo> tutorialStartUnitInfoList; // by guid
    std::vector<s_UnitFirstClickInfo> tutorialFieldUnitFirstClickInfo;
    void FieldUnitFirstClickFinger(const FieldUnit&);
    void FieldUnitFirstClickFingerDelete(int uGuid); // 0: of all
    void SetActiveAllFingers(bool shown);

    void TutorialPassCheatSet(); // developers see the row on their panel, where there is one

    void on_create() override;
    void on_late_update() override;

private:
    using Unit = std::shared_ptr<FieldUnit>;

    void Begin(); // with the row that was taken
    void Clear();
    void ForgetPending(); // the present step
    void TutorialServerSendChk();
    Sequence CoTutorialServerSendChk();
    Sequence CoNextLvStep(std::string action);

    // Going on
    bool IsAwaited(std::string_view action, const FieldUnit*) const;
    Unit NamedUnit() const; // that the row is about
    void Take(const s_Tutorial&);
    bool GoTo(const s_Tutorial*); // false when there is no such row
    bool GoToOnceCounted(const s_Tutorial*);
    void GoToTimeRow();
    void Advance();
    void GoOnFrom(const FieldUnit& tapped);
    bool JumpFrom(const FieldUnit& tapped);
    void GoOn();
    bool Jump();
    bool JumpFromWorkplace();
    void GoOnByWork();
    void GoOnToSlot(int slot);
    void TurnTo(std::string_view action, int unitIndex);
    void StartClickTutorial(const FieldUnit&);

    // Checks
    bool TutorialStepCompleteChk(); // true: nothing is left to do

    // Showing
    void ClearShown();
    void GiveLevel();
    int shows = 0; // so often what it showed has changed

    // Helping beside it
    Sequence CoWorkGuideFind();
    void MarkForFirstTap();

    Running Co_TutorialServerSendChk, coWorkGuideFind;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::TutorialManager>();
