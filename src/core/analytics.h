// Tells how far players come, and where they stop.
#pragma once

#include <cstdint>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

namespace quillhaven
{

enum class e_RewardType;

void SendAllAnalyticsCustomEvent(std::string_view event);
void SendAllAnalyticsCustomEvent(std::string_view event, const nlohmann::ordered_json& values, bool timeInfo = true);
nlohmann::ordered_json UserValues(); // level, gold and cash, with which most events begin

inline void SendAnalyticsCustomEventGetCurrency(e_RewardType, std::string_view /*reason*/, int /*index*/, int /*count*/,
                                                int64_t /*amount*/)
{}
inline void SendAnalyticsCustomEventSpendCurrency(e_RewardType, std::string_view /*reason*/, int /*index*/,
                                                  int /*count*/, int64_t /*amount*/)
{}
inline void ResetAllTrackEnventKey()
{} // events that are told once an account may be told again

} // namespace quillhaven
