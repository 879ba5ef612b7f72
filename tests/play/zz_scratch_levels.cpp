/*
 * Opens the screens of buildings and the castle in a running town, one after another, and saves a
 * picture of each. LOOK chooses the language and ONLY the sections, both read from the
 * environment. The sections share one player and one town, so each closes its screens, and undoes
 * what it changed on a building, before the next begins. The player's level and the two pieces of
 * material 31 are set once, ahead of all sections.
 */
#include "buildings/ui_build_level_up_popup.h"
#include "buildings/ui_castle.h"
#include "buildings/ui_castle_upgrade.h"
#include "buildings/ui_merge.h"
#include "buildings/ui_panel_castle_story_ani.h"
#include "buildings/ui_popup_merge.h"
#include "buildings/ui_upgrade.h"
#include "buildings/ui_upgrade_info.h"
#include "buildings/castle_town_info_sub.h"
#include "production/inventory.h"
#include "tests/play/road.h"
#include "town/map/field_unit_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{
using namespace quillhaven;

struct ZzLook : Road
{
    // Starts the game in the given language and returns once the town is played. The caller owns
    // the player and must keep it as long as the game is used. The language is set after the
    // Player exists, since it belongs to the player's device, and before startGame().
    std::unique_ptr<Player> enter(const char* language)
    {
        engine::RuntimeSettings settings = quillhaven::gameSettings();
        settings.playerFolder = folder;
        auto player = std::make_unique<Player>(settings);
        player->game.device.language = language;
        quillhaven::startGame();
        // Entry 100 is pointed at the fixture's server before the wait for the town begins.
        quillhaven::AppClientManager::Instance()->servers[100] = {server.address(), server.contentAddress()};
        player->waitUntil(isTownPlayed, 90, "the town");
        player->wait(1);
        player->resize(1280, 720);
        return player;
    }
};

TEST_F(ZzLook, All)
{
    // The language is also part of the file names: with LOOK=de the first picture is de_store.png.
    // Without LOOK it is "en".
    const char* l = getenv("LOOK") ? getenv("LOOK") : "en";
    const std::string only = getenv("ONLY") ? getenv("ONLY") : "";
    auto player = enter(l);
    // Waits before the picture so that the screen can settle, then prints the reports gathered so
    // far, which keeps them next to the screen they came with.
    const auto shot = [&](const std::string& name) {
        player->wait(1.2);
        player->game.picture()->savePng("/tmp/levels_pics/" + std::string(l) + "_" + name + ".png");
        for (const auto& r : takeReports())
            std::puts(r.c_str());
    };
    const auto close = [&] { UiManager::Instance()->CloseUIExceptMain(); player->wait(0.6); };
    // Looks for the section's name inside ONLY, not the other way round. ONLY=mill,info runs two
    // sections, and ONLY=popup_store runs both "popup" and "store", as it contains both names.
    const auto want = [&](const char* n) { return only.empty() || only.find(n) != std::string::npos; };
    const auto town = FieldUnitManager::Instance();
    UserDataManager::Instance()->UserLevel() = 8;
    InsertMaterialInven(31, 2, false);
    if (want("store"))
    {
        OpenScreen<UIUpgrade>(e_UiPanel_Upgrade)->UIUpgradeStart(town->GetUnitOfType(FIELD_STORAGE), true);
        shot("store");
        close();
    }
    if (want("mill"))
    {
        const auto unit = town->FieldUnitByIndex(8);
        OpenScreen<UIUpgrade>(e_UiPanel_Upgrade)->UIUpgradeStart(unit, true);
        shot("mill");
        close();
    }
    // Fetched outside the section because "popup" needs it too, even when "castle" is left out.
    const auto castle = town->GetUnitOfType(FIELD_CASTLE);
    if (want("castle"))
    {
        OpenScreen<UICastleUpgrade>(e_UiPanel_CastleUpgrade)->StartUICastleUpgrade(castle, false, -1);
        shot("castle");
        close();
        OpenScreen<UICastleUpgrade>(e_UiPanel_CastleUpgrade)->StartUICastleUpgrade(castle, true, 1);
        shot("castle_story");
        close();
    }
    if (want("merge"))
    {
        // A copy, so that the new index, type and top level do not reach the town's own building
        // 20.
        const auto manor = std::make_shared<FieldUnit>(*town->FieldUnitByIndex(20));
        manor->unit_index = 23;
        manor->unit_type = FIELD_MERGE;
        manor->upgrade_max_level = 5;
        OpenScreen<UIMerge>(e_UiPanel_Merge)->UIMergeStart(manor, true);
        shot("merge");
        player->tap("UpgradeBtn");
        shot("merge_ask");
        close();
    }
    if (want("info"))
    {
        OpenScreen<UIUpgradeInfo>(e_UiPanel_UpgradeInfo)->UIUpgradeInfoSet(materialAllData.find(31), 4);
        shot("info");
        close();
    }
    if (want("popup"))
    {
        // The pointer leads to the town's own building, so the level is raised only while its
        // popup is up and lowered again afterwards. Without that, later pictures would show a
        // building one level too high.
        const auto raise = [&](FieldUnitPtr unit, const char* name) {
            ++unit->level;
            OpenScreen<UIBuildLevelUpPopup>(e_UiPanel_BuildLevelUp)->UIBuildLevelUpPopupStart(unit);
            shot(name);
            UiManager::Instance()->CloseUIExceptMain();
            player->wait(0.6);
            --unit->level;
        };
        raise(town->GetUnitOfType(FIELD_STORAGE), "popup_store");
        raise(castle, "popup_castle");
        raise(town->FieldUnitByIndex(8), "popup_mill");
    }
    if (want("tale"))
    {
        OpenScreen<UIPanelCastleStoryAni>(e_UiPanel_CastleStoryAni)->StartCastleStoryAni(*CastleStoryOf(2), nullptr);
        shot("tale");
        // The second picture is taken 7.2 seconds of waiting after the first: 6 here and 1.2 in
        // shot().
        player->wait(6);
        shot("tale_after");
        close();
    }
    if (want("town"))
    {
        OpenScreen<UICastle>(e_UiPanel_Castle)->StartUICastle(1);
        shot("town");
        close();
        OpenScreen<UIPanelCastleTownInfoSubScript>(e_UiPanel_CastleTownInfoSub)->StartUIPanelCastleTownInfoSubScript(3);
        shot("sub");
        close();
    }
}
} // namespace
