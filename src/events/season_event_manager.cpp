#include "events/season_event_manager.h"

#include "minigames/mini_game_event_tables.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void SeasonEventManager::AddMiniGameItem(eMiniItem item, int amount, bool change)
{
    if (s_MiniGameItem* owned = gMiniGameItemDic.change(item))
        owned->itemHaveCount = change ? amount : owned->itemHaveCount + amount;
}

void SeasonEventManager::CheckBeforeEventReward()
{
    UiManager::Instance()->DequeueStartPopup(); // there was no season: whatever else greets the player may come
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::SeasonEventManager>();
