// At a server that says "done" and no more, the game books what it has shown, and asks for nothing again and again.
#include "buildings/castle/castle_packages.h"
#include "core/game_time_manager.h"
#include "heroes/inn/inn_requests.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "server/town/residents.h"
#include "shops/package_tables.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "tests/play/in_town.h"
#include "town/editing/placing_requests.h"
#include "town/people/ui_panel_char_level_up_popup.h"
#include "town/people/visitor_tables.h"

namespace
{

using namespace quillhaven;

class AtAnotherTownServer : public InTown
{
protected:
    static constexpr int64_t postwoman = 1; // whom everybody has

    AtAnotherTownServer()
        : InTown([](Account& player) {
              player.level = 12;
              player.cash = 200;
              player.gold = 1000;
              player.part<Residents>().byId[postwoman] = {.kind = 4, .served = 10};
          })
    {}

    // The answer has no names but those that any server knows.
    void tellOnly(const std::string& mode, const Json& data = Json::array())
    {
        server.faults.play({.members = {{"data", data}, {"cost", nullptr}}}, mode);
    }

    static const s_VipData& posy() { return CitizenManager::Instance()->GetVipData(postwoman); }
};

TEST_F(AtAnotherTownServer, WhatIsPaidForIsThere)
{
    constexpr int winter = 61, winterCosts = 80, eggs = 3, eggCosts = 1;
    const int eggsBefore = int(MaterialInvenCountByIndex(egg)), riseCosts = posy().Grade().up_price;
    const Purse after =
        purse() + Purse{.gold = -riseCosts, .cash = -winterCosts - eggs * eggCosts, .materials = {{egg, eggs}}};
    tellOnly("peoplegradeup");
    OpenScreen<UIPanelCharLevelUpPopup>()->StartCharLevelUpPopup(posy(), nullptr);
    player->wait(0.5);
    tap("upgradePriceLabel");
    EXPECT_EQ(posy().vip_grade, 2);

    tellOnly("buymtrl", {77});
    OfferMaterials({{.index = egg, .value = eggs, .needCash = eggs * eggCosts}}, [] {});
    player->wait(0.5);
    tap("okBtn");
    EXPECT_EQ(MaterialInvenCountByIndex(egg), eggsBefore + eggs);

    tellOnly("castlesetbuy");
    DBSend_BuyCastlePackage(gAllPackageDataList.find(winter));
    player->wait(2);
    EXPECT_FALSE(IsOpen(e_UiPanel_HVPopupNew)) << "nobody knows which copy they may wear";
    EXPECT_EQ(purse(), after);
    expectAgreement();
}

TEST_F(AtAnotherTownServer, WhatIsStoredComesBackAndWhatIsSoldIsGone)
{
    server.faults.play({.members = {{"keepsRoads", nullptr}}}, "inven");
    enter();
    tellOnly("place");
    const FieldUnitPtr road = town()->_fieldRoadList.find(cellKey(10, 42));
    pickUp(road);
    tap("Buttons/delete");
    tap("Buttons/cancel"); // the next piece stays
    EXPECT_FALSE(town()->FieldUnitByGuid(road->guid));
    EXPECT_EQ(BuildingInvenCount(), 0);

    const FieldUnitPtr water = town()->FieldUnitByIndex(fountain);
    const std::string name = water->guid;
    pickUp(water);
    tap("Buttons/storage");
    EXPECT_FALSE(town()->FieldUnitByIndex(fountain));
    EXPECT_EQ(BuildingInvenCountByUnitIndex(fountain), 1);
    town()->CreateFieldUnit_Buy(fountain, cellCorner({8, 41}));
    player->wait(0.5);
    tap("Buttons/ok");
    const FieldUnitPtr again = town()->FieldUnitByGuid(name);
    ASSERT_TRUE(again);
    EXPECT_EQ(again->Net_Check, e_NET_CHECK::OK_DATA);
}

TEST_F(AtAnotherTownServer, NothingIsAskedForAgainAndAgain)
{
    const FieldUnitPtr road = town()->_fieldRoadList.find(cellKey(10, 39));
    const Json row{road->guid, road->unit_index, 0, 0, road->pos_x, 0, road->pos_z, road->level + 1, "", 0, 0, 0};
    tellOnly("place", {Json::array({row}), Json::array(), Json::array()});
    tellOnly("missionrefresh");
    tellOnly("herobuylist", {0, "0", Json::array(), 0, 0, "0", 0, 0});
    auto& missions = QuestManager::Instance()->battlePassData.normal_mission_list;
    ASSERT_FALSE(missions.empty());
    missions.front().mission_item_timedate = GameTimeManager::Instance()->g_ServerTime;
    server.takeReceived();
    DBSend_Get_Place(PlaceMode::Move, *road);
    DBSend_ResetInnHeroBuyList(INN_RESET_TIME, true);
    player->wait(5);
    std::map<std::string, int> times;
    for (const auto& request : server.takeReceived())
        ++times[Json::parse(request.json).at("mode")];
    EXPECT_LE(times["place"], 2);
    EXPECT_EQ(times["missionrefresh"], 1);
    EXPECT_EQ(times["herobuylist"], 1);
}

} // namespace
