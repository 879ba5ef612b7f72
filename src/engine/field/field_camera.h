// Where the cameras of the town stand, and what they face.
#pragma once

#include "engine/object.h"

namespace engine
{

// Puts a camera behind a place and above it, and has it face that place.
void orbit(Object& camera, vec3 place, float yaw, float height, float distance);

void face(Object& camera, vec3 place);

} // namespace engine
