// What our own server is asked and told about the partner's points.
#pragma once

#include <cstdint>

namespace quillhaven
{

void DBSend_RB_rewardad(); // what they are, and whether the partner is there at all
void DBSend_RB_rewardadlog(int64_t member, int kind, int points);

} // namespace quillhaven
