// One gift of several: what it is, how much of it and, where there is one for each day, whether its day has come.
#pragma once

#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class GiftCard : public Component
{
public:
    void ShowGift(const s_RewardItemData&);
    void ShowDay(int day, int today, bool isGivenNow); // today's own is stamped once it was given

    static void describe(Class<GiftCard>);

private:
    Sequence Stamp();

    Ref<TextureView> itemTexture;
    Ref<Label> amountLabel, dayLabel;
    Ref<Object> todayObj, takenObj;
};

std::string GiftAmount(const s_RewardItemData&); // money as it is, things as "x2"

} // namespace quillhaven
