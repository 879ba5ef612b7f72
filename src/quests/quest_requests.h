// What the server is asked about quests, missions and achievements.
#pragma once

#include "net/server_scripts.h"
#include "quests/quest_manager.h"

namespace quillhaven
{

inline void DBSend_GetMyQuest(e_ServerPHPType, bool /*netLock*/ = false)
{
    QuestManager::Instance()->isLoadMyQuest = true;
}

inline void DBSend_GetMyAchieve(e_ServerPHPType)
{}
inline void DBSend_DayMission(e_ServerPHPType, int /*refreshType*/)
{}
inline void DBSend_MyBattle()
{}

// How far the player has come; for what it is worth, the daily missions and those of the pass.
inline void DBSend_SetQuestUpdate(e_ServerPHPType)
{}
inline void DBSend_DayMissionOneReward(e_ServerPHPType, int /*index*/, int /*rewardType*/)
{}
inline void DBSend_MissionTask()
{}

} // namespace quillhaven
