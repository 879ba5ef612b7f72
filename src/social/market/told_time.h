#pragma once

#include "engine/answer.h"
#include "engine/time_values.h"

namespace quillhaven
{

// A moment of the server's clock, and how far it is. An empty text is none.
void ReadTime(const engine::Answer& told, engine::Instant& time, engine::Duration& left);

} // namespace quillhaven
