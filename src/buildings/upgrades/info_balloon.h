// Floats over a building and shows what its next level needs first.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldUnit;

// Follows the building on the screen by the UIFollowTargetGapPosition beside it.
class InfoBalloon : public Component
{
public:
    void SetInfoBalloon(std::shared_ptr<FieldUnit>);
    void UIUpgradeLink(); // leads to the screen where it is upgraded

    static void describe(Class<InfoBalloon>);

private:
    Ref<Sprite> mInfoBalloon; // the material
    Ref<Object> balloonTransform;
    std::shared_ptr<FieldUnit> mFieldUnit;
};

} // namespace quillhaven
