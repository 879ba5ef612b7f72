#include "social/market/toast_social_market.h"

#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const LayoutClasses toastSocialMarketClass{classOf<ToastSocialMarket>};

void ToastSocialMarket::describe(Class<ToastSocialMarket> c)
{
    c.base<SlidingToast>();
    c.click("Card", &ToastSocialMarket::ToastSocialMarketClick);
}

void ToastSocialMarket::ToastSocialMarketClick()
{
    if (const auto market = FieldUnitManager::Instance()->GetUnitOfType(FIELD_MARKET))
        FieldCamMoveToTarget(market->cur_Prefab);
    StopToast();
}

} // namespace quillhaven
