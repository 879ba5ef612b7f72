// Choosing heroes in the training hall's lists, and what its panels make of them.
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/training_panels.h"
#include "heroes/ui_panel_training_main_script.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class TrainingLists : public InTown
{
protected:
    int give(int kind, int grade = 1)
    {
        const size_t before = heroes().size();
        DBSend_GetBuyHeroEvent(e_ServerPHPType::Hero, {.kind = kind, .grade = grade, .isChosen = true});
        player->waitUntil([&] { return heroes().size() > before; });
        return heroes().back().index;
    }
    static const UserHeroes& heroes() { return UserDataManager::Instance()->userHeroAllData; }

    void open()
    {
        hall = OpenScreen<UIPanelTrainingMainScript>(e_UiPanel_Training);
        hall->ShowHeroAllTab(true);
        player->wait(1);
    }
    void picture(const std::string& name) { player->game.picture()->savePng("/tmp/lists/" + name + ".png"); }

    Ref<UIPanelTrainingMainScript> hall;
};

TEST_F(TrainingLists, Pictures)
{
    for (const int kind : {5, 1, 3, 4, 1, 6, 2, 7, 8})
        give(kind);
    for (const auto& hero : heroes())
        std::cout << hero.index << " kind " << hero.heroIndex << " grade " << hero.grade << " group " << hero.job_group
                  << " job " << hero.job << " rare " << hero.rare << "\n";
    UserDataManager::Instance()->AddExp(0, true, false);
    open();
    picture("1");
    tap("HeroManPanel/mPopupList/button");
    picture("2");
    tap("HeroManPanel/mPopupList/menu");
    const int hero = heroes()[0].index;
    hall->ShowHeroInfo(hero);
    hall->StartReinforcePannel(0);
    player->wait(0.5);
    picture("3");
    for (size_t i = 1; i < 4; ++i)
        hall->AddReinforceHeroInfo(heroes()[i].index);
    player->wait(0.5);
    picture("4");
    hall->StartGradeUpPannel();
    player->wait(0.5);
    picture("5");
    hall->StartMixUpPannel(0);
    player->wait(0.5);
    picture("6");
    for (size_t i = 1; i < 4; ++i)
        hall->AddMixHeroInfo(heroes()[i].index);
    player->wait(0.5);
    picture("7");
    for (const auto& report : engine::takeReports())
        std::cout << report << "\n";
}

} // namespace
