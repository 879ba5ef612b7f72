/*
 * Shows an icon and a text over a building, then plays two tweens on them and removes the mark.
 * BuildBuffSet comes first and stops tweens still running, and BuildBuffStart sets them off.
 */
#include "buildings/build_buff.h"

#include "engine/ui/follow_target.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

const LayoutClasses buildBuffClass{classOf<BuildBuff>};

void BuildBuff::describe(Class<BuildBuff> c)
{
    c.fields<&BuildBuff::icon, &BuildBuff::label>();
    c.field<&BuildBuff::mTweenAlpha>("mark").field<&BuildBuff::mTweenPosition>("mark");
}

void BuildBuff::BuildBuffSet(const FieldUnit& unit, const std::string& newIcon, const std::string& text)
{
    ResetBuildBuff(); // it may be on its way out
    object().get<UIFollowTargetGapPosition>()->target = unit.cur_Prefab->child(size_t(0));
    icon->spriteName = newIcon;
    label->text = text;
}

void BuildBuff::BuildBuffStart()
{
    // The end of the alpha tween destroys the whole object, so it alone decides how long the mark
    // lives, whatever the position tween is doing.
    mTweenAlpha->onFinish = {callOf(this, &BuildBuff::BuildBuffEnd)};
    mTweenAlpha->replay();
    mTweenPosition->replay();
}

void BuildBuff::ResetBuildBuff()
{
    for (Tween* tween : {static_cast<Tween*>(mTweenAlpha.get()), static_cast<Tween*>(mTweenPosition.get())})
    {
        tween->resetToBeginning();
        tween->setEnabled(false);
    }
}

} // namespace quillhaven
