#include <gtest/gtest.h>

#include "ui/widgets/screen_fit.h"

#include "core/resolution_manager.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/ui/panel.h"
#include "game/start_game.h"
#include "ui/widgets/hv_cut_camara.h"

namespace
{

using namespace quillhaven;

// The game's first scene on such a screen, measured.
struct FirstScene
{
    FirstScene(int width, int height, const std::string& model = "Plain") : game(settings(width, height))
    {
        game.device.model = model;
        startGame();
        game.frame(0.02);
        world().first<NotchOption>()->gNotchList = {{"Notched", 40, 12}, {"Slit", 30, 0}};
        game.frame(0.02);
    }

    static RuntimeSettings settings(int width, int height)
    {
        RuntimeSettings settings = gameSettings();
        settings.width = width;
        settings.height = height;
        return settings;
    }

    Ref<Object> add(const std::string& layout) { return instantiate(Layout::parse(layout), "test", root()); }
    static Ref<Object> root() { return world().first<UIRoot>()->object(); }

    Runtime game;
};

TEST(ScreenFit, BackgroundsCoverUnusualScreens)
{
    const struct
    {
        int width, height;
        const char* fit;
        vec2 expected;
    } cases[] = {
        {1920, 1080, "{}", {2360, 1450}},
        {2048, 1536, "{}", {2360, 1450}},
        {1250, 1000, "{}", {2360, 1546}},
        {1250, 1000, R"({"gIsImage": true})", {2509, 1546}},
        {1200, 700, R"({"gIsImage": true})", {1930, 1189}},
        {2400, 1080, "{}", {2410, 1450}},
        {2400, 1080, R"({"gIsImage": true})", {2410, 1484}},
        {2400, 1080, R"({"gBackSideType": "WIDTH"})", {2410, 1450}},
        {2400, 1080, R"({"gBackSideType": "HEIGHT"})", {2360, 1090}},
        {2400, 1080, R"({"gIsWork": false})", {2360, 1450}},
    };
    for (const auto& [width, height, fit, expected] : cases)
    {
        SCOPED_TRACE(std::to_string(width) + " x " + std::to_string(height) + " " + fit);
        FirstScene screen(width, height);
        const auto background =
            screen.add(R"({"Sprite": {"width": 2360, "height": 1450}, "UIBackResolution": )" + std::string(fit) + "}");
        EXPECT_EQ(background->get<Sprite>()->size(), expected);
    }
}

TEST(ScreenFit, WhoeverStandsInASceneKeepsTheirSizeOnTallScreens)
{
    const Color sky{0, 0, 1, 1}, somebody{1, 0, 0, 1}, ground{0, 1, 0, 1};
    const auto scene = std::make_shared<Texture>(160, 90);
    for (int y = 0; y < 90; ++y)
        for (int x = 0; x < 160; ++x)
            scene->setPixel(x, y, y >= 80 ? ground : y >= 30 && y < 60 && x >= 60 && x < 100 ? somebody : sky);
    for (const int height : {450, 800, 1200})
    {
        SCOPED_TRACE(height);
        FirstScene screen(800, height);
        const auto background =
            screen.add(R"({"UIBackScene": {"width": 2400, "height": 1450}, "UIBackResolution": {}})");
        background->get<UIBackScene>()->texture = scene;
        screen.game.frame(0.02);
        const auto picture = screen.game.picture();
        const auto at = [&](int up) { return picture->pixel(400, height / 2 - up); };
        EXPECT_EQ(at(0), somebody);
        EXPECT_EQ(at(70), somebody);
        EXPECT_EQ(at(130), sky);
        EXPECT_EQ(at(height / 2 - 1), sky);
        if (height > 450)
            EXPECT_EQ(at(1 - height / 2), ground);
    }
}

TEST(ScreenFit, AStripLiesAlongTheEdgeOfTallScreens)
{
    const struct
    {
        int width, height;
        bool shown;
        float y;
    } cases[] = {{1920, 1080, false, 5}, {2048, 1536, true, 5}, {1250, 1000, true, 668}};
    for (const auto& [width, height, shown, y] : cases)
    {
        FirstScene screen(width, height);
        const auto strip =
            screen.add(R"({"position": [0, 5, 0], "Sprite": {"width": 500, "height": 200}, "UIBackPattern": {}})");
        EXPECT_EQ(strip->active(), shown);
        EXPECT_EQ(strip->position().y, y);
    }
}

TEST(ScreenFit, PhonesWithANotchAreCoveredBesideThePicture)
{
    const std::string layout = R"({"HVCutCamara": {}, "children": [{"name": "blockSprite", "children": [
                                     {"Sprite": {}}, {"Sprite": {}}]}]})";
    const struct
    {
        int width, height;
        const char* model;
        bool shown, hasBar;
    } cases[] = {
        {2340, 1080, "Plain", false, false},
        {1920, 1080, "Notched", false, false},
        {2340, 1080, "Slit", true, false},
        {2340, 1080, "Notched", true, true},
    };
    for (const auto& [width, height, model, shown, hasBar] : cases)
    {
        SCOPED_TRACE(model);
        FirstScene screen(width, height, model);
        const auto cover = screen.add(layout);
        screen.game.frame(0.02);
        EXPECT_EQ(cover->active(), shown);
        cover->get<HVCutCamara>()->SetMarginCutOnOff(true);
        EXPECT_EQ(cover->child("Margin") && cover->child("Margin")->active(), hasBar);
        if (!hasBar)
            continue;
        const auto& blocks = cover->get<HVCutCamara>()->blockSprite;
        const auto edge = [&](int block, int corner) {
            return FirstScene::root()->toLocal(blocks[block]->worldCorners()[corner]).x;
        };
        EXPECT_NEAR(edge(0, 3), -1129, 0.5); // 40 units at the screen's edge, and more beyond it
        EXPECT_NEAR(edge(1, 3), 1129, 0.5);  // turned around
    }
}

} // namespace
