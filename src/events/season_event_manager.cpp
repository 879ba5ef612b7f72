#include "events/season_event_manager.h"

#include "minigames/mini_game_event_tables.h"

namespace quillhaven
{

void SeasonEventManager::AddMiniGameItem(eMiniItem item, int amount, bool change)
{
    if (s_MiniGameItem* owned = gMiniGameItemDic.change(item))
        owned->itemHaveCount = change ? amount : owned->itemHaveCount + amount;
}

} // namespace quillhaven
