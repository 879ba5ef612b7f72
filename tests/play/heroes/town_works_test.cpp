// Works that heroes do for the castle. The game knows none yet: these are the test's own.
#include "heroes/work/town_care.h"
#include "heroes/work/ui_panel_town_main_script.h"
#include "tests/play/in_town.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class TownWorks : public InTown
{
protected:
    static constexpr int farming = 4;

    TownWorks()
    {
        townCareAllData = {{.towncare_index = 1,
                            .name = "Water the gardens",
                            .ok_text = "The gardens are watered!",
                            .time = 3600,
                            .character_job = farming,
                            .character_grade = 1,
                            .effect_name = "Harvest",
                            .effect_amount = 5},
                           {.towncare_index = 2, .name = "Sweep the tower", .character_job = farming}};
    }
    ~TownWorks() { townCareAllData.clear(); }

    static LEVEL3_WORK_STATE state() { return StateManager::Instance()->GetLevel_3_State(); }
};

TEST_F(TownWorks, AreForHeroesWhoKnowThem)
{
    const auto screen = UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_Castle)->child("townWorks");
    screen->get<UIPanelTownMainScript>()->StartTownMainPanel();
    const auto list = screen->getBelow<TownWorkWrapContent>().at(0);
    list->SetWorkGroup({{.work_index = 1, .work_state = WORK_WAITS}, {.work_index = 2}}, 1);
    player->wait(0.5);
    show("works");

    tap("Water the gardens");
    show("heroes");
    tap("Bran");
    EXPECT_TRUE(player->sees("This needs a Farmer."));
    EXPECT_EQ(state(), L3_OPEN_MENU_TOWN_HEROSELECT);
    tap("Tansy");
    show("hire");
    EXPECT_EQ(state(), L3_OPEN_POPUP_TOWN_CARE);
    tap("popupHirePanel/yesBtn");
    EXPECT_EQ(state(), L3_OPEN_MENU_TOWN);

    server.takeReceived();
    tap("Ready to open!");
    player->wait(1);
    EXPECT_EQ(list->userWorkList[1].work_state, WORK_LOCKED);
    EXPECT_EQ(asked("settowncare"), 1);
    tap("closeTownBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_Castle));

    UiManager::Instance()->GetUiMainScript()->NotiTownCareActive(1);
    player->waitToSee("The gardens are watered!");
    player->wait(1);
    show("notice");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
