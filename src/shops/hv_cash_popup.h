// Asks whether the player wants to pay: cash for time, for materials or gold that are missing, for one more slot. A
// feature opens it, calls one `Start...` and sets its callbacks last.
//
// What the popup itself buys is asked of the server first. Until the answer it stays open, whatever the player presses,
// and only a good answer calls the feature. All else is the feature's own business: it is called at once.
#pragma once

#include <any>
#include <functional>

#include "engine/ui/button.h"
#include "net/pending_answer.h"
#include "shops/hv_cash_popup_item.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

enum class e_AtlasType;

class UIPanelHVCashPopupScript : public HVUIPanelInterface
{
public:
    using ObjectDelegate = std::function<void(const std::any& returnValue)>;
    enum class eCashMarketOrNpcShop
    {
        MARKET_MAP,
        NPC_SHOP,
    };

    // Yes, and every closing that no purchase led to. Each is called once.
    ObjectDelegate OkBtnClickCallback, CancelBtnClickCallback;
    Ref<Object> gTimeSale; // a banner beside it, which closes with it

    // Materials, also gold among them
    void StartCashPopupMaterials(const NeededItems&, int cashCount, std::any returnValue = {});
    void StartGoldPopupMaterials(const NeededItems&, int goldCount, std::any returnValue = {});
    void StartFogAreaPopupMaterials(const NeededItems&, int cashCount, std::any returnValue = {});
    void StartCashPopupLackGold(int goldCount);

    // Buildings, expeditions and orders
    void StartCashPopupSlotOpen(FIELD_UNIT_TYPE, const std::string& unit_guid, int unitIndex, int cashCount, int slot);
    void StartCashPopupBilding(int building, int cashCount, std::any returnValue = {});
    void StartCashPopupEventBilding(int eventObject, int cashCount, std::any returnValue = {});
    void StartCashPopupOrder(int cashCount, std::any returnValue = {});
    void StartCashPopupDungeonStage(const std::string& boardName, int remainderTime, std::any returnValue = {});
    void StartCashPopupDungeonStageDelayTime(const std::string& boardName, int remainderTime,
                                             std::any returnValue = {});
    void CashByRemainderTimeSet(int remainderTime); // the price of an open question about a stage sinks with the time
    void StartCashPopupDungeonListReset(int cashCount, std::any returnValue = {});
    void StartBuyAnimalDungeonStage(int cashCount, std::any returnValue = {});

    // Lists that can be made new
    void StartCashPopUpMarketOrNpcShop(eCashMarketOrNpcShop, int cashCount);
    void StartCashPopUpHeroHotelRefresh(int cashCount);

    // The market
    void StartPopupMarketItemBuy(int goldCount);
    void StartCashPopupSellMtrlCancel(int cashCount, int material, int wareCount, std::any returnValue = {});

    // Without a price
    void StartFbPhotoLoad(TexturePtr photo); // which the callback is given
    void StartCouponSucess();

    void OkBtnClick();
    void ConfirmBtnClick();
    void PackageBtnClick();
    void ExitBtnClick() override { Leave("ExitButton"); }
    void BlockObjClick() { Leave("BackArea"); }
    void ExitBtnClick(bool sound); // closes it also from outside, unless an answer is awaited

    void on_shown() override { isAsking = true; }
    void on_hidden() override;

    static void describe(Class<UIPanelHVCashPopupScript>);

private:
    enum e_PopupType
    {
        None,
        Buymtrl,
        Cancelsellmtrl,
        Unlockslot,
        Receiveorder,
        Verifybuild,
        Verifydungeon,
        LackGold,
        MarketItemBuy,
        EventBuilding,
        UnlockFogArea,
        BuymtrlbyGold,
        AnimalDungeon,
        MarketMap_NpcShop,
        HeroHotelRefresh,
        FbPhotoLoad,
        CouponSuccess,
    };
    enum Form
    {
        Tall,
        Short,
        WithPackage,
    };

    // Filling it
    void Open(e_PopupType, Form, const std::string& title, const std::string& text, std::any returnValue = {});
    void DisableObject();
    void PopupType(Form, int itemCount);
    void AskInCash(int cashCount, const std::string& unit = "");
    void ShowPrice(int amount, const std::string& currency, const std::string& unit = "");
    void ShowCashSprite(bool);
    void AskWithoutPrice();
    void ShowTexture(TexturePtr, const std::string& caption);
    void ShowSprite(e_AtlasType, const std::string& name, vec2 size, float height, const std::string& caption);
    std::vector<Ref<HVCashPopupItem>> ShowItems(const NeededItems&);

    // Packages that have what is missing
    void OfferPackage(const NeededItems&);

    // What the answer leads to
    void Buy();
    std::function<void()> TakePurchase();
    static Sequence LeadOn(Ref<UIPanelHVCashPopupScript>, std::vector<PendingAnswer> agreements,
                           std::function<void()> bought);
    void Answer();
    void RefuseForLackOf(bool gold);
    void Leave(const char* action);
    Sequence ClosePanel();
    void TellClosed();

    Ref<Object> itemGroup, freeLabelObj;
    Ref<Button> okBtn, packageBtn, confirmBtn, exitBtn;
    Ref<Label> okBtnLabel, confirmBtnLabel, packageBtnLabel, singleItemLabel, subLabel, titleLabel;
    Ref<Sprite> okBtnCashSprite, singleItemSprite, mainBackSprite, shadow, lineSpriteObj;
    Ref<TextureView> mtrlTexture;

    e_PopupType popupType = None;
    bool isAsking = false;      // and has no answer yet
    int questions = 0;          // so far
    bool UseConfirmBtn = false; // OK asks once more
    std::any returnValue;
    int needCash = 0, needGold = 0; // 0: nothing to check
    std::string unit_guid;

    Running buying;

    int packageIndex = 0;
    Ref<Object> gTimeSaleTrans; // where its banner stands
};

} // namespace quillhaven
