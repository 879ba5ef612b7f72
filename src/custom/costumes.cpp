#include "custom/costumes.h"

#include "data/reward_item.h"

namespace quillhaven
{

// A tenth of what they cost. Gems and mileage come back as gold.
int64_t SellPrice(const s_CharCustomData& costume)
{
    constexpr int part = 10, goldForOther = 20;
    switch (e_RewardType(costume.costType))
    {
    case e_RewardType::Gold:
        return costume.costValue / part;
    case e_RewardType::Cash:
    case e_RewardType::CustomMileage:
        return int64_t(costume.costValue) * goldForOther;
    default:
        return 0;
    }
}

std::vector<int> s_UserCharCustomData::GetListIndex() const
{
    std::vector<int> indices;
    for (const s_CharCustomData& costume : userCustomDataIndexList)
        indices.push_back(costume.customIndex);
    return indices;
}

} // namespace quillhaven
