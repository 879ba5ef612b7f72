// What the server is asked about the residents of the town.
#pragma once

#include <cstdint>
#include <vector>

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_MyPeople();                          // who lives in the town that is shown
void DBSend_MyPeople(int kind);                           // the one of this kind, whom the player has been given
void DBSend_NewMarkPeople(const std::vector<int>& kinds); // have been seen in the building shop

void DBSend_BuyPeople(int kind);
PendingAnswer DBSend_UpgradePeople(int64_t resident, int eventKind = 0);
void DBSend_UpdatePeople(int64_t resident, int place); // one of ResidentPlace

// A resident asks for goods, and stops asking: they came, or time is up.
void DBSend_MtrlPeople(int64_t resident, int event = 0);
PendingAnswer DBSend_MtrlPeopleReward(int64_t resident, bool isExpired, int kind);
PendingAnswer DBSend_PeopleTimeTask(int64_t resident); // the player takes what the resident has made

} // namespace quillhaven
