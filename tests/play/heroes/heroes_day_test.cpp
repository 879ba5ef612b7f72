// A day with the people of the town and the player's heroes: whatever is earned, hired and strengthened is there the
// next morning. PICTURES=/tmp ./test HeroesDay keeps pictures of it.
#include "engine/text.h"
#include "engine/ui/button.h"
#include "heroes/book/ui_panel_collect_script.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/material_stock.h"
#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"
#include "tests/play/in_town.h"
#include "town/people/citizen_controller.h"
#include "town/people/citizen_manager.h"
#include "town/people/vip_controller.h"

namespace
{

using namespace quillhaven;

class HeroesDay : public InTown
{
protected:
    enum Kind
    {
        Guard = 1,
        Archer,
        Farmer,
        Baker,
        Scholar = 6,
    };

    HeroesDay()
        : InTown([](Account& account) {
              account.level = 8;
              account.gold = 20'000;
              account.cash = 1'000;
              account.part<Heroes>() = {};
              for (const int kind : {Guard, Guard, Archer, Archer, Farmer, Baker, Scholar})
                  account.part<Heroes>().add(kind, 1, true);
              account.part<Heroes>().met = {Guard, Archer}; // a page of the book is full
          })
    {
        letPeopleOut();
    }

    static Ref<UserDataManager> user() { return UserDataManager::Instance(); }
    static size_t heroes() { return My<HeroList>().userHeroAllData.size(); }
    static s_UserHeroData heroOf(int kind)
    {
        const auto& all = My<HeroList>().userHeroAllData;
        const auto found = std::ranges::find(all, kind, &s_UserHeroData::heroIndex);
        return found == all.end() ? s_UserHeroData() : *found;
    }

    template <class Walker>
    static std::vector<Ref<Walker>> all(const Ref<Object>& group)
    {
        return group->getBelow<Walker>(true);
    }

    void visitHall()
    {
        hall = OpenScreen<UIPanelTrainingMainScript>();
        hall->ShowHeroAllTab(true);
        player->wait(1);
    }

    void agree()
    {
        tap("TranningPopup/buttons/okBtn");
        player->wait(5); // and they are celebrated
        if (player->sees("Tap to go on"))
            tap("Tap to go on");
    }

    void skipShow()
    {
        const auto areThere = [] {
            const auto panel = FindOpenPanel(e_UiPanel_HeroHotelReward);
            return panel && panel->child("okBtn")->get<Button>()->enabled();
        };
        player->wait(1);
        tap("skipBtn");
        player->waitUntil(areThere, 60, "the heroes");
        show("04-drawn");
        tap("UIPanelHeroHotelReward/okBtn");
        player->wait(0.5);
    }

    static std::string summary()
    {
        std::string text =
            formatText("{0} gold, {1} gems, {2} mileage, {3} weapons", user()->GetGold(), user()->GetCash(),
                       user()->GetGachaMileage(), My<HeroItems>().userAccessoryInvenList.size());
        for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
            text +=
                formatText(", {0} of kind {1}: {2} stars, {3}", hero.index, hero.heroIndex, hero.grade, hero.point) +
                (hero.lock_hero ? " locked" : "") + (hero.useHero ? " busy" : "");
        return text;
    }

    void choose(int hero) // back among all heroes
    {
        if (engine::world().find("BackMoveBtn") && engine::world().find("BackMoveBtn")->active())
            tap("BackMoveBtn");
        hall->ShowHeroInfo(hero);
        player->wait(0.5);
    }

    Ref<UIPanelTrainingMainScript> hall;
};

TEST_F(HeroesDay, EndsAsItWasLeft)
{
    const auto town = CitizenManager::Instance();

    // People walk about. A citizen gives a coin; a resident pays for what they needed.
    const auto citizens = all<CitizenController>(town->GetCitizenGroup());
    const auto residents = all<VipController>(town->GetVipGroup());
    ASSERT_GT(citizens.size(), 3u);
    ASSERT_EQ(residents.size(), 1u);
    show("01-street");
    int64_t before = gold();
    citizens.front()->TouchOnCitizen();
    EXPECT_GT(gold(), before);
    const auto& posy = town->GetVipData(residents.front()->Resident());
    player->waitUntil([&] { return posy.vipAskData.state == RequestState::Open; }, 60, "a request");
    const s_VipAskData request = posy.vipAskData;
    if (MaterialInvenCountByIndex(request.mtrl) >= request.amount)
    {
        before = gold();
        residents.front()->TouchOnCitizen();
        player->wait(0.5);
        tap("helpButton");
        player->wait(3);
        EXPECT_EQ(gold(), before + request.gold);
    }

    // At the inn: a draw for gold, one for gems, which brings mileage, and somebody who looks for work.
    OpenScreen<UIPanelHeroHotelScript>()->StartHeroHotel(0);
    player->waitToSee("Draw");
    player->wait(1);
    show("04-inn");
    size_t had = heroes();
    for (const char* draw : {"goldOneBtn", "cashOneBtn"})
    {
        tap(draw + std::string("/btn"));
        tap(draw + std::string("/okBtn"));
        show("04-draw");
        skipShow();
    }
    EXPECT_EQ(heroes(), had + 2);
    EXPECT_GT(user()->GetGachaMileage(), 0);
    tap("Hire");
    tap("hero1");
    show("06-hire");
    tap("heroBuyBtn");
    tap("heroBuyOKBtn");
    player->wait(1);
    EXPECT_EQ(heroes(), had + 3);
    closeAll();

    // In the training hall a guard trains with an archer and rises with the other guard; three become one.
    visitHall();
    show("07-hall");
    const int guard = heroOf(Guard).index, twin = guard + 1;
    const int points = GetUserHeroDataByUserIndex(guard).point;
    choose(guard);
    tap("heroPowerUpButton");
    hall->AddReinforceHeroInfo(heroOf(Archer).index);
    show("07-training");
    tap("HeroReinforcePanel/useBtn");
    agree();
    EXPECT_GT(GetUserHeroDataByUserIndex(guard).point, points);
    EXPECT_EQ(heroes(), had + 2);
    choose(guard);
    tap("heroGradeUpButton");
    hall->AddGradeHeroInfo(twin);
    show("08-grade");
    tap("HeroGradePanel/useBtn");
    agree();
    EXPECT_EQ(GetUserHeroDataByUserIndex(guard).grade, 2);
    EXPECT_EQ(heroes(), had + 1);

    const int scholar = heroOf(Scholar).index;
    std::vector<int> mixed;
    for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
        if (hero.grade == 1 && hero.index != scholar && mixed.size() < 3 && hero.heroIndex != Farmer)
            mixed.push_back(hero.index);
    ASSERT_EQ(mixed.size(), 3u);
    choose(guard);
    tap("heroMixUpButton");
    for (const int hero : mixed)
    {
        hall->AddMixHeroInfo(hero);
        player->wait(0.5);
        if (player->sees("This hero is rare"))
            tap("OK");
    }
    player->wait(0.5);
    show("09-mix");
    tap("HeroMixPanel/mixBtn");
    if (player->sees("Swap them all the same?"))
        tap("OK");
    player->wait(8);
    show("09-mixed");
    tap("Tap to go on");
    EXPECT_EQ(heroes(), had - 1);
    EXPECT_EQ(My<HeroList>().userHeroAllData.back().grade, 2);

    // One is locked, one leaves.
    choose(guard);
    tap("heroUnLockButton");
    agree();
    EXPECT_EQ(GetUserHeroDataByUserIndex(guard).lock_hero, 1);
    choose(heroOf(Farmer).index);
    tap("HeroSellButton");
    agree();
    EXPECT_EQ(heroes(), had - 2);
    closeAll();

    // The scholar does research in the lab.
    const FieldUnitPtr lab = InTown::town()->GetUnitOfType(FIELD_LAB);
    OpenScreen<UIPanelLabScript>()->StartUIPanelLab(lab);
    player->wait(1);
    show("11-lab");
    tap("UIPanelLab/card/guideBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("A hero does research here"));
    tap("skipBtn");
    show("11-guide");
    player->pressBack();
    player->wait(0.5);
    tap("chooseBtn");
    tap("Quentin");
    show("11-scholar");
    tap("OK");
    player->wait(1);
    show("11-research");
    EXPECT_EQ(GetUserHeroDataByUserIndex(lab->cur_hero_user_index).heroIndex, Scholar);
    closeAll();

    // The book rewards its full page.
    before = gold();
    OpenScreen<UIPanelCollectScript>()->StartBookCase();
    player->wait(0.5);
    show("12-books");
    tap("Book1/bookCover");
    show("12-book");
    for (player->wait(1); !player->sees("01/03"); player->wait(1))
        tap("MoveLeftBtn");
    tap("rightBasePage/rewardBtn");
    player->wait(2);
    tap("OK");
    player->wait(1);
    show("12-shield");
    tap("OK");
    player->wait(1);
    EXPECT_EQ(gold(), before + 60);
    EXPECT_EQ(My<HeroItems>().userAccessoryInvenList.size(), 1u);
    closeAll();

    const auto left = summary();
    enter();
    EXPECT_EQ(summary(), left);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
