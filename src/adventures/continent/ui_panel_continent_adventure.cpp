#include "adventures/continent/ui_panel_continent_adventure.h"

#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ui_panel_adventure_map.h"
#include "adventures/continent/ui_panel_adventure_store.h"
#include "core/analytics.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "guild/chat/ui_chat.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "rewards/reward_item_ui_event.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelContinentAdventure> continentAdventureScreen{e_UiPanel_ContinentAdventure,
                                                                     "UIPanelAdventureStage"};

namespace
{

bool IsMoney(e_RewardType kind)
{
    return kind == e_RewardType::Gold || kind == e_RewardType::Cash || kind == e_RewardType::Exp;
}

} // namespace

void UIPanelContinentAdventure::describe(Class<UIPanelContinentAdventure> c)
{
    using T = UIPanelContinentAdventure;
    c.fields<&T::caGame, &T::useItemGroup, &T::caMtrlItemGroup, &T::stageName>();
    c.fields<&T::successObj, &T::npcRank, &T::stageTitle, &T::rewardLabel, &T::rewardName, &T::rewardAmount,
             &T::rewardIcon>();
    c.method<&T::TutorialFingerOnTile>();
    c.click("clearBtn", &T::ClearBtnClick).click("guideBtn", &T::GuideBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelContinentAdventure::StartUI(const s_ContStageData& stage)
{
    stageIndex = stage.stageIndex;
    clearReward = {};
    successObj->setActive(false);
    stageName->text = stage.stageName;
    stageTitle->text = stage.stageTitle;
    FadeTownHud(0);
    HideTownHud();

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

OrderedJson UIPanelContinentAdventure::StageValues() const
{
    OrderedJson values = UserValues();
    values["User_Current_Exp"] = UserDataManager::Instance()->GetExp();
    values["CTNT_World"] = ctntTotalData.worldIndex;
    values["CTNT_Stage"] = stageIndex;
    return values;
}

// --- The town's HUD: here only rewards fly

void UIPanelContinentAdventure::FadeTownHud(float alpha)
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->UiPanelAlpha(alpha, false);
    if (const auto chat = hud->chat ? hud->chat->object().get<Panel>() : nullptr)
        chat->alpha = alpha;
}

void UIPanelContinentAdventure::HideTownHud()
{
    HideHudBehind(object());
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

void UIPanelContinentAdventure::ItemBuyEnd(bool playBuy, int needCash)
{
    RefreshMtrlAmount();
    if (playBuy)
        caGame->ItemBuyEndAdvSet(needCash);
}

// Money flies to the HUD, a material to its cell here, if it has one.
void UIPanelContinentAdventure::RewardItemUiEvent(const s_RewardItemData& reward)
{
    const bool isMaterial = reward.reward_kind == e_RewardType::Mater;
    const auto used = std::ranges::find(useItemGroup, reward.reward_value, &CtntUseRewardItem::useMtrlIndex);
    const auto sold = std::ranges::find(caMtrlItemGroup, reward.reward_value, &CtntUseItemSet::mtrlIndex);
    Ref<Object> cell;
    if (isMaterial && used != useItemGroup.end() && (*used)->object().activeSelf())
        cell = (*used)->object();
    else if (isMaterial && sold != caMtrlItemGroup.end())
        cell = (*sold)->object();
    const vec3 end = cell ? cell->worldPosition() : GetBezierCurveEndWorldPosition(reward.reward_kind);
    if (IsHero(reward.reward_kind) || end == vec3(0))
        return;
    if (IsMoney(reward.reward_kind))
        return void(FlyReward(object(), reward, true, end));
    FlyMaterial(reward, object().worldPosition(), end, bool(cell));
}

void UIPanelContinentAdventure::FlyToShopCell(const s_RewardItemData& bought, vec3 from)
{
    const auto cell = std::ranges::find(caMtrlItemGroup, bought.reward_value, &CtntUseItemSet::mtrlIndex);
    FlyMaterial(bought, from, cell != caMtrlItemGroup.end() ? (*cell)->object().worldPosition() : vec3(0), true);
}

void UIPanelContinentAdventure::FlyMaterial(const s_RewardItemData& reward, vec3 from, vec3 to, bool isToCell)
{
    const auto icon = AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab);
    const auto flight = icon->get<quillhaven::RewardItemUiEvent>();
    flight->StartRewardItemUiEvent(from, to, reward, {.wareHideState = isToCell});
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

// --- The tutorial points at a tile

Ref<Object> UIPanelContinentAdventure::GetTutoObj(CtntAdvPoint place)
{
    const auto tile = caGame->TileAt({place.x - 1, place.y - 1});
    return tile ? Ref<Object>(tile->object()) : nullptr;
}

void UIPanelContinentAdventure::TutorialFingerOnTile(const std::string& place)
{
    const auto numbers = ParseStringToIntArray(place);
    const auto tile = numbers && numbers->size() == 2 ? GetTutoObj({numbers->front(), numbers->back()}) : nullptr;
    const auto finger = tile ? HVFingerManager::Instance()->TutorialFingerAniMotionClick() : nullptr;
    if (!finger)
        return;
    finger->get<Panel>()->depth = fingerDepth;
    finger->add<UIFollowTargetGapPosition>().target = tile;
}

// --- The end

void UIPanelContinentAdventure::StageClear(int reward)
{
    constexpr int fanfare = 32, caption = 1008, starDistance = 20;
    SendAllAnalyticsCustomEvent("ContEXplor_StageClear", StageValues());
    HVSoundManager::Instance()->StartSound(fanfare);

    clearReward = RewardOf(ContRewardDataList.find(reward));
    const bool isHero = IsHero(clearReward.reward_kind);
    rewardLabel->text = Text(caption);
    rewardName->text = IconNameByRewardDate(clearReward, false);
    IconTextureSetByRewardDate(rewardIcon, clearReward);
    GradeMarkReposition(*npcRank, isHero ? clearReward.reward_amount : 0, starDistance, 0);
    rewardAmount->object().setActive(!isHero);
    rewardAmount->text = CountText(clearReward.reward_amount);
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
    if (caGame->dragActionState || TutorialManager::Instance()->TutorialState())
        return;
    PlayClick();
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(page, 1);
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

void UIPanelContinentAdventure::Close()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
    OpenScreen<UIPanelAdventureMap>()->StartUI();
}

// Whichever way the player leaves a cleared stage, they take its reward along, also when all screens close at once.
void UIPanelContinentAdventure::on_hidden()
{
    constexpr int footsteps = 52;
    const auto sounds = HVSoundManager::Instance();
    if (!sounds) // the game ends
        return;
    sounds->StopEffectSound(footsteps);
    const s_RewardItemData reward = std::exchange(clearReward, {});
    if (reward.reward_kind != e_RewardType::None)
    {
        AddInvenItem(reward);
        RewardItemUiEvent(reward);
    }
    FadeTownHud(1);
}

} // namespace quillhaven
