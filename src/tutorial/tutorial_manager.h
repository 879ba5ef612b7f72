// Leads new players through their first levels, step by step.
// The feature itself is still to come.
#pragma once

#include <set>

#include "core/singletons.h"
#include "tutorial/tutorial_tables.h"

namespace quillhaven
{

struct FieldUnit;

struct s_UnitFirstClickInfo
{
    std::string fGuid;
    int fIndex = 0;
};

class TutorialManager : public NamedManager<TutorialManager>
{
public:
    static constexpr const char* objectName = "_TutorialManager";

    bool load_tutorial = false; // the server has told how far the player has come
    int tutorialRunState = 0, tutorialStep = 0, tutorialSubStep = 0, tutorialConvSave = 0;
    bool tutorialState = false;             // a step is under way
    s_Tutorial tutorialData;                // the present step
    std::vector<int> tutorialActiveEndStep; // 1: it comes once the player gets there
    std::vector<s_UnitFirstClickInfo> tutorialFieldUnitFirstClickInfo;

    // Up to this level a hint shows what to do when the player does nothing.
    int workGuideLevel = 0;
    float workGuideFindDelayTime = 0; // seconds
    int workGuideMentDelayTime = 0;
    Ref<Object> workGuideIconObj;
    std::set<int> workGuideValue; // what it has already shown

    void TutorialInit() { tutorialState = false; }
    void TutorialStart(bool) {}
    bool TutorialState() const { return tutorialState; }
    bool HasYetToTeach(size_t step) const
    {
        return step < tutorialActiveEndStep.size() && tutorialActiveEndStep[step] > 0;
    }
    bool TutorialEventState() const { return false; }                            // it speaks over the town
    bool TutorialPassByValue(std::string_view /*action*/) const { return true; } // whether the step lets it through
    void TutorialNextStep(std::string_view /*action*/) {}
    void TutorialBuildOkChangeData(const FieldUnit& /*built*/) {} // it waits for the player's touch
    void TutorialMenuClickCheck(const FieldUnit& /*opened*/, std::string_view /*action*/) {}
    void TutorialNextStepTimeJumpto(const FieldUnit& /*ready*/) {} // it waited for that product
    void TutorialUnitClickCheck(const FieldUnit& /*clicked*/) {}
    void TutorialProductProgress() {}               // shows again what is to be dragged
    void TutorialFingerActiveSet(bool /*shown*/) {} // while there is one
    void TutorialExit() { tutorialState = false; }
    void TutorialPassCheatSet() {} // for developers: a button that ends it
    int tutoNextChkLv = 0;
    void TutorialLevelUpStepChk() {}
    void TutorialLevelupChangeData(int) {}
    void TutorialLevelUpChk() {}
    void TutorialLevelUpNeedExpSet() {}
    void FieldUnitFirstClickFinger(const FieldUnit&) {}       // points at it until it is touched
    void FieldUnitFirstClickFingerDelete(int /*unitGuid*/) {} // 0: of every unit
    void WorkGuideStartChk() {}
    void WorkGuideFind() {}    // looks for the next hint
    void WorkGuideFindEnd() {} // there will be no more
};

} // namespace quillhaven
