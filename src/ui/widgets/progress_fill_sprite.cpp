/*
 * Adds up the time since the start, turns it into a fill amount, and switches itself off at the
 * end. PlayForward switches it on again.
 */
#include "ui/widgets/progress_fill_sprite.h"

#include "engine/world.h"

namespace quillhaven
{

const LayoutClasses progressFillSpriteClass{classOf<ProgressFillSprite>};

void ProgressFillSprite::describe(Class<ProgressFillSprite> c)
{
    using T = ProgressFillSprite;
    c.fields<&T::curUISprite, &T::origFillValue, &T::endSecond, &T::Dir, &T::IsPlay>();
}

void ProgressFillSprite::Init()
{
    curUISprite->fillAmount = 0;
    fillTotal = 0;
    origFillValue = endSecond = 1;
    Dir = false;
    IsPlay = true;
}

void ProgressFillSprite::ResetToBeginning()
{
    fillTotal = 0;
    curUISprite->fillAmount = origFillValue;
    IsPlay = false;
}

void ProgressFillSprite::PlayForward()
{
    setEnabled(true);
    fillTotal = 0;
    IsPlay = true;
}

void ProgressFillSprite::on_update()
{
    if (!IsPlay)
        return;
    fillTotal += float(Time::frame);
    // An endSecond of 0 or less ends at once and is never divided by.
    const float way = endSecond > 0 ? std::min(fillTotal / endSecond, 1.f) : 1;
    const float end = Dir ? 1 : 0;
    curUISprite->fillAmount = Dir ? way : std::max(origFillValue - way, 0.f);
    // The bounds above give exactly 1 or 0, so the floats may be compared.
    if (curUISprite->fillAmount != end)
        return;
    IsPlay = false;
    setEnabled(false);
}

} // namespace quillhaven
