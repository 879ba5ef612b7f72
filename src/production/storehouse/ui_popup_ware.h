// Has the player pick a good from the storehouse and say how much of it: for a sale on the market, as a gift to the
// guild's storehouse, or to order it from the guild's members.
#pragma once

#include <functional>

#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "production/storehouse/ware_list.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class MtrlBtnPress;
class SocialShopMtrlSellItem;

// What the market pays more for comes first.
class PopupWareScroll : public WareList
{
public:
    void StartPopupWareScroll(e_PopWareType);
    void StartWareScroll() override;

    static void describe(Class<PopupWareScroll>);
};

class UIPopupWare : public GuidedScreen
{
public:
    using ItemDataDelegate = std::function<void(const s_RewardItemData&)>;
    ItemDataDelegate UIPopupWareCallback; // the guild's screens are told what was chosen

    void StartUIPopupWare(Ref<SocialShopMtrlSellItem> slot); // of the player's shop, to be filled
    void StartGuildUIPopupWare(int room);                    // for so many pieces
    void StartGuildTradeUIPopupWare();

    void SelectMtrlItem(const WareItem&);
    void SelectMtrlItemSellAdd(); // confirms the choice

    // One more or less; from a step of 2 on, twice or half as much.
    void SellMtrlCountPlus(int step);
    void SellMtrlCountMinus(int step);
    void SellPriceCountPlus(int step);
    void SellPriceCountMinus(int step);

    void on_create() override;

    static void describe(Class<UIPopupWare>);

private:
    void Open(e_PopWareType, int title, int confirm, WARE_CATEGORY firstTab, WARE_CATEGORY lastTab);
    void ShowBonuses();
    int FirstCount() const;
    int MostCount() const;
    void ShowCount(int count, int unitPrice);
    void ShowPrice(int price);
    void PutUpForSale();

    e_PopWareType nowPopupType = e_PopWareType::None;
    Ref<SocialShopMtrlSellItem> addMtrlSellItem; // the slot
    bool isChosen = false;
    s_Material wareMtrl;
    s_MaterialInven wareMtrlInven;
    int count = 0;
    int sellPrice = 0;  // for all
    int orderCount = 0; // that the guild's members are asked for
    int guildRoom = 0;  // in the guild's storehouse

    std::vector<Ref<Toggle>> toggleBtn;
    vec3 toggleStartPosition{-345, 295, 0};
    float toggleSize = 230;
    Ref<PopupWareScroll> popupWareScroll;
    Ref<Object> main, sub; // the list, and what slides out of it
    Ref<Object> socialShopGroup, guildInvenGroup, bonusInfo;
    std::vector<Ref<TextureView>> bonusMtrlIcon;
    Ref<TextureView> mtrlIcon;
    Ref<Label> titleLabel, sellBtnLabel, mtrlTitle, mtrlCount, mtrlBouns, price, orderLabel;
    Ref<Button> mtrlCountPlus, mtrlCountMinus, priceCountPlus, priceCountMinus;
    Ref<MtrlBtnPress> mtrlAmountPlus, mtrlAmountMinus, mtrlPricePlus, mtrlPriceMinus; // the same, held
};

} // namespace quillhaven
