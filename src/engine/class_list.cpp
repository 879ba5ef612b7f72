/*
 * Gathers the engine's classes into one list, from cameras and meshes to the widgets and tweens of
 * the user interface. The entries are functions, not yet called: a class's ClassInfo is built when
 * its function first runs.
 */
#include "engine/class_list.h"

#include "engine/animation/animator.h"
#include "engine/animation/particles.h"
#include "engine/camera.h"
#include "engine/json.h"
#include "engine/mesh.h"
#include "engine/object_sound.h"
#include "engine/ui/button.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/floating_text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "engine/ui/tween.h"
#include "engine/ui/typewriter.h"
#include "engine/ui/wrap_content.h"

namespace engine
{

ClassList engineClasses()
{
    // Naming classOf<T> instantiates it, which needs the whole class, so a new entry also needs
    // its header above. Names should differ even between namespaces, since a ClassInfo keeps only
    // the part after the last colon.
    return {
        classOf<AlphaTween>,    classOf<Animator>,
        classOf<Button>,        classOf<Camera>,
        classOf<ColorTween>,    classOf<DragItem>,
        classOf<FillTween>,     classOf<FloatingText>,
        classOf<HeightTween>,   classOf<InputField>,
        classOf<Label>,         classOf<Mesh>,
        classOf<ObjectSound>,   classOf<Panel>,
        classOf<Particles>,     classOf<PositionTween>,
        classOf<RotationTween>, classOf<ScaleTween>,
        classOf<ScrollDrag>,    classOf<ScrollView>,
        classOf<Slider>,        classOf<Sprite>,
        classOf<TextureView>,   classOf<Toggle>,
        classOf<TouchArea>,     classOf<Typewriter>,
        classOf<UIRoot>,        classOf<UIFollowTargetGapPosition>,
        classOf<WrapList>,
    };
}

} // namespace engine
