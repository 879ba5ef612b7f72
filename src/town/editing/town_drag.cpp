#include "town/editing/town_drag.h"

#include "town/editing/field_input_manager.h"

namespace quillhaven
{

const LayoutClasses townDragClass{classOf<TownDrag>};

void TownDrag::on_drag_start()
{
    FieldInputManager::Instance()->Touch_Start_Position();
}

} // namespace quillhaven
