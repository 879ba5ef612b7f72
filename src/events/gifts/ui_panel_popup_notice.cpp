#include "events/gifts/ui_panel_popup_notice.h"

#include "core/app_services.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "events/gifts/popup_notice.h"
#include "events/gifts/popup_notice_package_item.h"
#include "quests/quest_manager.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "shops/store_purchases.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

bool OffersPackage(const sNoticePopupData& notice)
{
    return notice.packageIdx > 0 && notice.billingIdx > 0;
}

bool LeadsSomewhere(const sNoticePopupData& notice)
{
    return OffersPackage(notice) || notice.missionLink > 0 || !notice.extLinkUrl.empty();
}

} // namespace

const GameScreen<UIPanelPopupNotice> popupNoticeScreen{e_UiPanel_PopupNotice, "UIPanelNoticePopup"};

void UIPanelPopupNotice::describe(Class<UIPanelPopupNotice> c)
{
    using T = UIPanelPopupNotice;
    c.fields<&T::picture, &T::titleLabel, &T::firstLabel, &T::secondLabel, &T::pageLabel, &T::goLabel,
             &T::discountLabel, &T::arrows, &T::package, &T::discountObj, &T::todayObj, &T::todayMark, &T::goBtn,
             &T::items>();
    c.click("exitBtn", &T::ExitBtnClick).click("goBtn", &T::GoBtnClick).click("todayBtn", &T::TodayBtnClick);
    c.click("leftArrowBtn", &T::LeftArrowBtnClick).click("rightArrowBtn", &T::RightArrowBtnClick);
}

void UIPanelPopupNotice::StartUI(int page, int byPlayer)
{
    constexpr int opening = 32;
    pages = My<PopupNotices>().gPopupNoticeShowDataList;
    shown = std::max(page, 1) - 1;
    greets = byPlayer == 0;
    isEnough = false;
    todayObj->setActive(greets);
    todayMark->setActive(false);
    arrows->setActive(pages.size() > 1);
    HVSoundManager::Instance()->StartSound(opening);
    ShowPage(0);
}

void UIPanelPopupNotice::ShowPage(int change)
{
    constexpr int go = 79120;
    if (pages.empty())
        return;
    if (change != 0)
        PlayClick();
    const int count = int(pages.size());
    shown = (shown + change + count) % count;
    const sNoticePopupData& notice = pages[size_t(shown)];
    picture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, notice.uiBGTexName);
    titleLabel->text = notice.titleStr;
    firstLabel->text = notice.explain1Str;
    secondLabel->text = notice.explain2Str;
    pageLabel->text = formatText("{0}/{1}", shown + 1, count);
    goBtn->setActive(LeadsSomewhere(notice));
    goLabel->text = OffersPackage(notice) ? StorePriceText(notice.billingIdx) : Text(go);
    ShowPackage(notice);
}

void UIPanelPopupNotice::ShowPackage(const sNoticePopupData& notice)
{
    const auto& goods = gAllPackageDataList.find(notice.packageIdx).packageProduct;
    package->setActive(OffersPackage(notice));
    discountObj->setActive(notice.discount > 0 && HasStorePrice(notice.billingIdx));
    discountLabel->text = formatText("-{0}%", notice.discount);
    for (size_t i = 0; i < items.size(); ++i)
    {
        items[i]->object().setActive(i < goods.size());
        if (i < goods.size())
            items[i]->SetItem(goods[i]);
    }
}

void UIPanelPopupNotice::GoBtnClick()
{
    PlayClick();
    const sNoticePopupData notice = pages.at(size_t(shown));
    if (OffersPackage(notice))
    {
        start(CallbackBuy(DeliverBoughtOffer(notice.billingIdx)));
        return;
    }
    Close();
    if (!notice.extLinkUrl.empty())
        OpenURL(notice.extLinkUrl);
    else
        QuestManager::Instance()->MissionLink(notice.missionLink, 0, notice.missionValue);
}

void UIPanelPopupNotice::TodayBtnClick()
{
    PlayClick();
    isEnough = !isEnough;
    todayMark->setActive(isEnough);
}

Sequence UIPanelPopupNotice::CallbackBuy(Pending<bool> offer)
{
    const bool isDelivered = co_await offer;
    if (isDelivered)
        Close();
}

void UIPanelPopupNotice::on_hidden()
{
    if (std::exchange(isEnough, false))
        preferences().set("popupNoticeExit", toText(GameTimeManager::Instance()->g_ServerTime + 24h));
    if (std::exchange(greets, false))
        UiManager::Instance()->DequeueStartPopup();
}

} // namespace quillhaven
