// A stall on the market.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/market/market_purchase.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"

namespace quillhaven
{

class MarketMapShopPrefab : public Component
{
public:
    s_UserMarketMapShopData mapShopData;
    int mapShopArrayIndex = 0; // 0: the player's own

    void SetMarketMapShopPrefab(const s_UserMarketMapShopData&, int position, bool speaks);
    void ChangeShopPrefab(int look);
    void ChangeCharPrefab(int clerk);
    void ChangeWareImg(const std::vector<s_MarketMapWareData>&); // shows the dearest
    void ShowMent(bool shown);
    void EnableGoldBalloon(bool shown);

    void OnClick();
    void ShopManagerLink(); // of the player's own: to its looks and clerks

    static void describe(Class<MarketMapShopPrefab>);

private:
    Sequence ShopPrefabCoroutine(bool speaks);
    void ShowOwner();

    Ref<Object> shopParent, charParent, soldoutSprite, levelObj, mySign, balloonType1, balloonType2;
    Ref<TextureView> itemTexture;
    Ref<Label> mentLabel, nameLabel, levelLabel;
};

} // namespace quillhaven
