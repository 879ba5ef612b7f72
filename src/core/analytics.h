// Tells how far players come, and where they stop.
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/json_types.h"

namespace quillhaven
{

enum class e_RewardType;
enum class e_IAPProductType;

// Each event also says when it happened and in which version of the game; with `timeInfo`, how long the player has been
// here.
void SendAllAnalyticsCustomEvent(std::string_view event);
void SendAllAnalyticsCustomEvent(std::string_view event, const engine::OrderedJson& values, bool timeInfo = true);
engine::OrderedJson UserValues(); // level, gold and cash, with which most events begin

// Gold, cash and mileage; other kinds are not told. With `correction` the event tells the balance that there was
// before: for whoever has already changed it.
void SendAnalyticsCustomEventGetCurrency(e_RewardType, std::string_view reason, int index, int count, int64_t amount,
                                         bool correction = false);
void SendAnalyticsCustomEventSpendCurrency(e_RewardType, std::string_view reason, int index, int count, int64_t amount,
                                           bool correction = false);

// A purchase in the store has been delivered.
void SendAllAnalyticsRevenue(std::string_view product, std::string_view order, e_IAPProductType, int billingIndex,
                             int productIndex, int productSubIndex);

inline void ResetAllTrackEnventKey()
{} // events that are told once an account may be told again

} // namespace quillhaven
