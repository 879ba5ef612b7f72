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

void GuidedScreen::Leave(std::string_view action, int sound)
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue(action))
        return;
    if (sound != 0)
        HVSoundManager::Instance()->StartSound(sound);
    Close();
    tutorial->TutorialNextStep(action);
}

} // namespace quillhaven
