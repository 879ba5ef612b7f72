// The materials around a stage: those that it takes, and those that the continent's shop sells.
#pragma once

#include "core/game.h"
#include "data/constants.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class CtntUseRewardItem : public Component
{
public:
    int useMtrlIndex = 0;

    void StartCtntUseRewardItem(int mtrlIndex);
    void ResetCtntUseRewardItem(bool quietly); // else it pops

    static void describe(Class<CtntUseRewardItem>);

private:
    Ref<TextureView> mtrlImg;
    Ref<Label> mtrlAmount;
};

// A tap opens the shop.
class CtntUseItemSet : public Component
{
public:
    int mtrlIndex = 0;

    void StartCtntUseItemSet(const s_ContShopData&);
    void CtntMtrlAmountReset();
    void CtntMtrlAmountResetAc(); // with a pop

    void on_create() override;

    static void describe(Class<CtntUseItemSet>);

private:
    void ItemClick();

    Ref<TextureView> mtrlImg;
    Ref<Label> mtrlAmount;
};

} // namespace quillhaven
