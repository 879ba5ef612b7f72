#include "ui/widgets/small_motions.h"

#include <filesystem>

#include "core/state_manager.h"
#include "devtools/overlays/screen_shot_script.h"
#include "engine/time_values.h"
#include "tests/ui/screens.h"

namespace
{

using namespace quillhaven;

class Motions : public Screens
{
protected:
    Ref<Object> made(const std::string& more)
    {
        const auto widget = add(R"({"name": "Icon", "Sprite": {"width": 100, "height": 100}, )" + more + "}");
        player.wait(0.02);
        return widget;
    }
};

TEST_F(Motions, AnAlarmDipsAndRests)
{
    const auto icon =
        made(R"("position": [0, 50, 0], "PositionTween": {"duration": 1, "enabled": false}, "AlarmAction": {})");
    for (int round = 0; round < 2; ++round)
    {
        player.wait(0.7);
        EXPECT_LT(icon->position().y, 46);
        player.wait(0.7);
        EXPECT_EQ(icon->position().y, 50);
        player.wait(0.6);
    }
}

TEST_F(Motions, AnIconShakesAndThenSomethingOnItJumps)
{
    const auto icon =
        made(R"("RotationTween": {"to": [0, 0, 20], "duration": 1.9, "enabled": false}, "MtrlShopIconAction": {},
        "children": [{"name": "childIconAction", "ScaleTween": {"from": [1, 1, 1], "to": [2, 2, 1], "duration": 1.1, "enabled": false}}])");
    const auto coin = icon->child("childIconAction");
    player.wait(1);
    EXPECT_GT(icon->angles().z, 5);
    EXPECT_EQ(coin->scale().x, 1);
    player.wait(1.5);
    EXPECT_EQ(icon->angles().z, 0);
    EXPECT_GT(coin->scale().x, 1);
    player.wait(1);
    EXPECT_EQ(coin->scale().x, 1);
    player.wait(7.5); // the next time
    EXPECT_GT(icon->angles().z, 1);
}

TEST_F(Motions, PicturesFollowOneAnother)
{
    const auto icon = made(R"("UITweenBanner": {"framePerSecond": 10, "textureFrames": ["a", "b", "c"]})");
    std::string seen;
    for (int i = 0; i < 4; ++i, player.wait(0.1))
        seen += icon->get<Sprite>()->spriteName;
    EXPECT_EQ(seen, "abca");
}

TEST_F(Motions, AMenuFollowsItsToggle)
{
    const auto menu = add(R"({"name": "Menu", "MenuItems": {"movePos": [100, 0, 0], "oriMovePos": [0, 0, 0]},
        "children": [{"name": "MenuBtn", "Toggle": {}}, {"name": "MenuItem"}]})");
    const auto toggle = menu->child("MenuBtn")->get<Toggle>();
    const auto items = menu->child("MenuItem");
    const auto script = menu->get<MenuItems>();
    toggle->setValue(true);
    script->ClickMenu();
    player.wait(0.1);
    EXPECT_GT(items->position().x, 30);
    EXPECT_LT(items->position().x, 90);
    script->MenuHide(); // it turns where it is
    player.wait(1.5);
    EXPECT_NEAR(items->position().x, 0, 0.1);

    open(e_UiPanel_Ware);
    toggle->setValue(true);
    script->ClickMenu();
    player.wait(0.5);
    EXPECT_NEAR(items->position().x, 0, 0.1);
}

TEST_F(Motions, CloudsComeBackAtTheOtherEdge)
{
    const auto sky = add(R"({"name": "Sky", "Sprite": {"width": 400, "height": 100},
        "HVCloudScript": {"cloudArea": ".", "cloud": ["Prefabs/Q_UI_Prefabs/Cloud"], "cloudCount": 5, "moveSpeed": 100}})");
    for (int i = 0; i < 20; ++i)
    {
        player.wait(0.4);
        EXPECT_EQ(sky->childCount(), 5u);
        for (const auto& cloud : sky->children())
            EXPECT_TRUE(std::abs(cloud->position().x) <= 201 && std::abs(cloud->position().y) <= 50);
    }
}

TEST_F(Motions, AFilmIsSavedPictureByPicture)
{
    const auto folder = std::filesystem::temp_directory_path() / "film";
    std::filesystem::create_directories(folder);
    setUtcNow(*parseInstant("240305070809"));
    const auto camera = made(R"("ScreenShotScript": {"_folderName": ")" + folder.string() + R"("})");
    const auto pictures = [&] { return std::distance(std::filesystem::directory_iterator(folder), {}); };
    EXPECT_EQ(pictures(), 0);
    camera->get<ScreenShotScript>()->_screenShot = true;
    player.wait(0.02);
    EXPECT_GT(pictures(), 0);
    EXPECT_TRUE(std::filesystem::directory_iterator(folder)->path().filename().string().starts_with("2024년3월5일"));
    std::filesystem::remove_all(folder);
}

} // namespace
