#include "quests/level_up_icon.h"

#include "core/game_res_manager.h"

namespace quillhaven
{

void TouchUnitIconLV::describe(Class<TouchUnitIconLV> c)
{
    using T = TouchUnitIconLV;
    c.field("picture", &T::picture).field("newMark", &T::newMark).field("tip", &T::tip);
    c.field("tipName", &T::tipName).field("tipDesc", &T::tipDesc);
}

void TouchUnitIconLV::ChangeItem(const s_StructNameInfo& thing)
{
    const auto pictures = thing.str_type == 0 ? e_ResourceType::ICON_BUILD : e_ResourceType::ICON_ITEM;
    shown = thing;
    picture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(pictures, thing.str_tex_name);
    newMark->setActive(thing.str_new);
    tip->setActive(false);
}

void TouchUnitIconLV::on_press(bool pressed)
{
    constexpr float above = 150;
    tip->setActive(pressed);
    tip->setWorldPosition(object().toWorld({0, above, 0}));
    tipName->text = shown.str_name;
    tipDesc->text = shown.str_desc;
}

void TouchUnitIconLV::on_hidden()
{
    if (tip)
        tip->setActive(false);
}

} // namespace quillhaven
