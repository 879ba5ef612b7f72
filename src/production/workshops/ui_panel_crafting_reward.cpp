#include "production/workshops/ui_panel_crafting_reward.h"

#include "core/lessons.h"
#include "engine/text.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "rewards/reward_item_ui_event.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

void PlayCraftAni(unit_model_script::State state)
{
    if (const auto model = PartOf<unit_model_script>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CRAFT)))
        model->Play(state);
}

} // namespace

const GameScreen<UIPanelCraftingReward> craftingRewardScreen{e_UiPanel_CraftingReward, "UIPanelCraftingReward"};

void UIPanelCraftingReward::describe(Class<UIPanelCraftingReward> c)
{
    using T = UIPanelCraftingReward;
    c.fields<&T::rewardGroup, &T::bottomGroup, &T::itemName, &T::itemCount, &T::itemTexture>();
    c.click("blockObj", &T::BlockObjClick);
}

void UIPanelCraftingReward::StartUIPanelCraftingReward(const CraftingWork& begun, PendingAnswer agreement)
{
    work = begun;
    if (const auto workbench = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CRAFT))
        FieldCamMoveToTarget(workbench->cur_Prefab);
    rewardGroup->setActive(false);
    bottomGroup->setActive(false);
    itemName->text = work.material.name;
    itemCount->text = CountText(work.Pieces());
    IconTextureSetByRewardDate(itemTexture, work.Result());
    start(Make(std::move(agreement)));
}

Sequence UIPanelCraftingReward::Make(PendingAnswer agreement)
{
    PlayCraftAni(unit_model_script::Working);
    co_await seconds(3);
    PlayCraftAni(unit_model_script::Idle);
    co_await agreement;
    HVSoundManager::Instance()->StartSound(48);
    rewardGroup->setActive(true);
    co_await seconds(1);
    bottomGroup->setActive(true);
    TutorialManager::Instance()->TutorialNextStep("CraftingMakeAction"_lesson);
}

void UIPanelCraftingReward::BlockObjClick()
{
    if (!bottomGroup->active())
        return;
    doGuided("CraftingMakeComplete"_lesson, [this] {
        const s_RewardItemData result = work.Result();
        AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab)
            ->get<RewardItemUiEvent>()
            ->StartRewardItemUiEvent(itemTexture, GetBezierCurveEndWorldPosition(result.reward_kind), result);
        ClosePanel();
    });
}

void UIPanelCraftingReward::ClosePanel()
{
    PlayClick();
    UiManager::Instance()->CloseUiPanelGameObj(object());
    UiManager::Instance()->ShowChat();
}

} // namespace quillhaven
