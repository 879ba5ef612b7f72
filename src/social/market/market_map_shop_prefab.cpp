/*
 * Shows one stall of the market map with its clerk, its dearest ware, its balloons and its owner.
 * SetMarketMapShopPrefab keeps a copy of the shop and starts a sequence that fills the view a
 * moment later. Position 0 is the player's own stall, which gets a sign in place of the level and
 * a gold balloon after a sale. Both ways of opening it pass that copy to SocialMarketManager.
 */
#include "social/market/market_map_shop_prefab.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "rewards/reward_icons.h"
#include "social/friends/social_manager.h"
#include "social/market/social_market_manager.h"
#include "social/market/stall_models.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

int SlotLimit(const s_UserMarketMapShopData& shop)
{
    // The house brings its own number of slots. For a player the look's slots are added to the
    // starting ones: 2 and 3 make 5.
    return shop.userGameId == theHouse
               ? shop.slotCount
               : marketMapShopAllData.find(shop.shopIndex).slot + GameDataManager::Instance()->sellmaterial_init_slot;
}

} // namespace

const LayoutClasses marketMapShopPrefabClass{classOf<MarketMapShopPrefab>};

void MarketMapShopPrefab::describe(Class<MarketMapShopPrefab> c)
{
    using T = MarketMapShopPrefab;
    c.fields<&T::shopParent, &T::charParent, &T::soldoutSprite, &T::levelObj, &T::mySign, &T::balloonType1,
             &T::balloonType2, &T::itemTexture, &T::mentLabel, &T::nameLabel, &T::levelLabel>();
    c.click("touch", &T::OnClick);
    c.method<&T::ShopManagerLink>();
}

void MarketMapShopPrefab::SetMarketMapShopPrefab(const s_UserMarketMapShopData& shop, int position, bool speaks)
{
    mapShopData = shop;
    mapShopArrayIndex = position;
    start(ShopPrefabCoroutine(speaks));
}

Sequence MarketMapShopPrefab::ShopPrefabCoroutine(bool speaks)
{
    // The shop is read from the members after this pause, so a shop set in the meantime is the one
    // shown.
    co_await seconds(0.1);
    ShowMent(speaks);
    ChangeShopPrefab(mapShopData.shopIndex);
    ChangeCharPrefab(mapShopData.npcIndex);
    std::vector<s_MarketMapWareData> wares = mapShopData.wareDataList;
    const int limit = SlotLimit(mapShopData);
    // With a limit of 5, slot 5 stays and slot 6 goes. A sale beyond the limit therefore raises no
    // balloon either.
    std::erase_if(wares, [limit](const auto& ware) { return ware.slotIndex > limit; });
    ChangeWareImg(wares);
    EnableGoldBalloon(mapShopArrayIndex == 0 &&
                      std::ranges::count(wares, WareSold, &s_MarketMapWareData::wareType) > 0);
    ShowOwner();
}

void MarketMapShopPrefab::ShowOwner()
{
    constexpr int nameOfHouse = 1139;
    const bool isOwn = mapShopArrayIndex == 0;
    levelObj->setActive(!isOwn);
    mySign->setActive(isOwn);
    mentLabel->text = mapShopData.ment;
    nameLabel->text = mapShopData.userGameId == theHouse ? Text(nameOfHouse) : mapShopData.name;
    levelLabel->text = toText(mapShopData.userLevel);
    const auto friends = SocialManager::Instance();
    // Asked only when logged in to Facebook. An empty answer keeps the name set above.
    const std::string name =
        AuthManager::Instance()->IsFacebookLogined()
            ? friends->GetFBFriendName(friends->GetFBPlatformIDByFriendUserID(mapShopData.userGameId))
            : "";
    if (!name.empty())
        nameLabel->text = name;
}

void MarketMapShopPrefab::ChangeShopPrefab(int look)
{
    ShowStall(shopParent, look);
}

void MarketMapShopPrefab::ChangeCharPrefab(int clerk)
{
    ShowClerk(charParent, marketMapEmployeeAllData.find(clerk));
}

void MarketMapShopPrefab::ChangeWareImg(const std::vector<s_MarketMapWareData>& wares)
{
    const s_MarketMapWareData* dearest = nullptr;
    // Starts from 0, so a ware without a price is never picked, and of equal prices the first
    // stays. If none is on sale, the sold-out sprite takes the picture's place.
    for (const s_MarketMapWareData& ware : wares)
        if (ware.wareType == WareOnSale && ware.totalGold > (dearest ? dearest->totalGold : 0))
            dearest = &ware;
    itemTexture->object().setActive(dearest);
    soldoutSprite->setActive(!dearest);
    if (dearest)
        IconTextureSetByRewardDate(itemTexture,
                                   {.reward_kind = e_RewardType::Mater, .reward_value = dearest->wareIndex});
}

void MarketMapShopPrefab::ShowMent(bool shown)
{
    balloonType1->setActive(shown);
}

void MarketMapShopPrefab::EnableGoldBalloon(bool shown)
{
    balloonType2->setActive(shown);
}

void MarketMapShopPrefab::OnClick()
{
    PlayClick();
    // Passes the full record, including wares over the slot limit, as only a copy was trimmed.
    SocialMarketManager::Instance()->OpenMarketMapShop(mapShopData, mapShopArrayIndex, this);
}

void MarketMapShopPrefab::ShopManagerLink()
{
    SocialMarketManager::Instance()->OpenMarketMapMyShopManager(mapShopData, mapShopArrayIndex, this);
}

} // namespace quillhaven
