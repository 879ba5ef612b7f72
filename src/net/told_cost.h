// What an answer says of its price.
#pragma once

#include "engine/answer.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// What costs diamonds for the time that is left costs less, or more, once the server hears of it. Where its answer
// tells what it took, the game does the same.
inline void CorrectCash(int64_t paid, const Answer& cost)
{
    if (!cost.AsText().empty() && cost.AsInt() != paid)
        UserDataManager::Instance()->AddCash(paid - cost.AsInt());
}

} // namespace quillhaven
