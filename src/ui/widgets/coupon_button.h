// Pays with a coupon, of which it shows the player's number; hidden while there is none. It asks once more: only the
// second press counts.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "user/records/small_records.h"

namespace quillhaven
{

class CouponButton : public Component
{
public:
    eCouponItem coupon = eCouponItem::NONE;

    void Offer(eCouponItem);
    bool Press(); // whether it counts
    void Disarm() { Arm(false); }

    static void describe(Class<CouponButton>);

private:
    void Arm(bool);

    Ref<Object> contents, confirm;
    Ref<Sprite> image;
    Ref<Label> count;
};

} // namespace quillhaven
