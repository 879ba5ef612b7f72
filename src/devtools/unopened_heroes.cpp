// The heroes' screens to which nothing in the game leads.
#include "devtools/developer_page.h"
#include "heroes/inn/ui_panel_inn_main_script.h"
#include "heroes/ui_training.h"
#include "heroes/work/town_care.h"
#include "heroes/work/ui_panel_town_main_script.h"
#include "town/fighters/field_npc_manager.h"

namespace quillhaven
{

namespace
{

// The cook joins the player's heroes before the training screen opens, so the screen can find one
// even in a town that has none.
void ShowCook()
{
    FieldNpcManager::Instance()->AddHeroInven({.job_group = HERO_CHEF, .name = "Bo", .grade = 2, .level = 30});
    OpenScreen<UITraining>()->StartTraining();
}

// One of them waits for a farmer, the other one behind its door.
void ShowTownWorks()
{
    constexpr int farming = 4;
    // This replaces the whole shared table, not just two rows. It is filled before the panel
    // starts, and its towncare_index values 1 and 2 match the work_index values passed below.
    townCareAllData = {{.towncare_index = 1,
                        .name = "Water the gardens",
                        .ok_text = "The gardens are watered!",
                        .time = 3600,
                        .character_job = farming,
                        .character_grade = 1,
                        .effect_name = "Harvest",
                        .effect_amount = 5},
                       {.towncare_index = 2, .name = "Sweep the tower", .character_job = farming}};
    // The panel is a part of the castle's screen, so that screen is brought up first and the panel
    // is reached through its child "townWorks".
    const auto castle = UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_Castle);
    castle->child("townWorks")
        ->get<UIPanelTownMainScript>()
        ->StartTownMainPanel({{.work_index = 1, .work_state = WORK_WAITS}, {.work_index = 2}});
}

} // namespace

const UnopenedScreens unopenedHeroes{
    {"The old inn", [] { OpenScreen<UIPanelInnMainScript>()->StartInnMainPanel(); }},
    {"Works for the castle", ShowTownWorks},
    {"A cook's sheet", ShowCook},
};

} // namespace quillhaven
