// Somebody follows the game from the greeting through the lessons and quests of the first levels, and is disturbed at
// every step: the game is killed, the server can't be reached, everything is touched that isn't asked for. They can
// always go on.
// STEPS=1 ./test DeadEnd tells each step.
#include <algorithm>
#include <set>

#include "engine/ui/button.h"
#include "quests/quest_manager.h"
#include "server/quests/quests.h"
#include "tests/play/led.h"
#include "town/units/save_activity_requests.h"

namespace
{

using namespace quillhaven;

class NoDeadEnd : public Led
{
protected:
    using Disturb = std::function<void()>;
    void walk(const Disturb& disturb)
    {
        constexpr int longEnough = 1000;
        std::set<std::string> seen;
        server.welcomeDevelopers(true); // who need not earn their experience
        for (int steps = 0; !isThrough(); ++steps)
        {
            ASSERT_LT(steps, longEnough) << "stuck at " << situation();
            const std::string now = situation();
            if (!now.empty() && seen.insert(now).second)
            {
                SCOPED_TRACE(now);
                if (std::getenv("STEPS"))
                    std::cout << now << std::endl;
                disturb();
            }
            goOn();
            player->wait(0.5);
            setUtcNow(utcNow() + 5s); // as long as people need for it
        }
        EXPECT_EQ(takeReports(), std::vector<std::string>{});
    }

    // --- What the game asks for at the moment

    static std::string situation() // none while the game is busy
    {
        const int level = UserDataManager::Instance()->UserLevel();
        if (isTalking())
            return "somebody talks at level " + std::to_string(level);
        if (isFeasting())
            return "the feast of level " + std::to_string(level);
        if (lesson())
            return "the lesson's row " + std::to_string(lesson()->index);
        std::string quests;
        for (const auto& [line, quest] : QuestManager::Instance()->questUseDataList)
            if (quest.level <= level)
                quests +=
                    " " + std::to_string(quest.quest_index) + " is at " + std::to_string(int(quest.questMarkState));
        return quests.empty() ? "" : "of the quests" + quests;
    }

    bool isThrough() const { return StateManager::Instance()->game_Load_Stage == LOAD_DATA_END && nothingIsLeft(); }
    static bool nothingIsLeft()
    {
        constexpr int lastLevel = 8; // later ones bring more of the same
        const auto isEarly = [](const auto& quest) { return quest.second.level <= lastLevel; };
        return std::ranges::none_of(QuestManager::Instance()->questUseDataList, isEarly) && !isTalking() &&
               !isFeasting() && !lesson();
    }

    // Fields and houses are worked on by hand. Later quests are about all that the game has: what they ask for is
    // reported as its features do.
    void work() override
    {
        if (finishSite())
            return;
        const auto quests = QuestManager::Instance();
        const auto user = UserDataManager::Instance();
        for (const auto& [line, quest] : quests->questUseDataList)
            if (quest.questMarkState == e_QuestState::Quest_Ing && isAboutHouses(quest))
                return void(build("Houses", "Cottage", 50));
            else if (quest.questMarkState == e_QuestState::Quest_Ing && isAboutWheat(quest))
                return void(harvest() || sow());
            else if (quest.questMarkState == e_QuestState::Quest_Ing)
                return quests->QuestStateChange(eMissionKind(quest.quest1_kind), quest.quest1_value,
                                                std::max(1, quest.quest1_amount / 4), false, false);
            else if (quest.level <= user->UserLevel())
                return; // its balloon is about to open
        if (user->levelupChkStart)
            return;
        Add_SaveActivity_List(e_RewardType::Exp, 10, 0); // what else there is comes with the next level
        DBSend_Get_SaveActivity(e_SaveActivityType::NONE);
        user->AddExp(10);
    }

    static bool isAboutHouses(const s_QuestData& quest)
    {
        constexpr int houses = 6;
        return quest.quest1_kind == int(eMissionKind::BUILDING_HAVE_COUNT) && quest.quest1_value == houses;
    }
    static bool isAboutWheat(const s_QuestData& quest)
    {
        return quest.quest1_kind == int(eMissionKind::HARVESTING_SPECIAL_COUNT) && quest.quest1_value == wheat;
    }

    // --- What comes between

    static bool isTownFree() // neither a screen nor the view for a photo covers it
    {
        return UiManager::Instance()->ActivePanelCount() == 0 && StateManager::Instance()->IsTownQuiet();
    }

    void touchEverything()
    {
        std::vector<vec2> places;
        for (const auto& root : world().roots())
            for (const auto& button : root->getBelow<Button>())
                if (const auto widget = button->object().get<Widget>(); widget && button->counts())
                    places.push_back(pixelOf(button->object()));
        for (const vec2 place : places)
        {
            sweep(*player, {place});
            for (int times = 0; times < 3 && !isTownFree(); ++times)
            {
                player->pressBack();
                player->wait(0.2);
            }
        }
    }

    void loseServer()
    {
        server.goAway();
        for (int steps = 0; steps < 3 && !IsOpen(e_UiPanel_HVPopupError); ++steps)
        {
            goOn();
            player->wait(1);
        }
        server.comeBack();
        player->wait(1);
        if (!IsOpen(e_UiPanel_HVPopupError))
            return;
        player->tap("OK");
        playOn();
        player->wait(1);
    }
};

TEST_F(NoDeadEnd, ForWhoIsInterrupted)
{
    walk([this] { enter(); });
}

TEST_F(NoDeadEnd, ForWhoLosesTheServer)
{
    walk([this] { loseServer(); });
}

TEST_F(NoDeadEnd, ForWhoTouchesEverything)
{
    walk([this] { touchEverything(); });
}

} // namespace
