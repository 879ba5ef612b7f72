// A new player chooses who they are.
#include "tests/play/in_town.h"

#include "custom/hv_char_customize_manager.h"
#include "custom/ui_panel_create_char.h"
#include "dungeon/dungeon_manager.h"
#include "server/wardrobe.h"

namespace
{

using namespace quillhaven;

class CharacterCreation : public Road
{
protected:
    CharacterCreation()
    {
        server.dressNewPlayers(false);
        player = begin();
        player->waitUntil([] { return bool(FindOpenScreen<UIPanelCreateChar>()); }, 60, "the choice");
        const Object& screen = FindOpenScreen<UIPanelCreateChar>()->object();
        isBareAtFirst = !screen.child("Title")->active() && !screen.child("nextBtn")->active();
        player->waitToSee("Who are you?");
    }

    void choose(const std::string& who)
    {
        player->tap("UIPanelCreateChar/charPositionObj" + who);
        player->wait(0.5);
    }

    static Ref<HVCharCustomizeManager> wardrobe() { return HVCharCustomizeManager::Instance(); }

    std::unique_ptr<Player> player;
    bool isBareAtFirst = false;
};

TEST_F(CharacterCreation, ShowsNoEmptyTitleAndButtonWhileItLoads)
{
    EXPECT_TRUE(isBareAtFirst);
    EXPECT_TRUE(player->sees("Done"));
}

TEST_F(CharacterCreation, WhoIsQuickerThanTheLoadingSeesItsEnd)
{
    bool isAnswered = false; // it is late
    const auto dungeons = DungeonManager::Instance();
    dungeons->rewarding = dungeons->start(until([&isAnswered] { return isAnswered; }));
    choose("Left");
    player->tap("nextBtn");
    player->wait(3);
    EXPECT_FALSE(IsOpen(e_UiPanel_CreateChar));
    EXPECT_TRUE(IsOpen(e_UiPanel_Loading));
    EXPECT_FALSE(isTownPlayed());
    isAnswered = true;
    player->waitUntil(isTownPlayed, 10, "the town");
    player->wait(2);
    EXPECT_FALSE(IsOpen(e_UiPanel_Loading));
}

TEST_F(CharacterCreation, PlayersFromBeforeChooseOnceAndLoseNothing)
{
    choose("Left");
    player->tap("nextBtn");
    player->waitUntil(isTownPlayed, 60, "the town");
    const int64_t me = UserDataManager::Instance()->UserGuid();
    player.reset();
    size_t units = 0;
    server.change(me, [&units](Account& account) {
        account.parts.erase(Wardrobe::part); // there was none
        account.gold = 777;
        units = account.town.units.size();
    });
    player = begin();
    player->waitToSee("Who are you?", 60);
    choose("Right");
    player->tap("nextBtn");
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), 777);
    server.change(me, [units](Account& account) {
        EXPECT_EQ(account.gold, 777);
        EXPECT_EQ(account.town.units.size(), units);
        EXPECT_EQ(account.part<Wardrobe>().sex, 2);
    });
}

TEST_F(CharacterCreation, LooksAndNamesCanBeTriedOn)
{
    choose("Right");
    const auto screen = FindOpenScreen<UIPanelCreateChar>();
    screen->ShowChoiceLookStep();
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Wildflower") && !player->sees("Short hair"));
    player->tap("Braid");
    player->wait(0.5);
    player->tap("Clothes");
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Apron dress") && !player->sees("Braid"));
    screen->ShowCreateNameStep();
    player->tap("UIPanelCreateChar/input");
    player->type("Ann\n ☂ Lee");
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Ann"));
    player->tap("backBtn"); // to the two
    player->wait(1.5);
    player->waitToSee("Who are you?");
    player->tap("nextBtn"); // nobody is chosen any more
    player->wait(0.5);
    EXPECT_EQ(asked("charinit"), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(CharacterCreation, TakesTwoTouchesAndLastsForEver)
{
    player->tap("nextBtn"); // nobody is chosen yet
    choose("Left");
    choose("Right");
    player->tap("nextBtn");
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(asked("charinit"), 1);
    EXPECT_EQ(wardrobe()->userCharCustomData.customCharSex, 2);

    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    EXPECT_EQ(wardrobe()->userCharCustomData.GetListIndex(), (std::vector{17, 133, 134, 7}));
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
