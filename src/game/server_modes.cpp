#include "net/server_modes.h"

#include <unordered_map>

#include "account/account_requests.h"
#include "account/user_info_requests.h"
#include "buildings/building_requests.h"
#include "buildings/castle/castle_packages.h"
#include "buildings/castle/castle_skins.h"
#include "buildings/town_skin_requests.h"
#include "buildings/upgrades/upgrade_requests.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/stamina_requests.h"
#include "events/daily_bonus.h"
#include "events/event_object_requests.h"
#include "game/white_list_requests.h"
#include "heroes/hero_requests.h"
#include "heroes/inn/inn_requests.h"
#include "heroes/training/hero_item_requests.h"
#include "heroes/work/lab_requests.h"
#include "net/server_clock_requests.h"
#include "net/status_check_requests.h"
#include "production/product_requests.h"
#include "production/slot_requests.h"
#include "production/storehouse/ware_buff.h"
#include "production/workshops/crafting.h"
#include "quests/achievements/achievement_requests.h"
#include "quests/levels/level_requests.h"
#include "quests/mission_requests.h"
#include "quests/quest_requests.h"
#include "shops/cash_swaps.h"
#include "shops/dragon_order_requests.h"
#include "shops/elf_exchange.h"
#include "shops/season_shop_requests.h"
#include "social/friends/social_gifts.h"
#include "town/editing/placing_requests.h"
#include "town/ground/fog_requests.h"
#include "town/people/people_requests.h"
#include "town/units/material_requests.h"
#include "town/units/save_activity_requests.h"
#include "town/units/unit_requests.h"
#include "ui/in_game_notice_requests.h"

namespace quillhaven
{

namespace
{

// What these changed stands already when the answer comes. After a refusal the game begins anew with what the server
// knows; only the tutorial goes on, as its next step tells the whole place again.
const std::vector<ServerMode> silentModes = {
    {"addmtrl"},
    {"carecnt"},
    {"caredone"},
    {"dailyrewardrefresh"},
    {"castledel"},
    {"donateguild"},
    {"funitgradeupdate"},
    {"funitunlock"},
    {"levelupguildfloor"},
    {"resetmyanimal"},
    {"settutorial", nullptr, ServerMode::Method},
};

std::unordered_map<std::string_view, const ServerMode*> ModesByName()
{
    std::unordered_map<std::string_view, const ServerMode*> byName;
    for (const auto* modes :
         {&silentModes,      &serverClockModes,   &inGameNoticeModes, &userInfoModes,   &levelModes,
          &statusCheckModes, &signInModes,        &saveActivityModes, &socialGiftModes, &dailyBonusModes,
          &whiteListModes,   &cashSwapModes,      &materialModes,     &slotModes,       &productModes,
          &dungeonModes,     &unitModes,          &fogModes,          &placeModes,      &upgradeModes,
          &wareBuffModes,    &craftingModes,      &eventObjectModes,  &buildingModes,   &townSkinModes,
          &castleSkinModes,  &castlePackageModes, &heroModes,         &heroItemModes,   &questModes,
          &achievementModes, &missionModes,       &elfExchangeModes,  &peopleModes,     &innModes,
          &labModes,         &dragonOrderModes,   &seasonShopModes,   &staminaModes})
        for (const ServerMode& mode : *modes)
            byName.emplace(mode.name, &mode);
    return byName;
}

} // namespace

const ServerMode* FindServerMode(std::string_view name)
{
    static const auto modes = ModesByName();
    const auto found = modes.find(name);
    return found != modes.end() ? found->second : nullptr;
}

} // namespace quillhaven
