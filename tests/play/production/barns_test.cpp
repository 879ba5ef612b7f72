// The hen house, against the local server: fed, finished, harvested and enlarged, and never for nothing or twice.
#include "engine/ui/panel.h"
#include "production/barns/product_v2_slot_pregfab.h"
#include "production/barns/ui_panel_product_v2.h"
#include "production/storehouse/material_stock.h"
#include "production/workshops/ui_product.h"
#include "tests/play/bad_day.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/save_activity_requests.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_finger_script.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

auto User()
{
    return UserDataManager::Instance();
}

constexpr int wheatForEgg = 2;

class Barns : public InTown
{
protected:
    Barns() { openBarn(); }

    // The inside of the hen house, from the logo on.
    void enter()
    {
        InTown::enter();
        openBarn();
    }

    void openBarn()
    {
        barn = FieldUnitManager::Instance()->FieldUnitByIndex(42);
        server.takeReceived();
        FieldInputManager::Instance()->OpenProducer(barn);
        player->wait(0.5);
    }

    static vec2 placeOf(const std::string& widget)
    {
        const auto shown = UiManager::Instance()->GetUiPanelArr(e_UiPanel_ProductV2)->child(widget);
        return cameraOfLayer(shown->layer)->worldToScreen(shown->worldPosition());
    }

    static vec2 placeOf(int slot)
    {
        const auto shown = UiManager::Instance()->GetUiPanelArr(e_UiPanel_ProductV2)->child("slotGroup")->child(slot);
        return cameraOfLayer(shown->layer)->worldToScreen(shown->worldPosition());
    }

    void feed(int first, int last) { sweep(*player, {placeOf("Store/baseItem"), placeOf(first), placeOf(last)}); }
    void touch(int slot) { sweep(*player, {placeOf(slot)}); }

    void finishForCash()
    {
        player->tap("cashCheckBtn");
        player->tap("cashCompleteBtn");
        player->wait(0.5);
    }

    void buySlot()
    {
        player->tap("slotAddCheck");
        player->tap("slotAddComplete");
        player->wait(0.5);
    }

    int slotsIn(e_SlotProductType state) const
    {
        const auto screen = UiManager::Instance()->GetUiPanelArr(e_UiPanel_ProductV2);
        return int(std::ranges::count(screen->getBelow<ProductV2SlotPregfab>(), state,
                                      [](const auto& slot) { return slot->nowSlotProductType; }));
    }

    FieldUnitPtr barn;
};

TEST_F(Barns, FeedFinishHarvestAndGrow)
{
    using enum e_SlotProductType;
    const int food = MaterialInvenCountByIndex(wheat);
    EXPECT_EQ(slotsIn(Idle), 3);
    feed(0, 2);
    EXPECT_EQ(slotsIn(ProductPlay), 3);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), food - 3 * wheatForEgg);
    EXPECT_EQ(asked("setprodtaskranch"), 1);

    touch(0);
    const int64_t cash = User()->GetCash();
    finishForCash();
    EXPECT_EQ(slotsIn(ProductEnd), 1);
    EXPECT_LT(User()->GetCash(), cash);
    player->tap("couponBtn"); // the offer has moved on to the next hen
    player->tap("couponBtn");
    player->wait(0.5);
    EXPECT_EQ(slotsIn(ProductEnd), 2);
    EXPECT_EQ(User()->GetAvailableCoupon(eCouponItem::TIME).couponAmount, 2);
    player->tap("Hen house"); // leaves the offer
    server.takeReceived();

    const auto bonus = FindOpenPanel(e_UiPanel_ProductV2)->child("slotGroup/ProductV2SlotPregfab/Buffs/buffIconXp");
    bonus->setActive(true);                   // somebody in the lab had helped
    sweep(*player, {placeOf(0), placeOf(2)}); // and over the one in between
    EXPECT_FALSE(bonus->activeSelf());
    EXPECT_EQ(slotsIn(Idle), 2);
    EXPECT_EQ(MaterialInvenCountByIndex(egg), 2);
    EXPECT_EQ(asked("collectprodtaskranch"), 1);

    buySlot();
    EXPECT_EQ(User()->GetGold(), 700);
    EXPECT_EQ(slotsIn(Idle), 3);
    player->tap("rightArrow"); // to the same barn: there is no other
    player->wait(0.5);
    EXPECT_EQ(slotsIn(Idle), 3);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    EXPECT_EQ(slotsIn(Idle), 3);
    EXPECT_EQ(slotsIn(ProductPlay), 1);
    EXPECT_EQ(MaterialInvenCountByIndex(egg), 2);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), food - 3 * wheatForEgg);
    EXPECT_EQ(User()->GetGold(), 700);
}

// The server hears of a harvest when the finger lets go, and can't confirm a level before.
TEST_F(Barns, ASlowHarvestStillRaisesTheLevel)
{
    server.welcomeDevelopers(true);
    const int missing = User()->GetExpMax() - 1;
    Add_SaveActivity_List(e_RewardType::Exp, missing, 0);
    DBSend_Get_SaveActivity(e_SaveActivityType::NONE);
    User()->AddExp(missing);
    feed(0, 0);
    touch(0);
    finishForCash();

    auto& finger = player->game.input;
    finger.press(engine::leftButton, placeOf(1));
    player->wait(0.05);
    finger.move(engine::leftButton, placeOf(0));
    player->wait(2);
    EXPECT_EQ(MaterialInvenCountByIndex(egg), 1);
    finger.release(engine::leftButton, placeOf(0));
    player->wait(0.5);
    player->pressBack();
    player->waitToSee("Level up!", 10);
}

TEST_F(Barns, BuyFoodForDiamondsAndTeachMoreWithTheirLevel)
{
    constexpr int priceOfWheat = 1, expOfEgg = 4, byLevel = 1;
    changeAccount([this](Account& account) {
        account.materials[wheat] = 0;
        account.town.units.at(std::stoll(barn->guid)).level = 3;
    });
    enter();
    const Purse before = purse();
    feed(0, 0);
    player->wait(0.5);
    show("barn-food");
    tap("okBtn");
    player->wait(1);
    EXPECT_EQ(slotsIn(e_SlotProductType::ProductPlay), 1);
    closeAll();
    setUtcNow(utcNow() + 1h);
    player->wait(2);
    openBarn();
    touch(0);
    player->wait(3);
    closeAll();
    expectAllOrNothing(
        before,
        before + Purse{.cash = -wheatForEgg * priceOfWheat, .exp = expOfEgg + byLevel, .materials = {{egg, 1}}});
    EXPECT_NE(purse(), before);
}

TEST_F(Barns, AreLeftWithATouchOrADragBesideThem)
{
    const auto dragBeside = [this] {
        sweep(*player, {{30, 30}, {30, 130}});
        player->wait(0.5);
    };
    const auto isOffered = [] {
        return UiManager::Instance()->GetUiPanelArr(e_UiPanel_ProductV2)->child("cashCompleteGroup")->active();
    };
    feed(0, 0);
    touch(0);
    EXPECT_TRUE(isOffered());
    dragBeside();
    EXPECT_FALSE(isOffered());
    EXPECT_TRUE(IsOpen(e_UiPanel_ProductV2));
    dragBeside();
    EXPECT_FALSE(IsOpen(e_UiPanel_ProductV2));
}

// The older screen for the same work, which any workshop can be shown in.
TEST_F(Barns, CanBeSeenAsARowOfSlots)
{
    const int food = MaterialInvenCountByIndex(wheat);
    player->pressBack();
    const auto screen = OpenScreen<UIProduct>();
    screen->SelectBuilding(barn);
    player->wait(0.5);
    EXPECT_EQ(screen->object().getBelow<TutorialFingerScript>().size(), 1u) << "shows how to begin";
    player->drag("Products/0/item", "productSlot3");
    player->wait(0.5);
    EXPECT_EQ(barn->pMtrlData[0].material_index, egg); // the first free slot
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), food - wheatForEgg);

    player->tap("productSlot1");
    player->waitToSee("Finish it right now?");
    player->tap("OK");
    player->waitToSee("Ready!");
    player->wait(0.5); // the question goes
    screen->SelectBuilding(barn);
    player->wait(0.1);
    show("slot-hand");
    const auto hands = screen->object().getBelow<TutorialClickFingerScript>();
    ASSERT_EQ(hands.size(), 1u) << "shows what to take";
    const Object& hand = hands.front()->object();
    EXPECT_TRUE(hand.child("Body")->active());
    EXPECT_GT(hand.get<Panel>()->depth, screen->object().get<Panel>()->depth);
    player->tap("productSlot1");
    player->wait(0.5);
    EXPECT_EQ(barn->pMtrlData[0].material_index, 0);
    EXPECT_EQ(MaterialInvenCountByIndex(egg), 1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// Whatever the server says and whenever the game ends: what the hens ate has become eggs, and what was paid was bought.
class BarnsOnABadDay : public OnABadDay<Barns>
{
protected:
    void act()
    {
        const std::string& mode = day.mode;
        if (mode == "setprodtaskranch")
            return feed(1, 2);
        if (mode == "unlockslot")
            return buySlot();
        if (mode == "collectprodtaskranch")
        {
            setUtcNow(utcNow() + 601s);
            player->wait(0.5);
        }
        touch(0);
        if (mode == "instantprodtask")
            finishForCash();
    }
};

TEST_P(BarnsOnABadDay, LoseAndDoubleNothing)
{
    using enum e_SlotProductType;
    const int food = MaterialInvenCountByIndex(wheat);
    feed(0, 0);
    player->wait(0.5);
    spoil([this] { act(); });
    enter();

    const int fed = barn->product_slot_count - slotsIn(Idle);
    const bool isFinished = day.mode == "instantprodtask" && slotsIn(ProductEnd) == 1;
    EXPECT_EQ(MaterialInvenCountByIndex(wheat) + wheatForEgg * (fed + MaterialInvenCountByIndex(egg)), food);
    EXPECT_EQ(User()->GetGold() + 300 * (barn->product_slot_count - 3), 1000);
    EXPECT_EQ(User()->GetCash() < 100, isFinished);

    // The server takes what the game does next.
    setUtcNow(utcNow() + 601s);
    player->wait(0.5);
    sweep(*player, {placeOf(0), placeOf(2)});
    feed(0, 2);
    player->wait(1);
    EXPECT_FALSE(player->sees("OK"));
    EXPECT_EQ(slotsIn(ProductPlay), 3);
}

INSTANTIATE_TEST_SUITE_P(Asking, BarnsOnABadDay,
                         badDaysOf("setprodtaskranch", "instantprodtask", "collectprodtaskranch", "unlockslot"));

} // namespace
