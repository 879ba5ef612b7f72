#include "shops/store/offer_view.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "services/ad_manager.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_item.h"
#include "shops/fixed_charge_requests.h"
#include "shops/package_tables.h"
#include "shops/store/package_contents.h"
#include "shops/store_purchases.h"
#include "shops/time_left.h"
#include "shops/ui_panel_fixed_charge_buy_popup.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

bool IsOfferOf(const s_PackageData& package, ePackageSubType type)
{
    return ePackageSubType(package.package_type) == type;
}

// Of what the player has already.
Instant EndOf(const s_PackageData& package)
{
    if (IsOfferOf(package, ePackageSubType::NoAds))
        return AdManager::Instance()->GetEndTimeByNoAdsPackageDataIndex(package.index);
    for (const s_FixedChargeData& each : My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList)
        if (each.packageIdx == package.index)
            return each.fixedChargeEndTime;
    return {};
}

} // namespace

const LayoutClasses offerViewClass{classOf<OfferView>};

void OfferView::describe(Class<OfferView> c)
{
    using T = OfferView;
    c.fields<&T::backTex, &T::alertTex, &T::titleLabel, &T::commentLabel, &T::sayingLabel, &T::discountLabel,
             &T::priceLabel, &T::offerBuyBtn, &T::remainDaysLabel, &T::badgeObj, &T::daysObj, &T::contents,
             &T::dailyGroup, &T::itemList, &T::dailyItemList, &T::gRightArrowBtn, &T::gLeftArrowBtn,
             &T::gPackagePreviewRight, &T::gPackagePreviewLeft>();
    c.click("gRightArrowBtn", &T::RightArrowBtnClick).click("gPackagePreviewRight", &T::RightArrowBtnClick);
    c.click("gLeftArrowBtn", &T::LeftArrowBtnClick).click("gPackagePreviewLeft", &T::LeftArrowBtnClick);
    c.click("offerBuyBtn", &T::BuyClick);
}

void OfferView::Show(std::vector<const s_PackageData*> shown)
{
    offers = std::move(shown);
    gStartOrFixedIdx = 0;
    ShowOffer();
}

void OfferView::Turn(int way)
{
    PlayClick();
    gStartOrFixedIdx = std::clamp(gStartOrFixedIdx + way, 0, int(offers.size()) - 1);
    ShowOffer();
}

void OfferView::ShowOffer()
{
    constexpr float distance = 190, alone = -90;
    const s_PackageData& offer = Shown();
    backTex->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, offer.package_img);
    titleLabel->text = offer.package_name;
    const bool isSubscription = IsOfferOf(offer, ePackageSubType::Subscription);
    commentLabel->text = isSubscription ? offer.dailychar_ment : offer.package_desc;
    sayingLabel->text = isSubscription ? offer.givetime_ment : offer.dailychar_ment;
    alertTex->object().setActive(isSubscription);
    if (isSubscription)
        alertTex->texture =
            GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, offer.alert_image);
    priceLabel->text = StorePriceText(offer.billing_index);
    offerBuyBtn->setEnabled(IsToBeHadNow(offer.billing_index));
    ShowContents(itemList, ContentsOf(offer), distance);
    ShowContents(dailyItemList, offer.daily_pacakge_product, distance);
    const bool isDaily = !offer.daily_pacakge_product.empty();
    dailyGroup->setActive(isDaily);
    contents->setPosition({0, isDaily ? 0 : alone, 0});
    ShowTimeLeft(offer);
    SetPackagePreviewTextures();
}

void OfferView::ShowTimeLeft(const s_PackageData& offer)
{
    const Instant end = EndOf(offer);
    const Duration time = end - GameTimeManager::Instance()->g_ServerTime;
    daysObj->setActive(time > Duration());
    remainDaysLabel->text =
        IsOfferOf(offer, ePackageSubType::NoAds) ? GetStringTimeSpan_HM(time, false) : DaysLeftText(end);
    badgeObj->setActive(time <= Duration() && offer.discount_rate > 0 && HasStorePrice(offer.billing_index));
    discountLabel->text = formatText("{0}%", offer.discount_rate);
}

void OfferView::SetPackagePreviewTextures()
{
    const auto show = [this](const Ref<Object>& arrow, const Ref<TextureView>& preview, int place) {
        const bool isThere = place >= 0 && place < int(offers.size());
        arrow->setActive(isThere);
        preview->texture = isThere ? GameResManager::Instance()->LoadTextureResAssetBundle(
                                         e_ResourceType::ICON_ITEM, offers[size_t(place)]->preview_img)
                                   : nullptr;
        preview->object().setActive(bool(preview->texture));
    };
    show(gLeftArrowBtn, gPackagePreviewLeft, gStartOrFixedIdx - 1);
    show(gRightArrowBtn, gPackagePreviewRight, gStartOrFixedIdx + 1);
}

void OfferView::BuyClick()
{
    const s_PackageData& offer = Shown();
    PlayClick();
    if (IsOfferOf(offer, ePackageSubType::Subscription))
        OpenScreen<UIPanelFixedChargeBuyPopup>()->StartUI(offer.index);
    else if (IsOfferOf(offer, ePackageSubType::NoAds))
        OpenScreen<UIPanelFixedChargeBuyPopup>()->StartUINoAds(AdManager::GetNoAdsPackageData(offer.index));
    else
        DeliverBoughtOffer(offer.billing_index);
}

} // namespace quillhaven
