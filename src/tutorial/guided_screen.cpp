#include "tutorial/guided_screen.h"

#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void GuidedScreen::ExitBtnClick()
{
    PlayClick();
    Leave();
}

void GuidedScreen::Leave(std::string_view action)
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue(action))
        return;
    Close();
    tutorial->TutorialNextStep(action);
}

void GuidedScreen::LeaveWithClick(std::string_view action)
{
    if (TutorialManager::Instance()->TutorialPassByValue(action))
        PlayClick();
    Leave(action);
}

} // namespace quillhaven
