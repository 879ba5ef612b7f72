// How hard the orders of the dragon's board are.
#include "data/game_data_manager.h"
#include "social/market/social_shop_manager.h"

namespace quillhaven
{

// A level outside the table gives 0; the cast makes a negative one too large as well.
double GameDataManager::Dragonshop_level_difficulty() const
{
    const auto level = size_t(SocialShopManager::Instance()->dragonshop_level);
    return level < dragonshop_level_difficulty.size() ? dragonshop_level_difficulty[level] : 0;
}

void GameDataManager::Set_dragonshop_level_difficulty()
{
    int& level = SocialShopManager::Instance()->dragonshop_level;
    // Moves to the next level and wraps: with five entries, 3 becomes 4 and 4 becomes 0.
    level = level + 1 < int(dragonshop_level_difficulty.size()) ? level + 1 : 0;
}

} // namespace quillhaven
