#include "quests/quest_manager.h"

#include <algorithm>

#include "user/user_data_manager.h"

namespace quillhaven
{

const s_AchieveData& QuestManager::GetArchiveData(int index, int subIndex) const
{
    for (const s_AchieveData* step : archiveAllData.findAll(index))
        if (step->archiv_sub_index == subIndex)
            return *step;
    return archiveAllData.none();
}

int QuestManager::GetArchiveCount() const
{
    const auto& steps = archiveAllData.rows();
    return int(std::ranges::count_if(steps, [](const s_AchieveData& step) { return step.archiv_sub_index != 0; }));
}

void UserDataManager::ReportGoldGain(int64_t value, int addType)
{
    const auto quests = QuestManager::Instance();
    quests->ArchiveStateChange(ARCHIVE_GoldGet, 0, 0, int(value));
    quests->QuestStateChange(eMissionKind::ACQUIRE_GOLD, addType, int(value), false, false);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::QuestManager>();
