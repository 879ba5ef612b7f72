#include "production/workshops/ui_panel_crafting_reward.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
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
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

s_RewardItemData ResultOf(const CraftingWork& work)
{
    return {.reward_kind = e_RewardType::Mater,
            .reward_value = work.material.material_index,
            .reward_amount = work.Pieces()};
}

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
    c.click("blockObj", &T::BlockObjClick).asksGuide();
}

void UIPanelCraftingReward::StartUIPanelCraftingReward(const CraftingWork& begun)
{
    work = begun;
    serverCallback = isHurried = false;
    if (const auto workbench = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CRAFT))
        FieldCamMoveToTarget(workbench->cur_Prefab);
    rewardGroup->setActive(false);
    bottomGroup->setActive(false);
    itemName->text = work.material.name;
    itemCount->text = CountText(work.Pieces());
    IconTextureSetByRewardDate(itemTexture, ResultOf(work));
    start(Make());
}

Sequence UIPanelCraftingReward::Make()
{
    constexpr double work = 3;
    const double end = Time::game + work;
    const auto isDone = [this, end] { return serverCallback && (isHurried || Time::game >= end); };
    PlayCraftAni(unit_model_script::Working);
    co_await until(isDone);
    PlayCraftAni(unit_model_script::Idle);
    HVSoundManager::Instance()->StartSound(48);
    rewardGroup->setActive(true);
    co_await seconds(1);
    bottomGroup->setActive(true);
    TutorialManager::Instance()->TutorialNextStep("CraftingMakeAction"_lesson);
}

void UIPanelCraftingReward::CraftingRewardServerCallback()
{
    const auto tutorial = TutorialManager::Instance();
    const auto user = UserDataManager::Instance();
    const int material = work.material.material_index;
    DeleteMaterialInven(work.Source(), work.SourceAmount());
    AddInvenItem(ResultOf(work));
    if (!tutorial->TutorialState())
        user->SpendGold(work.Gold());
    serverCallback = true;
    if (work.state != eCraftingState::CRAFTING)
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "크래프팅", material, 0, work.Gold());
    tutorial->TutorialNextStep("CraftingMakeBtnClick"_lesson);
    QuestManager::Instance()->QuestStateChange(eMissionKind::CRAFTING_COUNT, material, work.Pieces(), false, false);
}

void UIPanelCraftingReward::BlockObjClick()
{
    isHurried = true;
    if (!bottomGroup->active())
        return;
    doGuided("CraftingMakeComplete"_lesson, [this] {
        const s_RewardItemData result = ResultOf(work);
        AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab)
            ->get<RewardItemUiEvent>()
            ->StartRewardItemUiEvent(itemTexture, GetBezierCurveEndWorldPosition(result.reward_kind), result);
        ClosePanel();
    });
}

void UIPanelCraftingReward::ClosePanel()
{
    HVSoundManager::Instance()->StartSound(2);
    UiManager::Instance()->CloseUiPanelGameObj(object());
    UiManager::Instance()->ShowChat();
}

} // namespace quillhaven
