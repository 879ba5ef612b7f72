// New heroes step out of their boxes.
// The feature itself is still to come.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_RewardItemData;

// How heroes were drawn. The player can draw again in the same way.
enum class e_BuyGachaBtnType
{
    NONE,
    GOLD_ONCE,
    GOLD_FIVE,
    CASH_ONCE,
    CASH_FIVE,
    MILEAGE, // or given: not again
    EVENT_ONCE,
    EVENT_FIVE,
};

class UIPanelHeroHotelRewardEff : public Component
{
public:
    std::function<void(bool)> OkCallbackBool; // once the player has seen them
    std::function<void(int)> OkCallbackInt;   // with the mileage won

    // The stage begins at once and waits for the heroes.
    void StartUIPanelHeroHotelRewardEff(int /*boxType*/) {}
    void UIPanelHeroHotelRewardData(const std::vector<s_RewardItemData>&, e_BuyGachaBtnType,
                                    const std::string& /*moreBtnLabel*/, int /*gachaMileage*/)
    {}
};

} // namespace quillhaven
