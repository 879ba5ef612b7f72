#include "engine/class_list.h"

#include "engine/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"

namespace engine
{

ClassList engineClasses()
{
    return {classOf<Button>, classOf<Camera>, classOf<Label>,      classOf<Panel>,
            classOf<Sprite>, classOf<UIRoot>, classOf<TextureView>};
}

} // namespace engine
