// Floats over a building and shows what waits there. A touch leads to it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class ItemBalloonUnit : public Touchable
{
public:
    void SetItemBalloon(const FieldUnitPtr&, const std::string& icon, const std::string& back = "common_icon_bubble");
    void SetFriendHelpIconBalloon(const FieldUnitPtr&, int64_t user, const std::string& photo);
    void SetAnimalIconBalloon(const FieldUnitPtr&); // what it would like to eat; goes by itself

    void RiseOverRoof(); // which its building's next level lifts

    void ClickItemBalloon();
    const std::string& icon() const { return itemBalloon->spriteName; }

    void on_shown() override;
    void on_click() override { ClickItemBalloon(); }

    static void describe(Class<ItemBalloonUnit>);

private:
    Sequence Wobble();
    Sequence CoAnimalItemBalloonAni();

    FieldUnitPtr mFieldUnit;
    bool isAnimal = false;
    Ref<Sprite> itemBalloonBack, itemBalloon;
    Ref<TextureView> friendHelpPhoto;
    Running moving;
};

} // namespace quillhaven
