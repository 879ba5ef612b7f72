// Those who work and fight in the town, in the HUD's list and on their sheet.
#include "heroes/hero_scroll.h"
#include "heroes/ui_training.h"
#include "tests/play/in_town.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace
{

using namespace quillhaven;

class HeroSheet : public InTown
{
protected:
    // Waits 0.3 seconds after StartTraining, so that callers find the sheet filled in.
    Ref<UITraining> open()
    {
        const auto sheet = OpenScreen<UITraining>();
        sheet->StartTraining();
        player->wait(0.3);
        return sheet;
    }

    static void add(const std::string& name, NPC_JOB_GROUP group, int level)
    {
        // The grade is 2 for everyone, so heroes added here differ by name, group and level.
        FieldNpcManager::Instance()->AddHeroInven({.job_group = group, .name = name, .grade = 2, .level = level});
    }
};

TEST_F(HeroSheet, TurnsFromTheLastToTheFirst)
{
    FieldNpcManager::Instance()->HeroInvenList.clear();
    // With an empty list there is no next hero to turn to, and the call must get by without one.
    open()->NextHero(); // nobody there
    closeAll();
    // The levels lie on both sides of the limit: 29 still reads "Until level 30", while 30 reads
    // "From level 30".
    add("Ada", HERO_WARRIOR, 29);
    add("Bo", HERO_CHEF, 30);
    const auto sheet = open();
    EXPECT_TRUE(player->sees("Ada"));
    EXPECT_TRUE(player->sees("Until level 30"));
    // The sheet opens on Ada, the first, so one step back has to wrap round to Bo, the last.
    sheet->PrevHero();
    player->wait(0.1);
    EXPECT_TRUE(player->sees("Bo"));
    EXPECT_TRUE(player->sees("From level 30"));
    sheet->ClickSkillUpgrade();
    player->wait(0.1);
    player->tap("UpgradeBtn");
    // The news comes between 2.5 and 3.5 seconds after the tap, so the test looks once before and
    // once after.
    player->wait(2.5);
    EXPECT_FALSE(player->sees("A new trick learnt!"));
    player->wait(1);
    EXPECT_TRUE(player->sees("A new trick learnt!"));
}

TEST_F(HeroSheet, ACookChangesToAnotherWork)
{
    FieldNpcManager::Instance()->HeroInvenList.clear();
    // The job table is replaced too, so the names on the buttons come from here and not from the
    // game's own data.
    FieldNpcManager::Instance()->_FieldJob_DB = {{{}, 4, "Cook"}, {{}, 6, "Chef"}};
    add("Bo", HERO_CHEF, 30);
    open();
    tap("JopChangeBtn");
    show("work");
    tap("Jobs/Cook");
    EXPECT_TRUE(player->sees("Chef"));
    show("chef");
}

TEST_F(HeroSheet, AHouseOffersWarriors)
{
    // The price 7 occurs in no other field of Ada, so seeing it means that buy_cash is shown. Bo
    // is a farmer and must be missing from the house's offer.
    FieldNpcManager::Instance()->_FieldNpc_DB = {{1,
                                                  {.npc_index = 1,
                                                   .job_group = HERO_WARRIOR,
                                                   .name = "Ada",
                                                   .grade = 3,
                                                   .level = 4,
                                                   .buy_type = 2,
                                                   .buy_cash = 7}},
                                                 {2, {.npc_index = 2, .job_group = HERO_FARMER, .name = "Bo"}}};
    UiManager::Instance()->GetUiMainScript()->UIPanelHeroBuy(town()->GetUnitOfType(FIELD_HOUSE)->cur_Prefab);
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Ada"));
    EXPECT_TRUE(player->sees("7"));
    EXPECT_FALSE(player->sees("Bo"));
}

} // namespace
