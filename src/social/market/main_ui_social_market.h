// Slides onto the HUD when something was sold, and leads to the player's stall.
#pragma once

#include "engine/classes.h"
#include "engine/ui/sprite.h"
#include "social/market/market_records.h"

namespace quillhaven
{

class MainUiSocialMarket : public Component
{
public:
    void SocialMarketClick();
    void ShowSocialMarketBtn(bool shown);
    void SocialMarketAlram(const s_UserMarketMapSellAlramData&);

    void on_create() override;

    static void describe(Class<MainUiSocialMarket>);

private:
    Ref<Object> emoSprite, sellSprite;
};

} // namespace quillhaven
