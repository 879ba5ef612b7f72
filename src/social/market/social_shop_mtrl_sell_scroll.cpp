#include "data/game_data_manager.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int inColumn = 2;

} // namespace

const LayoutClasses socialShopMtrlSellScrollClass{classOf<SocialShopMtrlSellScroll>};

void SocialShopMtrlSellScroll::describe(Class<SocialShopMtrlSellScroll> c)
{
    c.base<VKScroll>();
}

void SocialShopMtrlSellScroll::StartSocialShopMtrlSellScroll(const s_UserMarketMapShopData& shop, int addSlotCount)
{
    Show(SOCIALSHOP_SELL, shop, addSlotCount + GameDataManager::Instance()->sellmaterial_init_slot);
}

void SocialShopMtrlSellScroll::StartSocialShopMtrlBuyScroll(const s_UserMarketMapShopData& shop, int addSlotCount)
{
    Show(SOCIALSHOP_BUY, shop,
         shop.userGameId == theHouse ? shop.slotCount
                                     : addSlotCount + GameDataManager::Instance()->sellmaterial_init_slot);
}

void SocialShopMtrlSellScroll::Show(SOCIALSHOP_KIND kind, const s_UserMarketMapShopData& shop, int slots)
{
    constexpr int inWindow = 8;
    auto& wares = SocialMarketManager::Instance()->marketMapWareMtrlAllData;
    wares.clear();
    for (const s_MarketMapWareData& ware : shop.wareDataList)
        wares.emplace(ware.slotIndex, ware);
    socialShopKind = kind;
    socialShopMtrlSellCount = slots;
    ShowRows((slots + inColumn - 1) / inColumn);
    mScroll->setEnabled(slots > inWindow);
}

void SocialShopMtrlSellScroll::itemCustom(Object& row, int realIndex)
{
    for (int i = 0; i < inColumn; ++i)
    {
        const int place = std::abs(realIndex) * inColumn + i;
        const auto slot = row.child(size_t(i));
        slot->setActive(place < socialShopMtrlSellCount);
        if (place >= socialShopMtrlSellCount)
            continue;
        const auto item = slot->get<SocialShopMtrlSellItem>();
        socialShopKind == SOCIALSHOP_SELL ? item->itemSet(place) : item->buyItemSet(place);
    }
}

void SocialShopMtrlSellScroll::Page(int way)
{
    constexpr int columns = 3;
    PlayClick();
    ChildItemsMove(float(way * columns * itemSize));
}

void SocialShopMtrlSellScroll::ClickSlotBuy()
{
    const auto game = GameDataManager::Instance();
    const auto user = UserDataManager::Instance();
    const auto market = SocialMarketManager::Instance();
    if (user->GetCash() < game->sellmaterial_slot_cash)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (socialShopMtrlSellCount >= game->sellmaterial_max_slot || !user->SpendCash(game->sellmaterial_slot_cash))
        return;
    game->Add_sellmaterial_init_slot();
    DBSend_GetMarketBuySlot(market->lastOpenMapIndex);
    Show(socialShopKind, market->GetMyShopData(), socialShopMtrlSellCount + 1);
}

} // namespace quillhaven
