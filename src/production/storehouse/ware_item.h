// A good of the storehouse in a list: its picture and how many there are.
#pragma once

#include <functional>

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "user/records/materials.h"

namespace quillhaven
{

enum class e_PopWareType // who lists it
{
    None, // the storehouse itself
    SocialShop,
    GuildInven,
    GuiddTradeInven,
};

class WareItem : public Touchable
{
public:
    s_MaterialInven wareMtrlInven;
    std::function<void(WareItem&)> onChosen;

    void itemSet(const s_MaterialInven&, e_PopWareType);

    void on_click() override;

    static void describe(Class<WareItem>);

private:
    Ref<TextureView> itemSprite;
    Ref<Label> itemCount, mtrlBonus;
};

} // namespace quillhaven
