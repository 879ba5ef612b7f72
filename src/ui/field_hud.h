// Balloons and icons that float over the town, in groups that lie above one another.
// The feature itself is still to come.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

enum class e_FieldBalloonGroup
{
    ItemDropHUD = 2,
    FieldItemDropHUD = 5, // rewards on their way to the HUD
};

inline Ref<Object> AddFieldHud(e_FieldBalloonGroup, const std::string& /*templateName*/)
{
    return {};
}

} // namespace quillhaven
