// Prices of which several answers tell.
#pragma once

#include <cstdint>
#include <map>

#include "core/game.h"
#include "engine/files.h"
#include "engine/time_values.h"

namespace quillhaven
{

inline constexpr int nicknamePrice = 50;    // in cash, of all but the first
inline constexpr int64_t goldForCash = 100; // what the player gets for one

int64_t cashForGold(int64_t gold); // that is missing

// For time that need not pass.
int64_t cashForTime(Duration left, const Folder& tables, bool ofExpedition = false);

// By the material's number.
std::map<int64_t, int64_t> materialPrices(const Folder& tables, const char* currency);

} // namespace quillhaven
