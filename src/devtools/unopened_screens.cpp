// Screens to which nothing in the game leads.
#include "adventures/ocean/ui_panel_ocean_adventure.h"
#include "devtools/developer_page.h"
#include "events/gifts/ui_popup_daily.h"
#include "heroes/inn/ui_panel_inn_main_script.h"
#include "heroes/ui_training.h"
#include "heroes/work/town_care.h"
#include "heroes/work/ui_panel_town_main_script.h"
#include "shops/ui_panel_two_btn_texture_popup.h"
#include "town/fighters/field_npc_manager.h"

namespace quillhaven
{

namespace
{

template <e_UiPanel screen>
void OpenByNumber()
{
    UiManager::Instance()->GetUIPanelGameObjectActive(screen);
}

void AskWithPictures()
{
    OpenScreen<UIPanelTwoBtnTexturePopup>()->StartUIPanelTwoBtnTexturePopup("Bake?", "It needs these.",
                                                                            {{1, 3}, {2, 1}}, 0);
}

void ShowCook()
{
    FieldNpcManager::Instance()->AddHeroInven({.job_group = HERO_CHEF, .name = "Bo", .grade = 2, .level = 30});
    OpenScreen<UITraining>()->StartTraining();
}

// One of them waits for a farmer, the other one behind its door.
void ShowTownWorks()
{
    constexpr int farming = 4;
    townCareAllData = {{.towncare_index = 1,
                        .name = "Water the gardens",
                        .ok_text = "The gardens are watered!",
                        .time = 3600,
                        .character_job = farming,
                        .character_grade = 1,
                        .effect_name = "Harvest",
                        .effect_amount = 5},
                       {.towncare_index = 2, .name = "Sweep the tower", .character_job = farming}};
    const auto castle = UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_Castle);
    castle->child("townWorks")
        ->get<UIPanelTownMainScript>()
        ->StartTownMainPanel({{.work_index = 1, .work_state = WORK_WAITS}, {.work_index = 2}});
}

} // namespace

const DeveloperTools unopenedScreens{
    {"The ocean", [] { UIPanelOceanAdventure::Get(); }},
    {"The old inn", [] { OpenScreen<UIPanelInnMainScript>()->StartInnMainPanel(); }},
    {"Works for the castle", ShowTownWorks},
    {"A cook's sheet", ShowCook},
    {"The brick tower", OpenByNumber<e_UiPanel_TowerBuilding>},
    {"Other gifts of the day", [] { OpenScreen<UIPopupDaily>()->StartPopupDailyCash(); }},
    {"Ask with pictures", AskWithPictures},
};

} // namespace quillhaven
