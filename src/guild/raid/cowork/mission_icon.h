// How missions for the guild look.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_CoworkMissionInfoData;

// Goods and buildings have a texture, everything else a sprite: one of the two is shown.
void ShowMissionIcon(const s_CoworkMissionInfoData&, const Ref<Sprite>&, const Ref<TextureView>&);

} // namespace quillhaven
