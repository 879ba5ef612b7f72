#include "heroes/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "server/heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

// What the training hall does with heroes and money, the server does, too.
class TrainingHall : public InTown
{
protected:
    // A new player who may train: with two guards, an archer, a farmer, a baker and a scholar.
    void begin(int64_t gold = 5000, int64_t cash = 100)
    {
        server.change(UserDataManager::Instance()->UserGuid(), [=](Account& player) {
            player.level = 8;
            player.gold = gold;
            player.cash = cash;
            player.part<Heroes>() = {};
            for (const int kind : {1, 1, 2, 3, 4, 6})
                player.part<Heroes>().add(kind, 1, true);
        });
        enter();
        open();
    }

    void open()
    {
        hall = OpenScreen<UIPanelTrainingMainScript>(e_UiPanel_Training);
        hall->ShowHeroAllTab(true);
        player->wait(1);
        hall->ShowHeroInfo(UserDataManager::Instance()->userHeroAllData.front().index);
        player->wait(0.5);
    }

    struct State
    {
        int64_t gold, cash;
        int slots;
        std::vector<std::array<int, 5>> heroes; // index, kind, grade, points, lock
        bool operator==(const State&) const = default;
        friend void PrintTo(const State& s, std::ostream* out)
        {
            *out << s.gold << " gold, " << s.cash << " cash, " << s.slots << " slots";
            for (const auto& [index, kind, grade, points, lock] : s.heroes)
                *out << ", " << index << " (" << kind << "): " << grade << " stars " << points << (lock ? " locked" : "");
        }
    };
    static State state()
    {
        const auto user = UserDataManager::Instance();
        State state{user->GetGold(), user->GetCash(), user->Have_HeroSlot(), {}};
        for (const s_UserHeroData& hero : user->userHeroAllData)
            state.heroes.push_back({hero.index, hero.heroIndex, hero.grade, hero.point, hero.lock_hero});
        std::ranges::sort(state.heroes);
        return state;
    }

    void agree() { tap("TranningPopup/buttons/okBtn"); }

    struct Action
    {
        const char* name;
        const char* mode;
        std::function<void()> act;
    };
    const std::vector<Action> actions{
        {"a hero says goodbye", "sellhero", [this] { tap("HeroSellButton"), agree(); }},
        {"a hero is locked", "herolock", [this] { tap("heroUnLockButton"), agree(); }},
        {"rooms are added", "expandslot", [this] { hall->ShowPopupBuyHeroSlot(), player->wait(0.5), agree(); }},
    };

    Ref<UIPanelTrainingMainScript> hall;
};

TEST_F(TrainingHall, BothSidesKnowWhatHasChanged)
{
    begin();
    for (const Action& action : actions)
    {
        SCOPED_TRACE(action.name);
        const State before = state();
        action.act();
        player->wait(5);
        const State after = state();
        EXPECT_NE(after, before);
        enter();
        EXPECT_EQ(state(), after);
        open();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(TrainingHall, NothingIsPaidTwiceOnBadDays)
{
    for (const Action& action : actions)
        for (const BadDay& day : badDays)
        {
            SCOPED_TRACE(std::string(action.name) + ", " + day.name);
            begin();
            const State before = state();
            spoil(day, action.mode, action.act);
            enter();
            const State now = state();
            if (now == before) // then it can be done after all
            {
                open();
                action.act();
                player->wait(5);
                EXPECT_NE(state(), before);
            }
        }
}

// SCRATCH
TEST_F(TrainingHall, Pictures)
{
    const auto picture = [&](const std::string& name) { player->game.picture()->savePng("/tmp/hall/" + name + ".png"); };
    begin();
    picture("1");
    tap("HeroSellButton");
    picture("2");
    agree();
    player->wait(0.3);
    picture("3");
    player->wait(3);
    hall->ShowHeroInfo(5);
    tap("heroUnLockButton");
    picture("4");
    agree();
    player->wait(3);
    tap("heroInfoProduceToggle");
    player->wait(1);
    picture("5");
    tap("Strengthen");
    picture("6");
    player->pressBack();
    player->wait(1);
    tap("Raise the grade");
    picture("7");
    player->pressBack();
    player->wait(1);
    hall->ShowHeroInfo(2);
    tap("Mix");
    picture("8");
    for (const auto& report : takeReports())
        std::cout << report << "\n";
}

} // namespace
