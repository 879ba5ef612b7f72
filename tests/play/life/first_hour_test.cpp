// The first hour of somebody brisk who does what the game suggests and waits for nothing that can be done meanwhile.
// LEVELS=1 ./test FirstHour tells when each level came.
#include <iostream>

#include "buildings/shop/ui_building.h"
#include "engine/random.h"
#include "production/barns/ui_panel_product_v2.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ui_ware.h"
#include "quests/quest_manager.h"
#include "server/chance.h"
#include "server/shops/orders.h"
#include "social/trade_house/block_trade.h"
#include "tests/play/led.h"
#include "tests/play/second_game.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/map_tables.h"
#include "tutorial/slots.h"

namespace
{

using namespace quillhaven;

class FirstHour : private OneEvening, public Led
{
protected:
    // Every step takes as long as people need for it: to read a line, to find a button, to sweep over the fields.
    void playFor(Duration time)
    {
        seedRandom(1);
        seedChance(1);
        const Instant begun = utcNow();
        while (utcNow() < begun + time)
        {
            const int level = int(UserDataManager::Instance()->UserLevel());
            goOn();
            player->wait(2);
            setUtcNow(utcNow() + 5s);
            if (!firstDelivery && delivered() > 0)
                firstDelivery = double((utcNow() - begun).wholeSeconds()) / 60;
            if (UserDataManager::Instance()->UserLevel() > level)
                reached[level + 1] = double((utcNow() - begun).wholeSeconds()) / 60;
        }
        if (std::getenv("LEVELS"))
            for (const auto& [level, minute] : reached)
                std::cout << "level " << level << " in minute " << minute << std::endl;
        if (std::getenv("LEVELS") && firstDelivery)
            std::cout << "the dragon is fed in minute " << *firstDelivery << std::endl;
    }

    void work() override
    {
        finishSite() || makeRoom() || harvest() || sow() || tend(cowBarn) || tend(henHouse) || doQuests();
    }

    bool startSawmill()
    {
        const FieldUnit& sawmill = *town()->FieldUnitByIndex(8);
        if (sawmill.pMtrlData[0].material_index > 0 || utcNow() < nextLook[8])
            return false;
        nextLook[8] = utcNow() + 60s;
        look(sawmill);
        sweep(*player, {placeOf(sawmill)});
        player->wait(0.5);
        sweep(*player, {placeOfTool(), placeOf(sawmill)});
        return true;
    }

    bool makeRoom() // in the storehouse
    {
        constexpr int wheat = 1, needed = 12;
        if (WareMaterialRestCount() >= needed || MaterialInvenCountByIndex(wheat) < needed)
            return false;
        FieldInputManager::Instance()->OpenUnit(town()->GetUnitOfType(FIELD_STORAGE));
        player->wait(1);
        for (const auto& cell : FindOpenScreen<UIWare>()->object().getBelow<WareItem>())
            if (cell->wareMtrlInven.material_Inven_Index == wheat)
                player->tap(cell->object());
        player->wait(0.5);
        player->tap("sellBtn");
        return true;
    }

    bool tend(int kind)
    {
        const FieldUnitPtr barn = town()->FieldUnitByIndex(kind);
        if (!barn || barn->pro_state >= BUILDING_STATE_START || utcNow() < nextLook[kind])
            return false;
        nextLook[kind] = utcNow() + 60s;
        FieldInputManager::Instance()->OpenProducer(barn);
        player->wait(0.5);
        const auto screen = UiManager::Instance()->GetUiPanelArr(e_UiPanel_ProductV2);
        const auto slot = [&](size_t number) { return pixelOf(*screen->child("slotGroup")->child(number)); };
        sweep(*player, {slot(0), slot(2)});
        sweep(*player, {pixelOf(*screen->child("Store/baseItem")), slot(0), slot(2)});
        return true;
    }

    bool doQuests()
    {
        for (const auto& [line, quest] : QuestManager::Instance()->questUseDataList)
            if (quest.questMarkState == e_QuestState::Quest_Ing && doQuest(quest))
                return true;
        return false;
    }

    bool doQuest(const s_QuestData& quest)
    {
        switch (eMissionKind(quest.quest1_kind))
        {
        case eMissionKind::SPECIAL_BUILDING_PRODUCTION_COUNT:
            return startSawmill();
        case eMissionKind::BUILDING_HAVE_COUNT:
            return build("Houses", "Cottage", 50);
        case eMissionKind::FOG_UNLOCK:
            return clearWoods();
        case eMissionKind::DRAGON_TRADE:
            return feedDragon();
        default:
            return false;
        }
    }

    bool clearWoods()
    {
        auto& fog = FieldMapManager::Instance()->fieldFogData;
        for (const FieldFogArea_DB& area : _fieldFogArea_DB)
            if (fog.Is_FieldAreaOpen(area.area_index) == FOG_OPEN && gold() >= area.gold)
            {
                fog.SetCurrentTileFog(area.tag_tile_x, area.tag_tile_y);
                player->wait(1);
                player->tap("okBtn");
                return true;
            }
        return false;
    }

    bool feedDragon()
    {
        const FieldUnitPtr board = town()->FieldUnitByIndex(dragonBoard);
        if (!board || IsSite(*board) || utcNow() < nextLook[dragonBoard])
            return false;
        nextLook[dragonBoard] = utcNow() + 60s;
        look(*board);
        sweep(*player, {placeOf(*board)});
        player->wait(1.5);
        player->tap("orderBtn");
        player->wait(1);
        return true;
    }

    int delivered() // to the dragon
    {
        int orders = 0;
        server.change(UserDataManager::Instance()->UserGuid(),
                      [&](Account& account) { orders = account.part<Orders>().delivered; });
        return orders;
    }

    static constexpr int cowBarn = 41, henHouse = 42;
    std::map<int, double> reached; // levels, by their minute
    std::map<int, Instant> nextLook;
    std::optional<double> firstDelivery;
};

TEST_F(FirstHour, BringsPeopleIntoTheStreetsWithinAQuarter)
{
    playFor(35min);
    ASSERT_TRUE(reached.contains(5));
    EXPECT_LE(reached[5], 16);
    ASSERT_TRUE(firstDelivery);
    EXPECT_LE(*firstDelivery, 20) << "the dragon waits for its first order";
}

} // namespace
