#include "core/log_manager.h"
#include "devtools/developer_page.h"
#include "engine/camera.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class Developers : public InTown
{
protected:
    void pressTools()
    {
        const vec2 place(screenSize().x / 2, 10);
        player->game.input.press(leftButton, place);
        player->wait(0.1);
        player->game.input.release(leftButton, place);
        player->wait(0.5);
    }
};

TEST_F(Developers, FindTheirToolsOnOnePage)
{
    LogManager::Instance()->SetDeveloper(true);
    pressTools();
    pressTools();
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 1) << "the page once, and nothing of the town below";
    show("developers");
    player->pressBack();
    player->wait(0.5);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);

    LogManager::Instance()->SetDeveloper(false);
    pressTools();
    EXPECT_FALSE(world().first<UIPanelDeveloper>()) << "players have none";
}

} // namespace
