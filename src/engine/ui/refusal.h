// While somebody guides the player, some buttons rest. Whoever presses one of them sees it shake its head.
#pragma once

namespace engine
{

void refusePressed(); // in the event of a click: the button that the player has let go

} // namespace engine
