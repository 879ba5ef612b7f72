// Pays with a coupon, of which it shows the player's number; hidden while there is none.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/ask_twice.h"
#include "user/records/small_records.h"

namespace quillhaven
{

class CouponButton : public AskTwice
{
public:
    eCouponItem coupon = eCouponItem::NONE;

    void Offer(eCouponItem);
    void on_update() override; // the last one may have been used elsewhere

    static void describe(Class<CouponButton>);

private:
    Ref<Sprite> image;
    Ref<Label> count;
    int held = 0;
};

} // namespace quillhaven
