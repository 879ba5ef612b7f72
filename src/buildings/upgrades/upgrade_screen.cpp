#include "buildings/upgrades/upgrade_screen.h"

#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "shops/catalogue.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "shops/ui_cash_store.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/town_camera.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr double secondsForCost = 0.5; // until it has fallen into the building

const std::vector<s_UpgradeMaterialInfo>& CostsOf(const FieldUnit& unit)
{
    static const std::vector<s_UpgradeMaterialInfo> none;
    return unit.IsUpgrage() ? unit._upgrade_DB().up_material_info : none;
}

} // namespace

void UpgradeScreen::describe(Class<UpgradeScreen> c)
{
    using T = UpgradeScreen;
    c.field<&T::UpgradeBtn>();
    c.field<&T::upgradeBtnTween>("UpgradeBtn");
    c.field<&T::upgradeItemList>();
    c.fields<&T::userLVInfo, &T::userLVInfoLabel, &T::linkBtnObj, &T::linkBtnLabel, &T::gTimeSaleTrans>();
    c.click("UpgradeBtn", &T::UpgradeBtnClick).click("linkBtnObj", &T::PakcageLinkBtnClick).lesson();
    c.click("exitButton", &T::ExitBtnClick);
}

void UpgradeScreen::Open(const FieldUnitPtr& unit, bool zoom, float distance)
{
    fieldUnit = unit;
    upgradeBtnHide = false;
    hasComeNear = zoom;
    slots = upgradeItemList->getBelow<UpgradeDragDropItem>(true);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    FieldCamMoveToUpgradeTarget(unit->cur_Prefab, unit->unit_type, zoom, distance);
}

void UpgradeScreen::ShowCosts(UITimeSale::eSaleType type)
{
    constexpr float slotWidth = 180;
    const auto& costs = CostsOf(*fieldUnit);
    for (size_t i = 0; i < slots.size(); ++i)
    {
        slots[i]->object().parent()->setActive(i < costs.size());
        if (i < costs.size())
            slots[i]->UpgradeItemSet(costs[i]);
    }
    upgradeItemList->setPosition({-slotWidth / 2 * float(costs.size()), 0, 0});

    const int level = fieldUnit->_upgrade_DB().user_lvl;
    userLVInfo->setActive(fieldUnit->IsUpgrage() && UserDataManager::Instance()->UserLevel() < level);
    userLVInfoLabel->text = Text(941, level);
    UpgradeBtn->object().setActive(fieldUnit->IsUpgrage());
    UpgradeBtn->setEnabled(CanBeRaised());
    OfferPackage(type);
    UpgradeCheck();
}

void UpgradeScreen::OfferPackage(UITimeSale::eSaleType type)
{
    constexpr float besideLink = -170;
    PackageOffers& state = My<PackageOffers>();
    const auto isBought = [&](int package) {
        return std::ranges::any_of(state.timeSalePackageList,
                                   [=](const auto& sale) { return sale._index == package && sale._isBuy == 1; });
    };
    NeededItems missing = MissingOf(CostsOf(*fieldUnit));
    std::erase_if(missing, [](const auto& item) { return item.index == HVCashPopupItem::gold; });
    const bool offers = type != UITimeSale::NONE && !missing.empty() && CanBeRaised();
    packageLinkIndex = offers ? PackageWith(missing[0].index) : 0;
    linkBtnObj->setActive(packageLinkIndex > 0);
    linkBtnLabel->text = cashShopPackageList.find(packageLinkIndex).package_name;
    UpgradeBtn->object().setPosition({packageLinkIndex > 0 ? besideLink : 0, 0, 0});

    if (type == UITimeSale::NONE)
        return;
    int offered = 0;
    for (const s_NeedItemData& item : missing)
        if (const int package = gTimeSaleDataList.find(item.index).package_Index; package > 0 && !isBought(package))
            offered = package;
    if (GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(state.timeSaleTimeData.timesale_endTime) > 0)
        offered = state.timeSaleTimeData._index;
    if (offered > 0)
        gTimeSale = ShowTimeSale(type, offered, gTimeSaleTrans);
}

void UpgradeScreen::UpgradeCheck()
{
    for (size_t i = 0; i < CostsOf(*fieldUnit).size() && i < slots.size(); ++i)
        slots[i]->UpgradeItemCountReset();
    upgradeBtnTween->object().setScale(vec3(1));
    upgradeBtnTween->setEnabled(IsReadyToUpgrade(*fieldUnit) && !upgradeBtnHide);
}

bool UpgradeScreen::CanBeRaised() const
{
    return UserDataManager::Instance()->UserLevel() >= fieldUnit->_upgrade_DB().user_lvl;
}

void UpgradeScreen::UpgardeItemInsertCheck()
{
    if (upgradeBtnHide || !fieldUnit->IsUpgrage())
        return;
    PlayClick();
    if (!CanBeRaised())
        return ShowMessage(Text(303, fieldUnit->_upgrade_DB().user_lvl));
    const NeededItems missing = MissingOf(CostsOf(*fieldUnit));
    if (missing.empty())
        UIUpgrading();
    else
        CoverCosts(missing, *fieldUnit, callOf(this, &UpgradeScreen::UpgradeItemAllBuy));
}

// What was missing is there.
void UpgradeScreen::UpgradeItemAllBuy()
{
    if (!object().active())
        return;
    UpgradeCheck();
    if (TutorialManager::Instance()->TutorialPassByValue("UpgradeItemAllBuy"_lesson))
        UIUpgrading();
}

void UpgradeScreen::UIUpgrading()
{
    if (upgradeBtnHide || !IsReadyToUpgrade(*fieldUnit))
        return;
    upgradeBtnHide = true;
    start(UpgradeAndClose());
}

Sequence UpgradeScreen::UpgradeAndClose()
{
    const double allFallen = secondsForCost * double(CostsOf(*fieldUnit).size());
    upgradeBtnTween->setEnabled(false);
    Raise(UpgradeDataByIndexLevel(fieldUnit->unit_index, fieldUnit->level + 1));
    co_await seconds(allFallen);
    FieldCamScrollSpeed(20);
    FieldCamMoveToTarget(fieldUnit->cur_Prefab);
    GoBack();
}

void UpgradeScreen::Raise(const s_UpgradeData& next)
{
    PartOf<FieldUnitObject>(fieldUnit)->FieldUnitUpgrade(next);
}

void UpgradeScreen::PakcageLinkBtnClick()
{
    if (upgradeBtnHide || packageLinkIndex == 0)
        return;
    PlayClick();
    LeaveForStore();
    OpenScreen<UICashStore>()->StartUIPackageStore(packageLinkIndex);
}

void UpgradeScreen::ExitBtnClick()
{
    PlayClick();
    if (!upgradeBtnHide)
        doGuided("ExitButton"_lesson, [this] { GoBack(); });
}

void UpgradeScreen::GoBack()
{
    if (hasComeNear)
        FieldInputManager::Instance()->ZoomPrevTarget();
    Close();
}

void UpgradeScreen::Close()
{
    CloseTimeSale(gTimeSale);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
