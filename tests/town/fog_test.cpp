/*
 * Checks the fog over the town: which areas can be opened, where woods stand, and what opening
 * costs. FogTest builds the map from the content's tables and hands the fog an answer as the
 * server would send it, so a test picks level and clear areas freely. Unlocking plays against the
 * local server, where a touch opens a question, the answer sends a request, and the result has to
 * survive loading the town anew. An area goes from hidden to open to clear, and its ground can be
 * used from clear on.
 */
#include "town/ground/field_fog_manager.h"

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/field/field_sprite.h"
#include "engine/json.h"
#include "engine/report.h"
#include "net/db_send_manager.h"
#include "production/storehouse/material_stock.h"
#include "quests/levels/level_requests.h"
#include "shops/hv_cash_popup.h"
#include "tests/play/road.h"
#include "town/ground/field_bush_object.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/flag_fog_script.h"
#include "town/ground/map_files.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Areas = std::set<int>;

// Members depend on their order here: the map belongs to the running game, and fog refers to data
// inside the map.
class FogTest : public testing::Test
{
protected:
    FogTest()
    {
        const Folder tables("content/tables/town");
        // The areas' file fills two tables, one with its header and one with the list.
        const std::pair<AnyTable*, const char*> files[] = {
            {&worldMapDataList, "worldmapinfo_110.json"}, {&_fieldFogArea_DB, "fieldfogdata_110.json"},
            {&mapAreaHeader, "fog_area_map_110.json"},    {&areaList, "fog_area_map_110.json"},
            {&fieldBushList, "bush_map_110.json"},
        };
        for (const auto& [table, file] : files)
            table->loadText(*tables.read(file));
        UserDataManager::Instance()->CurrentMap() = 1;
    }

    // As it comes up when the town is loaded.
    void enter(int level, const Areas& clear, RUN_FIELD_STATE town = RUN_MY_FIELD)
    {
        // Level and town come first, as the states of the areas and the flags are worked out from
        // them. Flags are made last, when the fog lies on the map.
        UserDataManager::Instance()->UserLevel() = level;
        StateManager::Instance()->curRunFieldState = town;
        // A test enters several times, and woods from the time before would be counted again.
        GameResManager::Instance()->ResetBushObject();
        fog.LoadFieldFog_User(parseAnswer(Json{{"data", clear}}.dump(), "fog"));
        map->CreateFieldMap("fog_area_map_110");
        map->Generate_Fog();
        fog.MakeTagFog();
    }

    // Numbers of the areas that are in one of the FOG states, out of 1 to 25.
    Areas areasThatAre(int state) const
    {
        Areas found;
        for (int area = 1; area <= 25; ++area)
            if (fog.Is_FieldAreaOpen(area) == state)
                found.insert(area);
        return found;
    }

    Areas flags() const
    {
        Areas flagged;
        for (const auto& flag : world().findTagged("FogFlagObjects")->getBelow<FlagFogScript>())
            flagged.insert(flag->fog_index);
        return flagged;
    }

    // One part with _Selected above 0 is enough for its area to count as lit; parts without that
    // number count as dark.
    static Areas litAreas()
    {
        Areas lit;
        for (const auto& woods : FieldMapManager::Instance()->fogObjGroup->getBelow<FieldBushObject>())
            for (const auto& part : woods->object().getBelow<FieldSprite>())
                if (valueOr(part->material.numbers, "_Selected", 0) > 0)
                    lit.insert(woods->bush_arae_index);
        return lit;
    }

    Runtime game{gameSettings()};
    Ref<FieldMapManager> map = FieldMapManager::Instance();
    FieldFogData& fog = map->fieldFogData;
};

TEST_F(FogTest, AnAreaOpensBesideAClearOneForWhoHasTheLevel)
{
    const struct
    {
        int level;
        Areas clear, open;
    } cases[] = {
        {0, {1, 2}, {}},
        {1, {1, 2}, {3}},
        {4, {1, 2}, {3, 4, 5}},
        {99, {1, 2}, {3, 4, 5, 6, 9, 13}},
        {99, {1, 2, 9}, {3, 4, 5, 6, 12, 13, 16}},
        {99, {}, {}},
        {99, {0, 26, -1, 25}, {}},
    };
    // Both are needed, a clear neighbour and the level. With {1, 2} clear, level 1 opens 3, level
    // 4 opens 4 and 5 too, and level 99 adds 6, 9 and 13. With 9 clear as well, 12 and 16 join
    // them and 9 itself drops out. Without a clear area no level helps.
    for (const auto& [level, clear, open] : cases)
    {
        SCOPED_TRACE(testing::Message() << "level " << level << ", " << clear.size() << " clear");
        enter(level, clear);
        EXPECT_EQ(areasThatAre(FOG_OPEN), open);
        EXPECT_EQ(flags(), open);
        enter(level, clear, RUN_FRIEND_FIELD);
        EXPECT_EQ(flags(), Areas{}) << "nobody opens areas of another's town";
    }

    // Whoever has enough patience can open all.
    Areas clear{1, 2};
    // The area just checked becomes clear for the next round, so going by number never leads to an
    // area without a clear neighbour.
    for (int area = 3; area <= 25; clear.insert(area++))
    {
        enter(_fieldFogArea_DB.find(area).req_level, clear);
        EXPECT_TRUE(areasThatAre(FOG_OPEN).contains(area)) << area;
    }

    map->CreateFieldMap(10, 10, {{0, 0, 1}});
    EXPECT_FALSE(fog.IsSideAreaClear(2, 2)) << "no area lies beside itself";

    StateManager::Instance()->activeFog = false;
    // With the fog switched off, the areas count as clear although the answer names none.
    enter(1, {});
    EXPECT_EQ(areasThatAre(FOG_CLEAR).size(), 25u);
}

TEST_F(FogTest, WoodsStandWhereTheGroundCantBeUsed)
{
    enter(1, {1, 2});
    const auto woods = [&] { return map->fogObjGroup->getBelow<FieldBushObject>(); };
    // 256 woods on the whole map, less 24 on the two clear areas. Area 3 has 9 more, hence 33
    // further down.
    EXPECT_EQ(woods().size(), 256u - 24);
    EXPECT_EQ(map->FieldBushObjectByAraeIndex(3)->worldPosition(), vec3(0, 0, -15));
    // Row 30 is clear and row 29 belongs to area 3: open, which means that it may be bought, but
    // not yet to be built on.
    EXPECT_TRUE(map->Get_Map_Is_STAND(14, 30));
    EXPECT_FALSE(map->Get_Map_Is_STAND(14, 29));
    EXPECT_EQ(map->Get_Map_ATT_FOG_value(14, 29), FOG_OPEN);
    EXPECT_EQ(map->Get_Map_ATT_FOG_value(14, 14), FOG_HIDDEN);

    FieldFogManager::Instance()->ToggleTagFog(false);
    EXPECT_EQ(flags(), Areas{});
    FieldFogManager::Instance()->ToggleTagFog(true);
    EXPECT_EQ(flags(), Areas{3});

    fog.DoFogUnlock_rev(3);
    // The storm takes 3 seconds: at 2.95 the ground is still closed, at 3.05 it is free and the
    // woods are gone.
    game.frame(2.9);
    game.frame(0.05);
    EXPECT_FALSE(map->Get_Map_Is_STAND(14, 29)) << "the storm blows";
    game.frame(0.1);
    EXPECT_TRUE(map->Get_Map_Is_STAND(14, 29));
    EXPECT_FALSE(map->FieldBushObjectByAraeIndex(3));
    EXPECT_EQ(woods().size(), 256u - 33);

    enter(2, {1, 2});
    EXPECT_EQ(woods().size(), 256u - 24) << "planted again";
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(FogTest, ATouchLightsTheWoodsOfOneAreaForFourSeconds)
{
    enter(0, {1, 2});
    StateManager::Instance()->SetLevel_3_State(L3_OPEN_MENU_PRODUCT); // so that it asks nothing
    fog.SetCurrentTileFog(12, 20);
    EXPECT_EQ(litAreas(), Areas{3});
    game.frame(3.9);
    EXPECT_EQ(litAreas(), Areas{3});
    // A touch elsewhere takes the light from area 3 and starts four seconds of its own, so area 8
    // is still lit 7.8 seconds after the first touch.
    fog.SetCurrentTileFog(0, 79);
    EXPECT_EQ(litAreas(), Areas{8});
    game.frame(3.9);
    EXPECT_EQ(litAreas(), Areas{8});
    game.frame(0.2);
    game.frame(0.2);
    EXPECT_EQ(litAreas(), Areas{});

    enter(1, {1, 2}, RUN_FRIEND_FIELD);
    // False says that the touch did nothing to the fog, as in a friend's town or on a map without
    // areas.
    EXPECT_FALSE(fog.SetCurrentTileFog(12, 20));
    EXPECT_EQ(litAreas(), Areas{});

    UserDataManager::Instance()->CurrentMap() = 2;
    enter(1, {});
    EXPECT_FALSE(fog.SetCurrentTileFog(12, 20)) << "a map without areas";
}

// Against the local server.
class Unlocking : public Road
{
protected:
    // What a player can pay with, compared as a whole so that a wrong charge in any of the three
    // shows up.
    struct Purse
    {
        int64_t gold, cash;
        int deeds;

        bool operator==(const Purse&) const = default;
    };
    static constexpr int landDeed = 810;

    Unlocking()
    {
        server.welcomeDevelopers(true);
        player->waitUntil(isTownPlayed, 60, "the town");
        player->wait(1);
        // Throws away what was sent while the town loaded, so that asked() finds the test's own
        // requests.
        server.takeReceived();
    }

    // Tells the server as well as the game, so that the server agrees when an area is bought.
    void reachLevel(int level)
    {
        DBSend_Get_UserTestLevelUp(level);
        believeInLevel(level);
    }
    // Changes the level in the game alone, and makes the flags anew to match it.
    static void believeInLevel(int level)
    {
        UserDataManager::Instance()->UserLevel() = level;
        fog().MakeTagFog();
    }

    // Moves the view to the cell first, as a player would, and then touches it.
    void touch(int column, int row)
    {
        world().findTagged("LookObject")->setWorldPosition(cellCentre({column, row}));
        fog().SetCurrentTileFog(column, row);
        player->wait(0.5);
    }

    static FieldFogData& fog() { return FieldMapManager::Instance()->fieldFogData; }
    static bool isAsked() { return bool(FindOpenScreen<UIPanelHVCashPopupScript>()); }
    static Purse purse()
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash(), MaterialInvenCountByIndex(landDeed)};
    }
    // Taking the requests empties the server's list, so a second call would see later ones only.
    std::vector<std::string> asked()
    {
        std::vector<std::string> requests;
        for (const auto& request : server.takeReceived())
            if (request.json.find("unlockfarea") != std::string::npos)
                requests.push_back(Json::parse(request.json).at("data").dump());
        return requests;
    }

    const std::unique_ptr<Player> player = begin();
};

TEST_F(Unlocking, IsPaidOnceAndLasts)
{
    const Purse before = purse();
    reachLevel(4);
    touch(7, 20);
    player->tap("okBtn");
    touch(7, 20); // the server is still being asked
    EXPECT_FALSE(isAsked());
    player->waitUntil([] { return fog().Is_FieldAreaOpen(3) == FOG_CLEAR; });
    // The second touch must not cost anything: 100 gold is taken once.
    EXPECT_EQ(purse(), (Purse{before.gold - 100, before.cash, 0}));

    reachLevel(6);
    // The price is 2500 gold and two deeds. 900 gold are left after the first area, so 20 cash
    // stand in for the rest.
    touch(7, 10); // 1,600 gold and two deeds are missing
    player->tap("okBtn");
    player->tap("confirmBtn");
    player->waitUntil([] { return fog().Is_FieldAreaOpen(7) == FOG_CLEAR; });
    const Purse after{0, before.cash - 20, 0};
    EXPECT_EQ(purse(), after);
    // Longer than the storm, after which the ground can be used.
    player->wait(3.2);
    EXPECT_TRUE(FieldMapManager::Instance()->Get_Map_Is_STAND(7, 10));

    const std::string guid = std::to_string(UserDataManager::Instance()->UserGuid());
    // Each request carries the whole price, one entry for each thing to pay, even where cash
    // replaces a part of it.
    EXPECT_EQ(asked(), (std::vector{R"([")" + guid + R"(","1","3","1",[["1","100","0"]]])",
                                    R"([")" + guid + R"(","1","7","1",[["5","2","810"],["1","2500","0"]]])"}));

    // Loads the town again, so that purse and areas come from the server and not from what the
    // game remembers.
    DBSendManager::Instance()->MoveInitStartScene();
    player->wait(0.1);
    playOn(*player);
    EXPECT_EQ(purse(), after);
    EXPECT_EQ(fog().Is_FieldAreaOpen(7), FOG_CLEAR);
}

TEST_F(Unlocking, IsOpenToANewPlayerWhereTheViewStarts)
{
    // Constexpr, so the lambda below can use it without a capture.
    constexpr int firstWoods = 3;
    const auto flags = world().findTagged("FogFlagObjects")->getBelow<FlagFogScript>();
    ASSERT_EQ(flags.size(), 1u);
    // The flag is touched where it appears on the screen, without moving the view, so it has to be
    // in sight from the start.
    const vec2 at = mainCamera()->worldToScreen(flags[0]->object().worldPosition());
    player->game.input.press(leftButton, at);
    player->wait(0.1);
    player->game.input.release(leftButton, at);
    player->wait(0.5);
    player->tap("okBtn");
    player->waitUntil([] { return fog().Is_FieldAreaOpen(firstWoods) == FOG_CLEAR; });

    DBSendManager::Instance()->MoveInitStartScene();
    player->wait(0.1);
    playOn(*player);
    EXPECT_EQ(UserDataManager::Instance()->GetExp(), 0);
    EXPECT_EQ(fog().Is_FieldAreaOpen(firstWoods), FOG_CLEAR);
}

TEST_F(Unlocking, TakesNothingFromWhoLacksSomething)
{
    reachLevel(6);
    UserDataManager::Instance()->SetCash(10, true);
    const Purse before = purse();
    const auto state = StateManager::Instance();

    touch(20, 50); // 1,600 gold and two deeds
    EXPECT_TRUE(isAsked());
    // False doesn't accept cash as a substitute, so it asks again instead of paying. True accepts
    // it, and with 9 cash it ends at the screen for what is lacking.
    fog().DoFogUnlock(false);
    EXPECT_TRUE(isAsked()) << "for cash in place of what is missing";
    UserDataManager::Instance()->SetCash(9, true);
    fog().DoFogUnlock(true);
    player->wait(0.5);
    EXPECT_TRUE(FindOpenScreen<HVUIPanelInterface>(e_UiPanel_PopupLackGoldCash));
    EXPECT_EQ(purse(), (Purse{before.gold, 9, 0}));

    UiManager::Instance()->CloseUIExceptMain();
    // While something is still open, a touch on the woods would ask nothing.
    player->waitUntil([&] { return state->GetLevel_3_State() == L3_NO_WORK; });
    // The level is looked at before the neighbours: at 5 the reason is the level, at 6 the woods
    // beside it.
    for (const auto& [level, why] : {std::pair(5, "Opens at level 6"), {6, "Clear the woods beside it first"}})
    {
        believeInLevel(level);
        touch(4, 4);
        EXPECT_TRUE(player->sees(why)) << why;
        EXPECT_FALSE(isAsked());
        EXPECT_EQ(state->GetLevel_3_State(), L3_NO_WORK);
    }
    EXPECT_EQ(asked(), std::vector<std::string>{});
}

TEST_F(Unlocking, CanBeTriedAgainAfterARefusal)
{
    const Purse before = purse();
    expectRefused("unlockfarea");
    // The question opens because the game thinks the level is reached, but the server still has
    // the old one and refuses.
    believeInLevel(2); // the server knows better
    touch(7, 52);
    player->tap("okBtn");
    player->waitToSee("[403]");
    player->tap("OK");
    playOn(*player);
    EXPECT_EQ(purse(), before);
    // Loading again brought back the server's level, for which this area is still hidden.
    EXPECT_EQ(fog().Is_FieldAreaOpen(4), FOG_HIDDEN);
    reachLevel(2);
    touch(7, 52);
    EXPECT_TRUE(isAsked());
}

} // namespace
