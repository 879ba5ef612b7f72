// Tells that wares of the player's shop were sold. A tap leads to the market.
#pragma once

#include "ui/widgets/sliding_toast.h"

namespace quillhaven
{

class ToastSocialMarket : public SlidingToast
{
public:
    void StartToastSocialMarket() { StartToast(); }
    void StopToastSocialMarket() { StopToast(); }
    void ToastSocialMarketClick();

    static void describe(Class<ToastSocialMarket>);
};

} // namespace quillhaven
