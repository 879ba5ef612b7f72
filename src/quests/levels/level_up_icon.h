// Something that a level opens, on the popup that celebrates it. Held, it tells what that is.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "quests/levels/new_contents.h"

namespace quillhaven
{

class TouchStructTip : public Component
{
public:
    void ShowTip(const std::string& name, const std::string& description);

    static void describe(Class<TouchStructTip>);

private:
    Ref<Label> str_name, str_desc; // either may be missing
};

class TouchUnitIconLV : public Touchable
{
public:
    void ChangeItem(const s_StructNameInfo&);

    void on_press(bool) override;
    void on_hidden() override;

    static void describe(Class<TouchUnitIconLV>);

private:
    Ref<TextureView> picture;
    Ref<Label> nameLabel;
    Ref<Object> newMark;
    Ref<TouchStructTip> PopupInfo; // one for all icons
    s_StructNameInfo shown;
};

} // namespace quillhaven
