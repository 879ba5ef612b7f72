#include "events/ranks/rank_requests.h"

#include <algorithm>

#include "minigames/mini_game_event_tables.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

s_SeasonEventRankData RankedIn(const Answer& row)
{
    const Answer& guild = row[5];
    return {.user_id = row[0].AsInt(),
            .level = Number(row[1]),
            .nickName = row[2].AsText(),
            .rankPoint = Number(row[3]),
            .rank = row[4].AsInt(),
            .guildName = guild.size() > 1 ? guild[0].AsText() : "",
            .guildMark = guild.size() > 1 ? Number(guild[1]) : 0};
}

// Whoever has won no step of a mini-game yet isn't listed.
int FewestPoints(EventType type, int eventIndex)
{
    if (type != EventType::MiniGame)
        return 0;
    const auto& steps = miniGameEventData.find(eventIndex).stepPointList;
    return steps.empty() ? 0 : steps.front();
}

s_SeasonEventRankData OwnRank(EventRankType type, const Answer& data,
                              const std::vector<s_SeasonEventRankData>& everybody)
{
    if (type == EventRankType::All)
        return data[2].empty() ? s_SeasonEventRankData() : RankedIn(data[2]);
    const auto own =
        std::ranges::find(everybody, UserDataManager::Instance()->UserGuid(), &s_SeasonEventRankData::user_id);
    return own != everybody.end() ? *own : s_SeasonEventRankData();
}

} // namespace

const ServerModes rankModes{{"minigameranknew", Script::TowerGame}};

PendingAnswer DBSend_GetMinigameRankList(EventType event, int eventIndex, EventRankType type, int panelType)
{
    return Send("minigameranknew", {int(type), int(event), eventIndex},
                {.ping = {panelType, int(event), eventIndex}, .netLock = false});
}

EventRanking EventRankingIn(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    std::vector<s_SeasonEventRankData> ranked;
    for (const Answer& row : data[1])
        ranked.push_back(RankedIn(row));
    const s_SeasonEventRankData own = OwnRank(EventRankType(data[0].AsInt()), data, ranked);
    const int fewest = FewestPoints(EventType(pong[2].AsInt()), Number(pong[3]));
    std::erase_if(ranked, [fewest](const s_SeasonEventRankData& one) { return one.rankPoint < fewest; });
    return {std::move(ranked), own};
}

} // namespace quillhaven
