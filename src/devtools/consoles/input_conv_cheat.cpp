/*
 * Drives talks and lessons from one console window. A typed number opens a talk and puts the
 * window away, while the plus and minus buttons move a row that the event button hands to the
 * TutorialManager. That manager's state, not one kept here, decides whether a press begins or ends
 * a lesson.
 */
#include "devtools/consoles/input_conv_cheat.h"

#include <algorithm>

#include "devtools/developer_page.h"
#include "engine/text.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses inputConvCheatClass{classOf<InputConvCheat>};
const DeveloperTools lessonConsole{{"Talks and lessons", [] { OpenConsole<InputConvCheat>("TutorialPassCheat"); }}};

void InputConvCheat::describe(Class<InputConvCheat> c)
{
    using T = InputConvCheat;
    c.field<&T::ConvCheatUI>();
    c.field<&T::inputDial>("ConvCheatUI/inputDial");
    c.field<&T::tutorialIndexLabel>("ConvCheatUI/tutorialIndexLabel");
    c.field<&T::tutorialStateLabel>("ConvCheatUI/eventBtn/tutorialStateLabel");
    c.click("ConvCheatUI/okBtn", &T::InputDialOK).click("ConvCheatUI/closeBtn", &T::HideInputUI);
    c.click("ConvCheatUI/minusBtn", &T::TutorialIndexMinus).click("ConvCheatUI/plusBtn", &T::TutorialIndexPlus);
    c.click("ConvCheatUI/eventBtn", &T::TutorialEvent).click("ConvCheatUI/passBtn", &T::TutorialPass);
}

void InputConvCheat::ShowInputUI()
{
    Console::ShowInputUI();
    TutorialManager::Instance()->TutorialPassCheatSet();
}

void InputConvCheat::InputDialOK()
{
    // Text that is no number leaves the window open and the input as it was typed.
    const auto number = parseNumber<int>(inputDial->value());
    if (!number)
        return;
    OpenTalk(*number);
    inputDial->setValue("");
    HideInputUI();
}

void InputConvCheat::ShowTutorial(int index, bool isRunning)
{
    constexpr int quit = 356, begin = 357;
    ChooseTutorial(index);
    // The label names what the next press will do, not what goes on now: a running lesson shows
    // the text for quitting.
    tutorialStateLabel->text = Text(isRunning ? quit : begin);
}

void InputConvCheat::ChooseTutorial(int index)
{
    // Minus on row 0 asks for -1 and stays at 0.
    tutorialIndex = std::max(index, 0);
    tutorialIndexLabel->text = toText(tutorialIndex);
}

void InputConvCheat::TutorialEvent()
{
    const auto tutorial = TutorialManager::Instance();
    // The chosen row counts only while no lesson runs; otherwise the press just ends the current
    // one.
    if (tutorial->tutorialState)
        tutorial->TutorialExit();
    else
        tutorial->TutorialStartByIndex(tutorialIndex);
}

void InputConvCheat::TutorialPass()
{
    TutorialManager::Instance()->TutorialExit();
}

} // namespace quillhaven
