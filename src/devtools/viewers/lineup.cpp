/*
 * Plays one chosen clip on a whole row of characters. Each cs_InstanceChar makes the character its
 * object is named after and puts an AnimationChange on it. cs_text keeps no list of these but
 * searches below itself whenever a clip or the weapons change. coverFlowUnit works apart from
 * them, on the rows of the name list.
 */
#include "devtools/viewers/lineup.h"

#include <algorithm>
#include <cmath>

#include "core/game_res_manager.h"
#include "engine/animation/clip.h"
#include "engine/input.h"
#include "engine/ui/button.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"

namespace quillhaven
{

const DeveloperScreen<cs_text> lineup{"People in a row", "UIPanelLineup"};
const LayoutClasses lineupClasses{classOf<cs_InstanceChar>, classOf<coverFlowUnit>};

void cs_text::describe(Class<cs_text> c)
{
    using T = cs_text;
    c.fields<&T::aniList, &T::aniText>();
    c.click("weaponBtn", &T::WeaponHide).click("closeBtn", &T::ExitBtnClick);
}

void cs_text::on_start()
{
    if (const auto clips = findResource<Controller>("person"))
        for (const ClipSlot& slot : clips->slots)
            aniNames.push_back(slot.name);
    // A row's place is used as a place in aniNames, so the list has to show the names in this same
    // order.
    aniList->onChosen = [this](int place) { ActingAni(aniNames[size_t(place)]); };
    aniList->ShowNames(aniNames);
    // Comes after ShowNames, so that there are rows to find. Each row's present width becomes the
    // full width from which it narrows.
    for (const auto& name : aniList->object().getBelow<Button>(true))
        name->object().add<coverFlowUnit>().cellWidth = name->object().get<Sprite>()->width;
    ActingAni("Idle01");
}

void cs_text::ActingAni(const std::string& aniName)
{
    aniText->text = "Animation Name : " + aniName;
    for (const auto& model : object().getBelow<AnimationChange>())
        model->Test(aniName);
}

void cs_text::WeaponHide()
{
    // True means hidden. It starts false, in keeping with the HideWeapons(false) that each
    // character gets when it is made.
    weapon = !weapon;
    for (const auto& model : object().getBelow<AnimationChange>())
        model->HideWeapons(weapon);
}

void cs_InstanceChar::on_create()
{
    const auto look = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::CHARACTER, object().name);
    const auto model = instantiate(look, object());
    if (!model)
        return;
    model->setAngles({0, 180, 0});
    model->setLayers(object().layer);
    auto& touched = model->add<TouchArea>();
    // With a height of 1.5 around 0.75, the area reaches from 0 at the model's origin up to 1.5.
    touched.centre = {0, 0.75f};
    touched.size = {1, 1.5f};
    model->add<AnimationChange>().HideWeapons(false);
}

// --- One of them

void AnimationChange::Test(const std::string& aniName)
{
    PlayClip(object(), aniName);
}

void AnimationChange::HideWeapons(bool hidden)
{
    if (const auto hands = object().get<CharacterScript>())
        hands->EnableWeapon(!hidden);
}

void AnimationChange::on_press(bool pressed)
{
    // Pointer and angle are noted together, as on_update measures the whole drag from them.
    isRotating = pressed;
    preMousePos = input().pointer().x;
    startAngle = object().angles().y;
}

void AnimationChange::on_update()
{
    constexpr float quickness = 10;
    if (!isRotating)
        return;
    // Counted from where the press began and not from the last frame: a pointer 30 further right
    // means 30 degrees less than startAngle.
    const float target = startAngle - (input().pointer().x - preMousePos);
    // A frame of 0.02 s covers a fifth of the remaining angle. The limit of 1 keeps a frame longer
    // than 0.1 s from turning past the target.
    const float share = std::min(1.f, quickness * float(Time::frame));
    object().setAngles({0, std::lerp(object().angles().y, target, share), 0});
}

// --- The list

void coverFlowUnit::describe(Class<coverFlowUnit> c)
{
    c.fields<&coverFlowUnit::cellWidth, &coverFlowUnit::downScale>();
}

void coverFlowUnit::on_physics()
{
    const auto panel = panelOf(object());
    const auto cell = object().get<Sprite>();
    if (!panel || !cell)
        return;
    const float away = std::abs(windowOf(*panel, object()).centre().y);
    // With a cellWidth of 135 and a downScale of 0.1, a row 200 from the middle is 135 - 20 = 115
    // wide.
    cell->width = int(std::nearbyint(float(cellWidth) - away * downScale));
}

} // namespace quillhaven
