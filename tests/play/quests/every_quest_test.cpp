// Every quest of the table can be done: by what its player does, whether they did it before, and whenever the game
// ends. Goals go by their kind: a new row is covered by itself, and a new kind has to be shown here once.
#include <set>

#include "adventures/animal_tables.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stamina.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "events/gifts/roulette_requests.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/places/place_story.h"
#include "guild/goods/guild_donation_prefab_script.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "minigames/towerstack/tower_view.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "production/product_start.h"
#include "production/queues/craft_recipe.h"
#include "production/queues/popup_v3_hero_scroll.h"
#include "production/queues/ui_popup_v3_hero_scroll.h"
#include "production/slot_work.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ui_ware.h"
#include "production/workshops/ui_panel_crafting.h"
#include "quests/main_quest.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "quests/quest_steps.h"
#include "server/game_tables.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "server/quests/quests.h"
#include "server/shops/orders.h"
#include "server/social/care.h"
#include "server/social/stalls.h"
#include "server/town/ground.h"
#include "shops/orders/deliveries.h"
#include "shops/orders/elephant_item.h"
#include "shops/orders/whale_shop_item.h"
#include "social/market/market_requests.h"
#include "tests/play/among_neighbours.h"
#include "tests/play/quests/claim_reward.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/map_tables.h"
#include "town/people/people_requests.h"
#include "town/people/visitor_tables.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"

namespace
{

using namespace quillhaven;
using enum eMissionKind;

class EveryQuest : public AmongNeighbours, public testing::WithParamInterface<int> // the line
{
protected:
    static constexpr int castle = 1, workbench = 3, storehouse = 7, laboratory = 177, brickTower = 274, chronicle = 84,
                         museum = 611, scholar = 6;

    EveryQuest() : AmongNeighbours(settle) {}

    // Somebody who has come far, with all that the goals take, but for what they ask to be built.
    static void settle(Account& account)
    {
        const Folder tables("content/tables");
        account.level = 24;
        account.gold = 10'000'000;
        account.cash = 1'000'000;
        for (int area = 3; area <= 20; ++area) // room to build
            account.clearAreas.insert(area);
        auto& heroes = account.part<Heroes>();
        heroes.slots = 60;
        for (const int kind : {2, 2, 2, 2, scholar, scholar})
            heroes.add(kind, 1, true);
        std::set<int> workplaces{workbench,          brickTower,  marketBuilding, whaleBoard,
                                 firstElephantBoard, dragonBoard, museum};
        for (const Json& good : tableRows(tables, "material.json"))
        {
            if (const int maker = std::stoi("0" + good.value("building", "")); maker > 0)
                workplaces.insert(maker);
            if (good.value("category", 0) == s_Material::ofAnimals)
                account.materials[good.at("material_index")] = 100;
        }
        for (const Json& quest : tableRows(tables, "quest_data.json", "quest_data"))
            if (quest.at(lineColumn) == GetParam() && quest.at(kindColumn) == int(BUILDING_SPECIAL_HAVE_COUNT))
                workplaces.erase(quest.at(kindColumn + 1));
        std::vector<int> missing{laboratory}; // a second one
        std::erase_if(account.town.units, [](const auto& unit) { return isOrnament(unit.second.kind); });
        for (const auto& [guid, unit] : account.town.units)
            workplaces.erase(unit.kind);
        missing.insert(missing.end(), workplaces.begin(), workplaces.end());
        for (const int kind : missing)
            stand(account, kind);
        for (auto& [guid, unit] : account.town.units)
            if (tableRow(tableRows(tables, "fieldunitdata.json", "fieldunit"), "unit_index", unit.kind)
                    .value("unit_type", 0) == FIELD_FACTORY_V3)
                unit.level = 4; // it knows all recipes
    }

    static constexpr int kindColumn = 10, lineColumn = 23;
    static bool isOrnament(int kind) { return kind > 51 && kind < 100 && kind != whaleBoard && kind != chronicle; }

    static void stand(Account& account, int kind)
    {
        const Folder tables("content/tables");
        const Json& row = tableRow(tableRows(tables, "fieldunitdata.json", "fieldunit"), "unit_index", kind);
        const GroundCell size{row.value("build_size_x", 1), row.value("build_size_z", 1)};
        const auto [x, z] = nearestFree(account, tables, {{12, 40}, size}, {});
        const int64_t guid = account.town.nextGuid++;
        account.town.units[guid] = {.guid = guid, .kind = kind, .x = x, .z = z, .slots = 5};
    }

    // Of those that ask for the same, the one that asks for most.
    static std::vector<s_QuestData> goals()
    {
        std::map<std::pair<int, int>, s_QuestData> most;
        for (const s_QuestData& quest : questAllData)
            if (quest.line == GetParam())
                if (s_QuestData& known = most[{quest.quest1_kind, quest.quest1_value}];
                    quest.quest1_amount > known.quest1_amount)
                    known = quest;
        std::vector<s_QuestData> goals;
        for (const auto& [goal, quest] : most)
            goals.push_back(quest);
        return goals;
    }

    // --- A quest from its offer to its reward

    static Ref<QuestManager> quests() { return QuestManager::Instance(); }
    static s_QuestData& running() { return quests()->questUseDataList.at(GetParam()); }

    // The others of the line are put aside, and no balloon comes between.
    void take(const s_QuestData& goal)
    {
        quests()->MainQuest()->cur_EffectCtrl.eff_state = 1;
        quests()->questUseDataList.clear();
        DBSend_GetMyQuest();
        player->wait(0.1);
        for (const s_QuestDataServer& known : quests()->questDataServerList)
            if (known.quest_index == goal.quest_index)
                quests()->QuestListAddByServer(known);
    }

    void begin(const s_QuestData& goal, int64_t done = 0)
    {
        server.change(me, [&](Account& account) {
            account.part<Quests>().known[goal.quest_index] = {.amount = done, .booked = done};
        });
        take(goal);
        BeginQuest(running());
    }

    void doDeed(const s_QuestData& goal)
    {
        const auto deed = deeds.find(eMissionKind(goal.quest1_kind));
        ASSERT_NE(deed, deeds.end()) << "show here how players do what kind " << goal.quest1_kind << " asks for";
        closeAll();
        server.takeReceived();
        deed->second(goal.quest1_value);
        player->wait(0.1);
        for (const auto& request : server.takeReceived())
            EXPECT_EQ(request.retcd, 0) << request.json;
    }

    void expectReward(const s_QuestData& goal)
    {
        EXPECT_EQ(running().questMarkState, e_QuestState::Quest_Complete);
        QuestManager::Instance()->start(claimReward(goal.quest_index));
        player->wait(0.2);
        server.change(me, [&](Account& account) {
            EXPECT_TRUE(account.part<Quests>().rewarded.contains(goal.quest_index)) << "the server knows better";
        });
    }

    // --- What the player has

    void give(int material, int count)
    {
        server.change(me, [=](Account& account) { account.materials[material] += count; });
        InsertMaterialInven(material, count, false);
    }

    void emptyStorehouse()
    {
        server.change(me, [](Account& account) { account.materials.clear(); });
        for (const s_MaterialInven& held : std::vector(GameDataManager::Instance()->materialAllInvenData))
            DeleteMaterialInvenCount(held.material_Inven_Index, held.material_Inven_Count);
    }

    // Of what is counted in the town, one is missing.
    static void leaveOnlyTheLast(Account& account, const s_QuestData& goal)
    {
        auto& units = account.town.units;
        const auto isIt = [&](const auto& unit) { return unit.second.kind == goal.quest1_value; };
        if (eMissionKind(goal.quest1_kind) == BUILDING_SPECIAL_HAVE_COUNT)
            while (std::ranges::count_if(units, isIt) < goal.quest1_amount - 1)
                stand(account, goal.quest1_value);
        if (eMissionKind(goal.quest1_kind) == WARE_CAPACITY)
            enlargeStorehouse(account); // up to its last level
    }

    static FieldUnitPtr first(int kind) { return town()->FieldUnitByIndex(kind); }

    // --- Deeds

    // Begun, finished for cash and taken.
    void make(int material)
    {
        const FieldUnitPtr maker = first(readNumber<int>(materialAllData.find(material).building));
        const bool isField = maker->unit_type == FIELD_FACTORY_V0;
        if (maker->unit_type == FIELD_FACTORY_V10) // it never rests
        {
            if (maker->pMtrlData[0].material_index == 0)
                PartOf<FieldUnitObject>(maker)->FieldUnitProductStart(true);
            player->wait(0.2);
            setUtcNow(maker->pMtrlData[0].MtrlCompletTime + 1s);
            player->wait(0.2);
            EXPECT_TRUE(CollectSlot(maker, 0));
            return;
        }
        const auto& recipes = maker->_unit_DB().product_info;
        const auto recipe = std::ranges::find(recipes, material, &s_ProductInfo::product_index);
        begin(maker, NewProduct(*maker, isField ? material : int(recipe - recipes.begin())));
        FinishSlot(maker, 0);
        player->wait(0.1);
        CollectSlot(maker, 0);
    }

    void begin(const FieldUnitPtr& maker, const s_Material& product)
    {
        CollectSlot(maker, 0);
        emptyStorehouse();
        for (const s_NeedItemData& need : IngredientsOf(product))
            server.change(me, [&](Account& account) { account.materials[need.index] += need.value; });
        if (maker->unit_type == FIELD_FACTORY_V0)
            give(product.material_index, product.farmProdutAmount);
        if (maker->unit_type == FIELD_FACTORY_V1 || maker->unit_type == FIELD_FACTORY_V10)
            UserDataManager::Instance()->SpendGold(product.product_tot_gold);
        FillSlot(maker, 0, product);
        player->wait(0.1);
    }

    void build(int kind)
    {
        town()->CreateFieldUnit_Buy(kind, town()->GetAsidePosForSameUnit(kind, 0));
        player->wait(0.5); // a large ornament isn't bought by a double click
        const int before = town()->PlacedUnitCountByIndex(kind);
        placeHeld();
        if (held())
            tap("Buttons/cancel"); // of the next one
        EXPECT_GT(town()->PlacedUnitCountByIndex(kind), before) << kind;
        if (const FieldUnitPtr site = town()->GetUnitBuildStateByIndex(kind))
        {
            setUtcNow(site->CompletTime + 1s);
            player->wait(0.2);
            site->CompleteBuilding(true);
        }
    }

    void buildOfTab(int tab)
    {
        for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
            if (offer.unit_att_type == tab && offer.shop > 0 && offer.silhouette > 0 &&
                FieldUnitManager::MayBuildAnother(offer.unit_index))
                return build(offer.unit_index);
        ADD_FAILURE() << "nothing of tab " << tab << " can be built";
    }

    void raise(int kind)
    {
        if (kind == castle)
            OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(first(castle), false, -1);
        else
            OpenScreen<UIUpgrade>()->UIUpgradeStart(first(kind), true);
        player->wait(1);
        tap("UpgradeBtn");
        if (IsOpen(e_UiPanel_HVCash))
            tap("okBtn"); // buys what is missing
        waitForNewLevel(kind == castle ? "Skip" : "Level up!");
        if (kind != castle)
            return;
        tap("Skip");
        player->waitToSee("The castle has grown!", 20);
        player->wait(1);
    }

    void deliverToDragon()
    {
        player->waitUntil([] { return !My<Deliveries>().isShipping_DragonStore; }, 60, "the dragon");
        for (const auto& [slot, order] : town()->_fieldSellproductList_DB)
            for (const s_Order_material_info& goods : order.order_material_info)
                give(goods.product_index, goods.product_qty);
        FieldInputManager::Instance()->OpenUnit(first(dragonBoard));
        player->wait(1.5);
        tap("orderBtn");
        player->wait(1);
    }

    // What the first row of the board asks for.
    template <class Row>
    void deliver(int board)
    {
        FieldInputManager::Instance()->OpenUnit(first(board));
        player->wait(2);
        const auto screen =
            FindOpenPanel(std::is_same_v<Row, WhaleShopItem> ? e_UiPanel_WhaleShop : e_UiPanel_ElephantShop);
        ASSERT_TRUE(screen);
        for (const auto& row : screen->template getBelow<Row>())
            if (row->materialInfo.product_reward_state == 0 && !row->IsForVideo())
            {
                give(row->materialInfo.product_index, row->materialInfo.product_qty);
                row->MtrlBuyOrderOk();
                return player->wait(0.5);
            }
        ADD_FAILURE() << "the board is full";
    }

    void drawHero()
    {
        OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(0);
        player->waitToSee("Draw");
        player->wait(1);
        tap("goldOneBtn/btn");
        tap("goldOneBtn/okBtn");
        player->wait(1);
        for (const e_UiPanel screen : {e_UiPanel_HeroHotelReward, e_UiPanel_HeroHotelRewardEff})
            UiManager::Instance()->CloseUiPanelGameObj(FindOpenPanel(screen));
    }

    void trainHero()
    {
        const auto hall = OpenScreen<UIPanelTrainingMainScript>();
        hall->ShowHeroAllTab(true);
        player->wait(1);
        hall->ShowHeroInfo(My<HeroList>().userHeroAllData.front().index);
        player->wait(0.5);
        tap("Strengthen");
        tap("Archer");
        tap("HeroReinforcePanel/useBtn");
        tap("TranningPopup/buttons/okBtn");
        player->wait(3);
    }

    // The board is dealt anew, and everybody has come home.
    void dealStages(int board, const std::vector<StagePlace>& places = {})
    {
        server.change(me, [&](Account& account) {
            auto& boards = account.part<Expeditions>().boards;
            boards.clear();
            if (!places.empty())
                boards[board].places = places;
            account.part<Stamina>() = {};
            for (auto& [number, hero] : account.part<Heroes>().owned)
                hero.restsUntil.clear();
        });
        DBSend_GetUserDungeonBoardData(board, false, false, true);
        player->wait(0.3);
    }

    void explore(int board)
    {
        board = std::max(board, 1);
        dealStages(board);
        DBSend_GetDungeonEnterStage(board, 0, {.heroes = {My<HeroList>().userHeroAllData.front().index}});
        player->wait(0.5);
    }

    void beatBoss(int board)
    {
        constexpr int bossStage = 1;
        const auto boss = std::ranges::find_if(dungeonStageAllDataTable, [=](const s_DungeonStageData& stage) {
            return stage.dungeonIndex == board && stage.stageConceptType == bossStage;
        });
        ASSERT_NE(boss, dungeonStageAllDataTable.end());
        const int hero = My<HeroList>().userHeroAllData.front().index;
        dealStages(board, {{.stage = boss->stageIndex,
                            .end = toText(utcNow() - 1min),
                            .outcome = StagePlace::Succeeded,
                            .heroes = {hero},
                            .rewards = {{e_RewardType::Gold, 0, 40, 0}}}});
        DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
        player->waitUntil([=] { return FindOpenBoard() && FindOpenBoard()->nowBoardIndex == board; }, 10, "the board");
        player->wait(3);
        tap("StageRewardBoxAni/TapArea");
        player->wait(5);
    }

    void sellTools()
    {
        constexpr int toolbox = 808;
        emptyStorehouse();
        give(toolbox, 10);
        FieldInputManager::Instance()->OpenUnit(first(storehouse));
        player->wait(1);
        player->tap(FindOpenScreen<UIWare>()->object().getBelow<WareItem>().front()->object());
        tap("sellBtn");
        player->wait(0.5);
    }

    void goOnWithStory(int place)
    {
        const auto places = HVEventObjectsManager::Instance();
        if (const s_EventObjStepDataSub* step = NextStep(places->MapEventObjDataByEventObjID(place)))
        {
            give(step->material, step->materialvalue);
            places->PlayStep(place);
        }
        player->wait(0.5);
    }

    void clearWoods()
    {
        auto& fog = FieldMapManager::Instance()->fieldFogData;
        for (const FieldFogArea_DB& area : _fieldFogArea_DB)
            if (fog.Is_FieldAreaOpen(area.area_index) == FOG_OPEN &&
                fog.SetCurrentTileFog(area.tag_tile_x, area.tag_tile_y))
            {
                player->wait(1);
                tap("okBtn");
                if (IsOpen(e_UiPanel_HVCash))
                    tap("confirmBtn"); // for what is missing
                return player->waitUntil([&] { return fog.Is_FieldAreaOpen(area.area_index) == FOG_CLEAR; }, 10,
                                         "the storm");
            }
        ADD_FAILURE() << "no woods are left";
    }

    void research()
    {
        for (const FieldUnitPtr& lab : town()->_fieldUnitList)
            if (lab->unit_type == FIELD_LAB && lab->cur_hero_user_index == 0)
            {
                OpenScreen<UIPanelLabScript>()->StartUIPanelLab(lab);
                player->wait(1);
                tap("chooseBtn");
                for (const auto& scholar : FindOpenScreen<UIPopupLabHeroScroll>()->object().getBelow<V3HeroItem>())
                    if (scholar->userHeroData.useHero == HERO_IDLE)
                    {
                        player->tap(scholar->object());
                        player->wait(0.5);
                        return tap("OK");
                    }
            }
        ADD_FAILURE() << "every laboratory or scholar is at work";
    }

    void offerAtMarket(int material)
    {
        const s_Material& good = materialAllData.find(std::max(material, wheat));
        give(good.material_index, 1);
        server.change(me, [](Account& account) { account.part<Stall>().wares.clear(); }); // all is sold
        DBSend_GetMarketAddSale(1, good.material_index, 1, good.min_cost, 1);
        player->wait(0.3);
    }

    void buyAtMarket()
    {
        emptyStorehouse();
        openMarket();
        openStall(1);
        for (int number = 1; slot(number); ++number)
            if (slot(number)->marketMapWareData.wareType == 1)
            {
                touchSlot(number, "buyBtn");
                return touchSlot(number, "buyBtn");
            }
        ADD_FAILURE() << "the stall is empty";
    }

    void visitNeighbour()
    {
        HVGuildManager::Instance()->VisitMemberHome({.userid = quilla});
        player->waitUntil(isTownPlayed, 30, "the neighbour's town");
        listen();
        comeHome(*player);
    }

    void helpNeighbour()
    {
        const CareVisit trouble{.day = nextMidnight(), .care = fire, .struck = 3, .cared = 2};
        server.change(me, [&](Account& account) { account.part<Care>().visits[quilla] = trouble; });
        visitTown(*player, {.friendUserId = quilla, .careIndex = trouble.care, .careType = trouble.byDay().state});
        care();
        player->waitUntil([] { return IsOpen(e_UiPanel_PopupReward); }, 10, "the reward");
        player->wait(1);
        tap("okButton");
        player->wait(2);
        comeHome(*player);
    }

    void joinGuild()
    {
        const auto guild = HVGuildManager::Instance();
        if (guild->userGuildData.guildIndex > 0)
            return;
        DBSend_GuildListData();
        player->wait(0.5);
        DBSend_ReqJoinGuild(guild->guildSearchData.front());
        player->wait(1);
    }

    void donateToGuild()
    {
        joinGuild();
        const auto popup = instantiate(HVGuildManager::donationPrefab, UiManager::Instance()->GetUiRoot2D());
        HVGuildManager::Instance()->SetUiGuildDonation(popup);
        popup->get<GuildDonationPrefabScript>()->FirstSliderSet(int(GuildFloor::Trade));
        popup->call("DonationBtnClick");
        player->wait(0.5);
        HVGuildManager::Instance()->SetUiGuildDonation({});
    }

    void craft(int tool)
    {
        const CraftingWork work{.state = eCraftingState::CRAFTING, .material = materialAllData.find(tool)};
        emptyStorehouse();
        give(work.Source(), work.SourceAmount());
        quests()->MissionLink(int(eMissionLink::CRAFTING), int(CRAFTING_COUNT), tool);
        player->wait(1);
        tap("makeBtn");
        player->waitToSee("Tap to put it into the storehouse");
        tap("blockObj");
    }

    void playTower()
    {
        FieldInputManager::Instance()->OpenUnit(first(brickTower));
        player->waitUntil([] { return IsOpen(e_UiPanel_TowerGame); }, 10, "the tower's game");
        player->wait(0.5);
        tap("Build!");
        player->wait(3.5);
        const auto tower = FindScreen<UIPanelTowerGame>()->object().getBelow<TowerView>().front();
        player->waitUntil([&] { return tower->Active().Left() > tower->Top().Right() + 0.12f; }, 10, "a bad moment");
        player->tap("touchZone");
        player->wait(1);
        tap("Done");
    }

    void invite(int resident)
    {
        DBSend_BuyPeople(resident);
        player->wait(0.5);
    }

    using Deed = std::function<void(int value)>;
    const std::map<eMissionKind, Deed> deeds{
        {BUILDING_BUILD_COUNT, [this](int tab) { buildOfTab(tab); }},
        {BUILDING_HAVE_COUNT, [this](int tab) { buildOfTab(tab); }},
        {BUILDING_SPECIAL_HAVE_COUNT, [this](int kind) { build(kind); }},
        {BUILDING_SPECIAL_LEVEL, [this](int kind) { raise(kind); }},
        {HARVESTING_SPECIAL_COUNT, [this](int material) { make(material); }},
        {SPECIAL_BUILDING_PRODUCTION_COUNT,
         [this](int kind) { make(first(kind)->_unit_DB().product_info[0].product_index); }},
        {DRAGON_TRADE, [this](int) { deliverToDragon(); }},
        {HERO_BUY, [this](int) { drawHero(); }},
        {HERO_REINFORCE, [this](int) { trainHero(); }},
        {STAGE_CLEAR, [this](int board) { explore(board); }},
        {STAGE_BOSS, [this](int board) { beatBoss(board); }},
        {WARE_MAT_SELL_GOLD, [this](int) { sellTools(); }},
        {WARE_CAPACITY, [this](int) { raise(storehouse); }},
        {STORY_EVENT_STEP, [this](int place) { goOnWithStory(place); }},
        {FOG_UNLOCK, [this](int) { clearWoods(); }},
        {LAB_RESEARCH_COUNT, [this](int) { research(); }},
        {MARKET_MAP_REGISTER, [this](int material) { offerAtMarket(material); }},
        {MARKET_MAP_BUY, [this](int) { buyAtMarket(); }},
        {VISIT_FRIEND_FIELD, [this](int) { visitNeighbour(); }},
        {HELP_FRIEND_FIELD, [this](int) { helpNeighbour(); }},
        {CRAFTING_COUNT, [this](int tool) { craft(tool); }},
        {ROULETTE,
         [this](int) { DBSend_RouletteCash(e_RewardType::Cash).Then(DBSend_RouletteReward), player->wait(1); }},
        {GUILD_JOIN, [this](int) { joinGuild(); }},
        {GUILD_GOLD_DONATION, [this](int) { donateToGuild(); }},
        {WHALE_ITEM_CARRY_COUNT, [this](int) { deliver<WhaleShopItem>(whaleBoard); }},
        {MINIGAME_PLAY_COUNT, [this](int) { playTower(); }},
        {ELEPHANT_ITEM_CARRY_COUNT, [this](int) { deliver<ElephantItem>(firstElephantBoard); }},
        {FIELD_CHARACTER_BUY, [this](int resident) { invite(resident); }},
    };
};

TEST_P(EveryQuest, CountsWhatIsDoneBeforeAndAfterARestart)
{
    std::map<int, int> counted; // by quest
    for (const s_QuestData& goal : goals())
    {
        SCOPED_TRACE(goal.title);
        begin(goal);
        const int before = running().quest_complete_amount;
        if (before < goal.quest1_amount)
        {
            doDeed(goal);
            EXPECT_GT(running().quest_complete_amount, before);
        }
        counted[goal.quest_index] = running().quest_complete_amount;
    }
    const auto asked = goals();
    changeAccount([&](Account& account) {
        for (const s_QuestData& goal : asked)
        {
            auto& known = account.part<Quests>().known[goal.quest_index];
            EXPECT_GE(std::max(known.amount, known.booked), counted[goal.quest_index]) << goal.title;
            known.amount = known.booked = std::max<int64_t>(counted[goal.quest_index], goal.quest1_amount - 1);
            leaveOnlyTheLast(account, goal);
        }
    });
    enter();
    for (const s_QuestData& goal : asked)
    {
        SCOPED_TRACE(goal.title);
        take(goal);
        RecountQuest(running());
        EXPECT_GE(running().quest_complete_amount, std::min(counted[goal.quest_index], goal.quest1_amount));
        if (running().questMarkState != e_QuestState::Quest_Complete)
            doDeed(goal);
        expectReward(goal);
    }
}

TEST_P(EveryQuest, CanBeDoneByWhoeverHasDoneItBefore)
{
    for (const s_QuestData& goal : goals())
    {
        SCOPED_TRACE(goal.title);
        quests()->questUseDataList.clear();
        doDeed(goal);
        begin(goal, goal.quest1_amount - 1);
        if (CountInTown(eMissionKind(goal.quest1_kind), goal.quest1_value, goal.quest1_amount))
        {
            EXPECT_GT(running().quest_complete_amount, 0) << "it stands there";
            continue;
        }
        if (running().questMarkState != e_QuestState::Quest_Complete)
            doDeed(goal);
        expectReward(goal);
    }
}

// PICTURES=/tmp ./test EveryQuest keeps what each one shows.
TEST_P(EveryQuest, ShowsWhatItAsksFor)
{
    const auto wanted = [](const s_QuestData& goal) -> std::string {
        switch (eMissionKind(goal.quest1_kind))
        {
        case BUILDING_SPECIAL_HAVE_COUNT:
            if (const s_AnimalData& animal = GetAnimalDataByFieldUnitIndex(goal.quest1_value); animal.animalIndex > 0)
                return animal.animalName;
            return _fieldUnit_DB.find(goal.quest1_value).name;
        case CRAFTING_COUNT:
            return materialAllData.find(goal.quest1_value).name;
        case HERO_BUY:
            return "Golden chest";
        case FIELD_CHARACTER_BUY:
            return vipInfoDataList.find(goal.quest1_value).name;
        default:
            return "";
        }
    };
    for (const s_QuestData& goal : goals())
    {
        SCOPED_TRACE(goal.title);
        quests()->MissionLink(goal.quest1_link, goal.quest1_kind, goal.quest1_value);
        player->wait(2);
        show("quest-" + toText(goal.quest_index));
        EXPECT_TRUE(player->sees(wanted(goal))) << wanted(goal);
        if (IsOpen(e_UiPanel_AnimalMuseum))
            EXPECT_TRUE(world().find("selectMark")) << "its row isn't there";
        closeAll();
    }
}

INSTANTIATE_TEST_SUITE_P(Lines, EveryQuest, testing::Values(1, 2, 3));

} // namespace
