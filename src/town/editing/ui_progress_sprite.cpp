/*
 * Counts how long a touch lasts, in two rounds of a quarter of a second, and draws the running
 * round as the fill of a ring. On_Touch starts the first round with the ring transparent,
 * on_update leads from Touched to Held and on to Complete, and Off_Touch stops it all.
 */
#include "town/editing/ui_progress_sprite.h"

#include "core/lessons.h"
#include "engine/ui/sprite.h"
#include "town/editing/field_input_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr float stateSeconds = 0.25f;

bool HoldsMovable()
{
    // The null check comes first, since nothing may be held by the time the first round ends.
    const auto held = FieldInputManager::Instance()->selectObj.fieldUnitObject;
    return held && held->fieldUnit->_unit_DB().moving == 1;
}

} // namespace

const LayoutClasses progressSpriteClass{classOf<UIProgressSprite>};

void UIProgressSprite::Init()
{
    Off_Touch();
    if (const auto ring = object().get<Sprite>())
        ring->color.a = 0;
}

void UIProgressSprite::On_Touch()
{
    // Makes the ring transparent again, which Off_Touch alone does not, so a new touch starts
    // unseen.
    Init();
    workState = Touched;
}

void UIProgressSprite::Off_Touch()
{
    workState = Off;
    fillTotal = 0;
    Show(0);
}

void UIProgressSprite::on_update()
{
    const auto tutorial = TutorialManager::Instance();
    if (tutorial->TutorialState() && !tutorial->TutorialPassByValue("ActiveReposition"_lesson))
        return;
    // A crop being dragged ends the touch: Init sets the state to Off, and the next check returns.
    if (UiManager::Instance()->GetUIProductDragState())
        Init();
    if (workState != Touched && workState != Held)
        return;

    // After 0.1 s the ring is 0.4 full. At 0.25 s the time starts again from 0 and the state moves
    // on by one.
    fillTotal += float(Time::frame);
    if (fillTotal < stateSeconds)
        return Show(fillTotal / stateSeconds);
    fillTotal = 0;
    Show(0);
    if (++workState == Held && HoldsMovable())
        if (const auto ring = object().get<Sprite>())
            ring->color.a = 1;
}

void UIProgressSprite::Show(float fill)
{
    if (const auto ring = object().get<Sprite>())
        ring->fillAmount = fill;
}

} // namespace quillhaven
