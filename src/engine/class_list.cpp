#include "engine/class_list.h"

#include "engine/animation/animator.h"
#include "engine/animation/particles.h"
#include "engine/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/floating_text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"

namespace engine
{

ClassList engineClasses()
{
    return {classOf<AlphaTween>,
            classOf<Animator>,
            classOf<Button>,
            classOf<Camera>,
            classOf<ColorTween>,
            classOf<FillTween>,
            classOf<FloatingText>,
            classOf<HeightTween>,
            classOf<Label>,
            classOf<Panel>,
            classOf<Particles>,
            classOf<PositionTween>,
            classOf<RotationTween>,
            classOf<ScaleTween>,
            classOf<Sprite>,
            classOf<TextureView>,
            classOf<UIFollowTargetGapPosition>,
            classOf<UIRoot>};
}

} // namespace engine
