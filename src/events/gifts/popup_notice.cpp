#include "events/gifts/popup_notice.h"
#include "core/session.h"
#include "data/table_reading.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/preferences.h"
#include "events/gifts/ui_panel_popup_notice.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void sNoticePopupData::columns(Columns<sNoticePopupData>& c)
{
    using R = sNoticePopupData;
    c.fields<&R::index, &R::alwaysShow, &R::type, &R::missionLink, &R::missionValue>();
    c.keys<&R::packageIdx>(gAllPackageDataList);
    c.fields<&R::uiBGTexName, &R::titleStr, &R::explain1Str, &R::explain2Str, &R::minLV, &R::maxLV, &R::startTime>();
    c.field<&R::endTime>(openEnd);
    c.fields<&R::billingIdx, &R::discount>();
    c.mayEnd().field<&R::extLinkUrl>();
}
Table<sNoticePopupData> gPopupNoticeDataList({"noticepopup", &sNoticePopupData::index});

namespace
{

bool IsForPlayer(const sNoticePopupData& notice)
{
    const auto& wanted = My<PopupNotices>().gPopupNoticeDBIndexList;
    const int level = UserDataManager::Instance()->UserLevel();
    const bool isWanted = notice.alwaysShow == 0 || std::ranges::find(wanted, notice.index) != wanted.end();
    return isWanted && level >= notice.minLV && level <= notice.maxLV && IsToBeHad(notice.billingIdx);
}

bool IsPackageBoughtUp(const sNoticePopupData& notice)
{
    if (notice.packageIdx <= 0 || notice.billingIdx <= 0)
        return false;
    const int limit = cashShopPackageList.find(notice.packageIdx).buy_count;
    return limit > 0 && UserDataManager::Instance()->TimesBought(notice.packageIdx) >= limit;
}

bool IsItsTime(const sNoticePopupData& notice)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return notice.startTime < now && now < notice.endTime;
}

void ChooseNotices()
{
    PopupNotices& notices = My<PopupNotices>();
    auto& shown = notices.gPopupNoticeShowDataList;
    std::erase_if(notices.gPopupNoticeTimeDataList, IsPackageBoughtUp);
    shown.clear();
    std::ranges::copy_if(notices.gPopupNoticeTimeDataList, std::back_inserter(shown), IsItsTime);
    std::ranges::stable_sort(shown, {}, &sNoticePopupData::index);
}

// Those that greeted the player before wait behind their button.
bool IsAnyNew(const PopupNotices& notices)
{
    return std::ranges::any_of(notices.gPopupNoticeShowDataList, [&](const sNoticePopupData& notice) {
        return std::ranges::count(notices.known, notice.index) == 0;
    });
}

Sequence CoCheckPopupNotice()
{
    for (;;)
    {
        ChooseNotices();
        if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
            hud->SetPopupNoticeOnOff(!My<PopupNotices>().gPopupNoticeShowDataList.empty());
        co_await seconds(1);
    }
}

} // namespace

void CheckPopupNotice(bool atStart)
{
    PopupNotices& notices = My<PopupNotices>();
    notices.gPopupNoticeTimeDataList.clear();
    std::ranges::copy_if(gPopupNoticeDataList, std::back_inserter(notices.gPopupNoticeTimeDataList), IsForPlayer);
    WithSession().restart(notices.gCheckPopupNoticeCoroutine, CoCheckPopupNotice());
    if (!atStart)
        return;
    const Instant quietUntil = readInstant(preferences().text("popupNoticeExit"));
    if (quietUntil >= GameTimeManager::Instance()->g_ServerTime || !IsAnyNew(notices))
        UiManager::Instance()->DequeueStartPopup();
    else
        OpenScreen<UIPanelPopupNotice>()->StartUI(1, 0);
}

} // namespace quillhaven
