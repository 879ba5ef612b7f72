#include "events/passes/level_pass.h"
#include "core/session.h"
#include "data/table_reading.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "shops/package_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void sLevelPassData::columns(Columns<sLevelPassData>& c)
{
    using R = sLevelPassData;
    c.keys<&R::package_index>(gAllPackageDataList);
    c.fields<&R::name, &R::image, &R::minLevel, &R::sort>();
    c.pictures<&R::image>();
}

void sLevelPassRewardData::columns(Columns<sLevelPassRewardData>& c)
{
    using R = sLevelPassRewardData;
    c.fields<&R::level, &R::normalReward, &R::specialReward>();
    c.keys<&R::package_index>(gLevelPassDatas);
}

namespace
{

void arrange(std::vector<sLevelPassData>& passes)
{
    std::ranges::stable_sort(passes, {}, &sLevelPassData::sort);
}

void number(std::vector<sLevelPassRewardData>& rewards)
{
    for (int index = 0; sLevelPassRewardData & reward : rewards)
        reward.index = index++;
}

} // namespace

Table<sLevelPassData> gLevelPassDatas({"levelpass_group", &sLevelPassData::package_index, Repeated::Kept, {}, arrange});
Table<sLevelPassRewardData>
    gLevelPassRewardDatas({"levelpass", &sLevelPassRewardData::index, Repeated::Kept, {}, number});

bool IsBuyLevelPass(int package)
{
    return UserDataManager::Instance()->TimesBought(package) > 0;
}

bool IsShowLevelPass()
{
    const bool isOldEnough = UserDataManager::Instance()->UserLevel() >= GameDataManager::Instance()->LevelPassMinLevel;
    if (!isOldEnough || !My<TakenLevelRewards>().areTold)
        return false;
    return std::ranges::any_of(gLevelPassRewardDatas, [](const sLevelPassRewardData& row) {
        return !(row.isGetNormalReward && row.isGetSpecialReward) &&
               gLevelPassDatas.find(row.package_index).IsEnableShow();
    });
}

bool IsEnableLevelPassReward()
{
    return std::ranges::any_of(gLevelPassRewardDatas, &sLevelPassRewardData::IsEnableGetReward);
}

namespace
{

sLevelPassRewardData* RowOfLevel(int level)
{
    for (const sLevelPassRewardData& row : gLevelPassRewardDatas)
        if (row.level == level)
            return gLevelPassRewardDatas.change(row.index);
    return nullptr;
}

} // namespace

void SetLevelPassRewardData(int level, bool normal, bool special)
{
    sLevelPassRewardData* row = RowOfLevel(level);
    if (!row)
        return;
    row->isGetNormalReward = normal;
    row->isGetSpecialReward = special;
}

void SetLevelPassRewardTaken(int level, eLevelPassRewardType type)
{
    if (sLevelPassRewardData* row = RowOfLevel(level))
        row->SetIsGetRewardByEnum(type);
}

std::vector<s_RewardItemData> LevelPassRewards(int level, eLevelPassRewardType type)
{
    const sLevelPassRewardData* row = RowOfLevel(level);
    if (!row)
        return {};
    return type == eLevelPassRewardType::Special ? row->specialReward : std::vector{row->normalReward};
}

const SessionEnds levelPassEnds{{ClearLevelPassData}};

void ClearLevelPassData()
{
    gLevelPassDatas.clear();
    gLevelPassRewardDatas.clear();
}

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
