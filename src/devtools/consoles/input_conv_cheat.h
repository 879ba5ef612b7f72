// Developers start conversations here, and begin and end lessons. It stands in the scene as "TutorialPassCheat".
#pragma once

#include "devtools/consoles/console.h"
#include "engine/classes.h"
#include "engine/ui/input_field.h"

namespace quillhaven
{

class InputConvCheat : public Console
{
public:
    void ShowInputUI() override;
    void InputDialOK(); // the conversation whose number was typed

    void ShowTutorial(int index, bool isRunning); // the row, and what a press on the button does
    void TutorialIndexPlus() { ChooseTutorial(tutorialIndex + 1); }
    void TutorialIndexMinus() { ChooseTutorial(tutorialIndex - 1); }
    void TutorialEvent(); // begins the chosen row, or ends what runs
    void TutorialPass();  // ends it

    static void describe(Class<InputConvCheat>);

private:
    Object& Window() const override { return *ConvCheatUI; }
    void ChooseTutorial(int index);

    int tutorialIndex = 0;
    Ref<Object> ConvCheatUI;
    Ref<InputField> inputDial;
    Ref<Label> tutorialIndexLabel, tutorialStateLabel;
};

} // namespace quillhaven
