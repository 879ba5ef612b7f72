// The templates of places in the town where something can be done. They are made from the rows of their table and from
// content/town/place_looks.json.
#pragma once

#include "core/game.h"
#include "engine/layout.h"

namespace quillhaven
{

LayoutPtr makeEventObjectTemplate(const std::string& path); // none for any other path

std::string PictureOfPlace(const std::string& model, int stepsDone); // its story changes how it looks

} // namespace quillhaven
