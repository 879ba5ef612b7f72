// The fingers that show a new player where to touch.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class HVFingerManager : public HVSingleton<HVFingerManager>
{
public:
    Ref<Object> TutorialFingerAniMotionClick() { return {}; } // a new one in the UI, to be put where it points
};

void PointAt(const Object& target); // over every screen

} // namespace quillhaven
