// The tables of words that players may not use.
// The feature itself is still to come.
#pragma once

#include "core/state_manager.h"

namespace quillhaven
{

inline void Thread_GetWordFilterTableForNickName()
{
    StateManager::Instance()->isLoadNickNameWord = true;
}

} // namespace quillhaven
