// The ranking of an event, as the server tells it.
#pragma once

#include <string>
#include <vector>

#include "events/season/season_events.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct s_SeasonEventRankData
{
    int64_t user_id = 0; // 0: nobody
    int level = 0;
    std::string nickName;
    int rankPoint = 0;
    int64_t rank = 0;
    std::string guildName;
    int guildMark = 0;
};

enum class EventRankType
{
    User, // the player and those who are ranked together with them
    All,
    Friends,
    Guild,
};

struct EventRanking
{
    std::vector<s_SeasonEventRankData> everybody;
    s_SeasonEventRankData own;
};

PendingAnswer DBSend_GetMinigameRankList(EventType, int eventIndex, EventRankType, int panelType);
EventRanking EventRankingIn(const Answer&); // its answer

} // namespace quillhaven
