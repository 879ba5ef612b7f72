/*
 * Steps through lesson numbers and begins or ends a lesson with one button. TutorialEvent asks
 * TutorialManager whether one runs at that moment and doesn't rely on the label.
 */
#include "devtools/input_conv_cheat.h"

#include <algorithm>

#include "engine/text.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses inputConvCheatClass{classOf<InputConvCheat>};

void InputConvCheat::describe(Class<InputConvCheat> c)
{
    using T = InputConvCheat;
    c.fields<&T::tutorialIndexLabel, &T::tutorialStateLabel>();
    c.click("minusBtn", &T::TutorialIndexMinus).click("plusBtn", &T::TutorialIndexPlus);
    c.click("eventBtn", &T::TutorialEvent);
}

// The label offers the opposite of the present state: quit while a lesson runs, begin otherwise.
void InputConvCheat::ShowTutorial(int index, bool isRunning)
{
    constexpr int quit = 356, begin = 357;
    ChooseTutorial(index);
    tutorialStateLabel->text = Text(isRunning ? quit : begin);
}

// Minus at 0 stays at 0; no upper end is checked here.
void InputConvCheat::ChooseTutorial(int index)
{
    tutorialIndex = std::max(index, 0);
    tutorialIndexLabel->text = toText(tutorialIndex);
}

void InputConvCheat::TutorialEvent()
{
    const auto tutorial = TutorialManager::Instance();
    if (tutorial->tutorialState)
        tutorial->TutorialExit();
    else
        tutorial->TutorialStartByIndex(tutorialIndex);
}

} // namespace quillhaven
