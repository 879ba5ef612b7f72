/*
 * Reads reward lines by three columns; lists read through realRewards also lose their lines
 * without a kind, while the others keep their order.
 */
#include "data/reward_item.h"

#include "data/table_reading.h"

namespace quillhaven
{

void s_RewardItemData::columns(Columns<s_RewardItemData>& c)
{
    c.fields<&s_RewardItemData::reward_kind, &s_RewardItemData::reward_value, &s_RewardItemData::reward_amount>();
}

void realRewards(const Json& cell, std::vector<s_RewardItemData>& rewards)
{
    readCell(cell, rewards);
    std::erase_if(rewards, [](const s_RewardItemData& line) { return line.reward_kind == e_RewardType::None; });
}

} // namespace quillhaven
