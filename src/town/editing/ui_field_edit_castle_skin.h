// Stands below the castle while it tries on a look that is for sale: what it costs, and for how long it can be worn.
#pragma once

#include "core/singletons.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldCastleSkinData_DB;
struct FieldUnit;

class UIFieldEditCastleSkin : public NamedManager<UIFieldEditCastleSkin>
{
public:
    static constexpr const char* objectName = "FieldEditUICastleSkin";
    static constexpr bool livesWithScene = true;

    void ActiveFieldEditCastleSkin(const FieldUnit& castle); // which wears it
    void HideFieldEditCastleSkin();

    static void describe(Class<UIFieldEditCastleSkin>);

private:
    void OkBtnClick(); // the player is asked once more
    void CancelBtnClick();

    Ref<Object> card;
    Ref<Label> titleLabel, periodLabel, priceLabel;
    Ref<Sprite> payTypeSprite;
    std::shared_ptr<const FieldCastleSkinData_DB> skin;
};

} // namespace quillhaven
