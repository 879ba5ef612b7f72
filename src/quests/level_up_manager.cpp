#include "quests/level_up_manager.h"

#include "quests/level_requests.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LevelUp_Data& LevelUpManager::GetLevelUp_DataByLevel(int level) const
{
    const LevelUp_Data* data = _LevelUp_Data_DB.search(level);
    return data ? *data : _LevelUp_Data_DB.find(int(_LevelUp_Data_DB.size()) - 1);
}

int LevelUpManager::getMidMaxExp(int level) const
{
    const auto& marks = _LevelUp_Data_DB.find(level).mid_reward_list;
    const size_t taken = size_t(UserDataManager::Instance()->UserLevelupMid());
    return taken < marks.size() ? marks[taken].midlevel_xp : 0;
}

void LevelUpManager::AddLevelUP(int /*level*/, int /*exp*/, int /*maxExp*/)
{
    DBSend_Get_UserLevelUp(e_ServerPHPType::User);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::LevelUpManager>();
