// A new player chooses who they are.
#include "tests/play/in_town.h"

#include "custom/hv_char_customize_manager.h"
#include "custom/ui_panel_create_char.h"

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
        player->waitToSee("Who are you?");
    }

    void choose(const std::string& who)
    {
        player->tap("UIPanelCreateChar/charPositionObj" + who);
        player->wait(0.5);
    }

    static Ref<HVCharCustomizeManager> wardrobe() { return HVCharCustomizeManager::Instance(); }

    std::unique_ptr<Player> player;
};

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
