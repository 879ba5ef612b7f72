#include "shops/ui_time_sale.h"

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "net/status_check_requests.h"
#include "shops/hv_cash_popup.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "shops/time_sale_start.h"
#include "shops/ui_panel_time_sale.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void StartNewTimeSale(UITimeSale::eSaleType type, int package)
{
    s_TimeSaleTimeCheck& sale = My<PackageOffers>().timeSaleTimeData;
    const Instant end = GameTimeManager::Instance()->g_ServerTime + Duration::ofSeconds(sale.timesale_startTime);
    sale._index = package;
    sale._type = type;
    sale._state = 1;
    sale._isBuy = 0;
    sale.timesale_endTime = end;
    sale.timesale_againTime = end + Duration::ofSeconds(sale.timesale_refreshTime);
    DBSend_UIStatusCheck(StatusKind::TimeSale, false, 0, false);
    StartTimeSaleTimeCheck();
}

// Without the arrows: other offers would lead away from the screen beside which this one stands.
void ShowRunningSale()
{
    OpenScreen<UIPanelTimeSale>()->StartTimeSalePopUp(RunningTimeSale());
}

void CloseScreenBeside()
{
    if (const auto popup = FindOpenScreen<UIPanelHVCashPopupScript>())
        popup->ExitBtnClick(true);
    for (const e_UiPanel beside :
         {e_UiPanel_CastleUpgrade, e_UiPanel_Upgrade, e_UiPanel_VipCharHelp, e_UiPanel_CookBookPopup})
        if (const auto screen = FindOpenScreen<HVUIPanelInterface>(beside))
            screen->SystemCloseCall();
}

} // namespace

// It rises over the shade of UIPanelHVCashPopup, which lies 200 above that screen.
const GameScreen<UITimeSale> timeSaleScreen{e_UiPanel_TimeSale, "UITimeSale", {.rise = 300, .z = -4500}};

void UITimeSale::describe(Class<UITimeSale> c)
{
    using T = UITimeSale;
    c.fields<&T::gSalePerLabel, &T::gPriceLabel, &T::gPackageTexture, &T::gRemainTimeLabel>();
    c.click("gInfoBtn", &T::InfoBtnClick).click("gPriceBtn", &T::PriceBtnClick);
}

void UITimeSale::SetTimeSale(const s_PackageData& package, const Ref<Object>& place)
{
    const vec3 at = place->position();
    object().setPosition({at.x, at.y, object().position().z});
    closeLock = later(0.5, [] {});
    gSalePerLabel->text = formatText("{0}%", package.discount_rate);
    gPriceLabel->text = toText(package.cost_value);
    gPackageTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, package.package_img);
    gRemainTimeLabel->onEnd = {callOf(this, &UITimeSale::ExitOnlyOne)};
    gRemainTimeLabel->CountTo(My<PackageOffers>().timeSaleTimeData.timesale_endTime);
}

void UITimeSale::InfoBtnClick()
{
    PlayClick();
    ShowRunningSale();
}

void UITimeSale::PriceBtnClick()
{
    PlayClick();
    if (!RefuseForLackOfCash(RunningTimeSale()))
        ShowRunningSale();
}

void UITimeSale::ExitBtnClick()
{
    if (closeLock.lasts())
        return;
    PlayClick();
    SystemCloseCall();
}

void UITimeSale::SystemCloseCall()
{
    CloseScreenBeside();
    if (object().active())
        Close();
}

bool IsTimeSaleOn()
{
    const s_TimeSaleTimeCheck& sale = My<PackageOffers>().timeSaleTimeData;
    return sale._type != UITimeSale::NONE &&
           GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(sale.timesale_endTime) > Duration();
}

const s_PackageData& RunningTimeSale()
{
    return gAllPackageDataList.find(My<PackageOffers>().timeSaleTimeData._index);
}

Ref<Object> ShowTimeSale(UITimeSale::eSaleType type, int package, const Ref<Object>& place)
{
    PackageOffers& state = My<PackageOffers>();
    const s_TimeSaleTimeCheck& sale = state.timeSaleTimeData;
    const bool isForLevel = UserDataManager::Instance()->UserLevel() >= gAllPackageDataList.find(package).start_lv;
    if (type == UITimeSale::NONE || !isForLevel)
        return {};
    if (package > 0 && sale.timesale_startTime > 0 &&
        MayTimeSaleStart(package, sale, state.timeSalePackageList, GameTimeManager::Instance()->g_ServerTime))
        StartNewTimeSale(type, package);
    if (!IsTimeSaleOn() || sale._type != type)
        return {};
    const auto banner = OpenScreen<UITimeSale>();
    banner->SetTimeSale(RunningTimeSale(), place);
    return banner->object();
}

void CloseTimeSale(Ref<Object>& banner)
{
    if (const auto open = std::exchange(banner, nullptr); open && open->active())
        UiManager::Instance()->CloseUiPanelGameObj(open);
}

} // namespace quillhaven
