#include "heroes/training/training_panels.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class TrainingLists : public InTown
{
};

TEST_F(TrainingLists, PlayersChooseTheOrder)
{
    const auto hall = OpenScreen<UIPanelTrainingMainScript>();
    hall->ShowHeroAllTab(true);
    const auto first = [&hall] { return hall->object().getBelow<InnHeroManPrefabScript>().at(0)->heroUserIndex; };
    const auto rarity = [](int hero) { return GetUserHeroDataByUserIndex(hero).rare; };
    hall->ShowHeroInfo(My<HeroList>().userHeroAllData.at(0).index);
    hall->StartReinforcePannel(0);
    player->wait(1);
    tap("HeroReinforceManPanel/mPopupList/button");
    tap("Rarest first");
    EXPECT_EQ(rarity(first()), 2);
    tap("HeroReinforceManPanel/mPopupList/button");
    tap("Rarest last");
    EXPECT_EQ(rarity(first()), 1);
}

} // namespace
