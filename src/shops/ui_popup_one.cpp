#include "shops/ui_popup_one.h"

#include "shops/ui_cash_store.h"
#include "social/market/social_market_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

void GoShopping()
{
    const auto enter = [](const Ref<Object>& panel) {
        panel->get<UICashStore>()->StartUICashStore(false);
        UiManager::Instance()->AllPanelCloseNotSelf(e_UiPanel_CashStore);
    };
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_CashStore, enter);
}

} // namespace

const GameScreen<UIPopupOne> popupOneScreen{e_UiPanel_PopupOne, "UIPanelPopupOne", {.isFresh = true, .z = -4500}};

void UIPopupOne::describe(Class<UIPopupOne> c)
{
    c.fields<&UIPopupOne::ContLabel, &UIPopupOne::subLabel>();
    c.click("okBtn", &UIPopupOne::PopupConfirm);
}

void UIPopupOne::Show(const std::string& message, std::function<void()> next)
{
    ContLabel->text = message;
    ContLabel->object().setPosition({0, 64, 0});
    subLabel->object().setActive(false);
    goOn = std::move(next);
}

void UIPopupOne::BuyNo(const std::string& message)
{
    Show(message, GoShopping);
}

void UIPopupOne::HeroSelectPopup()
{
    constexpr int chooseFirst = 163;
    PopNormal(Text(chooseFirst));
}

void UIPopupOne::PotalNo()
{
    constexpr int rests = 164;
    PopNormal(Text(rests));
}

void UIPopupOne::ProductNo()
{
    constexpr int notNow = 166;
    PopNormal(Text(notNow));
}

void UIPopupOne::PopSocAlert(const std::string& message, const std::string& more, Ref<Object> stall)
{
    Show(message, [stall] {
        if (stall)
            stall->call("ShopManagerLink");
        SocialMarketManager::Instance()->myShopChangeFlag = 0;
    });
    if (more.empty())
        return;
    subLabel->text = more;
    subLabel->object().setActive(true);
    ContLabel->object().setPosition({0, 87, 0});
}

void UIPopupOne::PopupConfirm()
{
    const auto next = std::move(goOn);
    ExitBtnClick();
    if (next)
        next();
}

} // namespace quillhaven
