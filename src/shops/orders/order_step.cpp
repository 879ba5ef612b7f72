#include "shops/orders/order_step.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "events/places/event_obj_ani.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_requests.h"
#include "shops/orders/ui_whale_shop.h"
#include "town/views/field_unit_object.h"
#include "ui/open_screen.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void HideWhaleMarks()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel(); hud && hud->noticeWhaleShopCheck)
        hud->noticeWhaleShopCheck->setActive(false);
    if (const auto board = GameDataManager::Instance()->whaleFieldUnit)
        board->DeleteBalloonVisible();
}

void ShowReturnOnHud(Duration left)
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (!hud || !hud->noticeWhaleShopTimeLabel)
        return;
    hud->noticeWhaleShopTimeLabel->object().setActive(left > Duration());
    if (left > Duration())
        hud->noticeWhaleShopTimeLabel->text = IntSecondToTwoDigitTimeString(int(left.wholeSeconds()));
}

void StepOnScreen(UIWhaleShop& screen)
{
    const OrderBoards& quay = My<OrderBoards>();
    if (quay.deliveryState)
        return screen.RefreshTimeSet(quay.whaleDeliveryWaitTimeSpan);
    if (screen.menuDeliveryState)
    {
        NoticeItemCheck();
        return screen.CloseWhaleShop();
    }
    if (!IsOwnTown())
        return;
    if (quay.whaleRefreshTimeSpan > Duration())
        return screen.RefreshTimeSet(quay.whaleRefreshTimeSpan);
    HideWhaleMarks();
    screen.CloseWhaleShop();
}

void StepInTown()
{
    OrderBoards& quay = My<OrderBoards>();
    if (quay.whaleDeliveryWaitTimeSpan <= Duration() && !std::exchange(quay.whaleActive, true))
    {
        NoticeItemCheck();
        EventObjAni(e_EventObjAniTarget_Dolphin, e_EventObjAniType_Action);
    }
    if (IsOwnTown() && quay.whaleRefreshTimeDate.isSet() && quay.whaleRefreshTimeSpan <= Duration() &&
        !quay.wishing.lasts() && quay.nextWishes.MayLeave(quay.whaleRefreshTimeDate))
        DBSend_GetNpcOrderAll();
}

} // namespace

void OrderStep()
{
    OrderBoards& quay = My<OrderBoards>();
    if (quay.whaleShopNum == 0)
        return;
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const auto leftUntil = [now](Instant end) { return end.isSet() ? end - now : Duration(); };
    quay.whaleDeliveryWaitTimeSpan = leftUntil(quay.whaleDeliveryWaitTimeDate);
    quay.whaleRefreshTimeSpan = leftUntil(quay.whaleRefreshTimeDate);
    quay.deliveryState = quay.whaleDeliveryWaitTimeSpan > Duration();
    ShowReturnOnHud(quay.whaleDeliveryWaitTimeSpan);
    if (const auto screen = FindOpenScreen<UIWhaleShop>())
        StepOnScreen(*screen);
    else
        StepInTown();
}

} // namespace quillhaven
