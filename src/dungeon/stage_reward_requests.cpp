/*
 * Sends the two requests at the end of an expedition, one for the rewards and one to end the
 * stage, and takes their answers. Each send clears DungeonManager's flag and the matching callback
 * sets it. stageRewardModes links the mode's name to its callback, so a name there must equal the
 * one given to Send.
 */
#include "dungeon/stage_reward_requests.h"

#include "dungeon/dungeon_manager.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "net/db_send_manager.h"
#include "quests/quest_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const std::vector<ServerMode> stageRewardModes = {
    {"stagereward", DBCallBack_GetStageBoxReward},
    {"rewardstage", DBCallBack_GetRewardStageData},
};

namespace
{

void AddHero(const Answer& line)
{
    // The line is read by position: 1 is the hero's kind, 3 the grade, 4 the list of skills. A
    // grade below 1 is raised to 1, and skills of 0 or less are dropped.
    const int kind = int(line[1].AsInt()), grade = int(line[3].AsInt());
    std::vector<int> skills;
    for (const Answer& skill : line[4])
        if (skill.AsInt() > 0)
            skills.push_back(int(skill.AsInt()));
    AddHeroUserHeroList(kind, int(line[2].AsInt()), true, std::max(grade, 1), skills);
    DBSend_GetMyHeroCollect(e_ServerPHPType::Hero);
    QuestManager::Instance()->ArchiveStateChange(ARCHIVE_HeroGetByJob, charAllDataTable.find(kind).job, 0, 1);
}

} // namespace

void DBSend_GetStageBoxReward(e_ServerPHPType script, int board, int slot, const std::vector<std::string>& rates,
                              int guildBlessExp)
{
    // Cleared before sending, so that it cannot wipe out the answer's true.
    DungeonManager::Instance()->rewardBoxServerCallback = false;
    PostDataMaker data{UserDataManager::Instance()->UserGuid(), board, slot};
    // Without rates nothing is put in their place, and the blessing follows the slot directly.
    if (!rates.empty())
        data.Add(rates);
    data.Add(guildBlessExp);
    Send(script, "stagereward", data);
}

void DBCallBack_GetStageBoxReward(const Answer& answer)
{
    for (const Answer& line : answer["data"])
        if (IsHero(e_RewardType(line[0].AsInt())))
            AddHero(line);
    // Set last, so whoever waits for it finds the heroes already added.
    DungeonManager::Instance()->rewardBoxServerCallback = true;
}

void DBSend_GetRewardStageData(e_ServerPHPType script, int board, int slot, int successType, int dungeonType,
                               bool netLock)
{
    DungeonManager::Instance()->rewardBoxServerCallback = false;
    Send(script, "rewardstage", {UserDataManager::Instance()->UserGuid(), board, slot},
         {.ping = {successType, dungeonType}, .netLock = netLock});
}

// What it tells of the board is still to be shown there.
void DBCallBack_GetRewardStageData(const Answer&)
{
    DungeonManager::Instance()->rewardBoxServerCallback = true;
}

} // namespace quillhaven
