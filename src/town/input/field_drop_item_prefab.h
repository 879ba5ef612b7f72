// Flies rewards from where they were earned to the HUD.
// The feature itself is still to come.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_RewardItemData;

class FieldDropItemPrefab : public Component
{
public:
    using Arrival = std::function<void(const s_RewardItemData&)>;
    Arrival ItemBezierCurveStartCallBack, ItemBezierCurveSingleEndCallBack, ItemBezierCurveAllEndCallBack;

    void StartDropItemPrefab(Ref<Object> /*from*/, const s_RewardItemData& reward)
    {
        for (const Arrival& tell :
             {ItemBezierCurveStartCallBack, ItemBezierCurveSingleEndCallBack, ItemBezierCurveAllEndCallBack})
            if (tell)
                tell(reward);
    }
};

} // namespace quillhaven
