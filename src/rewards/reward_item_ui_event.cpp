#include "rewards/reward_item_ui_event.h"

#include "engine/ui/tween.h"
#include "production/storehouse/ware_info.h"
#include "rewards/field_drop_item_bezier_script.h"
#include "rewards/reward_icons.h"
#include "ui/number_texts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const LayoutClasses rewardItemUiEventClass{classOf<RewardItemUiEvent>};

void RewardItemUiEvent::describe(Class<RewardItemUiEvent> c)
{
    c.fields<&RewardItemUiEvent::itemTexture, &RewardItemUiEvent::itemCount>();
}

void RewardItemUiEvent::StartRewardItemUiEvent(Ref<TextureView> picture, vec3 end, const s_RewardItemData& reward,
                                               bool dailyReward, bool showLabel)
{
    itemTexture->texture = picture->texture;
    itemTexture->width = picture->width;
    itemTexture->height = picture->height;
    itemCount->text = CountText(reward.reward_amount);
    Begin(picture->object().worldPosition(), end, reward, {.dailyReward = dailyReward});
    itemCount->object().setActive(showLabel);
}

void RewardItemUiEvent::StartRewardItemUiEvent(vec3 start, vec3 end, const s_RewardItemData& reward, RewardFlight how)
{
    IconTextureSetByRewardDate(itemTexture, reward);
    Begin(start, end, reward, how);
}

void RewardItemUiEvent::StartRewardItemUiEvent(vec3 start, vec3 end, Ref<TextureView> picture, RewardFlight how)
{
    itemTexture->texture = picture->texture;
    Begin(start, end, {}, how);
}

void RewardItemUiEvent::Begin(vec3 from, vec3 end, const s_RewardItemData& reward, RewardFlight how)
{
    itemCount->object().setActive(false);
    itemTexture->object().setWorldPosition(from);
    rewardItemData = reward;
    flight = how;
    start(Fly(from, end));
}

Sequence RewardItemUiEvent::Fly(vec3 from, vec3 end)
{
    constexpr float largest = 120;
    constexpr double shrinking = 0.2;

    co_await nextFrame();
    if (itemTexture->height > largest)
    {
        ScaleTween::begin(itemTexture->object(), shrinking, vec3(largest / float(itemTexture->height)));
        co_await seconds(shrinking);
    }
    auto& mover = itemTexture->object().add<FieldDropItemBezierScript>();
    mover.BezierCurveStart = [this] { Depart(); };
    mover.BezierCurveEnd = [this] { Arrive(); };
    mover.StartRewardItemUiBezierScript(from, end);
}

void RewardItemUiEvent::Depart()
{
    if (!flight.dailyReward && !flight.wareHideState && rewardItemData.reward_kind == e_RewardType::Mater)
        UiManager::Instance()->GetWareInfo()->WareInfoShow();
    if (ItemBezierCurveStartCallBack)
        ItemBezierCurveStartCallBack(rewardItemData);
}

void RewardItemUiEvent::Arrive()
{
    const e_RewardType kind = rewardItemData.reward_kind;
    if (!flight.dailyReward && (kind == e_RewardType::Gold || kind == e_RewardType::Exp))
        UiManager::Instance()->GetUiMainScript()->LabelEffUpdate(kind);
    if (!flight.dailyReward && kind == e_RewardType::Mater)
        UiManager::Instance()->GetWareInfo()->WareInsertItem();
    if (ItemBezierCurveAllEndCallBack)
        ItemBezierCurveAllEndCallBack(rewardItemData);
    object().destroy();
}

} // namespace quillhaven
