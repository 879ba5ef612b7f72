// What buildings make, whatever the server answers and whenever the game ends: nothing is paid or taken twice, and
// nothing is lost.
#include "production/product_manager.h"
#include "production/slot_work.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/workshops/ui_product_v1.h"
#include "server/coupons.h"
#include "tests/play/in_town.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/ui_state.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

// The player's town has one of each, with something done in its first slot and another one empty or at work.
enum House : int64_t
{
    FullSawmill = 9001,
    IdleSawmill,
    Orchard,
    FullHenHouse,
    Well,
};
constexpr int apple = 41;

TownUnit Place(int kind, int64_t guid, int column, int row, int slots, std::map<int, Product> products)
{
    TownUnit unit{.guid = guid, .kind = kind, .x = column, .z = row, .slots = slots};
    unit.products = std::move(products);
    return unit;
}

void Furnish(Account& account)
{
    const std::string past = toText(utcNow() - 60s), later = toText(utcNow() + 1200s);
    const auto made = [](int material, const std::string& end) { return Product{material, end, 0, 1, 4}; };
    auto& units = account.town.units;
    for (const TownUnit& unit :
         {Place(8, FullSawmill, 28, 30, 1, {{1, made(wood, past)}}), Place(8, IdleSawmill, 24, 30, 1, {}),
          Place(10, Orchard, 26, 30, 1, {{1, made(apple, past)}}),
          Place(42, FullHenHouse, 24, 34, 3, {{1, made(egg, past)}, {3, made(egg, later)}})})
        units[unit.guid] = unit;
    units[Well] = Place(45, Well, 21, 38, 0, {});
    account.materials[wheat] = 20;
}

FieldUnitPtr unit(House guid)
{
    return FieldUnitManager::Instance()->FieldUnitByGuid(std::to_string(guid));
}

class Slots : public InTown
{
protected:
    Slots()
    {
        changeAccount([this](Account& account) {
            Furnish(account);
            prepared = account;
        });
    }

    void enterAnew()
    {
        restoreAccount(prepared);
        enter();
    }

    // What the player has, as each side knows it: money, goods, and what is being made.
    static Json ofGame()
    {
        const auto user = UserDataManager::Instance();
        std::map<int, int64_t> goods;
        for (const int good : {wood, apple, egg, wheat})
            goods[good] = MaterialInvenCountByIndex(good);
        const int64_t coupons = user->GetAvailableCoupon(eCouponItem::TIME).couponAmount;
        std::map<int64_t, std::map<int, int>> made;
        for (const House building : {FullSawmill, IdleSawmill, Orchard, FullHenHouse})
            for (const s_Material& slot : unit(building)->pMtrlData)
                if (slot.material_index > 0)
                    made[building][int(&slot - unit(building)->pMtrlData.data()) + 1] =
                        slot.MtrlTimeSpan() == Duration() ? 0 : slot.material_index;
        return {user->GetGold(), user->GetCash(), user->GetExp(), coupons, goods, made};
    }

    Json ofServer()
    {
        Json state;
        server.change(me, [&](Account& account) {
            std::map<int, int64_t> goods;
            for (const int good : {wood, apple, egg, wheat})
                goods[good] = account.materials[good];
            std::map<int64_t, std::map<int, int>> made;
            for (const House building : {FullSawmill, IdleSawmill, Orchard, FullHenHouse})
                for (const auto& [number, product] : account.town.units.at(building).products)
                    made[building][number] = readInstant(product.end) <= utcNow() ? 0 : product.material;
            state = {account.gold, account.cash, account.exp, account.part<Coupons>().held[1], goods, made};
        });
        return state;
    }

    static vec2 placeOfWalls(const FieldUnit& building)
    {
        return mainCamera()->worldToScreen(building.cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.3f, 0));
    }

    void tapWalls(const FieldUnit& building)
    {
        lookAt({building.pos_x, building.pos_z});
        player->wait(1);
        sweep(*player, {placeOfWalls(building)});
        player->wait(1);
    }

    Account prepared;
};

// What a finger does there.
class Trial : public Slots, public testing::WithParamInterface<const char*>
{
protected:
    static Ref<Object> shownBarn() { return UiManager::Instance()->GetUiPanelArr(e_UiPanel_ProductV2); }
    static vec2 placeOf(int hen) { return pixelOf(*shownBarn()->child("slotGroup")->child(size_t(hen))); }
    void touch(int hen) { sweep(*player, {placeOf(hen)}); }

    void sweepTool(const FieldUnit& building) // from the panel that the first touch opens
    {
        tapWalls(building);
        const Object& tool = *UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0));
        sweep(*player, {pixelOf(tool), placeOfWalls(building)});
    }

    void act()
    {
        const std::string deed = GetParam();
        if (deed == "Begun")
            return sweepTool(*unit(IdleSawmill));
        if (deed == "TakenAndBegun")
        {
            CollectSlot(unit(Orchard), 0);
            return ProductManager::Instance()->SendAll();
        }
        if (deed == "Taken")
            return tapWalls(*unit(FullSawmill));
        tapWalls(*unit(FullHenHouse));
        if (deed == "Fed")
            return sweep(*player, {pixelOf(*shownBarn()->child("Store/baseItem")), placeOf(1)});
        touch(deed == "TakenInTheBarn" ? 0 : 2);
        if (deed == "FinishedForCash")
        {
            tap("cashCheckBtn");
            tap("cashCompleteBtn");
        }
        if (deed == "FinishedByCoupon")
        {
            tap("couponBtn");
            tap("couponBtn");
        }
    }

    static std::string mode()
    {
        static const std::map<std::string, std::string> modes{{"Begun", "setprodtask"},
                                                              {"Taken", "collectprodtask"},
                                                              {"TakenAndBegun", "setprodtaskonce"},
                                                              {"Fed", "setprodtaskranch"},
                                                              {"TakenInTheBarn", "collectprodtaskranch"},
                                                              {"FinishedForCash", "instantprodtask"},
                                                              {"FinishedByCoupon", "instantprodtask"}};
        return modes.at(GetParam());
    }
};

TEST_P(Trial, LosesAndDoublesNothing)
{
    const struct
    {
        const char* name;
        std::optional<Fault> fault;
        bool isFatal = false; // a popup leads back to the title
    } cases[] = {
        {"answered", {}},  {"refused", returnCode(403), true}, {"garbage", garbage, true},
        {"late", silence}, {"unanswered", silence, true},      {"never arrives", lostRequest, true},
    };
    Json after;
    for (const auto& [name, fault, isFatal] : cases)
    {
        SCOPED_TRACE(name);
        enterAnew();
        const Json before = ofServer();
        EXPECT_EQ(ofGame(), before);
        if (fault)
            server.faults.play(*fault, mode());
        act();
        player->wait(0.3);
        if (isFatal)
            player->waitToSee("OK", 30);
        server.faults.end();
        player->wait(0.5);
        if (!fault)
            after = ofServer();
        EXPECT_NE(after, before);
        EXPECT_EQ(ofServer(), fault && fault->isRequestLost ? before : after);
        if (!isFatal)
            EXPECT_EQ(ofGame(), after);
    }
}

INSTANTIATE_TEST_SUITE_P(Slots, Trial,
                         testing::Values("Begun", "Taken", "TakenAndBegun", "Fed", "TakenInTheBarn", "FinishedForCash",
                                         "FinishedByCoupon"),
                         [](const auto& info) { return info.param; });

// Each waits for the answer to the one before it, so the player need not.
TEST_F(Slots, CanBeFinishedAndEmptiedAtOnce)
{
    enterAnew();
    server.takeReceived();
    const FieldUnitPtr mill = unit(IdleSawmill);
    PartOf<FieldUnitObject>(mill)->BeginOwnProduct(0);
    EXPECT_TRUE(FinishSlot(mill, 0));
    EXPECT_TRUE(CollectSlot(mill, 0));
    EXPECT_FALSE(CollectSlot(mill, 0));
    EXPECT_FALSE(FinishSlot(mill, 0));
    EXPECT_TRUE(PartOf<FieldUnitObject>(mill)->BeginOwnProduct(0));
    player->wait(2);
    EXPECT_EQ(ofGame(), ofServer());
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Slots, OfferWorkAgainOnceTheyWereEmptiedByATap)
{
    enterAnew();
    const FieldUnitPtr mill = unit(FullSawmill);
    EXPECT_TRUE(mill->ProductItemBalloon);
    for (const bool offers : {false, true})
    {
        tapWalls(*mill);
        EXPECT_FALSE(mill->ProductItemBalloon);
        EXPECT_EQ(UiManager::Instance()->GetUIProductDragState(), offers);
    }
}

TEST_F(Slots, AreAllOnTheWorkshopsScreen)
{
    enterAnew();
    const auto screen = OpenScreen<UIProductV1>();
    screen->SelectBuilding(unit(IdleSawmill));
    player->wait(0.5);
    player->drag("dragProductItem", "productSlot1");
    player->wait(0.5);
    EXPECT_EQ(unit(IdleSawmill)->pMtrlData[0].material_index, wood);
    player->tap("productSlot1");
    player->waitToSee("Finish it right now?");
    player->tap("OK");
    player->waitToSee("Ready!");
    player->wait(0.5);
    player->tap("productSlot1");
    player->waitToSee("Empty");
    player->wait(0.5);
    EXPECT_EQ(ofGame(), ofServer());
}

TEST_F(Slots, HangOverASelectedWorkshop)
{
    enterAnew();
    const FieldUnitPtr mill = unit(FullSawmill);
    lookAt({mill->pos_x, mill->pos_z});
    FieldInputManager::Instance()->selectObj.fieldUnitObject = PartOf<FieldUnitObject>(mill);
    const auto menu = UiManager::Instance()->GetUiRoot2D()->child("UIState");
    menu->setActive(true);
    menu->get<UIState>()->StartUIState();
    player->waitToSee("Ready!");
    player->wait(0.5);
    player->tap("productSlot/productSlot1");
    player->waitToSee("Empty");
}

TEST_F(Slots, AWellNeedsNobody)
{
    const auto filled = [] { return bool(unit(Well)->ItemBalloonBack_Prefab); };
    enterAnew();
    EXPECT_FALSE(filled());
    const int64_t gold = UserDataManager::Instance()->GetGold();
    setUtcNow(utcNow() + 601s);
    player->waitUntil(filled);
    tapWalls(*unit(Well));
    EXPECT_FALSE(filled());
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), gold + 8);
    EXPECT_EQ(ofGame(), ofServer());
    setUtcNow(utcNow() + 601s);
    player->waitUntil(filled);
}

} // namespace
