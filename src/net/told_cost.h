// What an answer says of its price.
#pragma once

#include "engine/answer.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// What costs diamonds for the time that is left costs less, or more, once the server hears of it. Where the answer
// tells what it took, the game does the same.
inline int64_t CashTaken(int64_t shown, const Answer& answer)
{
    const Answer& cost = answer["cost"];
    return cost.AsText().empty() ? shown : cost.AsInt();
}

inline void CorrectCash(int64_t paid, const Answer& answer)
{
    if (const int64_t taken = CashTaken(paid, answer); taken != paid)
        UserDataManager::Instance()->AddCash(paid - taken);
}

} // namespace quillhaven
