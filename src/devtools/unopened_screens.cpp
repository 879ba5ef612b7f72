// Screens to which nothing in the game leads.
#include "devtools/developer_page.h"
#include "events/gifts/ui_popup_daily.h"
#include "shops/ui_panel_two_btn_texture_popup.h"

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

} // namespace

const DeveloperTools unopenedScreens{
    {"The ocean", OpenByNumber<e_UiPanel_OceanAdventure>},
    {"The brick tower", OpenByNumber<e_UiPanel_TowerBuilding>},
    {"Other gifts of the day", [] { OpenScreen<UIPopupDaily>()->StartPopupDailyCash(); }},
    {"Ask with pictures", AskWithPictures},
};

} // namespace quillhaven
