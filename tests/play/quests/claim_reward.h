// A quest's reward, asked for as its screen does.
#pragma once

#include "quests/quest_requests.h"

inline engine::Sequence claimReward(int quest)
{
    co_await quillhaven::TellOfQuest(quest);
    co_await quillhaven::DBSend_GetQuestReward(quest);
}
