#include "quests/level_up_manager.h"

#include "user/user_data_manager.h"

namespace quillhaven
{

int LevelUpManager::getMaxExp(int level) const
{
    const auto found = _LevelUp_Data_DB.find(level);
    return found != _LevelUp_Data_DB.end() ? found->second.lvl_xp : 0;
}

int LevelUpManager::getMidMaxExp(int level) const
{
    const auto found = _LevelUp_Data_DB.find(level);
    const size_t taken = size_t(UserDataManager::Instance()->UserLevelupMid());
    return found != _LevelUp_Data_DB.end() && taken < found->second.midlevel_xp.size()
               ? found->second.midlevel_xp[taken]
               : 0;
}

} // namespace quillhaven
