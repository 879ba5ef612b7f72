// People are drawn from rows of data: content/town/figures.json says who wears which parts in which colours, and what
// the parts look like. A row makes the figure that walks the town and the portrait by which the screens know it.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/layout.h"

namespace quillhaven
{

// The template "FieldObject/Character/Character/guard_man/guard_man" of whoever has a row.
LayoutPtr makeFigure(const std::string& path);

// Of the atlas "People": "guard_man", "guard_man_head", "guard_man_body" and so on; and the portrait "guard_man" of the
// atlas "UI/IconCharTb_Texture".
std::optional<Layout> drawFigure(const std::string& atlas, const std::string& picture);

} // namespace quillhaven
