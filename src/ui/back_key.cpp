#include "ui/back_key.h"

#include "core/game.h"
#include "engine/input.h"
#include "engine/world.h"

namespace quillhaven
{

bool IsBackPressed()
{
    if (!input().backPressed())
        return false;
    const auto cover = world().find("UIPannelNetInfo");
    if (!cover || !cover->active())
        return true;
    input().pressBack(); // again in the next frame
    return false;
}

} // namespace quillhaven
