#include "user/records/level_pass.h"

#include "events/level_pass.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

bool sLevelPassData::IsEnableShow() const
{
    return UserDataManager::Instance()->UserLevel() >= minLevel;
}

bool sLevelPassRewardData::IsBuyLevelPass() const
{
    return quillhaven::IsBuyLevelPass(package_index);
}

bool sLevelPassRewardData::IsEnableGetReward() const
{
    if (UserDataManager::Instance()->UserLevel() < level)
        return false;
    return !isGetNormalReward || (!isGetSpecialReward && IsBuyLevelPass());
}

void sLevelPassRewardData::SetIsGetRewardByEnum(eLevelPassRewardType type)
{
    using enum eLevelPassRewardType;
    isGetNormalReward |= type == Normal || type == All;
    isGetSpecialReward |= type == Special || type == All;
}

} // namespace quillhaven
