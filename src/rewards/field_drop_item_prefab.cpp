#include "rewards/field_drop_item_prefab.h"

#include <algorithm>

#include "data/resource_paths.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "events/season/season_event_manager.h"
#include "production/storehouse/ware_info.h"
#include "rewards/field_drop_item_bezier_script.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "rewards/text_hud.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

bool IsOneOf(e_RewardType kind, std::initializer_list<e_RewardType> kinds)
{
    return std::ranges::find(kinds, kind) != kinds.end();
}

bool FliesAsModel(e_RewardType kind)
{
    return IsOneOf(kind, {Gold, Exp, SocialPoint});
}

bool CountsPeople(e_RewardType kind) // whose gain is read before it flies
{
    return IsOneOf(kind, {MaxPop, Pop, HappyPoint});
}

bool ShowsAmount(e_RewardType kind)
{
    return !IsOneOf(kind, {Heart, SeasonEventItem, SeasonEventRankPoint});
}

std::string SignedAmount(int amount)
{
    return (amount < 0 ? "" : "+") + toText(amount);
}

std::string FloatingAmount(const s_RewardItemData& reward)
{
    constexpr int bonus = 1;
    const std::string amount = toText(reward.reward_amount);
    if (FliesAsModel(reward.reward_kind))
        return reward.rewardColor == bonus ? "[00CACAFF]" + amount + "[-]" : amount;
    if (reward.reward_kind == HappyPoint)
        return SignedAmount(reward.reward_amount);
    return IsOneOf(reward.reward_kind, {Stamina, MaxPop, Pop, Heart, AnimalDungeonKey}) ? amount : "";
}

std::string AmountBelowIcon(const s_RewardItemData& reward)
{
    if (reward.reward_kind == HappyPoint)
        return SignedAmount(reward.reward_amount);
    return reward.reward_amount >= 1 ? toText(reward.reward_amount) : "";
}

const char* ModelOf(e_RewardType kind)
{
    return kind == Gold ? "FieldDropGold" : kind == Exp ? "FieldDropExp" : "FieldDropSP";
}

// The tickets of a mini-game have a place of their own.
bool GoesIntoStorehouse(const s_RewardItemData& reward)
{
    const auto season = SeasonEventManager::Instance();
    const bool isTicket = season->IsActiveMiniGame() && reward.reward_value == season->CurrentMiniGameData.ticket_index;
    return reward.reward_kind == Mater && !isTicket;
}

void Pulse(e_RewardType kind)
{
    const auto counter = HudCounter(kind);
    if (!counter)
        return;
    counter->setScale(vec3(1.3f));
    ScaleTween::begin(*counter, 0.5, vec3(1));
}

} // namespace

const LayoutClasses fieldDropItemClass{classOf<FieldDropItemPrefab>};

void FieldDropItemPrefab::describe(Class<FieldDropItemPrefab> c)
{
    c.fields<&FieldDropItemPrefab::itemObjParent, &FieldDropItemPrefab::itemTexture, &FieldDropItemPrefab::itemLabel>();
}

void FieldDropItemPrefab::StartDropItemPrefab(const Ref<Object>& startTarget, const s_RewardItemData& reward,
                                              bool uiTarget, vec3 endPos)
{
    StartDropItemPrefabEndPosition(startTarget, reward, uiTarget, endPos, true, false);
}

void FieldDropItemPrefab::StartDropItemPrefabWaitTime(Ref<Object> startTarget, const s_RewardItemData& reward,
                                                      double waitSecond, bool uiTarget, Ref<Object> fUnit)
{
    itemObjParent->setActive(false);
    start(DropItemPrefabWait(startTarget, reward, waitSecond, uiTarget, fUnit));
}

Sequence FieldDropItemPrefab::DropItemPrefabWait(Ref<Object> startTarget, s_RewardItemData reward, double waitSecond,
                                                 bool uiTarget, Ref<Object> fUnit)
{
    co_await seconds(waitSecond);
    itemObjParent->setActive(true);
    StartDropItemPrefab(startTarget ? startTarget : fUnit, reward, startTarget && uiTarget);
}

void FieldDropItemPrefab::StartDropItemPrefabEndPosition(const Ref<Object>& startTarget, const s_RewardItemData& reward,
                                                         bool uiTarget, vec3 endPosition, bool textFloatingEnable,
                                                         bool dailyBonus)
{
    if (!startTarget)
        return object().destroy();
    const auto mailbox = UiManager::Instance()->GetUiMainScript()->mailboxGObj;
    isEndPostBox = mailbox && endPosition == mailbox->worldPosition();
    dailyBonusReward = dailyBonus;
    rewardItemData = reward;
    dupObj = world().create("DropStart");
    dupObj->layer = startTarget->layer;
    dupObj->setWorldPosition(startTarget->worldPosition());

    itemTexture->object().setActive(false);
    itemLabel->object().setActive(false);
    if (!FliesAsModel(reward.reward_kind))
    {
        IconTextureSetByRewardDate(itemTexture, reward);
        if (reward.reward_kind == Building)
            itemTexture->width = itemTexture->height = 250;
        itemLabel->text = AmountBelowIcon(reward);
    }
    start(MoveStart({uiTarget, endPosition, textFloatingEnable}));
}

Sequence FieldDropItemPrefab::MoveStart(Route route)
{
    const e_RewardType kind = rewardItemData.reward_kind;
    do
        co_await seconds(0.1);
    while (fieldDropItemDelay);

    if (FliesAsModel(kind))
    {
        if (route.showsText)
        {
            FloatText(route);
            co_await seconds(0.3);
        }
        Launch(MakeDropModel(), route);
        co_return;
    }
    if (CountsPeople(kind))
    {
        FloatText(route);
        co_await seconds(1);
    }
    itemTexture->object().setActive(true);
    itemLabel->object().setActive(ShowsAmount(kind));
    Launch(*itemObjParent, route);
}

void FieldDropItemPrefab::FloatText(const Route& route)
{
    if (!route.fromUI)
        dupObj->setPosition(dupObj->position() - vec3(0, 1, 0)); // at the building's foot
    UiHudTextFieldDrop(dupObj, rewardItemData.reward_kind, FloatingAmount(rewardItemData), route.fromUI,
                       rewardItemData.rewardColor);
}

Object& FieldDropItemPrefab::MakeDropModel()
{
    const e_RewardType kind = rewardItemData.reward_kind;
    Object& model = *addChild(itemObjParent, ResourcePaths::uiPrefabUrl + ModelOf(kind));
    model.setScale(vec3(kind == Gold ? 1.5f : 1.8f));
    ScaleTween::begin(model, 1, vec3(0.5f));
    return model;
}

void FieldDropItemPrefab::Launch(Object& flying, const Route& route)
{
    const Ref<Object> launched = flying;
    auto& mover = flying.add<FieldDropItemBezierScript>();
    mover.BezierCurveStart = [this] { BezierCurveStart(); };
    mover.BezierCurveEnd = [this] {
        BezierCurveSingleEnd();
        BezierCurveAllEnd();
    };
    const e_RewardType kind = rewardItemData.reward_kind;
    if (route.fromUI)
        mover.StartFieldDropItemBezierScript(dupObj->worldPosition(), kind, route.end, dailyBonusReward);
    else
        mover.StartFieldDropItemBezierScript(dupObj, kind, route.end, dailyBonusReward);
    if (!launched)
        object().destroy(); // nobody could see it
}

void FieldDropItemPrefab::BezierCurveStart()
{
    if (!dailyBonusReward && GoesIntoStorehouse(rewardItemData))
        UiManager::Instance()->GetWareInfo()->WareInfoShow();
    if (ItemBezierCurveStartCallBack)
        ItemBezierCurveStartCallBack(rewardItemData);
}

void FieldDropItemPrefab::BezierCurveSingleEnd()
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    if ((dailyBonusReward || isEndPostBox) && hud->postNewTag)
        hud->postNewTag->setActive(true);
    if (isEndPostBox)
        HVSoundManager::Instance()->StartSound(72);
    else if (!dailyBonusReward)
        TellHud();
    if (ItemBezierCurveSingleEndCallBack)
        ItemBezierCurveSingleEndCallBack(rewardItemData);
}

void FieldDropItemPrefab::TellHud()
{
    const auto sounds = HVSoundManager::Instance();
    const auto hud = UiManager::Instance()->GetUiMainScript();
    const e_RewardType kind = rewardItemData.reward_kind;
    switch (kind)
    {
    case Gold:
        return sounds->StartSound(81);
    case Cash:
        return sounds->StartSound(126);
    case Summon:
        if (hud->postNewTag)
            hud->postNewTag->setActive(true);
        [[fallthrough]];
    case Exp:
    case SocialPoint:
        return sounds->StartSound(125);
    case Building:
        return hud->BuildTweenAction();
    case CastellanCostume:
        return hud->LabelEffUpdate(kind);
    case MaxPop:
    case Pop:
    case HappyPoint:
        return Pulse(kind);
    default:
        return;
    }
}

void FieldDropItemPrefab::BezierCurveAllEnd()
{
    const auto screens = UiManager::Instance();
    const e_RewardType kind = rewardItemData.reward_kind;
    if (!dailyBonusReward && GoesIntoStorehouse(rewardItemData))
        screens->GetWareInfo()->WareInsertItem();
    if (!dailyBonusReward && IsOneOf(kind, {Gold, Cash, Exp, SocialPoint, Stamina}))
        screens->GetUiMainScript()->LabelEffUpdate(kind);
    if (ItemBezierCurveAllEndCallBack)
        ItemBezierCurveAllEndCallBack(rewardItemData);
    object().destroy();
}

void FieldDropItemPrefab::on_destroy()
{
    if (dupObj)
        dupObj->destroy();
}

} // namespace quillhaven
