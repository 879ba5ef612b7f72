#include "quests/turns.h"

#include <algorithm>

#include "core/lessons.h"
#include "core/singletons.h"
#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/input.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "town/editing/field_input_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

// By whatever comes by itself. The player's own screens hold nothing up.
bool IsTold()
{
    return IsOpen(e_UiPanel_Conv) || StateManager::Instance()->activeLevelUpUI() ||
           QuestManager::Instance()->IsActiveQuestBallon();
}

bool IsTouched()
{
    return std::ranges::count(input().touches(), Touch::Phase::Began, &Touch::phase) > 0;
}

class Turns : public NamedManager<Turns>
{
public:
    static constexpr const char* objectName = "Turns";

    bool IsGames() const { return hasPlayed || Time::game > told + patience; }

    void on_late_update() override
    {
        if (IsTold())
        {
            told = Time::game;
            hasPlayed = false;
        }
        else
            hasPlayed |= IsTouched();
    }

private:
    static constexpr double patience = 8;

    double told = -patience; // until then
    bool hasPlayed = false;  // since then
};

// A place of the town, as the old gate, asks the player for something.
bool IsAsked()
{
    const auto balloons = GetFieldHudGroup(e_FieldBalloonGroup::EventHUD);
    return balloons && balloons->childCount() > 0;
}

// It is the player's own, and neither they nor the game do anything there.
bool IsTownIdle()
{
    const auto quests = QuestManager::Instance()->MainQuest();
    const e_EditMode mode = FieldInputManager::Instance()->selectObj.editMode;
    return StateManager::Instance()->IsTownQuiet() && !DungeonManager::Instance()->IsStart_FieldReward && !IsAsked() &&
           !IsLed() && (!quests || quests->cur_EffectCtrl.eff_state == 0) && mode != e_EditMode::Havesting &&
           mode != e_EditMode::Seeding;
}

} // namespace

Sequence GamesTurn()
{
    constexpr double rest = 2, longest = 6; // between two touches, if the player is busy for so long
    const auto turns = Turns::Instance();
    double due = Time::game, busy = due - 1; // until then
    co_await until([&] {
        if (!turns->IsGames())
            due = Time::game;
        if (!input().touches().empty() || !IsTownIdle())
            busy = Time::game;
        return std::max(due, busy) < Time::game && (Time::game > busy + rest || Time::game > due + longest);
    });
}

} // namespace quillhaven
