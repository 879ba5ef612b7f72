// Heroes who are used up in the training hall: what the player gains is the same for the game and its server.
#include "data/game_data_manager.h"
#include "heroes/training_panels.h"
#include "heroes/training_popup.h"
#include "heroes/ui_panel_training_main_script.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class TrainingLists : public InTown
{
protected:
    TrainingLists()
    {
        const int64_t me = UserDataManager::Instance()->UserGuid();
        player.reset();
        server.change(me, [](Account& account) { account.gold = 10'000; });
        enter();
        open();
    }

    void open()
    {
        hall = OpenScreen<UIPanelTrainingMainScript>(e_UiPanel_Training);
        hall->ShowHeroAllTab(true);
        player->wait(1);
    }

    static const UserHeroes& heroes() { return UserDataManager::Instance()->userHeroAllData; }

    void agree()
    {
        player->wait(0.5);
        hall->object().getBelow<TrainingPopup>().at(0)->Click_Popup_Move();
        player->wait(0.5);
    }

    // Game and server agree on all that can be gained or lost.
    void expectSameTomorrow()
    {
        const auto holdings = [] {
            std::vector<std::tuple<int, int, int>> all{{0, 0, int(gold())}};
            for (const s_UserHeroData& hero : heroes())
                all.emplace_back(hero.index, hero.grade, hero.point);
            std::ranges::sort(all);
            return all;
        };
        const auto today = holdings();
        enter();
        EXPECT_EQ(holdings(), today);
    }

    Ref<UIPanelTrainingMainScript> hall;
};

TEST_F(TrainingLists, OthersStrengthenAHero)
{
    const s_UserHeroData pupil = heroes().at(0);
    const int teacher = heroes().at(2).index, other = heroes().at(3).index;
    const size_t before = heroes().size();
    hall->ShowHeroInfo(pupil.index);
    hall->StartReinforcePannel(0);
    player->wait(0.5);
    for (const int hero : {teacher, other, other}) // the last one changes the player's mind
    {
        const bool isChosen = GetUserHeroDataByUserIndex(hero).target_slot;
        isChosen ? hall->CancelSelHeroReinforceList(hero) : hall->AddReinforceHeroInfo(hero);
    }
    tap("HeroReinforcePanel/useBtn");
    const int64_t price = hall->object().getBelow<TrainHeroReinforcePanelScript>().at(0)->reinforceData.rf_total_gold;
    const int64_t paid = gold() - price;
    agree();
    player->wait(8);

    EXPECT_GT(price, 0);
    EXPECT_EQ(gold(), paid);
    EXPECT_EQ(heroes().size(), before - 1);
    EXPECT_EQ(GetUserHeroDataByUserIndex(teacher).index, 0);
    EXPECT_GT(GetUserHeroDataByUserIndex(pupil.index).point, pupil.point);
    expectSameTomorrow();
}

TEST_F(TrainingLists, ATwinRaisesAHero)
{
    const int hero = heroes().at(0).index, twin = heroes().at(1).index;
    hall->ShowHeroInfo(hero);
    hall->StartGradeUpPannel();
    player->wait(0.5);
    tap("HeroGradePanel/useBtn"); // nobody is chosen
    EXPECT_EQ(GetUserHeroDataByUserIndex(hero).grade, 1);
    agree();
    hall->AddGradeHeroInfo(twin);
    tap("HeroGradePanel/useBtn");
    agree();
    player->wait(5);

    EXPECT_EQ(GetUserHeroDataByUserIndex(hero).grade, 2);
    EXPECT_EQ(GetUserHeroDataByUserIndex(twin).index, 0);
    expectSameTomorrow();
}

TEST_F(TrainingLists, ThreeBecomeANewOne)
{
    const size_t before = heroes().size();
    const int64_t price = 3 * GameDataManager::Instance()->syntehsis_gold, rich = gold();
    const std::vector<int> mixed{heroes().at(1).index, heroes().at(2).index, heroes().at(3).index};
    hall->StartMixUpPannel(0);
    player->wait(0.5);
    hall->AddMixHeroInfo(mixed[0]);
    hall->AddMixHeroInfo(mixed[1]);
    tap("HeroMixPanel/mixBtn"); // there are only two
    EXPECT_EQ(gold(), rich);
    hall->AddMixHeroInfo(mixed[2]);
    tap("HeroMixPanel/mixBtn");
    player->wait(5);

    EXPECT_EQ(gold(), rich - price);
    EXPECT_EQ(heroes().size(), before - 2);
    EXPECT_EQ(heroes().back().grade, 2);
    expectSameTomorrow();
}

TEST_F(TrainingLists, PlayersChooseTheOrder)
{
    const auto first = [this] { return hall->object().getBelow<InnHeroManPrefabScript>().at(0)->heroUserIndex; };
    const auto rarity = [](int hero) { return GetUserHeroDataByUserIndex(hero).rare; };
    hall->ShowHeroInfo(heroes().at(0).index);
    hall->StartReinforcePannel(0);
    player->wait(0.5);
    tap("HeroReinforceManPanel/mPopupList/button");
    tap("Rarest first");
    EXPECT_EQ(rarity(first()), 2);
    tap("HeroReinforceManPanel/mPopupList/button");
    tap("Rarest last");
    EXPECT_EQ(rarity(first()), 1);
}

} // namespace
