#include "shops/store/ui_package_popup.h"

#include "core/game_res_manager.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/store/package_contents.h"
#include "shops/store_purchases.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPackagePopup> packagePopupScreen{e_UiPanel_PackagePopup, "UIPanelCashStorePopup", {.z = -5000}};

void UIPackagePopup::describe(Class<UIPackagePopup> c)
{
    using T = UIPackagePopup;
    c.fields<&T::packageImg, &T::packageName, &T::packageDesc, &T::buyLimitName, &T::buyDesc, &T::packageCostValue,
             &T::buyBtn>();
    c.field<&T::mtrlGroup>(8).field<&T::things>("mtrlGroup");
    c.fields<&T::cashGoldGroup, &T::topGroup, &T::centerGroup, &T::BottomGroup, &T::backImg, &T::shadow>();
    c.click("buyBtn", &T::BuyPackage).click("exitBtn", &T::ExitBtnClick).click("Cover", &T::ExitBtnClick);
}

void UIPackagePopup::UIPackagePopupStart(const s_PackageData& package)
{
    constexpr int stillToHave = 1140;
    gIsClosing = false;
    packageData = package;
    packageImg->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, package.package_img);
    packageName->text = package.package_name;
    packageDesc->text = package.package_desc;
    packageCostValue->text = StorePriceText(package.billing_index);
    buyBtn->setEnabled(IsToBeHadNow(package.billing_index));
    const int left = package.buy_count - UserDataManager::Instance()->TimesBought(package.index);
    buyLimitName->text = package.buy_count > 0 ? Text(stillToHave, left) : "";
    buyDesc->object().setActive(LocalizationManager::Instance()->GetNowLanguageEnum() == LocalizationManager::KOREAN);
    SetContents();
}

void UIPackagePopup::SetContents()
{
    const std::string descriptions[] = {
        packageData.product_desc_1, packageData.product_desc_2, packageData.product_desc_3, packageData.product_desc_4,
        packageData.product_desc_5, packageData.product_desc_6, packageData.product_desc_7};
    constexpr float withoutMoney = 120;
    const auto contents = ContentsOf(packageData);
    const bool hasMoney = cashGoldGroup->ShowMoney(contents);
    things->setPosition({0, hasMoney ? 0 : withoutMoney, 0});
    for (const auto& item : mtrlGroup)
        item->object().setActive(false);
    size_t shown = 0;
    for (size_t i = 0; i < contents.size() && shown < mtrlGroup.size(); ++i)
    {
        if (IsMoney(contents[i]))
            continue;
        PackageItem& item = *mtrlGroup[shown++];
        item.object().setActive(true);
        item.PackageItemSet(contents[i], "X {0}");
        item.descLabel->text = i < std::size(descriptions) ? descriptions[i] : "";
    }
    SetHeight(int(hasMoney) + int(shown + 1) / 2);
}

void UIPackagePopup::SetHeight(int lines)
{
    constexpr int most = 4, lineHeight = 150, margin = 64;
    const int missing = (most - std::min(lines, most)) * lineHeight;
    const auto half = float(missing) / 2;
    backImg->height = 938 - missing;
    shadow->height = backImg->height + margin;
    topGroup->setPosition({0, -half, 0});
    centerGroup->setPosition({0, -half, 0});
    BottomGroup->setPosition({0, half, 0});
}

void UIPackagePopup::BuyPackage()
{
    if (!gIsClosing)
        DeliverBoughtOffer(packageData.billing_index);
    ExitBtnClick();
}

void UIPackagePopup::ExitBtnClick()
{
    if (!std::exchange(gIsClosing, true))
        HVUIPanelInterface::ExitBtnClick();
}

} // namespace quillhaven
