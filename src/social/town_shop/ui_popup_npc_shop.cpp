#include "social/town_shop/ui_popup_npc_shop.h"

#include "engine/text.h"
#include "rewards/reward_icons.h"
#include "social/town_shop/town_shop.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPopupNpcShop> popupNpcShopScreen{e_UiPanel_PopupNpcShop, "UIPanelPopupNpcShop"};

void UIPopupNpcShop::describe(Class<UIPopupNpcShop> c)
{
    using T = UIPopupNpcShop;
    c.fields<&T::slotMtrlIcon, &T::mtrlCount, &T::priceLabel, &T::priceTypeTexture, &T::boxBack>();
    c.click("okBtn", &T::PopupConfirm).click("exitBtn", &T::ExitBtnClick).click("Cover", &T::ExitBtnClick);
}

void UIPopupNpcShop::StartUIPopupNpcShop(const s_NpcShopSlotMtrlInfo& slot)
{
    IconTextureSetByRewardDate(slotMtrlIcon, {.reward_kind = e_RewardType::Mater, .reward_value = slot.mtrlNum});
    mtrlCount->text = "X" + toText(slot.mtrlCount);
    priceLabel->text = toText(slot.price);
    priceTypeTexture->spriteName = slot.PriceIcon();
    boxBack->spriteName = slot.BoxPicture();
}

void UIPopupNpcShop::PopupConfirm()
{
    if (const auto confirmed = std::exchange(OkBtnCallback, nullptr))
        confirmed();
    ExitBtnClick();
}

} // namespace quillhaven
