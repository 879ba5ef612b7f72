#include "engine/input.h"

namespace engine
{

void Input::beginFrame()
{}

} // namespace engine
