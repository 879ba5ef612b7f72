#include "ui/back_key.h"

#include "engine/input.h"
#include "engine/world.h"
#include "ui/open_screen.h"

namespace quillhaven
{

bool IsBackPressed()
{
    static bool hasWaited = false;
    if (!input().backPressed())
        return false;
    const bool isLate = std::exchange(hasWaited, false);
    const auto cover = world().find("UIPannelNetInfo");
    if (!cover || !cover->active())
        return !isLate || !IsOpen(e_UiPanel_HVPopupError); // which has come up instead, and is to be read first
    hasWaited = true;
    input().pressBack(); // again in the next frame
    return false;
}

} // namespace quillhaven
