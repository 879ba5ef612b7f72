#include "engine/class_list.h"

#include "engine/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "engine/ui/wrap_content.h"

namespace engine
{

ClassList engineClasses()
{
    return {classOf<Button>,      classOf<Camera>,     classOf<DragItem>,   classOf<InputField>, classOf<Label>,
            classOf<Panel>,       classOf<ScrollDrag>, classOf<ScrollView>, classOf<Slider>,     classOf<Sprite>,
            classOf<TextureView>, classOf<Toggle>,     classOf<TouchArea>,  classOf<UIRoot>,     classOf<WrapList>};
}

} // namespace engine
