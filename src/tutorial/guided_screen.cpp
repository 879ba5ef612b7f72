#include "tutorial/guided_screen.h"

#include "engine/guide.h"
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
    doGuided(std::string(action), [this] { Close(); });
}

void GuidedScreen::LeaveWithClick(std::string_view action)
{
    doGuided(std::string(action), [this] {
        PlayClick();
        Close();
    });
}

} // namespace quillhaven
