#include "adventures/continent/ui_panel_continent_adventure.h"

#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ui_panel_adventure_map.h"
#include "adventures/continent/ui_panel_adventure_store.h"
#include "core/analytics.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "rewards/reward_item_ui_event.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIPanelContinentAdventure> continentAdventureScreen{e_UiPanel_ContinentAdventure,
                                                                     "UIPanelAdventureStage"};

void UIPanelContinentAdventure::describe(Class<UIPanelContinentAdventure> c)
{
    using T = UIPanelContinentAdventure;
    c.fields<&T::caGame, &T::useItemGroup, &T::caMtrlItemGroup, &T::stageName>();
    c.fields<&T::successObj, &T::npcRank, &T::stageTitle, &T::rewardLabel, &T::rewardName, &T::rewardAmount,
             &T::rewardIcon>();
    c.click("clearBtn", &T::ClearBtnClick).click("guideBtn", &T::GuideBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelContinentAdventure::StartUI(const s_ContStageData& stage)
{
    stageIndex = stage.stageIndex;
    clearReward = {};
    successObj->setActive(false);
    stageName->text = stage.stageName;
    stageTitle->text = stage.stageTitle;
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    UiHudActive(false);
    for (const auto shown : {e_FieldBalloonGroup::FieldItemDropHUD, e_FieldBalloonGroup::RewarItemEventDropHUD})
        UiHudActive(true, GetHudGroupName(shown));

    const std::vector<int> used(stage.stageUseItem.begin(), stage.stageUseItem.end());
    for (size_t i = 0; i < useItemGroup.size(); ++i)
    {
        useItemGroup[i]->object().setActive(i < used.size());
        if (i < used.size())
            useItemGroup[i]->StartCtntUseRewardItem(used[i]);
    }
    auto cell = caMtrlItemGroup.begin();
    for (const auto& [material, offers] : GameDataManager::Instance()->contShopDataDic)
        if (cell != caMtrlItemGroup.end())
            (*cell++)->StartCtntUseItemSet(offers);
    GetContLocData(stage.stageLocIndex);
    caGame->StartContinentAdventure(stage);
}

// --- Materials

void UIPanelContinentAdventure::RefreshMtrlAmount()
{
    for (const auto& cell : useItemGroup)
        cell->ResetCtntUseRewardItem(true);
    for (const auto& cell : caMtrlItemGroup)
        cell->CtntMtrlAmountReset();
}

void UIPanelContinentAdventure::ItemClick(const CtntUseItemSet& cell)
{
    if (TutorialManager::Instance()->TutorialState() || caGame->dragActionState)
        return;
    PlayClick();
    OpenScreen<UIPanelAdventureStore>()->StartUI(GameDataManager::Instance()->contShopDataDic.at(cell.mtrlIndex),
                                                 false);
}

void UIPanelContinentAdventure::ItemBuyEnd(bool playBuy)
{
    RefreshMtrlAmount();
    if (playBuy)
        caGame->ItemBuyEndAdvSet();
}

// To the cell of such a material, else to the HUD.
void UIPanelContinentAdventure::RewardItemUiEvent(const s_RewardItemData& reward)
{
    const bool isMaterial = reward.reward_kind == e_RewardType::Mater;
    const auto used = std::ranges::find(useItemGroup, reward.reward_value, &CtntUseRewardItem::useMtrlIndex);
    const auto sold = std::ranges::find(caMtrlItemGroup, reward.reward_value, &CtntUseItemSet::mtrlIndex);
    Ref<Object> cell;
    if (isMaterial && used != useItemGroup.end() && (*used)->object().active())
        cell = (*used)->object();
    else if (isMaterial && sold != caMtrlItemGroup.end())
        cell = (*sold)->object();
    const vec3 end = cell ? cell->worldPosition() : GetBezierCurveEndWorldPosition(reward.reward_kind);
    if (IsHero(reward.reward_kind) || end == vec3(0))
        return;
    const auto icon = AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab);
    const auto flight = icon->get<quillhaven::RewardItemUiEvent>();
    flight->StartRewardItemUiEvent(object().worldPosition(), end, reward, {.wareHideState = bool(cell)});
    flight->ItemBezierCurveAllEndCallBack = [screen = Ref(this)](const s_RewardItemData& landed) {
        if (screen)
            screen->DropCurveSingleEnd(landed);
    };
}

void UIPanelContinentAdventure::DropCurveSingleEnd(const s_RewardItemData& reward)
{
    for (const auto& cell : useItemGroup)
        if (cell->useMtrlIndex == reward.reward_value)
            cell->ResetCtntUseRewardItem(false);
    for (const auto& cell : caMtrlItemGroup)
        if (cell->mtrlIndex == reward.reward_value)
            cell->CtntMtrlAmountResetAc();
}

// --- The end

void UIPanelContinentAdventure::StageClear()
{
    constexpr int fanfare = 32, caption = 1008, starDistance = 20;
    OrderedJson values = UserValues();
    values["CTNT_World"] = ctntTotalData.worldIndex;
    values["CTNT_Stage"] = stageIndex;
    SendAllAnalyticsCustomEvent("ContEXplor_StageClear", values);
    HVSoundManager::Instance()->StartSound(fanfare);

    clearReward = RewardOf(ContRewardDataList.find(ContStageDataDic.find(stageIndex).stageRewardIndex));
    const bool isHero = IsHero(clearReward.reward_kind);
    rewardLabel->text = Text(caption);
    rewardName->text = IconNameByRewardDate(clearReward, false);
    IconTextureSetByRewardDate(rewardIcon, clearReward);
    GradeMarkReposition(*npcRank, isHero ? clearReward.reward_amount : 0, starDistance, 0);
    rewardAmount->object().setActive(!isHero);
    rewardAmount->text = formatText("x{0}", clearReward.reward_amount);
    successObj->setActive(true);
    for (const auto& tween : successObj->getBelow<Tween>())
        tween->replay();
}

void UIPanelContinentAdventure::ClearBtnClick()
{
    PlayClick();
    Close();
}

void UIPanelContinentAdventure::GuideBtnClick()
{
    constexpr int page = 76;
    if (caGame->dragActionState)
        return;
    PlayClick();
    OpenGuide(page);
}

void UIPanelContinentAdventure::ExitBtnClick()
{
    if (!caGame->dragActionState)
        GuidedScreen::ExitBtnClick();
}

void UIPanelContinentAdventure::SystemCloseCall()
{
    if (!caGame->dragActionState)
        Close();
}

// Whichever way the player leaves a cleared stage, they take its reward along.
void UIPanelContinentAdventure::Close()
{
    constexpr int footsteps = 52;
    HVSoundManager::Instance()->StopEffectSound(footsteps);
    const s_RewardItemData reward = std::exchange(clearReward, {});
    if (reward.reward_kind != e_RewardType::None)
    {
        AddInvenItem(reward);
        RewardItemUiEvent(reward);
    }
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(1, false);
    UiHudActive(true);
    UiManager::Instance()->CloseUiPanelGameObj(object());
    OpenScreen<UIPanelAdventureMap>()->StartUI();
}

} // namespace quillhaven
