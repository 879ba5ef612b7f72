// The parts of a guide where its row puts them, on a screen of 16:9.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/tutorial_tables.h"

namespace quillhaven
{

void PlaceGuideArrow(Sprite&, const s_UiTutorialInfo&);
void PlaceGuideText(Label&, const s_UiTutorialInfo&);
void PlaceGuideImage(TextureView&, const s_UiTutorialInfo&);

} // namespace quillhaven
