// New heroes are celebrated, and the book of heroes keeps them.
#include "engine/layout.h"
#include "heroes/book/hero_collection.h"
#include "heroes/book/ui_panel_collect_script.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/training/ui_panel_train_effect_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/hero_items.h"
#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"
#include "tests/play/in_town.h"
#include "town/people/character_script.h"
#include "ui/sound_manager.h"

namespace
{

using namespace quillhaven;

class HeroShow : public InTown
{
protected:
    void arrive(const std::function<void(Account&)>& change)
    {
        const int64_t number = UserDataManager::Instance()->UserGuid();
        player.reset();
        server.change(number, [&change](Account& account) {
            account.level = 8;
            account.gold = 10'000;
            account.cash = 1'000;
            change(account);
        });
        enter();
    }

    void openInn()
    {
        OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(0);
        player->waitToSee("Draw");
        player->wait(1);
    }

    void draw(const std::string& button)
    {
        tap(button + "/btn");
        player->tap(button + "/okBtn");
    }

    void waitForHeroes()
    {
        const auto areThere = [] {
            const auto panel = FindOpenPanel(e_UiPanel_HeroHotelReward);
            return panel && panel->child("okBtn")->get<Button>()->enabled();
        };
        player->waitUntil(areThere, 60, "the heroes");
    }

    static size_t heroes() { return My<HeroList>().userHeroAllData.size(); }
    static bool hasMusic() { return HVSoundManager::Instance()->IsBGMPlaying(); }
};

TEST_F(HeroShow, PlaysWhileHeroesAreDrawnAndCanBeSkipped)
{
    arrive([](Account&) {});
    openInn();
    const size_t before = heroes();
    draw("cashTenBtn");
    player->wait(6);
    player->pressBack();
    EXPECT_TRUE(IsOpen(e_UiPanel_HeroHotelRewardEff)) << "what was paid for is seen";
    EXPECT_FALSE(IsOpen(e_UiPanel_HeroHotelReward));
    EXPECT_FALSE(hasMusic());
    player->wait(1.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_HeroHotelReward));
    player->pressBack();
    EXPECT_TRUE(IsOpen(e_UiPanel_HeroHotelReward)) << "they are still coming";
    waitForHeroes();
    player->wait(0.5); // the last spark goes out
    EXPECT_EQ(FindOpenPanel(e_UiPanel_HeroHotelReward)->child("rewardItemGroup")->childCount(), 5u);

    tap("moreBtn"); // once more, for the same price
    tap("moreOKBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_HeroHotelReward));
    player->wait(1);
    tap("skipBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_HeroHotelReward));
    waitForHeroes();
    tap("UIPanelHeroHotelReward/okBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_HeroHotelReward));
    EXPECT_FALSE(IsOpen(e_UiPanel_HeroHotelRewardEff));
    EXPECT_TRUE(hasMusic());
    EXPECT_EQ(heroes(), before + 10);
}

TEST_F(HeroShow, TellsWhoIsNew)
{
    std::set<int> everybody;
    for (int kind = 1; kind < 100; ++kind)
        everybody.insert(kind);
    for (const auto& met : {std::set<int>(), everybody})
    {
        arrive([&met](Account& account) { account.part<Heroes>().met = met; });
        openInn();
        draw("cashOneBtn");
        player->wait(3); // the book has the hero before the show ends
        tap("skipBtn");
        waitForHeroes();
        EXPECT_EQ(player->sees("New"), met.empty());
    }
}

TEST_F(HeroShow, EndsWhenThePlayerCannotPayForMore)
{
    arrive([](Account& account) { account.gold = 300; });
    openInn();
    draw("goldOneBtn");
    player->wait(1);
    tap("skipBtn");
    waitForHeroes();
    const size_t before = heroes();
    tap("moreBtn");
    tap("moreOKBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupLackGoldCash));
    EXPECT_FALSE(IsOpen(e_UiPanel_HeroHotelRewardEff));
    EXPECT_TRUE(hasMusic());
    EXPECT_EQ(heroes(), before);
}

TEST_F(HeroShow, CelebratesWhoHasRisenForFourSeconds)
{
    arrive([](Account&) {});
    const auto hall = OpenScreen<UIPanelTrainingMainScript>();
    hall->StartGradeUpPannel();
    player->wait(1);
    EXPECT_FALSE(player->sees("My heroes"));
    const auto effect = addChild(hall->object(), "Prefabs/Q_UI_Prefabs/TranningPopupEffect");
    const s_UserHeroData hero = My<HeroList>().userHeroAllData.front();
    effect->get<UIPanelTrainEffectScript>()->ShowGradeUpEffect(hero.index, TrainEffect::GradeUp);
    player->wait(3.5);
    EXPECT_TRUE(player->sees("One grade higher!"));
    EXPECT_TRUE(effect->getBelow<CharacterScript>().front()->weapon1->child(size_t(0))->active());
    player->tap("showcase/StarGroup");
    EXPECT_TRUE(effect->active());
    player->wait(0.7);
    player->tap("Tap to go on");
    EXPECT_FALSE(effect->active());
    EXPECT_TRUE(player->sees("My heroes"));
}

class BookOfHeroes : public HeroShow
{
protected:
    BookOfHeroes()
    {
        arrive([](Account& account) { account.part<Heroes>().met = {1, 2, 5, 9}; });
        openBook();
    }

    void openBook()
    {
        OpenScreen<UIPanelCollectScript>()->StartBookCase();
        player->wait(0.5);
        tap("Book1/bookCover");
    }

    void turn(float way)
    {
        player->drag(way < 0 ? "rightBasePage/group_title" : "leftBasePage/char_name", engine::vec2(way, 0));
        player->wait(2);
    }
};

TEST_F(BookOfHeroes, RewardsAFullPageOnce)
{
    const int64_t before = gold();
    tap("rightBasePage/rewardBtn");
    player->wait(2);
    for (const char* reward : {"Gold X 60", "Oak shield X 1"})
    {
        EXPECT_TRUE(player->sees(reward)) << reward;
        tap("OK");
        player->wait(1);
    }
    EXPECT_FALSE(IsOpen(e_UiPanel_DGReward));
    EXPECT_EQ(gold(), before + 60);
    EXPECT_TRUE(player->sees("Received"));
    player->pressBack();
    EXPECT_TRUE(player->sees("01/03"));
    player->pressBack();
    EXPECT_FALSE(IsOpen(e_UiPanel_HeroCollect));

    enter();
    openBook();
    EXPECT_EQ(gold(), before + 60);
    EXPECT_TRUE(player->sees("Received"));
}

TEST_F(BookOfHeroes, GivesAllOfAPageToWhomeverLeavesAtItsFirstReward)
{
    tap("rightBasePage/rewardBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("Gold X 60"));
    closeAll();
    EXPECT_EQ(My<HeroItems>().userAccessoryInvenList.size(), 1u);
    expectAgreement();
}

TEST_F(BookOfHeroes, TurnsAsFarAsItIsDragged)
{
    EXPECT_TRUE(player->sees("01/03"));
    turn(-600);
    EXPECT_TRUE(player->sees("02/03")) << "past the middle";
    turn(-60);
    EXPECT_TRUE(player->sees("02/03")) << "it falls back";
    tap("MoveRightBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("03/03"));
    EXPECT_FALSE(engine::world().find("MoveRightBtn")) << "the last page";
    turn(-600);
    EXPECT_TRUE(player->sees("03/03"));
    turn(600);
    EXPECT_TRUE(player->sees("02/03"));
}

} // namespace
