// What the player gains in the town is theirs at once. The server hears of it in batches.
#pragma once

#include "net/pending_answer.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

void Add_SaveActivity_List(e_RewardType, int count, int material);
bool SaveActivity_list(); // there is something to tell
void Clear_SaveActivity_list();

struct SaveActivityOptions
{
    bool netLock = false;
    std::vector<int> saveList = {}; // which care, line or building it came from
};

std::string TimeOfSending(); // "2026/12/23 03.21.07.250", with the hours of half a day

// false: the line of a talk had been paid before
Pending<bool> DBSend_Get_SaveActivity(e_SaveActivityType, const SaveActivityOptions& = {});
void DBCallBack_Get_SaveActivity(const Answer&);

} // namespace quillhaven
