/*
 * Shows the present offer beside the wanted one and waits for a yes. The start fills both halves
 * from the two offers, and OkBtnClick closes the popup before it runs the callback that its opener
 * has set.
 */
#include "social/market/ui_popup_market_item_select.h"

#include "core/lessons.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPopupMarketItemSelect> marketItemSelectScreen{
    e_UiPanel_PopupMarketItemSelect, "UIPanelPopupMarketHeroSelect", {.z = -5800}};

void UIPopupMarketItemSelect::describe(Class<UIPopupMarketItemSelect> c)
{
    using T = UIPopupMarketItemSelect;
    c.fields<&T::marketItemName, &T::itemChangeLabel, &T::bItemName, &T::aItemName, &T::bItemBuffLabel,
             &T::aItemBuffLabel, &T::bItemTexture, &T::aItemTexture, &T::beforeNpc, &T::afterNpc, &T::arrowObj>();
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick).click("Cover", &T::ExitBtnClick);
}

void UIPopupMarketItemSelect::UIPopupMarketItemSelectStart(const MarketOffer& present, const MarketOffer& wanted)
{
    constexpr int please = 10, fewerPlaces = 1190, lessGold = 1191;
    constexpr float aside = 190;
    // Index 0 means there is nothing to compare with. The left half and the arrow are then hidden,
    // and the wanted offer stands at x 0 instead of 190.
    const bool hasPresent = present.index > 0;
    marketItemName->text = Text(please, wanted.name);
    beforeNpc->setActive(hasPresent);
    arrowObj->setActive(hasPresent);
    afterNpc->setPosition({hasPresent ? aside : 0, afterNpc->position().y, 0});
    bItemName->text = present.name;
    bItemTexture->texture = present.picture;
    bItemBuffLabel->text = present.BonusText();
    aItemName->text = wanted.name;
    aItemTexture->texture = wanted.picture;
    aItemBuffLabel->text = wanted.BonusText();
    itemChangeLabel->text = Text(wanted.kind == MARKET_SHOP ? fewerPlaces : lessGold);
    // Warns only of a loss: a bonus of 10 in place of 15 shows it, an equal or a higher one
    // doesn't.
    itemChangeLabel->object().setActive(hasPresent && wanted.bonus < present.bonus);
}

void UIPopupMarketItemSelect::OkBtnClick()
{
    // When the tutorial refuses the press, the popup stays open and keeps its callback.
    if (!TutorialManager::Instance()->TutorialPassByValue("PopupOk"_lesson))
        return;
    PlayClick();
    Close();
    // The member is emptied before the call, so a second press can't run it again, and the
    // callback may set a new one.
    if (const auto take = std::exchange(OkBtnClickCallback, nullptr))
        take();
}

} // namespace quillhaven
