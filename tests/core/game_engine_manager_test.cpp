#include <gtest/gtest.h>

#include "core/game_engine_manager.h"

#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(GameEngineManager, TakesTheValuesOfTheOneInTheScene)
{
    Runtime game{{}};
    instantiate(Layout::parse(R"({"GameEngineManager": {"active2DPicking": true, "activeMapVerion": 0}})"), "test", {});
    EXPECT_TRUE(GameEngineManager::Instance()->active2DPicking);
    EXPECT_EQ(GameEngineManager::Instance()->activeMapVerion, 0);
    EXPECT_TRUE(GameEngineManager::Instance()->usePerspactiveCam);
}

} // namespace
