// Tells of an achievement, and leaves by itself.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_UserAchieveData;

class UIAchieveOK : public Component
{
public:
    void StartUIAchieveOK(const s_UserAchieveData&) {}
};

} // namespace quillhaven
