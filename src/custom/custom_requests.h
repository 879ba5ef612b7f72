// What the server is asked about the player's character, clothes and name. Clothes go by the number that the server
// gives to each, and by the index of their kind where they are bought.
#pragma once

#include <string_view>
#include <vector>

#include "net/pending_answer.h"

namespace quillhaven
{

struct s_CharCustomData;
struct s_UserCharCustomData;

enum CostumeCall // what the list is for
{
    CallForTown = 1, // who lives there, or sells something
    CallForCloset,
    CallForNewCharacter,
};

PendingAnswer DBSend_CharCustomInit(const std::vector<int>& costumes, int sex);
PendingAnswer DBSend_CharCustomDefault();
PendingAnswer DBSend_GetUserCustomData(bool all, CostumeCall, int64_t seller = 0); // or only what is worn
std::vector<s_CharCustomData> CostumesIn(const Answer& entries);

// They bring so many points. The answer is all that the player has now.
using PendingClothes = Pending<std::vector<s_CharCustomData>>;
PendingClothes DBSend_GetCustomBuy(const std::vector<int>& worn, const std::vector<int>& bought, int sex, int points);
PendingClothes DBSend_GetCustomBuySet(const std::vector<int>& worn, const std::vector<int>& bought, int package,
                                      int sex, int points);
struct PaidForClothes
{
    int gold, cash;
};
Pending<PaidForClothes> DBSend_GetCustomSell(const std::vector<int>& sold);

void DBSend_UserCustomChange(const std::vector<int>& worn);
void ChangeClothes(s_UserCharCustomData); // the player wears what they have chosen
void DBSend_UserCustomSkillReward(const std::vector<int>& worn);

void TellOnce(std::string_view step); // how far new players come; each device tells it once

PendingAnswer DBSend_SwapNickName(std::string_view nickname, bool paid);

} // namespace quillhaven
