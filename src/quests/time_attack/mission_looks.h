// How a mission against the clock is shown, on its card and on the HUD.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/canvas.h"
#include "quests/time_attack/time_attack.h"

namespace quillhaven
{

std::string MissionText(const s_TimeAttackMissionInfo&);
TexturePtr MissionPicture(const s_TimeAttackMissionInfo&);

} // namespace quillhaven
