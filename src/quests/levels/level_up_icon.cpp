#include "quests/levels/level_up_icon.h"

#include "core/game_res_manager.h"

namespace quillhaven
{

const LayoutClasses levelUpIconClasses{classOf<TouchStructTip>, classOf<TouchUnitIconLV>};

void TouchStructTip::describe(Class<TouchStructTip> c)
{
    c.fields<&TouchStructTip::str_name, &TouchStructTip::str_desc>();
}

void TouchStructTip::ShowTip(const std::string& name, const std::string& description)
{
    if (str_name)
        str_name->text = name;
    if (str_desc)
        str_desc->text = description;
}

void TouchUnitIconLV::describe(Class<TouchUnitIconLV> c)
{
    using T = TouchUnitIconLV;
    c.fields<&T::picture, &T::nameLabel, &T::newMark, &T::PopupInfo>();
}

void TouchUnitIconLV::ChangeItem(const s_StructNameInfo& thing)
{
    const auto pictures = thing.str_type == 0 ? e_ResourceType::ICON_BUILD : e_ResourceType::ICON_ITEM;
    shown = thing;
    picture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(pictures, thing.str_tex_name);
    nameLabel->text = thing.str_name;
    newMark->setActive(thing.str_new);
    PopupInfo->object().setActive(false);
}

void TouchUnitIconLV::on_press(bool pressed)
{
    constexpr float above = 160;
    PopupInfo->object().setActive(pressed);
    PopupInfo->object().setWorldPosition(object().toWorld({0, above, 0}));
    PopupInfo->ShowTip(shown.str_name, shown.str_desc);
}

void TouchUnitIconLV::on_hidden()
{
    if (PopupInfo)
        PopupInfo->object().setActive(false);
}

} // namespace quillhaven
