/*
 * Loads the two word tables and passes each row to the filter it belongs to. A sequence starts the
 * load if need be, waits for its end and then raises the flag others look at; the public functions
 * return without waiting.
 */
#include "ui/word_filter_tables.h"
#include "data/table_reading.h"

#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "ui/typed_text.h"

namespace quillhaven
{

namespace
{

// The filter's function is a template argument, so each table gets a plain function of its own for
// `onLoaded`.
template <void (*Forbid)(std::string_view)>
void ForbidAll(std::vector<s_ForbiddenWord>& rows)
{
    for (const s_ForbiddenWord& row : rows)
        Forbid(row.word);
}

// The town's loading may have begun with them already.
Sequence Loaded(AnyTable* words)
{
    // Only an empty table is loaded, so a load that is under way or done isn't started twice.
    if (words->state() == AnyTable::Empty)
        words->loadOnWorker();
    // Any state but Loading ends the wait. The flags therefore mean that loading is over, not that
    // words were found.
    const auto ended = [words] { return words->state() != AnyTable::Loading; };
    co_await until(ended);
}

Sequence LoadChatWords()
{
    co_await Loaded(&chatForbiddenWords);
    GameUtilManager::Instance()->IsLoadedChatFilter = true;
}

Sequence LoadNickNameWords()
{
    co_await Loaded(&namingForbiddenWords);
    StateManager::Instance()->isLoadNickNameWord = true;
}

} // namespace

void s_ForbiddenWord::columns(Columns<s_ForbiddenWord>& c)
{
    c.field<&s_ForbiddenWord::word>();
}

Table<s_ForbiddenWord> chatForbiddenWords({.asset = "chat_wordfilter",
                                           .onLoaded = ForbidAll<AddWordFilterTableForChat>});
Table<s_ForbiddenWord> namingForbiddenWords({.asset = "naming_wordfilter",
                                             .onLoaded = ForbidAll<AddWordFilterTableForNickName>});

void Thread_GetWordFilterTableForChat()
{
    GameUtilManager::Instance()->start(LoadChatWords());
}

void Thread_GetWordFilterTableForNickName()
{
    GameUtilManager::Instance()->start(LoadNickNameWords());
}

} // namespace quillhaven
