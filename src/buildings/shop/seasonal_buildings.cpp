/*
 * Collects the seasonal buildings now on sale and, when their number has changed, marks them as
 * new and tells the building shop.
 */
#include "buildings/shop/seasonal_buildings.h"

#include "social/town_shop/social_shop_manager.h"
#include "town/units/unit_tables.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

std::vector<int> OpenSeasonBuildings()
{
    std::vector<int> open;
    for (const FieldUnitShopData_DB* building : fieldUnitShopSeasonBuild.rows())
        if (building->IsSeasonOpen())
            open.push_back(building->unit_index);
    return open;
}

void SocialShopManager::SeasonBuildChk()
{
    SeasonalBuildings& buildings = My<SeasonalBuildings>();
    // Until a callback is set the stored count stays as it was, so a change is still noticed
    // later.
    if (!buildings.SeasonBuildChkCallback)
        return;
    const std::vector<int> open = OpenSeasonBuildings();
    // 3 after 3 ends here; 5 after 3 stores 5 and goes on.
    if (std::exchange(buildings.seasonBuildOpenCount, int(open.size())) == int(open.size()))
        return;
    for (const int building : open)
        _fieldUnitShop_DB.change(building)->new_state = 1;
    if (!open.empty())
        UiManager::Instance()->GetUiMainScript()->ShowBuildTag(true);
    buildings.SeasonBuildChkCallback();
}

} // namespace quillhaven
