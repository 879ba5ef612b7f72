// Works that heroes do for the castle. The game knows none yet: these are the developers' own.
#include "devtools/developer_page.h"
#include "heroes/work/ui_panel_town_main_script.h"
#include "tests/play/in_town.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class TownWorks : public InTown
{
};

TEST_F(TownWorks, AreForHeroesWhoKnowThem)
{
    UnopenedScreens::find<&DeveloperTool::name>("Works for the castle")->open();
    const auto list = world().first<TownWorkWrapContent>();
    player->wait(0.5);
    show("works");

    tap("Water the gardens");
    show("heroes");
    tap("Bran");
    EXPECT_TRUE(player->sees("Needed here: Farmer"));
    tap("Tansy");
    show("hire");
    tap("popupHirePanel/noBtn");
    tap("Tansy"); // from the list again
    tap("popupHirePanel/yesBtn");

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
