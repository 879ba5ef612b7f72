// The tables of words that players may not use. Once loaded, a word stays forbidden for the whole run.
#pragma once

#include "data/table.h"

namespace quillhaven
{

struct s_ForbiddenWord
{
    std::string word;

    static void columns(Columns<s_ForbiddenWord>&);
};
extern Table<s_ForbiddenWord> chatForbiddenWords, namingForbiddenWords;

// On a worker. The flags tell when there is nothing more to wait for: IsLoadedChatFilter and isLoadNickNameWord.
void Thread_GetWordFilterTableForChat();
void Thread_GetWordFilterTableForNickName();

} // namespace quillhaven
