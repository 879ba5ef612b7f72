// A reward that pops up where it was earned and flies to its counter on the HUD, or into the mailbox:
//
//     const auto icon = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, GameDataManager::fieldDropItemPrefab);
//     const auto flight = icon->get<FieldDropItemPrefab>();
//     flight->StartDropItemPrefab(bakery, reward);
//     flight->ItemBezierCurveSingleEndCallBack = ShowNewAmount;
#pragma once

#include <functional>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class FieldDropItemBezierScript;

class FieldDropItemPrefab : public Component
{
public:
    // Told when it takes off, when it has landed, and when the HUD has answered. None is told at once: set them after
    // the start.
    using ItemBezierCurve = std::function<void(const s_RewardItemData&)>;
    ItemBezierCurve ItemBezierCurveStartCallBack, ItemBezierCurveSingleEndCallBack, ItemBezierCurveAllEndCallBack;

    bool fieldDropItemDelay = false; // it waits before it takes off

    // `uiTarget`: it starts from a widget, else from a thing in the town. No end means the reward's own counter.
    void StartDropItemPrefab(const Ref<Object>& startTarget, const s_RewardItemData&, bool uiTarget = false,
                             vec3 endPos = vec3(0));
    void StartDropItemPrefabEndPosition(const Ref<Object>& startTarget, const s_RewardItemData&, bool uiTarget,
                                        vec3 endPosition, bool textFloatingEnable, bool dailyBonus);
    // Later; from the unit if its start has gone by then.
    void StartDropItemPrefabWaitTime(Ref<Object> startTarget, const s_RewardItemData&, double waitSecond, bool uiTarget,
                                     Ref<Object> fUnit);

    void on_destroy() override;

    static void describe(Class<FieldDropItemPrefab>);

private:
    struct Route
    {
        bool fromUI;
        vec3 end;
        bool showsText;
    };

    Sequence DropItemPrefabWait(Ref<Object> startTarget, s_RewardItemData, double waitSecond, bool uiTarget,
                                Ref<Object> fUnit);
    Sequence MoveStart(Route);
    void FloatText(const Route&);
    void Launch(Object& flying, const Route&);
    Object& MakeDropModel();

    void BezierCurveStart();
    void BezierCurveSingleEnd();
    void BezierCurveAllEnd();
    void TellHud();

    Ref<TextureView> itemTexture;
    Ref<Label> itemLabel;
    Ref<Object> itemObjParent; // flies
    Ref<Object> dupObj;        // marks the start, whatever becomes of it
    s_RewardItemData rewardItemData;
    bool dailyBonusReward = false, isEndPostBox = false;
};

} // namespace quillhaven
