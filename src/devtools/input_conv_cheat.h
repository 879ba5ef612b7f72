// Developers begin and end lessons here. It stands in the scene as "TutorialPassCheat" where somebody needs it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class InputConvCheat : public Component
{
public:
    void ShowTutorial(int index, bool isRunning); // the row, and what a press on the button does

    void TutorialIndexPlus() { ChooseTutorial(tutorialIndex + 1); }
    void TutorialIndexMinus() { ChooseTutorial(tutorialIndex - 1); }
    void TutorialEvent(); // begins the chosen row, or ends what runs

    static void describe(Class<InputConvCheat>);

private:
    void ChooseTutorial(int index);

    int tutorialIndex = 0;
    Ref<Label> tutorialIndexLabel, tutorialStateLabel;
};

} // namespace quillhaven
