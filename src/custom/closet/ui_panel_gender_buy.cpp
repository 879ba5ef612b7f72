/*
 * Offers one costume and reports the player's answer. StartUIPanelGenderBuy keeps the item and the
 * sex and fills the labels; it has to run before a button is pressed, since BuyBtnClick reads
 * both. The purchase itself is left to whoever set the callbacks.
 */
#include "custom/closet/ui_panel_gender_buy.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "custom/closet/costume_price.h"
#include "custom/custom_item_prefab.h"
#include "engine/text.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGenderBuy> genderBuyScreen{e_UiPanel_CustomGenderBuy, "UIPanelGenderBuy", {.z = -3000}};

void UIPanelGenderBuy::describe(Class<UIPanelGenderBuy> c)
{
    using T = UIPanelGenderBuy;
    c.fields<&T::itemTexture, &T::itemLabel, &T::priceLabel, &T::priceSprite>();
    c.click("buyBtn", &T::BuyBtnClick).lesson().click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGenderBuy::StartUIPanelGenderBuy(const s_CharCustomData& item, int gender)
{
    genderItem = item;
    buyGenderIndex = gender;
    if (const char* icon = CurrencyIcon(item.costType))
        priceSprite->spriteName = icon;
    priceLabel->text = toText(item.costValue);
    itemLabel->text = item.customName;
    itemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR,
                                                                                 gender == 1 ? "m_symbol" : "w_symbol");
}

void UIPanelGenderBuy::BuyBtnClick()
{
    PlayClick();
    CostumePrice price;
    price.Add(genderItem.costType, genderItem.costValue);
    // With too little money the panel stays open and the callback gets 0; otherwise the panel
    // closes first and the callback gets the stored sex.
    const bool canPay = price.IsAffordable();
    if (canPay)
        Close();
    if (ApplyClickCallBack)
        ApplyClickCallBack(canPay ? buyGenderIndex : 0);
}

void UIPanelGenderBuy::ExitBtnClick()
{
    PlayClick();
    // As long as IsLed holds, the button only clicks: the panel stays and nobody is told.
    if (IsLed())
        return;
    if (CancelClickCallBack)
        CancelClickCallBack();
    Close();
}

} // namespace quillhaven
