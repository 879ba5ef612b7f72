// A season from its greeting to the event after it: heroes bring petals, a workshop bakes with them, the guest
// enjoys it, and whoever helped is paid.
#include "dungeon/stage/hv_field_combat_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "production/queues/craft_recipe_row.h"
#include "production/queues/craft_slot_box.h"
#include "production/storehouse/material_stock.h"
#include "server/events/season.h"
#include "server/heroes/heroes.h"
#include "server/town/residents.h"
#include "shops/package_offers.h"
#include "shops/ui_time_sale.h"
#include "tests/play/event_days.h"
#include "tests/play/last_second.h"
#include "town/people/vip_controller.h"

namespace
{

using namespace quillhaven;

class SeasonGuest : public EventDays
{
protected:
    static constexpr int noticeTent = 602, hub = 618, ticketHouse = 619;
    static constexpr int bakery = 13, baker = 4, petal = 954, bun = 955, petalTree = 621;

    SeasonGuest()
        : EventDays(
              [](Account& account) {
                  account.level = 6;
                  for (const int kind : {1, 2, 3})
                      account.part<Heroes>().add(kind, 3, true);
                  for (auto& [guid, unit] : account.town.units)
                      if (unit.kind == bakery)
                          unit.hero = int(account.part<Heroes>().add(baker, 1));
                  enlargeStorehouse(account);
              },
              startOf(EventType::Season, 1) - 1h)
    {
        letPeopleOut();
        closeGreetings();
    }

    static Ref<SeasonEventManager> events() { return SeasonEventManager::Instance(); }

    void waitFor(e_UiPanel popup, const std::string& name)
    {
        ASSERT_TRUE(greets(popup, 30)) << name;
        player->wait(1);
        show("season-" + name);
    }

    static const s_VipData& guest()
    {
        const int kind = SeasonEventManager::Instance()->CurrentSeasonEventData.fieldCharacter;
        return CitizenManager::Instance()->GetVipDataByIndex(kind);
    }

    static Ref<VipController> figure()
    {
        for (const auto& each : CitizenManager::Instance()->GetVipGroup()->getBelow<VipController>(true))
            if (each->Resident() == guest().vip_guid)
                return each;
        return {};
    }

    void waitForWish()
    {
        player->waitUntil([] { return guest().vipAskData.state == RequestState::Open; }, 60, "the guest's wish");
        player->wait(1);
    }

    void find()
    {
        constexpr int trail = 230;
        const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(trail);
        ASSERT_TRUE(place);
        const auto search = place->get<HVFieldCombatScript>();
        const auto isAt = [&](e_StagePlay play) { return [=] { return search->stageNowPlayType == play; }; };
        lookAt(cellUnder(place->child("Holder")->worldPosition()));
        player->wait(1);
        show("season-trail");
        player->waitUntil(isAt(e_StagePlay::Ready), 20, "the trail");
        search->OnClickFieldCombatZone();
        player->wait(0.5);
        show("season-party");
        tap("Choose for me");
        player->wait(2);
        tap("intoBtn");
        player->waitUntil(isAt(e_StagePlay::Playing), 30, "the first petal");
        player->wait(1);
        show("season-search");
        setUtcNow(utcNow() + 91min);
        player->waitUntil(isAt(e_StagePlay::Succeeded), 10, "their return");
        player->wait(2);
        search->OnClickFieldCombatZone();
        player->wait(3);
        show("season-found");
        tap("OK");
        player->wait(1);
        closeAll();
    }

    using Way = std::vector<vec2>;

    Way openBakery() // tells the way of the season's recipe into a slot
    {
        FieldInputManager::Instance()->OpenProducer(town()->FieldUnitByIndex(bakery));
        player->wait(0.5);
        const auto screen = FindOpenPanel(e_UiPanel_ThirdProduction);
        const auto placeOf = [](const Object& shown) {
            return cameraOfLayer(shown.layer)->worldToScreen(shown.worldPosition());
        };
        const vec2 recipe = placeOf(
            screen->child("Front/leftItemScroll/seasonEventPrefabScript")->get<CraftRecipeRow>()->tkDreg->object());
        const vec2 slot = placeOf(*screen->getBelow<CraftSlotBox>(true)[0]->itemTexture);
        show("season-recipe");
        return {recipe, (recipe + slot) / 2.f, slot, slot};
    }

    void bake()
    {
        const Way way = openBakery();
        sweep(*player, way);
        setUtcNow(utcNow() + 11min);
        player->wait(2);
        sweep(*player, {way.back()});
        player->wait(1);
        closeAll();
    }

    void listenToGuest()
    {
        const auto listens = [] { // once the wish is shown, and nothing else is told
            if (figure()->IsEmoticon())
                figure()->TouchOnCitizen();
            return IsOpen(e_UiPanel_VipCharHelp);
        };
        lookAt(cellUnder(figure()->object().worldPosition()));
        player->waitUntil(listens, 30, "the guest's ear");
        player->wait(0.5);
    }

    const Instant start = nextStart(tables, EventType::Season, 1, utcNow()), end = eventAt(tables, start).end;
};

TEST_F(SeasonGuest, ComesIsServedAndLeaves)
{
    setUtcNow(start + 1min);
    player->wait(8);
    EXPECT_TRUE(events()->UIShortCutState());
    EXPECT_FALSE(town()->FieldUnitByIndex(noticeTent));
    EXPECT_FALSE(greets(e_UiPanel_EventStart)) << "nothing opens in the middle of play";

    lookAt({19, 41});
    player->wait(1);
    show("season-town");
    ASSERT_TRUE(figure());
    find();
    const int found = MaterialInvenCountByIndex(petal);
    EXPECT_GT(found, 0);
    bake();
    EXPECT_EQ(MaterialInvenCountByIndex(petal), found - 2);
    ASSERT_EQ(MaterialInvenCountByIndex(bun), 1);

    const int64_t kind = guest().vip_guid;
    changeAccount([=](Account& account) {
        account.part<quillhaven::Residents>().byId.at(kind).served = 2;
        account.part<Season>().points = 5;
    });
    enter();
    closeGreetings();
    waitForWish();
    const s_VipAskData wish = guest().vipAskData;
    EXPECT_EQ(wish.mtrl, bun);
    lookAt(cellUnder(figure()->object().worldPosition()));
    player->wait(1);
    show("season-wish");
    const int64_t before = gold();
    listenToGuest();
    show("season-help");
    tap("helpButton");
    player->wait(1.5);
    show("season-thanks");
    player->wait(3);
    EXPECT_EQ(gold(), before + wish.gold);
    EXPECT_EQ(MaterialInvenCountByIndex(bun), 0);
    EXPECT_EQ(guest().vip_grade, 2);
    const auto expectSecondStep = [] {
        EXPECT_EQ(events()->CurrentEventStep, 2);
        EXPECT_EQ(events()->acquiredRewardList, std::vector{1});
        const auto tree = town()->FieldUnitByIndex(petalTree)->cur_Prefab;
        EXPECT_TRUE(tree->name.ends_with("_02")) << tree->name << ": the trees bloom with each step";
    };
    expectSecondStep();
    enter();
    closeGreetings();
    expectSecondStep();
    EXPECT_TRUE(figure());
    EXPECT_EQ(gold(), before + wish.gold);
    lookAt({19, 41});
    player->wait(1);
    show("season-second-step");

    tap("Event");
    player->wait(1.5);
    show("season-steps");
    tap("Collect");
    player->wait(4);
    closeGreetings();
    EXPECT_EQ(gold(), before + wish.gold + events()->GetSeasonEventRewardInfo(1).reward_amount);
    enter();
    closeGreetings();
    EXPECT_EQ(events()->CurrentEventStep, 2);
    EXPECT_TRUE(events()->acquiredRewardList.empty()) << "it stays taken";
    tap("Event");
    player->wait(1);
    tap("rankBtn");
    waitFor(e_UiPanel_EventRank, "ranking");
    closeAll();

    setUtcNow(end + 1s);
    waitFor(e_UiPanel_EventPopup, "end");
    tap("okBtn");
    waitFor(e_UiPanel_SeasonEventRankReward, "rank");
    tap("okBtn");
    closeGreetings();
    expectAgreement();
    EXPECT_FALSE(events()->UIShortCutState());
    EXPECT_FALSE(town()->FieldUnitByIndex(petalTree));
    lookAt({24, 42});
    FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(noticeTent));
    waitFor(e_UiPanel_EventNotice, "calendar");
    closeAll();
    enter();
    player->wait(8);
    EXPECT_FALSE(IsOpen(e_UiPanel_SeasonEventRankReward)) << "it is paid";
    closeGreetings();

    setUtcNow(eventAt(tables, end).end + 1min);
    player->wait(8);
    closeGreetings();
    EXPECT_TRUE(town()->FieldUnitByIndex(hub));
    EXPECT_TRUE(town()->FieldUnitByIndex(ticketHouse));
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// --- The season's last moments

class LastGuest : public SeasonGuest
{
protected:
    static constexpr int exp = 5, thanks = 30, firstStep = 500;

    LastGuest()
    {
        changeAccount([this](Account& account) {
            account.materials[petal] = 4;
            account.materials[bun] = 1;
            account.part<quillhaven::Residents>().add(
                {.kind = seasonEventData.find(1).fieldCharacter,
                 .served = 2,
                 .place = Resident::InTown,
                 .wish = {bun, 1, exp, thanks, toText(end + 10min, "yyyyMMddHHmmss"), 1800}});
        });
        setUtcNow(end - 1min);
        enter();
        closeGreetings();
    }
};
TEST_F(LastGuest, ShowsThatASaleIsOn)
{
    constexpr int tools = 7;
    s_TimeSaleTimeCheck& sale = My<PackageOffers>().timeSaleTimeData;
    sale._index = tools;
    sale._type = UITimeSale::RECIPE; // it began with the cook book
    sale._state = 1;
    sale.timesale_endTime = utcNow() + 10min;
    listenToGuest();
    show("season-sale");
    EXPECT_TRUE(IsOpen(e_UiPanel_TimeSale));
}

using LastGuestAtTheEnd = AtTheMoment<LastGuest>;

TEST_P(LastGuestAtTheEnd, GetsABunInTheOvenOrThePetalsStay)
{
    const Way way = openBakery();
    const Purse before = purse(), after = before + Purse{.materials = {{petal, -2}}};
    press(end, [&] { sweep(*player, way); });
    expectAllOrNothing(before, after);
    enter();
    const auto& oven = town()->FieldUnitByIndex(bakery)->pMtrlData;
    EXPECT_EQ(std::ranges::count(oven, bun, &s_Material::material_index), purse() == after);
}

// The third bun is the one that wins the first step.
TEST_P(LastGuestAtTheEnd, ThanksWithTheStepThatIsWonOrNotAtAll)
{
    listenToGuest();
    const Purse before = purse();
    press(end, [&] { tap("helpButton"); });
    setUtcNow(end + 1min);
    player->wait(8);
    closeGreetings();
    expectAllOrNothing(before, before + Purse{.gold = thanks + firstStep, .exp = exp, .materials = {{bun, -1}}});
}

INSTANTIATE_TEST_SUITE_P(Seconds, LastGuestAtTheEnd, lastSeconds);
INSTANTIATE_TEST_SUITE_P(TooLate, LastGuestAtTheEnd, testing::Values(Second{"a slow line", 20s, -1s}));

} // namespace
