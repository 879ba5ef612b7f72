#include "quests/quest_manager.h"

namespace quillhaven
{

void QuestManager::MissionLink(int /*link*/, int /*kind*/, int /*value*/)
{}

} // namespace quillhaven
