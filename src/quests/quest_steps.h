// How a quest begins and ends, whichever list of them the player looks at.
#pragma once

#include <functional>

#include "engine/object.h"
#include "quests/quest_tables.h"

namespace quillhaven
{

bool IsOffered(const s_QuestData&); // the player can begin it now
void BeginQuest(s_QuestData&);      // it counts from now on

// The server pays, and the reward flies from that place to the HUD. By then the quest is no longer the player's, and
// the list goes on, if it is still there.
void EndQuest(
    const s_QuestData&, Ref<Object> place, Ref<Component> list, std::function<void()> ended = [] {});
bool IsQuestEnding(); // its answer is awaited

// What comes after a step: a level that a reward has filled is celebrated, somebody may have something to say, and then
// the next balloon opens. Also when the HUD is away meanwhile.
void GoOnAfterStart(int conversation);
void GoOnAfterQuest(int conversation = 0, int nextQuest = 0);

void TellAnalyticsOfQuest(std::string_view event, const s_QuestData&);

} // namespace quillhaven
