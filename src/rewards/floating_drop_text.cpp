#include "rewards/floating_drop_text.h"

#include "engine/ui/tween.h"
#include "rewards/reward_icons.h"
#include "ui/widgets/widget_row_layout.h"

namespace quillhaven
{

const LayoutClasses floatingDropTextClass{classOf<FloatingDropText>};

void FloatingDropText::describe(Class<FloatingDropText> c)
{
    using T = FloatingDropText;
    c.fields<&T::itemTexture, &T::itemAmountLabel, &T::itemBounsLabel, &T::itemGroup>();
}

void FloatingDropText::StartFloatingDropText(e_RewardType rewardType, const std::string& text, int rewardColor)
{
    using enum e_RewardType;
    constexpr e_RewardType counted[] = {Gold, Exp, SocialPoint, MaxPop, Pop};
    if (std::ranges::find(counted, rewardType) == std::end(counted))
        return object().destroy();

    IconTextureSetByRewardDate(itemTexture, {.reward_kind = rewardType});
    itemBounsLabel->object().setActive(rewardColor == bonus);
    itemAmountLabel->text = text;
    itemGroup->SetChildCenterPosition(false);
    Object& row = itemGroup->object();
    row.setPosition({vec2(row.position()), -1000});
    object().setScale(vec3(0));
    start(Rise());
}

Sequence FloatingDropText::Rise()
{
    constexpr vec3 large(1.5f), normal(1), up(0, 80, 0);
    Object& row = itemGroup->object();
    ScaleTween::begin(object(), 0.1, large);
    co_await seconds(0.1);
    ScaleTween::begin(object(), 0.1, normal);
    PositionTween::begin(row, 0.6, row.position() + up);
    co_await seconds(0.3);
    AlphaTween::begin(row, 0.5, 0);
    co_await seconds(0.3);
    object().destroy();
}

} // namespace quillhaven
