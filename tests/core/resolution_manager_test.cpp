#include <gtest/gtest.h>

#include "core/resolution_manager.h"

#include "game/start_game.h"

namespace
{

using namespace quillhaven;

TEST(ResolutionManager, TellsHowFarTheEdgesOfTheScreenAre)
{
    using R = ResolutionManager;
    const struct
    {
        int width, height;
        const char* model;
        R::e_ResRatioType type;
        R::eRatioAspectType aspect;
        vec2 offset;
    } cases[] = {
        {1920, 1080, "Plain", R::SIXTEEN_NINE, R::NORMAL, {0, 0}},
        {2048, 1536, "Plain", R::FOUR_THREE, R::HEIGHT_LARGE, {0, 180}},
        {1400, 1000, "Plain", R::UNDEFINED, R::HEIGHT_LARGE, {0, 145.7143f}}, // 1.4 is no 4:3 any more
        {2160, 1080, "Plain", R::UNDEFINED, R::WIDTH_LARGE, {120, 0}},
        {2280, 1080, "Plain", R::UNDEFINED, R::WIDTH_LARGE, {180, 0}},
        {2340, 1080, "Plain", R::NINETEEN_DOT_NINE, R::WIDTH_LARGE, {210, 0}},
        {2340, 1080, "Notched X2", R::NINETEEN_DOT_NINE, R::WIDTH_LARGE, {170, 0}},
        {2340, 1080, "Notched X2, without a UI root", R::UNDEFINED, R::NORMAL, {0, 0}},
    };
    for (const auto& [width, height, model, type, aspect, offset] : cases)
    {
        SCOPED_TRACE(std::to_string(width) + " x " + std::to_string(height) + ", " + model);
        RuntimeSettings settings = gameSettings();
        settings.width = width;
        settings.height = height;
        Runtime game(settings);
        game.device.model = model;
        startGame();
        game.frame(0.02);
        world().first<NotchOption>()->gNotchList = {{"Notched", 40, 12}, {"X2", 70, 0}}; // the first one counts
        if (game.device.model.ends_with("without a UI root"))
            world().find("UI Root")->destroy();
        game.frame(0.02);

        const auto resolution = R::Instance();
        EXPECT_EQ(resolution->ResRatioType(), type);
        EXPECT_EQ(resolution->RatioAspectType(), aspect);
        EXPECT_LT(glm::distance(resolution->ResVec(), offset), 0.01f);
        EXPECT_EQ(resolution->IsNotch(), game.device.model.starts_with("Notched"));
        EXPECT_EQ(resolution->NotchMargin(), resolution->IsNotch() ? 12 : 0);
    }
}

} // namespace
