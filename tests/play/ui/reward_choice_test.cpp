// What a story gives may be one of several: the player chooses, and can't go away without.
#include "events/places/event_object_tables.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/inventory.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "server/heroes/heroes.h"
#include "tests/play/in_town.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

constexpr int bench = 71;

class RewardChoice : public InTown
{
protected:
    using Popup = UIPanelDGRewardScriptV2;

    Ref<Popup> open() { return OpenScreen<Popup>(e_UiPanel_DGReward); }
    bool isOpen() const { return bool(FindOpenScreen<Popup>(e_UiPanel_DGReward)); }
    void choose(int box) { tap("slot" + std::to_string(box) + "/itemGroup/itemTexture"); }
};

TEST_F(RewardChoice, ABuildingIsPlacedOrStored)
{
    server.welcomeDevelopers(true); // no place has offered it
    const auto& offer = EventStep_RewardData.find(1);
    open()->StartUIPanelEventEndReward(offer, 0);
    player->wait(0.7);
    tap("builtBtn");
    player->pressBack();
    player->wait(0.5);
    ASSERT_TRUE(isOpen()) << "nothing is chosen yet";

    // Whoever thinks better of it while they hold it over the town chooses again.
    choose(1);
    choose(2);
    tap("builtBtn");
    EXPECT_FALSE(isOpen());
    ASSERT_TRUE(held());
    EXPECT_EQ(held()->unit_index, bench);
    tap("Buttons/cancel");
    ASSERT_TRUE(isOpen());

    const int64_t gold = this->gold();
    const int benches = town()->PlacedUnitCountByIndex(bench);
    tap("builtBtn");
    placeHeld();
    player->wait(1);
    open()->StartUIPanelEventEndReward(offer, 0);
    player->wait(0.7);
    choose(1);
    tap("invenBtn");
    player->wait(1);
    EXPECT_FALSE(isOpen());
    for (int time = 0; time < 2; ++time)
    {
        EXPECT_EQ(town()->PlacedUnitCountByIndex(bench), benches + 1);
        EXPECT_EQ(BuildingInvenCountByUnitIndex(fountain), 1);
        EXPECT_EQ(this->gold(), gold);
        enter();
    }
}

TEST_F(RewardChoice, OneHeroStays)
{
    constexpr int wren = 2;
    const auto& heroes = My<HeroList>().userHeroAllData;
    const size_t before = heroes.size();
    server.change(me, [=](Account& account) { account.part<Heroes>().offer({{9, 1, 1}, {9, wren, 1}}); });
    open()->StartUIPanelSelectiveHeroReward(EventStep_RewardData.find(4), 0);
    player->wait(0.7);
    choose(2);
    player->tap("townSkinBtn");
    player->wait(1);
    EXPECT_FALSE(isOpen());
    ASSERT_EQ(heroes.size(), before + 1);
    EXPECT_EQ(heroes.back().heroIndex, wren);
}

TEST_F(RewardChoice, NothingOnOfferNeedsNoChoice)
{
    open()->StartUIPanelEventEndReward(EventStep_RewardData.find(99), 0);
    EXPECT_FALSE(isOpen());
}

} // namespace
