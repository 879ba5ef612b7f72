// New heroes step out of their boxes.
// The feature itself is still to come.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIPanelHeroHotelRewardEff : public Component
{
public:
    std::function<void(bool)> OkCallbackBool; // once the player has seen them

    void UIPanelHeroHotelRewardData(const std::vector<s_RewardItemData>&, int /*type*/,
                                    std::string_view /*moreBtnLabel*/, int /*gachaMileage*/)
    {}
    void StartUIPanelHeroHotelRewardEff(int /*boxType*/) {}
};

} // namespace quillhaven
