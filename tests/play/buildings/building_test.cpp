// A house is built, against the local server: bought once, paid for once, and opened by the player, whatever happens on
// the way.
#include "buildings/ui_building_time.h"
#include "engine/camera.h"
#include "engine/field/cells.h"
#include "engine/ui/above.h"
#include "engine/ui/widget.h"
#include "tests/play/in_town.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

struct Wealth
{
    int64_t gold, cash, people;
    bool operator==(const Wealth&) const = default;
};

void PrintTo(const Wealth& wealth, std::ostream* out)
{
    *out << wealth.gold << " gold, " << wealth.cash << " cash, " << wealth.people << " people";
}

class Building : public InTown
{
protected:
    Building() { lookAround(); }

    void enter()
    {
        InTown::enter();
        lookAround();
    }

    void lookAround()
    {
        world().findTagged("LookObject")->setWorldPosition(place);
        player->wait(0.5);
    }

    void pass(Duration time)
    {
        setUtcNow(utcNow() + time);
        player->wait(0.5);
    }

    void buy()
    {
        FieldUnitManager::Instance()->CreateFieldUnit_Buy(cottage, place);
        player->wait(0.5);
        player->tap("Buttons/ok");
        player->wait(1);
    }

    void payForTime()
    {
        player->tap("CompleteButton"); // asks whether the player means it
        player->wait(0.5);
        player->tap("CompleteButton");
        player->wait(0.5);
    }

    void open()
    {
        player->tap("BuildOK_HV_Ver/Button");
        player->wait(0.5);
    }

    static FieldUnitPtr siteOf(int kind) { return town()->GetUnitBuildStateByIndex(kind); }
    static FieldUnitPtr site() { return siteOf(cottage); }
    static std::string lookOf(const FieldUnit& unit) { return unit.cur_StagePrefab ? unit.cur_StagePrefab->name : ""; }

    static Wealth wealth()
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash(), user->GetPopulationLimit()};
    }

    const vec3 place = cellCorner({19, 42});
};

TEST_F(Building, GrowsInFourStagesUntilThePlayerOpensIt)
{
    const auto [gold, cash, people] = wealth();
    buy();
    ASSERT_TRUE(site());
    for (const char* look : {"U_work_001_2X2", "U_work_002_2X2", "U_work_003_2X2", "U_work_004_2X2"})
    {
        EXPECT_TRUE(lookOf(*site()).ends_with(look)) << lookOf(*site());
        EXPECT_FALSE(site()->cur_Prefab->child(size_t(0))->active()) << "the house is hidden";
        EXPECT_FALSE(site()->BuildOKIcon);
        pass(5s);
    }
    const FieldUnitPtr house = site();
    EXPECT_TRUE(house->BuildOKIcon);
    EXPECT_FALSE(house->UnitGauge_Prefab);
    EXPECT_EQ(wealth(), (Wealth{gold - 50, cash, people}));

    open();
    EXPECT_EQ(site(), nullptr);
    EXPECT_FALSE(house->cur_StagePrefab);
    EXPECT_TRUE(house->cur_Prefab->child(size_t(0))->active());
    EXPECT_EQ(wealth(), (Wealth{gold - 50, cash, people + 4}));
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Building, TellsItsTimeAfterARestartToo)
{
    const auto tells = [&] { return world().find("UIBuildingTime")->active() && player->sees("Cottage"); };
    setUtcNow(utcNow());
    buy();
    EXPECT_TRUE(tells());
    enter();
    EXPECT_TRUE(tells());
    EXPECT_FALSE(world().find("CompleteButton")) << "nothing is for sale before the player has asked";
}

TEST_F(Building, ItsTimeLeavesTheViewWithIt)
{
    constexpr vec2 edge{16 / 9.f, 1};
    buy();
    const auto tooltip = world().find("UIBuildingTime")->child("Tooltip")->get<Widget>();
    const auto isInView = [&] {
        const auto corners = tooltip->worldCorners();
        return corners[2].x > -edge.x && corners[0].x < edge.x && corners[2].y > -edge.y && corners[0].y < edge.y;
    };
    EXPECT_TRUE(isInView());
    world().findTagged("LookObject")->setWorldPosition(cellCorner({5, 20}));
    player->wait(0.5);
    EXPECT_FALSE(isInView());

    const auto house = site();
    const auto height = [&] { return mainCamera()->worldToViewport(house->cur_Prefab->worldPosition()).y; };
    lookAt({house->pos_x, house->pos_z});
    player->wait(0.1);
    EXPECT_GT(shownAlpha(tooltip->object()), 0);
    for (int away = 1; height() < 1.2f; ++away)
    {
        lookAt({house->pos_x + away, house->pos_z + away});
        player->wait(0.1);
    }
    EXPECT_EQ(shownAlpha(tooltip->object()), 0) << "gold and diamonds stand there";
}

// At the screen's lower edge there is no room beneath it.
TEST_F(Building, ItsTimeHidesNobodyWhoWorksThere)
{
    buy();
    const auto house = site();
    lookAt({house->pos_x - 3, house->pos_z - 3});
    player->wait(0.5);
    show("site-time");
    const auto tooltip = world().find("UIBuildingTime")->child("Tooltip")->get<Widget>();
    EXPECT_GT(tooltip->worldCorners()[0].y, house->UnitGauge_Prefab->worldPosition().y);

    const auto fields = town()->GetProductUnitListByIndex(39);
    const auto growing = std::ranges::find(fields, PRODUCT_STATE_START, &FieldUnit::pro_state);
    ASSERT_NE(growing, fields.end());
    const FieldUnitPtr& field = *growing;
    lookAt({field->pos_x - 3, field->pos_z - 3});
    UIBuildingTime::StartUIProductTime(field);
    player->wait(0.5);
    show("crop-time");
    const float bubble = cameraOfLayer(tooltip->object().layer)->worldToViewport(tooltip->worldCorners()[0]).y;
    EXPECT_GT(bubble, mainCamera()->worldToViewport(field->cur_Prefab->child(size_t(0))->worldPosition()).y);
}

TEST_F(Building, AnHourglassFinishesItForNothing)
{
    const auto coupons = [] { return UserDataManager::Instance()->GetAvailableCoupon(eCouponItem::TIME).couponAmount; };
    const int before = coupons();
    buy();
    const Wealth wealthBefore = wealth();
    // Some servers say that it took no cash, others that it was done at once.
    server.faults.play({.members = {{"data", {site()->guid, 0, 0}}}}, "verifybuild", 1);
    player->tap("CouponButton");
    player->wait(0.5);
    player->tap("CouponButton");
    player->wait(1);
    open();
    EXPECT_FALSE(site());
    for (int start = 0; start < 2; ++start)
    {
        EXPECT_EQ(coupons(), before - 1);
        EXPECT_EQ(wealth().cash, wealthBefore.cash);
        enter();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// A house for which the town lacks room stays closed.
TEST_F(Building, OpensOnceThereIsRoom)
{
    const auto user = UserDataManager::Instance();
    buy();
    pass(25s);
    const int64_t room = user->GetTotalPopulationLimit() - user->GetPopulationLimit();
    user->AddPublicPopulationLimit(3 - room);
    open();
    EXPECT_TRUE(player->sees("No room for more people"));
    EXPECT_TRUE(site());
    player->tap("closeBtn");
    player->wait(0.5);
    user->AddPublicPopulationLimit(1);
    open();
    EXPECT_FALSE(site());
}

// It takes no time, but the player opens it all the same, also after a new start.
TEST_F(Building, AFieldIsOpenedByTouch)
{
    constexpr int field = 39;
    const auto built = [] { return town()->GetProductUnitListByIndex(field).size() - (siteOf(field) ? 1 : 0); };
    const size_t before = built();
    town()->CreateFieldUnit_Buy(field, place);
    player->wait(0.5);
    player->tap("Buttons/ok");
    player->wait(1);
    for (int start = 0; start < 2; ++start)
    {
        ASSERT_TRUE(siteOf(field));
        EXPECT_EQ(siteOf(field)->pro_state, BUILDING_STATE_COMPLET_TOUCH);
        EXPECT_EQ(built(), before);
        show("field" + std::to_string(start));
        if (start == 0)
            enter();
    }
    open();
    for (int start = 0; start < 2; ++start)
    {
        EXPECT_FALSE(siteOf(field));
        EXPECT_EQ(built(), before + 1);
        enter();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Building, IsPaidForOnce)
{
    enum Step
    {
        Paying,
        Opening,
    };
    const std::pair<const char*, std::optional<Fault>> endings[] = {
        {"refused", returnCode(403)}, {"garbage", garbage}, {"silent", silence}, {"killed", {}}};
    for (const Step step : {Paying, Opening})
        for (const auto& [name, fault] : endings)
        {
            SCOPED_TRACE(testing::Message() << (step == Paying ? "paying, " : "opening, ") << name);
            forget();
            enter();
            const auto [gold, cash, people] = wealth();
            buy();
            if (step == Opening)
                payForTime();
            if (fault)
                server.faults.play(*fault, "verifybuild");
            step == Opening ? open() : payForTime();
            server.faults.end();

            enter();
            const int64_t paid = cash - wealth().cash;
            EXPECT_LE(paid, 1);
            EXPECT_EQ(wealth(), (Wealth{gold - 50, cash - paid, people + (site() ? 0 : 4)}));
            pass(25s);
            if (site())
                open();
            EXPECT_EQ(wealth(), (Wealth{gold - 50, cash - paid, people + 4}));
            const Wealth last = wealth();
            enter();
            EXPECT_EQ(wealth(), last);
            EXPECT_FALSE(site());
        }
}

} // namespace
