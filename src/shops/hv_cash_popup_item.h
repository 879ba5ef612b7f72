// A material, or gold, that something costs, as popups show it: icon, name, and how much of it.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "user/records/materials.h"

namespace quillhaven
{

class HVCashPopupItem : public Component
{
public:
    static constexpr int gold = 9999; // stands for gold where a material's index would be

    void SetItem(const s_NeedItemData&);
    void MtrlCountLabelDefaltSet(const s_NeedItemData&);         // "x3"
    void MtrlCountLabelSet(const s_NeedItemData&, int64_t held); // "1/3", in red as long as that is too few
    void HideCount();

    static void describe(Class<HVCashPopupItem>);

private:
    void FitBadge(float textWidth);

    Ref<TextureView> itemTexture;
    Ref<Sprite> countBadge;
    Ref<Label> nameLabel, countLabel, heldLabel;
};

using NeededItems = std::vector<s_NeedItemData>;

// One for each, in place of those that were there.
std::vector<Ref<HVCashPopupItem>> FillItemGroup(const Ref<Object>& itemGroup, const NeededItems&);

// Side by side about the middle.
void ItemGroupReposition(const std::vector<Ref<HVCashPopupItem>>&, float distance, float pos_y);

} // namespace quillhaven
