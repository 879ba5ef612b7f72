#include "adventures/board/ui_panel_animal_dungeon.h"

#include "adventures/animal_requests.h"
#include "adventures/animal_tables.h"
#include "adventures/board/animal_dungeon_stage_item.h"
#include "adventures/board/sliding_label.h"
#include "adventures/board/ui_panel_animal_dungeon_clicker_play.h"
#include "adventures/zoo/animal_widgets.h"
#include "core/lessons.h"
#include "data/resource_paths.h"
#include "engine/random.h"
#include "engine/text.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "guild/chat/socket_io_manager.h"
#include "production/storehouse/material_tables.h"
#include "quests/power_up_effect.h"
#include "rewards/dg_item_info_texture_script.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "services/ad_manager.h"
#include "services/ad_requests.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<AnimalManager> Hikers()
{
    return AnimalManager::Instance();
}

const s_AnimalDungeonServerData& Board()
{
    return Hikers()->userAnimalDungeonInfo;
}

// The fewer tiles are left, the likelier: with the last ones it is certain.
bool HidesLegend()
{
    const int legends = Hikers()->GetRestLegendaryCount();
    const int closed = int(Board().rewardList.size()) - int(Board().openStageList.size()) + 1; // with this one
    return legends > 0 && randomFloat(0, 1) * float(closed) <= float(legends);
}

} // namespace

const GameScreen<UIPanelAnimalDungeon> animalDungeonScreen{e_UiPanel_AnimalDungeon, "UIPanelAnimalDungeon"};

void UIPanelAnimalDungeon::describe(Class<UIPanelAnimalDungeon> c)
{
    using T = UIPanelAnimalDungeon;
    c.fields<&T::stageList, &T::testMode, &T::testAnimalIndex, &T::boardBack, &T::selectObj, &T::goldLabel,
             &T::cashLabel, &T::keyLabel, &T::timeLabel, &T::ticketTr, &T::helpBubble, &T::itemInfos>();
    c.fields<&T::keyBG, &T::keyBubble, &T::timeBG, &T::timeBubble>();
    c.field<&T::goldIcon>("gold/Icon").field<&T::cashIcon>("cash/Icon");
    c.fields<&T::adGroup, &T::adBubble, &T::legendFrame, &T::legendTexture, &T::legendLabel, &T::startGroup,
             &T::startBack, &T::startLine, &T::startTexture, &T::startLabel, &T::endGroup, &T::endLine>();
    c.click("adBtn", &T::AdBtnClick).click("guideBtn", &T::GuideBtnClick).click("exitBtn", &T::ExitBtnClick);
    c.click("gold", &T::GoldClick).click("cash", &T::CashClick).click("boardBack", &T::EndBGListener);
    c.click("helpBtn", &T::HelpListener).click("helpBubble", &T::AnimalBubbleListener);
}

void UIPanelAnimalDungeon::on_create()
{
    listenTo(*keyBG).onPress.push_back([this](Object&, bool pressed) { KeyBGListener(pressed); });
    listenTo(*timeBG).onPress.push_back([this](Object&, bool pressed) { TimeBGListener(pressed); });
}

// --- Opening

void UIPanelAnimalDungeon::StartUIPanelAnimalDungeonCallback(bool isFirst)
{
    constexpr int glade = 63020;
    for (const auto& hidden : {startGroup, endGroup, helpBubble, keyBubble, timeBubble, selectObj, adBubble})
        hidden->setActive(false);
    Show(SocketIOManager::Instance()->uiChat, false);
    HVSoundManager::Instance()->StartSound(glade);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    HideHudBehind(object());
    isPlayClicker = isPlayLabelAni = false;
    selectStageIndex = -1;
    SetStageObject(true);
    ShowMoneyOn(goldLabel, cashLabel);
    ShowInfos();
    SetLegendaryInfo(isFirst);
    KeyLabelUpdate();
    timeLabel->onEnd = {callOf(this, &UIPanelAnimalDungeon::AskForNewBoard)};
    timeLabel->CountTo(Board().refreshTime, IntSecondToTimeStringForLab);
    for (int tile = 0; const auto& item : stageList)
    {
        item->object().setActive(tile < int(Board().rewardList.size()));
        item->SetAnimalDungeonStageItem(tile++);
        item->buyStageCallback = [this](int bought) { BuyStageClickCallback(bought); };
        item->clickCallback = [this](int clicked) { StageClickCallback(clicked); };
        item->openCallback = [this](int opened, bool isCash) { StageOpenCallback(opened, isCash); };
    }
    restart(Co_Rustle, Rustle());
}

// What there is on a board.
void UIPanelAnimalDungeon::ShowInfos()
{
    constexpr int itemInfoIndex[] = {3000, 3001, 3002};
    for (size_t i = 0; i < std::min(itemInfos.size(), std::size(itemInfoIndex)); ++i)
    {
        if (!materialAllData.has(itemInfoIndex[i]))
            return;
        itemInfos[i]->SetItem(itemInfoIndex[i]);
    }
}

// Somebody sits in the bushes.
Sequence UIPanelAnimalDungeon::Rustle()
{
    constexpr float soonest = 2, latest = 5;
    while (true)
    {
        co_await seconds(randomFloat(soonest, latest));
        if (boardBack->active())
            anyOf(stageList)->Rustle();
    }
}

void UIPanelAnimalDungeon::SetStageObject(bool shown)
{
    boardBack->setActive(shown);
}

// --- The legend

void UIPanelAnimalDungeon::SetLegendaryInfo(bool isFirst)
{
    constexpr int treasure = 724, hidesHere = 1211;
    const auto& legends = Board().rewardLegendaryList;
    if (legends.empty())
        return legendFrame->setActive(false);
    const size_t next = std::min(Board().openStageLegendaryList.size(), legends.size() - 1);
    const s_AnimalData& animal = GetAnimalDataByAnimalIndex(legends[next].reward_animal);
    const int house = animal.animalFieldUnitIndex;
    const int rank = FieldUnitManager::Instance()->FieldUnitByIndex(house)
                         ? Hikers()->GetUserAnimalDataByFieldUnitIndex(house).animalRank
                         : 0;
    legendFrame->setActive(true);
    legendLabel->text = animal.animalDungeonName + " " + Text(treasure) + "!";
    startLabel->text = Text(hidesHere, animal.animalDungeonName);
    legendTexture->texture = startTexture->texture = AnimalPicture(animal, rank);
    legendTexture->object().setActive(!isFirst);
    legendTexture->object().setScale(vec3(1));
    if (isFirst)
        restart(Co_Label, PlayStartAni());
}

Sequence UIPanelAnimalDungeon::PlayStartAni()
{
    constexpr float speed = 4;
    isPlayLabelAni = true;
    startGroup->setActive(true);
    AlphaTween::begin(*startBack, 0, 1);
    co_await SlideIn(startLine);
    PowerUpWay way{.glow = startTexture->object(), .star = startGroup, .target = legendFrame, .speed = speed};
    restart(Co_Effect,
            PowerUpEffect(cur_EffectCtrl, way, callOf(this, &UIPanelAnimalDungeon::PlayStartEffectCallback)));
    AlphaTween::begin(*startBack, 0.5, 0);
    co_await SlideOut(startLine);
    co_await seconds(0.5);
    PlayStartEffectCallback(); // however far its star has come
    startGroup->setActive(false);
    isPlayLabelAni = false;
    TutorialManager::Instance()->TutorialNextStep("LegendAnimalWait"_lesson);
}

void UIPanelAnimalDungeon::PlayStartEffectCallback()
{
    if (legendTexture->object().active())
        return;
    legendTexture->object().setActive(true);
    legendTexture->object().get<ScaleTween>()->replay();
}

// --- Keys

void UIPanelAnimalDungeon::KeyLabelUpdate()
{
    keyLabel->text = CountText(Board().keyAmount);
    ShowAdGroup();
}

void UIPanelAnimalDungeon::ShowAdGroup()
{
    const bool isOffered =
        Board().adState && Board().keyAmount == 0 && Board().openAmount < int(Board().rewardList.size());
    adGroup->setActive(isOffered);
    adBubble->setActive(false);
    Co_BubbleAni.stop();
    if (isOffered)
        restart(Co_BubbleAni, CoBubbleAni());
}

Sequence UIPanelAnimalDungeon::CoBubbleAni()
{
    constexpr double fades = 0.3, stays = 5;
    adBubble->setActive(true);
    adBubble->get<AlphaTween>()->replay();
    co_await seconds(fades + stays);
    AlphaTween::begin(*adBubble, fades, 0);
    co_await seconds(fades);
    adBubble->setActive(false);
}

void UIPanelAnimalDungeon::AdBtnClick()
{
    if (isPlayClicker)
        return;
    PlayClick();
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::AnimalDungeon);
}

void UIPanelAnimalDungeon::AdBtnCallback()
{
    const auto takeKey = [] {
        Hikers()->UpdateAnimalDungeonKeyAmount(Board().keyAmount + 1);
        Hikers()->UpdateAnimalDungeonOpenAmount(Board().openAmount - 1);
        ShowKeysInTown();
    };
    Hikers()->UpdateAnimalDungeonAdStateByAdCallback();
    restart(Co_AdReward, CoAdReward(DBSend_AdReward(e_AdRewardType::AnimalDungeon).Then(takeKey)));
}

Sequence UIPanelAnimalDungeon::CoAdReward(PendingAnswer key)
{
    co_await key;
    ShowAdGroup();
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefabEndPosition(boardBack, {e_RewardType::AnimalDungeonKey, 0, 1}, true,
                                           ticketTr->worldPosition(), true, false);
    flight->ItemBezierCurveSingleEndCallBack = DropCurveSingleEnd;
    flight->ItemBezierCurveAllEndCallBack = callOf(this, &UIPanelAnimalDungeon::KeyLabelUpdate);
}

// --- A new board

Sequence UIPanelAnimalDungeon::WaitForNewBoard()
{
    const auto mayAsk = [this, end = Board().refreshTime] {
        return !isPlayClicker && !IsOpen(e_UiPanel_AnimalDungeonClickerPlay) && newBoard.MayLeave(end);
    };
    co_await until(mayAsk);
    co_await seconds(0.5);
    DBSend_GetUserAnimalDungeonInfo(1, true);
}

// --- Tiles

bool UIPanelAnimalDungeon::AreAllOpen() const
{
    return Board().openStageList.size() >= Board().rewardList.size();
}

void UIPanelAnimalDungeon::StageClickCallback(int tile)
{
    if (selectStageIndex >= 0)
        stageList[size_t(selectStageIndex)]->HideButtons();
    selectStageIndex = tile;
    selectObj->setActive(true);
    selectObj->setWorldPosition(stageList[size_t(tile)]->object().worldPosition());
}

void UIPanelAnimalDungeon::BuyStageClickCallback(int tile)
{
    if (isPlayClicker || AreAllOpen() || Board().openStageList.contains(tile))
        return;
    PlayClick();
    const bool isCash = Board().keyAmount == 0;
    const std::optional<int> price = CashForNextTile();
    if (isCash && !price)
        return;
    if (isCash && UserDataManager::Instance()->GetCash() < *price)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    isPlayClicker = true;
    stageList[size_t(tile)]->OpenStage(isCash);
}

void UIPanelAnimalDungeon::StageOpenCallback(int tile, bool isCash)
{
    constexpr int chime = 132;
    if (testMode == AnimalManager::HABITAT)
    {
        const s_AnimalData& animal = GetAnimalDataByAnimalIndex(testAnimalIndex);
        const s_RewardItemData food{e_RewardType::Mater, animal.animalMaterialIndex, 1};
        if (animal.animalIndex == 0)
            return DisableSelectObj();
        return PlayWithAnimal({food, testAnimalIndex}, tile, isCash, false, AnimalManager::HABITAT);
    }
    const bool isLegendary = HidesLegend();
    const auto found = Board().openStageLegendaryList.size();
    const s_AnimalDungeonReward hidden =
        isLegendary ? Board().rewardLegendaryList[found] : Board().rewardList[size_t(tile)];
    if (hidden.reward_animal != 0)
        return PlayWithAnimal(hidden, tile, isCash, isLegendary, AnimalManager::NONE);
    if (isLegendary)
        Hikers()->OpenAnimalDungeonStageLegendary(tile);
    DBSend_GetUserAnimalDungeonStageReward({tile, isCash, isLegendary ? int(found) : -1, -1})
        .Then(callOf(this, &UIPanelAnimalDungeon::KeyLabelUpdate));
    HVSoundManager::Instance()->StartSound(chime);
    selectObj->setActive(false);
    restart(Co_RewardAni, RewardAni(hidden.rewardInfo));
}

void UIPanelAnimalDungeon::PlayWithAnimal(const s_AnimalDungeonReward& hidden, int tile, bool isCash, bool isLegendary,
                                          AnimalManager::TestMode mode)
{
    constexpr int setsOut = 12;
    HVSoundManager::Instance()->StartSound(setsOut);
    SetStageObject(false);
    selectObj->setActive(false);
    const auto game = OpenScreen<UIPanelAnimalDungeonClickerPlay>();
    game->CloseCallback = callOf(this, &UIPanelAnimalDungeon::DisableSelectObj);
    game->StartAnimalDungeonClickerPlay(hidden, tile, isCash, isLegendary, mode);
}

Sequence UIPanelAnimalDungeon::RewardAni(s_RewardItemData reward)
{
    co_await seconds(0.5);
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    popup->StartAnimalDungeonReward(reward);
    popup->PanelCloseCallback = callOf(this, &UIPanelAnimalDungeon::DisableSelectObj);
}

void UIPanelAnimalDungeon::DisableSelectObj()
{
    isPlayClicker = false;
    selectObj->setActive(false);
}

Ref<Object> UIPanelAnimalDungeon::RewardUiItemEndPosition(e_RewardType kind) const
{
    return kind == e_RewardType::Cash ? cashIcon : kind == e_RewardType::Gold ? goldIcon : nullptr;
}

// --- Help

void UIPanelAnimalDungeon::HelpListener()
{
    if (!isPlayClicker)
        helpBubble->setActive(!helpBubble->active());
}

void UIPanelAnimalDungeon::AnimalBubbleListener()
{
    if (!isPlayClicker)
        helpBubble->setActive(false);
}

void UIPanelAnimalDungeon::KeyBGListener(bool pressed)
{
    keyBubble->setActive(pressed && !isPlayClicker);
}

void UIPanelAnimalDungeon::TimeBGListener(bool pressed)
{
    timeBubble->setActive(pressed && !isPlayClicker);
}

void UIPanelAnimalDungeon::GuideBtnClick()
{
    constexpr int page = 136;
    if (isPlayClicker)
        return;
    PlayClick();
    if (TutorialManager::Instance()->TutorialState())
        return;
    for (const auto& item : stageList)
        item->SetMaskObjState(false);
    const auto guide = OpenScreen<UITutorialExplain>();
    guide->StartUITutorialExplain(page, 0);
    guide->closeCallback = callOf(this, &UIPanelAnimalDungeon::ShowOpenTiles);
}

void UIPanelAnimalDungeon::ShowOpenTiles()
{
    for (const auto& item : stageList)
        item->SetMaskObjState(true);
}

void UIPanelAnimalDungeon::GoldClick()
{
    if (!isPlayClicker)
        OpenGoldStore();
}

void UIPanelAnimalDungeon::CashClick()
{
    if (!isPlayClicker)
        OpenCashStore();
}

void UIPanelAnimalDungeon::EndBGListener()
{
    if (AreAllOpen() && !isPlayLabelAni)
        restart(Co_Label, SayGoodbye());
}

Sequence UIPanelAnimalDungeon::SayGoodbye()
{
    isPlayLabelAni = true;
    endGroup->setActive(true);
    co_await SlideIn(endLine);
    co_await SlideOut(endLine);
    endGroup->setActive(false);
    isPlayLabelAni = false;
}

// --- Leaving

void UIPanelAnimalDungeon::ExitBtnClick()
{
    if (!isPlayClicker && !startGroup->active())
        GuidedScreen::ExitBtnClick();
}

void UIPanelAnimalDungeon::Close()
{
    constexpr int townMusic = 1;
    HVSoundManager::Instance()->StartSound(townMusic);
    Co_Effect.stop();
    UiManager::Instance()->CloseUiPanelGameObj(object());
    Show(SocketIOManager::Instance()->uiChat, true);
}

void UIPanelAnimalDungeon::on_hidden()
{
    StopShowingMoney();
}

} // namespace quillhaven
