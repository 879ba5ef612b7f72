/*
 * Moves the market button between its place on the HUD and one further right, and changes its
 * picture after a sale. It starts out hidden; SocialMarketAlram only swaps the sprites, and
 * ShowSocialMarketBtn does the moving.
 */
#include "social/market/main_ui_social_market.h"

#include "engine/ui/tween.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr vec3 shownAt{871, -324, 0}, hiddenAt{1100, -324, 0}; // over "Build", where nothing else ever stands

} // namespace

const LayoutClasses mainUiSocialMarketClass{classOf<MainUiSocialMarket>};

void MainUiSocialMarket::describe(Class<MainUiSocialMarket> c)
{
    c.fields<&MainUiSocialMarket::emoSprite, &MainUiSocialMarket::sellSprite>();
    c.click("socialMarketBtn", &MainUiSocialMarket::SocialMarketClick).lesson();
}

void MainUiSocialMarket::on_create()
{
    object().setPosition(hiddenAt);
}

void MainUiSocialMarket::SocialMarketClick()
{
    constexpr int theMarket = 1;
    PlayClick();
    SocialMarketManager::Instance()->OpenMarketMap(theMarket, OpenMarketAndMyShop);
    // Leaves on the click, without waiting for the manager's closing delay to run out.
    ShowSocialMarketBtn(false);
}

void MainUiSocialMarket::ShowSocialMarketBtn(bool shown)
{
    const vec3 place = shown ? shownAt : hiddenAt;
    // Only an active button slides; an inactive one is set down at once, so it already stands
    // right when it appears.
    if (object().active())
        PositionTween::begin(object(), 0.3, place);
    else
        object().setPosition(place);
}

void MainUiSocialMarket::SocialMarketAlram(const s_UserMarketMapSellAlramData&)
{
    constexpr int coins = 128;
    HVSoundManager::Instance()->StartSound(coins);
    emoSprite->setActive(false);
    sellSprite->setActive(true);
}

} // namespace quillhaven
