// One reward or price in a row: its icon, how much of it, and what it is while the icon is held.
#pragma once

#include "core/game.h"
#include "core/game_res_manager.h"
#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class HVItemInfoScript;

// A layout may leave out any of the widgets.
class UIItemInfoBase : public Component
{
public:
    int NOMAL_ICON_SIZE = 86, BUILDING_ICON_SIZE = 150, HERO_ICON_SIZE = 86, FIELDCHAR_ICON_SIZE = 86;

    Ref<TextureView> itemTexture;
    Ref<Sprite> itemSprite; // gold and cash, in place of the texture
    Ref<Label> itemLabel;

    virtual void SetItemInfo(const s_RewardItemData&, bool tooltip);

    void SetItemLabelText(int amount, bool show = true);
    void SetItemLabelText(const std::string& text, bool show = true);
    void SetItemLabelText(const std::string& format,
                          const std::vector<std::string>& values); // hidden if they don't fit
    void SetActiveItemLabel(bool);
    void SetItemTexture(e_ResourceType, const std::string& name);

    // None for a widget that is not there.
    Ref<Object> ItemTextureObj() const { return ObjectOf(itemTexture); }
    Ref<Object> ItemSpriteObj() const { return ObjectOf(itemSprite); }
    Ref<Object> ItemLabelObj() const { return ObjectOf(itemLabel); }
    Ref<TouchArea> TextureCollider(); // made at first use, as is the next
    Ref<HVItemInfoScript> TextureTooltipScript();

    static void describe(Class<UIItemInfoBase>);

private:
    static Ref<Object> ObjectOf(const Ref<Widget>& widget) { return widget ? &widget->object() : nullptr; }
    int IconSize(e_RewardType) const;
};

} // namespace quillhaven
