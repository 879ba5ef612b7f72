// All screens of the game. A folder with screens lists them in a header of its own and is added here.
#include "ui/screen_list.h"

#include <span>

#include "account/account_screens.h"
#include "adventures/adventure_screens.h"
#include "buildings/building_screens.h"
#include "custom/custom_screens.h"
#include "devtools/developer_screens.h"
#include "dungeon/dungeon_screens.h"
#include "events/event_screens.h"
#include "guild/guild_screens.h"
#include "heroes/hero_screens.h"
#include "minigames/mini_game_screens.h"
#include "production/production_screens.h"
#include "production/ui_product_drag.h"
#include "quests/quest_screens.h"
#include "services/service_screens.h"
#include "shops/shop_screens.h"
#include "social/friends/friend_screens.h"
#include "social/market/market_screens.h"
#include "town/inhabitants/inhabitant_screens.h"
#include "town/map/map_screens.h"
#include "tutorial/tutorial_screens.h"
#include "ui/loading_screens.h"
#include "ui/ui_screens.h"
#include "ui/widget_classes.h"

namespace quillhaven
{

namespace
{

constexpr std::span<const ScreenRow> folders[] = {
    adventureScreens, buildingScreens, loadingScreens, customScreens,   developerScreens, dungeonScreens,
    eventScreens,     guildScreens,    heroScreens,    miniGameScreens, accountScreens,   productionScreens,
    questScreens,     serviceScreens,  shopScreens,    friendScreens,   marketScreens,    inhabitantScreens,
    mapScreens,       tutorialScreens, uiScreens,
};

} // namespace

const ScreenRow* FindScreen(e_UiPanel number)
{
    static const auto screens = [] {
        std::array<const ScreenRow*, e_UiPanel_MaxCount> byNumber{};
        for (const auto& folder : folders)
            for (const ScreenRow& row : folder)
                byNumber[row.number] = &row;
        return byNumber;
    }();
    return number >= 0 && number < e_UiPanel_MaxCount ? screens[number] : nullptr;
}

ClassList screenClasses()
{
    ClassList classes = widgetClasses();
    classes.push_back(classOf<UIProductDrag>);
    std::ranges::copy(hudClasses(), std::back_inserter(classes));
    for (const auto& folder : folders)
        for (const ScreenRow& row : folder)
            if (row.type)
                classes.push_back(row.type);
    return classes;
}

} // namespace quillhaven
