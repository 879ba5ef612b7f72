#include "social/market/ui_market_item_buy_popup.h"

#include "social/friends/profile_pictures.h"
#include "town/units/order_rows.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"

namespace quillhaven
{

void UIMarketItemBuyPopup::describe(Class<UIMarketItemBuyPopup> c)
{
    using T = UIMarketItemBuyPopup;
    c.fields<&T::nickname, &T::message, &T::helperTexture>();
    c.click("okBtn", &T::ExitBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIMarketItemBuyPopup::UIWhaleShopHelpRewardPopupStart(const s_Order_material_info& delivered)
{
    constexpr int hasBroughtIt = 834, somebodyHas = 1443;
    const std::string& name = delivered.product_friend_nickname;
    nickname->text = name;
    message->text = name.empty() ? Text(somebodyHas) : name + Text(hasBroughtIt);
    helperTexture->texture = FaceOf(delivered.product_friend_userid);
    if (const auto motion = object().get<PopupMotion>())
        motion->Open();
}

// However it closes, the friend has come.
void UIMarketItemBuyPopup::ExitBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("PopupOk"))
        return;
    if (const auto told = std::exchange(OkBtnClickCallback, nullptr))
        told();
    HVUIPanelInterface::ExitBtnClick();
    tutorial->TutorialNextStep("PopupOk");
}

} // namespace quillhaven
