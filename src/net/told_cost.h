// What an answer says of its price.
#pragma once

#include "engine/answer.h"
#include "net/db_send_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// What costs diamonds for the time that is left costs less, or more, once the server hears of it. Where our server's
// answer tells what it took, the game does the same.
inline int64_t CashTaken(int64_t shown, const Answer& cost)
{
    return IsOurServer() && !cost.AsText().empty() ? cost.AsInt() : shown;
}

inline void CorrectCash(int64_t paid, const Answer& cost)
{
    if (const int64_t taken = CashTaken(paid, cost); taken != paid)
        UserDataManager::Instance()->AddCash(paid - taken);
}

} // namespace quillhaven
