// Offers cash for what the player lacks: materials, friendship, clovers. Its other face sells an item of the shop of
// the seasons, and offers cash for what the player lacks of its price. Start it, then set the callbacks.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "shops/hv_cash_popup_item.h"
#include "shops/season_shop.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class SeasonShopItem;

class UIPanelHVMaterialCashPopup : public HVUIPanelInterface
{
public:
    using OkDelegate = std::function<void(int returnValue, int cash)>;

    OkDelegate OkBtnClickCallback;
    std::function<void()> OkCancelClickCallback; // it closes, also after a yes

    // The materials come and the cash goes on the server's good answer, until which the popup stays. With `buyMtrlPass`
    // whoever asks buys them.
    void StartMaterialCashPopup(const NeededItems& missing, int returnValue = 0, int use_cash_type = 1,
                                bool buyMtrlPass = false);
    void StartSocialpointCashPopup(int needSocialpoint);
    void StartCloverCashPopUp(int needCloverPoint, int subClover); // whoever asks buys them
    void StartSeasonShopPopup(const s_SeasonShopData&, SeasonShopItem&);

    bool OkBtnClick();
    void ShopOKBtnClick();
    void ConfirmBtnClick();
    void BlockObjClick() { Leave("BackArea"); }
    void ExitBtnClick() override { Leave("ExitButton"); }

    void on_shown() override { state = Asking; }
    void on_hidden() override;

    static void describe(Class<UIPanelHVMaterialCashPopup>);

private:
    void Open(bool seasonShop, int itemCount);
    void AskInCash(int title, int body, int cash);
    void PopupType(int itemCount);
    void Answer(const OkDelegate&, int returnValue, int cash);
    void Leave(const char* action);
    void Close() override;

    void MtrlSet();
    Ref<Object> Icon() const;
    bool IsOfEndedFair() const;
    bool IsSoldOut() const;
    bool HasStorage();

    enum
    {
        Closed,
        Asking,
        Answered,
    } state = Closed;
    std::function<void()> buy; // what OK does
    int needCash = 0;
    Running buying;

    s_SeasonShopData _shopData;
    Ref<SeasonShopItem> _itemScript;
    int missing = 0, gNeedCash = 0; // of its price
    Ref<Object> warePopup;          // tells that there is no storehouse

    Ref<Object> gNonSeasonShopObj, itemGroup;
    Ref<Label> titleLabel, subLabel, okBtnLabel, socialPointAmount, cloverPointLabel;
    Ref<Sprite> okBtnCashSprite, mainBackSprite, shadow;
    Ref<Button> exitBtn;

    Ref<Object> gSeasonShopObj, gMtrlObj, gCashGoldObj;
    Ref<Button> gOKBtn, gCashBtn, gConfirmBtn;
    Ref<Label> gTitleLabel, gDescLabel, gMtrlNameLabel, gMtrlHaveLabel, gMtrlCountLabel, gCashGoldLabel, gCashBtnLabel;
    Ref<TextureView> gMtrlTexture, priceTexture;
};

void OfferMaterials(const NeededItems& missing, std::function<void()> onBought);

} // namespace quillhaven
