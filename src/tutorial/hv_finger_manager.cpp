#include "tutorial/hv_finger_manager.h"

#include "engine/ui/panel.h"

namespace quillhaven
{

void PointAt(const Object& target)
{
    constexpr int overScreens = 3000;
    const auto finger = HVFingerManager::Instance()->TutorialFingerAniMotionClick();
    if (!finger)
        return;
    finger->get<Panel>()->depth = overScreens;
    finger->setWorldPosition(target.worldPosition());
}

} // namespace quillhaven
