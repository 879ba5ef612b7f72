#include "town/people/hv_emoticon.h"

#include "engine/ui/follow_target.h"

namespace quillhaven
{

const LayoutClasses emoticonViewClass{classOf<HVEmoticon>};

void HVEmoticon::describe(Class<HVEmoticon> c)
{
    c.fields<&HVEmoticon::itemSprite, &HVEmoticon::aniBg>();
}

void HVEmoticon::StartHVEmoticon(const Ref<Object>& thinker, const std::string& itemName)
{
    object().get<UIFollowTargetGapPosition>()->target = thinker;
    itemSprite->spriteName = itemName;
    on_shown();
}

void HVEmoticon::on_shown()
{
    restart(thinking, EmoticonAni());
}

Sequence HVEmoticon::EmoticonAni()
{
    constexpr double apart = 1, rests = 4; // after the last one
    for (;;)
    {
        for (const auto& cloud : aniBg)
            cloud->setActive(false);
        co_await nextFrame();
        for (const auto& cloud : aniBg)
        {
            cloud->setActive(true);
            co_await seconds(apart);
        }
        co_await seconds(rests);
    }
}

} // namespace quillhaven
