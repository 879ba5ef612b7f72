// Heroes run workshops: the player chooses among those who know the work, and may choose another one later.
#include "engine/ui/panel.h"
#include "heroes/user_heroes.h"
#include "server/heroes/heroes.h"
#include "tests/play/hero_cards.h"

namespace
{

using namespace quillhaven;

class WorkshopHeroes : public InTown
{
protected:
    static constexpr int bakery = 13, baker = 4, ofAllTrades = 13;

    // A player with a bakery, with two bakers, and with somebody of all trades
    WorkshopHeroes()
        : InTown([](Account& account) {
              account.town.units[9000] = {.guid = 9000, .kind = bakery, .x = 20, .z = 45};
              account.part<Heroes>().add(baker, 3);
              account.part<Heroes>().add(ofAllTrades, 2);
          })
    {}

    static FieldUnitPtr workshop() { return town()->FieldUnitByIndex(bakery); }
    static s_UserHeroData manager() { return GetUserHeroDataByUserIndex(workshop()->cur_hero_user_index); }

    void openWorkshop()
    {
        lookAt({workshop()->pos_x, workshop()->pos_z});
        player->wait(0.5);
        const vec3 house = workshop()->cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.2f, 0);
        sweep(*player, {mainCamera()->worldToScreen(house)});
        player->wait(1);
    }

    void take(int stars)
    {
        player->tap(heroCard(stars));
        player->wait(0.5);
    }
    void look(int stars) // at the hero of that grade
    {
        tap("heroBtn");
        show("list");
        take(stars);
    }
};

TEST_F(WorkshopHeroes, StayUntilAnotherTakesOver)
{
    openWorkshop();
    show("workshop");
    beArranged();
    const auto order = [](const char* name) { return panelOf(*world().find(name))->order; };
    EXPECT_GT(order("_finger"), order("heroBtn")) << "the hand points from behind";
    look(3);
    show("first");
    EXPECT_TRUE(player->sees("Time -20%"));
    tap("UIPanelPopupV3HeroSelect/body/okBtn");
    const s_UserHeroData first = manager();
    EXPECT_EQ(first.grade, 3);
    EXPECT_EQ(first.useHero, HERO_AT_WORK);
    EXPECT_TRUE(workshop()->cur_CitizenPrefab);

    look(1);
    show("second");
    EXPECT_TRUE(player->sees("Time -10%"));
    tap("UIPanelPopupV3HeroSelect/body/closeBtn");
    EXPECT_EQ(manager().index, first.index);
    take(1);
    tap("UIPanelPopupV3HeroSelect/body/okBtn");
    show("taken");
    const s_UserHeroData second = manager();
    EXPECT_EQ(second.grade, 1);
    EXPECT_EQ(GetUserHeroDataByUserIndex(first.index).useHero, HERO_IDLE);

    enter();
    EXPECT_EQ(manager().index, second.index);
    EXPECT_EQ(manager().useHero, HERO_AT_WORK);
    EXPECT_TRUE(workshop()->cur_CitizenPrefab);
    lookAt({workshop()->pos_x, workshop()->pos_z});
    player->wait(0.5);
    show("restarted");
    town()->ChangeFieldUnitPrefabForTownSkin(workshop());
    EXPECT_TRUE(workshop()->cur_CitizenPrefab) << "also in its new looks";
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(WorkshopHeroes, MayKnowAllTrades)
{
    openWorkshop();
    look(2);
    show("of all trades");
    EXPECT_TRUE(player->sees("Time -75s"));
    EXPECT_TRUE(player->sees("Experience +15%"));
    tap("UIPanelPopupV3HeroSelect/body/okBtn");
    show("at work");
    EXPECT_EQ(manager().heroIndex, ofAllTrades);
    EXPECT_EQ(manager().useHero, HERO_AT_WORK);
}

} // namespace
