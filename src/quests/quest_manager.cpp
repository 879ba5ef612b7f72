#include "quests/quest_manager.h"

#include <algorithm>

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

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::QuestManager>();
