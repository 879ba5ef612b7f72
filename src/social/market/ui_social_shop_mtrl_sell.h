// A stall from near: the player's own, where they sell, or somebody else's, where they buy. One class serves both
// screens.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "net/pending_answer.h"
#include "social/market/market_records.h"
#include "social/market/market_tables.h"
#include "social/market/social_shop_mtrl_sell_item.h"
#include "tutorial/guided_screen.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class UIPanelMarketMap;
struct SoldAtStall;

class SocialShopMtrlSellScroll : public VKScroll
{
public:
    // `addSlotCount`: those that the look brings
    void StartSocialShopMtrlSellScroll(const s_UserMarketMapShopData&, int addSlotCount);
    void StartSocialShopMtrlBuyScroll(const s_UserMarketMapShopData&, int addSlotCount);
    int SocialShopMtrlSellCount() const { return socialShopMtrlSellCount; }

    void LeftMove() { Page(-1); }
    void RightMove() { Page(1); }
    void ClickSlotBuy(); // one more, for cash

    static void describe(Class<SocialShopMtrlSellScroll>);

protected:
    void itemCustom(Object& row, int realIndex) override;

private:
    void Show(SOCIALSHOP_KIND, const s_UserMarketMapShopData&, int slots);
    void Page(int way);

    int socialShopMtrlSellCount = 0;
    SOCIALSHOP_KIND socialShopKind = SOCIALSHOP_SELL;
};

class UISocialShopMtrlSell : public GuidedScreen
{
public:
    SOCIALSHOP_KIND socialShopKind = SOCIALSHOP_SELL;
    s_UserMarketMapShopData mapShopData;

    // The player's own
    void StartSocialShopMtrlSell(const s_UserMarketMapShopData&);
    void MySocialShopSlotReset(const s_UserMarketMapShopData&); // the server has told of it anew
    void MyShopTimer();                                         // once a second

    // Somebody else's, by its position on the market
    void StartSocialShopMtrlBuy(const s_UserMarketMapShopData&, int position);
    void MarketItemBuyOk(int slot, const s_MarketItemBuyValue&); // the server's answer
    void ArrowRightClick() { ShowNext(1); }
    void ArrowLeftClick() { ShowNext(-1); }

    void SellMtrlAdd(Ref<SocialShopMtrlSellItem>); // a touch on a slot

    void on_create() override;

    static void describe(Class<UISocialShopMtrlSell>);

private:
    void Close() override;
    void Open(SOCIALSHOP_KIND, const s_UserMarketMapShopData&);
    void ShowSlots();
    Ref<SocialShopMtrlSellItem> SlotOf(int slot) const;

    // The own stall
    void UserMarketModelSet();
    void OfferSale(Ref<SocialShopMtrlSellItem>);
    void AskWithdrawal(Ref<SocialShopMtrlSellItem>);
    Sequence Withdraw(int slot, PendingAnswer);
    void SellMtrlCancelOK(int slot);
    void Collect(Ref<SocialShopMtrlSellItem>);
    Sequence MarketRewardGold(Pending<SoldAtStall>, Ref<Object> from);
    void InputText();
    void InputOkClick();
    void ShowLength();
    void MarketNpcMentEdit();
    void MarketManagerOpen();

    // That of others
    void ShowSeller();
    void FriendMarketModelSet();
    Sequence CallOut(std::string line, double time);
    Sequence AskForClothes(int64_t seller);
    void Buy(Ref<SocialShopMtrlSellItem>);
    Sequence WaitForWare(int64_t seller, int slot, int material);
    bool HasRoomFor(int count);
    void MarketItemBuyFail(int slot, s_MarketItemBuyValue);
    void WareUpgrade();
    void ShowNext(int way);

    void PhotoAreaClick();
    void GuideBtnClick();

    s_MarketMapEmployeeData employeeData; // who works there
    int startShopIndex = 0, startNpcIndex = 0;
    int mNowShopIndex = 0;
    std::string inputText; // the words that are saved
    Running callingOut, asking;

    Ref<SocialShopMtrlSellScroll> scroll;
    Ref<Object> charParent, shopParent, goldbonusIcon, adverbonusIcon;
    Ref<Label> goldbonusLabel, adverbonusILabel, slotAddTimeLabel, goldAddTimeLabel, inputLengthLabel, shopMent,
        friendShopTitle, goldLabel, cashLabel;
    Ref<InputField> input;
    Ref<Object> inputIcon, shopManagerButton, clerkLineBtn;
    Ref<TextureView> userPhotoTexture;
    Ref<Button> mLeftArrow, mRightArrow;
};

} // namespace quillhaven
