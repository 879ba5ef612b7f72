#include <gtest/gtest.h>

#include "core/singletons.h"
#include "core/state_manager.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

struct BarnManager : HVSingleton<BarnManager>
{
    int cows = 0;
};

struct MillManager : NamedManager<MillManager>
{
    static constexpr const char* objectName = "0_Mill";
    static constexpr bool livesWithScene = true;
    bool ready = false;
    void FirstUse() { ready = true; }
};

struct Bell : MonoSingleton<Bell>
{
};

struct Ledger : Singleton<Ledger>
{
};

class SingletonsTest : public testing::Test
{
protected:
    void changeScene()
    {
        world().loadScene(1 - std::max(0, world().activeScene()));
        game.frame(0.02);
    }

    Runtime game{{.scenes = {"first", "second"}, .contentFolder = "tests/engine/content"}};
};

TEST_F(SingletonsTest, AManagerIsMadeOnceAndOutlivesScenes)
{
    BarnManager::Instance()->cows = 3;
    EXPECT_EQ(BarnManager::Instance()->object().name, "_BarnManager");
    changeScene();
    EXPECT_EQ(BarnManager::Instance()->cows, 3);

    const Ref<BarnManager> later = world().create("from a scene").add<BarnManager>();
    EXPECT_FALSE(later);
    EXPECT_EQ(BarnManager::Instance()->cows, 3);
}

TEST_F(SingletonsTest, NoneIsMadeOnceTheGameQuits)
{
    const auto barn = BarnManager::Instance();
    world().tellQuit();
    EXPECT_EQ(BarnManager::Instance(), barn);
    barn->object().destroy();
    EXPECT_FALSE(BarnManager::Instance());
    world().create("again").add<BarnManager>();
    EXPECT_TRUE(BarnManager::Instance());
}

TEST_F(SingletonsTest, NamedManagersHaveTheirOwnNameAndFirstStep)
{
    EXPECT_TRUE(MillManager::Instance()->ready);
    EXPECT_TRUE(world().find("0_Mill"));
    EXPECT_EQ(StateManager::Instance()->GetLogin_State_Next(), LI_END);
    const Ref<MillManager> mill = MillManager::Instance();
    changeScene();
    EXPECT_FALSE(mill);
    EXPECT_TRUE(world().find("StateMan"));
}

TEST_F(SingletonsTest, WhatBelongedToASceneDoesNotComeBack)
{
    EXPECT_TRUE(Bell::Instance() && Bell::HasInstance());
    changeScene();
    EXPECT_TRUE(Bell::IsDestroyed());
    EXPECT_FALSE(Bell::Instance());

    EXPECT_TRUE(Ledger::Instance());
    Ledger::Instance()->Destory();
    EXPECT_FALSE(Ledger::Instance());
}

TEST_F(SingletonsTest, WorkStatesArePushedAndPopped)
{
    const auto state = StateManager::Instance();
    state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    EXPECT_EQ(state->PopWorkState().level_2_w_s, L2_PLAY_FIELD_GAME);

    state->PushWorkState({.level_1_w_s = L1_LOGO});
    EXPECT_EQ(state->GetWorkListCount(), 1u);
    EXPECT_EQ(state->PopWorkState().level_1_w_s, L1_LOGO);
    EXPECT_EQ(state->GetLevel_2_State(), L2_NO_WORK);

    state->SetLogin_State_Next(LI_LOGIN_START);
    state->SetLogin_State(LI_POPUP_ALERT);
    state->ChangeNextLoginState();
    EXPECT_EQ(state->GetLogin_State(), LI_LOGIN_START);
    EXPECT_EQ(state->GetLogin_State_Next(), LI_END);
}

} // namespace
