// Every button of the town's HUD leads somewhere, at every level.
#include "engine/ui/above.h"
#include "engine/ui/button.h"
#include "tests/play/in_town.h"
#include "ui/plain_screen.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class HudDoors : public InTown
{
protected:
    static constexpr int threeDayTree = 635;

    void enterAt(int level)
    {
        changeAccount([level](Account& account) {
            account.level = level;
            account.town.units[9000] = {.guid = 9000, .kind = threeDayTree, .x = 13, .z = 45}; // or it is taught first
        });
        enter();
        listen();
        closeAll();
    }

    static std::vector<Ref<Button>> buttons()
    {
        std::vector<Ref<Button>> shown;
        for (const auto& button : UiManager::Instance()->GetUiMain()->getBelow<Button>())
            if (button->counts() && button->enabled() && shownAlpha(button->object()) > 0.9f)
                shown.push_back(button);
        return shown;
    }

    static bool isPlain() { return !UiManager::Instance()->GetUiRoot2D()->getBelow<PlainScreen>().empty(); }

    void press(const Ref<Button>& button)
    {
        const std::string name = button->object().name;
        SCOPED_TRACE(name);
        player->tap(button->object());
        player->wait(1.5);
        EXPECT_FALSE(isPlain()) << name << " opens nothing but its name";
        listen();
        closeAll();
        player->wait(0.5);
    }
};

TEST_F(HudDoors, LeadSomewhere)
{
    for (const int level : {1, 5, 10, 20})
    {
        SCOPED_TRACE("level " + std::to_string(level));
        enterAt(level);
        const auto shown = buttons();
        EXPECT_GE(shown.size(), 3u);
        for (const auto& button : shown)
            if (button && button->counts())
                press(button);
    }
}

// Whoever comes back finds those again that a new level has brought.
TEST_F(HudDoors, StandThereFromTheStart)
{
    for (const int level : {3, 4, 5})
    {
        SCOPED_TRACE("level " + std::to_string(level));
        enterAt(level);
        for (const char* door : {"Mail", "News", "Offer"})
            EXPECT_TRUE(player->sees(door)) << door;
    }
}

} // namespace
