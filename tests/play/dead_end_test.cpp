// Somebody follows the game from the greeting through all lessons and quests, and is disturbed at every step: the game
// is killed, the server can't be reached, everything is touched that isn't asked for. They can always go on.
// STEPS=1 ./test DeadEnd tells each step.
#include <set>

#include "engine/ui/button.h"
#include "production/ui_product_drag.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "server/quests/quests.h"
#include "tests/play/in_town.h"
#include "town/units/save_activity_requests.h"
#include "town/units/unit_tables.h"
#include "tutorial/tutorial_manager.h"

namespace
{

using namespace quillhaven;

class NoDeadEnd : public InTown
{
protected:
    NoDeadEnd()
    {
        forget();
        server.teachNewPlayers(true);
        enter();
    }

    using Disturb = std::function<void()>;
    void walk(const Disturb& disturb)
    {
        constexpr int longEnough = 600;
        std::set<std::string> seen;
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
        }
        EXPECT_EQ(takeReports(), std::vector<std::string>{});
    }

    // --- What the game asks for at the moment

    // Also one that leaves the player free, but has laid the seeds out.
    static const s_Tutorial* lesson()
    {
        const auto tutorial = TutorialManager::Instance();
        const bool asks = tutorial->TutorialState() || UiManager::Instance()->GetUIProductDragState();
        return tutorial->tutorialState && asks ? &tutorial->tutorialData : nullptr;
    }
    static Ref<MainQuest> questHud() { return QuestManager::Instance()->MainQuest(); }
    static bool isTalking() { return IsOpen(e_UiPanel_Conv); }
    static bool isFeasting() { return IsOpen(e_UiPanel_LevelUp) || IsOpen(e_UiPanel_LevelMid); }
    static bool isAsked() { return questHud() && questHud()->IsBalloonShown(); }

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

    bool isThrough() const { return QuestManager::Instance()->isLoadMyQuest && nothingIsLeft(); }
    static bool nothingIsLeft()
    {
        return QuestManager::Instance()->questUseDataList.empty() && !isTalking() && !isFeasting() && !lesson();
    }

    // --- The player does it

    void goOn()
    {
        try
        {
            if (isTalking())
                answerTalk();
            else if (IsOpen(e_UiPanel_LevelUp))
                player->tap("Hooray!");
            else if (IsOpen(e_UiPanel_LevelMid))
                player->tap("Thank you!");
            else if (isAsked())
                player->tap("questLink");
            else if (lesson())
                learn(*lesson());
            else if (UiManager::Instance()->ActivePanelCount() > 0)
                player->pressBack();
            else
                work();
        }
        catch (const std::exception&) // it has just gone or isn't there yet; the walk tells when that goes on for long
        {}
    }

    void answerTalk()
    {
        player->tap(player->sees("An easy one, please") ? "An easy one, please" : "UIPanelConv/touchArea");
    }

    void learn(const s_Tutorial& row)
    {
        const auto products = UiManager::Instance()->GetUIProductDrag();
        const bool isDragging = row.value.starts_with("Mtrl") && products && products->active();
        const std::map<std::string, std::string> buttons{
            {"Build", "MenuOpen/Build"}, {"UnitShopCategory1", "Farms and workshops"}, {"DairyToggle", "dairyToggle"}};
        const auto button = buttons.find(row.value);
        if (button != buttons.end())
            player->tap(button->second);
        else if (row.value == "CloseEditUIOK")
            placeHeld();
        else if (row.value.starts_with("Mtrl") || row.value == "39")
            sweep(*player, isDragging ? std::vector{placeOfTool(), placeOfField()} : std::vector{placeOfField()});
        else
            player->tap(_fieldUnitShop_DB.find(std::stoi(row.value)).name);
    }

    static vec2 placeOfField()
    {
        const FieldUnitPtr field = town()->GetProductUnitListByIndex(39).front();
        return mainCamera()->worldToScreen(field->cur_Prefab->child(size_t(0))->worldPosition());
    }
    static vec2 placeOfTool()
    {
        return pixelOf(*UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0)));
    }

    // Quests are about all that the game has: what they ask for is reported as their features do.
    static void work()
    {
        const auto quests = QuestManager::Instance();
        const auto user = UserDataManager::Instance();
        for (const auto& [line, quest] : quests->questUseDataList)
            if (quest.questMarkState == e_QuestState::Quest_Ing)
                return quests->QuestStateChange(eMissionKind(quest.quest1_kind), quest.quest1_value, 1, false, false);
            else if (quest.level <= user->UserLevel())
                return; // its balloon is about to open
        if (user->levelupChkStart)
            return;
        Add_SaveActivity_List(e_RewardType::Exp, 10, 0); // what else there is comes with the next level
        DBSend_Get_SaveActivity(e_SaveActivityType::NONE);
        user->AddExp(10, true, false);
    }

    // --- What comes between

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
            for (int times = 0; times < 3 && UiManager::Instance()->ActivePanelCount() > 0; ++times)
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
        playOn(*player);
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
