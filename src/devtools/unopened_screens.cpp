// Screens to which nothing in the game leads.
#include "adventures/ocean/ui_panel_ocean_adventure.h"
#include "buildings/castle/ui_castle.h"
#include "devtools/developer_page.h"
#include "events/gifts/ui_popup_daily.h"
#include "production/workshops/ui_product.h"
#include "production/workshops/ui_product_v1.h"
#include "shops/ui_panel_two_btn_texture_popup.h"
#include "town/units/field_unit_manager.h"
#include "ui/question.h"

namespace quillhaven
{

namespace
{

// The screen is a template argument, so each use is a function without arguments that fits
// straight into the table below.
template <e_UiPanel screen>
void OpenByNumber()
{
    UiManager::Instance()->GetUIPanelGameObjectActive(screen);
}

// Of the first building of the type
template <class Screen>
void OpenInside(FIELD_UNIT_TYPE type)
{
    // The type may be missing from this town. The screen is opened only once a building is found,
    // otherwise a message tells why nothing came up.
    if (const auto building = FieldUnitManager::Instance()->GetUnitOfType(type))
        OpenScreen<Screen>()->SelectBuilding(building);
    else
        ShowMessage("This town has no such building.");
}

void ShowWhatCanGrow()
{
    // The level comes from the castle in this town, so what is shown depends on how far the player
    // has got.
    OpenScreen<UICastle>()->StartUICastle(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE)->level);
}

void AskWithPictures()
{
    OpenScreen<UIPanelTwoBtnTexturePopup>()->StartUIPanelTwoBtnTexturePopup("Bake?", "It needs these.",
                                                                            {{1, 3}, {2, 1}}, 0);
}

} // namespace

// The screen and the type of building are chosen apart from each other in OpenInside, so they must
// be kept in step here: UIProduct goes with FIELD_FACTORY_V2, UIProductV1 with FIELD_FACTORY_V1.
const UnopenedScreens unopenedScreens{
    {"The ocean", [] { UIPanelOceanAdventure::Get(); }},
    {"The brick tower", OpenByNumber<e_UiPanel_TowerBuilding>},
    {"What can grow", ShowWhatCanGrow},
    {"Inside an older barn", [] { OpenInside<UIProduct>(FIELD_FACTORY_V2); }},
    {"Inside an older sawmill", [] { OpenInside<UIProductV1>(FIELD_FACTORY_V1); }},
    {"Other gifts of the day", [] { OpenScreen<UIPopupDaily>()->StartPopupDailyCash(); }},
    {"Ask with pictures", AskWithPictures},
};

} // namespace quillhaven
