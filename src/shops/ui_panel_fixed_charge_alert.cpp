#include "shops/ui_panel_fixed_charge_alert.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "heroes/hero_widgets.h"
#include "services/ad_manager.h"
#include "shops/fixed_charge_requests.h"
#include "shops/time_left.h"
#include "shops/ui_cash_store.h"
#include "town/scenes/field_ani_manager.h"
#include "town/scenes/input_tables.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelFixedChargeAlert> fixedChargeAlertScreen{e_UiPanel_FixedChargeAlert, "UIPanelMonthlyPopup"};

void UIPanelFixedChargeAlert::describe(Class<UIPanelFixedChargeAlert> c)
{
    using T = UIPanelFixedChargeAlert;
    c.fields<&T::gPackageNameLabel, &T::gEndCommentLabel, &T::gRemainDaysLabel, &T::gCharTrf>();
    c.click("gBuyBtn", &T::BuyBtnClick).lesson().click("gExitBtn", &T::ExitBtnClick);
}

void UIPanelFixedChargeAlert::StartUI(int subscription, int hero)
{
    const s_FixedCharge& charge = My<Subscriptions>().gFixedChargePackge;
    const auto ending = std::ranges::find(charge.subscribeFixedChargeList, subscription, &s_FixedChargeData::uniqueIdx);
    if (ending == charge.subscribeFixedChargeList.end())
        return;
    const auto look = std::ranges::find(charge.fixedChargeLocalList, ending->packageIdx, &s_FixedChargeLocalData::idx);
    if (look != charge.fixedChargeLocalList.end())
        OpenScreen<UIPanelFixedChargeAlert>()->Show(look->title, look->endComment, ending->fixedChargeEndTime, hero,
                                                    false);
}

void UIPanelFixedChargeAlert::StartUINoAds(int index)
{
    const s_NoAdsPackageData& package = AdManager::GetNoAdsPackageData(index);
    OpenScreen<UIPanelFixedChargeAlert>()->Show(package.package_name, package.endchar_ment,
                                                AdManager::GetEndTimeByNoAdsPackageDataIndex(index),
                                                package.package_character, true);
}

void UIPanelFixedChargeAlert::Show(const std::string& name, const std::string& comment, Instant end, int hero,
                                   bool noAds)
{
    isAboutAds = noAds;
    gPackageNameLabel->text = name;
    gEndCommentLabel->text = comment;
    gRemainDaysLabel->text = DaysLeftText(end);
    if (const auto figure = ShowHeroFigure(gCharTrf, hero))
        FieldAniManager::Instance()->FieldAni_CharAni(
            figure, {.actionRotation = 180, .actionIndex = s_FieldAniData::again, .actionValue1 = "None_Cry"});
}

void UIPanelFixedChargeAlert::BuyBtnClick()
{
    PlayClick();
    const auto store = OpenScreen<UICashStore>();
    isAboutAds ? store->StartNoAdsStore() : store->StartFixedChargeStore();
    Close();
}

} // namespace quillhaven
