// All screens of the game, and the other classes that its layouts name. A folder lists its own in one header and is
// added here.
#include "ui/screen_list.h"

#include <span>

#include "account/account_screens.h"
#include "adventures/adventure_screens.h"
#include "buildings/building_screens.h"
#include "core/game_engine_manager.h"
#include "core/resolution_manager.h"
#include "custom/custom_screens.h"
#include "devtools/developer_screens.h"
#include "dungeon/dungeon_screens.h"
#include "events/event_screens.h"
#include "game/fade_screen.h"
#include "game/hv_loading_scene_controller.h"
#include "game/main_logo.h"
#include "game/start_scene_controller.h"
#include "guild/guild_screens.h"
#include "heroes/hero_screens.h"
#include "hud/reward_choice.h"
#include "minigames/mini_game_screens.h"
#include "production/production_screens.h"
#include "quests/quest_screens.h"
#include "services/service_screens.h"
#include "shops/shop_screens.h"
#include "social/friends/friend_screens.h"
#include "social/market/market_screens.h"
#include "town/ground/map_screens.h"
#include "town/people/inhabitant_screens.h"
#include "town/town_classes.h"
#include "tutorial/tutorial_screens.h"
#include "ui/ui_screens.h"

namespace quillhaven
{

namespace
{

// The spans only point to the folders' own arrays, which must therefore live as long as the
// program. FindScreen and gameClasses both read this list, so a folder left out is unknown to
// both.
constexpr std::span<const ScreenRow> screens[] = {
    adventureScreens,  buildingScreens,   customScreens,  developerScreens, dungeonScreens,
    eventScreens,      guildScreens,      heroScreens,    miniGameScreens,  accountScreens,
    productionScreens, questScreens,      serviceScreens, shopScreens,      friendScreens,
    marketScreens,     inhabitantScreens, mapScreens,     tutorialScreens,  uiScreens,
};

// Classes listed here directly rather than by a folder; they join the others as one more entry of
// the list below.
constexpr ClassOf ownClasses[] = {
    classOf<CLoading>,    classOf<CMainLogo>,    classOf<GameEngineManager>,    classOf<HVLoadingSceneController>,
    classOf<NotchOption>, classOf<RewardChoice>, classOf<StartSceneController>,
};

// Classes named by a screen's row need no entry here, as gameClasses takes them from the rows.
constexpr std::span<const ClassOf> classes[] = {
    buildingClasses, developerClasses,  dungeonClasses, eventClasses,    friendClasses,     guildClasses,
    heroClasses,     innClasses,        marketClasses,  ownClasses,      productionClasses, questClasses,
    showClasses,     stageStartClasses, townClasses,    trainingClasses, tutorialClasses,   uiClasses,
};

} // namespace

// The pointer leads into the folders' arrays and must not be freed. It is null for a number out of
// range and for one that no row has, so callers have to test it.
const ScreenRow* FindScreen(e_UiPanel number)
{
    // Built once, at the first call. The braces after byNumber set all entries to null, which is
    // what marks numbers without a row.
    static const auto found = [] {
        std::array<const ScreenRow*, e_UiPanel_MaxCount> byNumber{};
        // If two rows share a number, the later one wins. Row numbers index the array unchecked,
        // so they must lie below e_UiPanel_MaxCount.
        for (const auto& folder : screens)
            for (const ScreenRow& row : folder)
                byNumber[row.number] = &row;
        return byNumber;
    }();
    // The range is tested before the array is read; e_UiPanel_MaxCount itself is already outside.
    return number >= 0 && number < e_UiPanel_MaxCount ? found[number] : nullptr;
}

// Builds a new list at each call and does not remove repeats, so a class listed twice appears
// twice.
ClassList gameClasses()
{
    ClassList all;
    for (const auto& folder : classes)
        all.insert(all.end(), folder.begin(), folder.end());
    // A row may have no type. It is left out here, though FindScreen still finds it.
    for (const auto& folder : screens)
        for (const ScreenRow& row : folder)
            if (row.type)
                all.push_back(row.type);
    return all;
}

} // namespace quillhaven
