#include "dungeon/screens/board_panel.h"

#include <algorithm>

#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/board_gauges.h"
#include "dungeon/screens/ui_panel_dg_item_info.h"
#include "dungeon/screens/ui_panel_health_store.h"
#include "dungeon/stage/board_stages.h"
#include "dungeon/stage/hv_dg_stage_info_prefab.h"
#include "dungeon/stamina.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "guild/hv_guild_manager.h"
#include "shops/ui_cash_store.h"
#include "town/scenes/town_camera.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

Ref<BoardPanel> FindOpenBoard()
{
    for (const e_UiPanel screen : {e_UiPanel_DungeonBoard, e_UiPanel_DungeonBoardTypeThree,
                                   e_UiPanel_DungeonBoardTypeFour, e_UiPanel_DungeonBoardTypeMagic})
        if (const auto board = FindOpenScreen<BoardPanel>(screen))
            return board;
    return {};
}

void BoardPanel::describe(Class<BoardPanel> c)
{
    using T = BoardPanel;
    c.fields<&T::backTexture, &T::titleLabel, &T::goldLabel, &T::goldIcon, &T::cashLabel, &T::cashIcon, &T::healthObj,
             &T::healthLabel, &T::healthIcon, &T::HealthTimeLabel, &T::HealthTimeMaxLabel, &T::gBlessBtn,
             &T::gBlessLabel>();
    c.click("exitBtn", &T::ExitBtnClick).click("backObj", &T::BackObjClick);
    c.click("goldObj", &T::GoldStoreClick)
        .click("cashObj", &T::CashStoreClick)
        .click("healthObj", &T::HealthStoreClick);
    c.click("guideBtn", &T::GuideBtnClick).click("itemInfoBtn", &T::itemInfoBtnClick).lesson("ItemInfoBtnClick");
    c.click("gBlessBtn", &T::BlessBtnClick);
}

// It opens

void BoardPanel::on_shown()
{
    StaminaGauge& stamina = My<StaminaGauge>();
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    stamina.HealthGageLabelCallBack = callOf(this, &BoardPanel::HealthGageUpdate);
    stamina.HealthTimeLabelCallBack = [label = HealthTimeLabel](int seconds) {
        if (label)
            label->text = IntSecondToTimeString(seconds);
    };
    LabelUpdate();
}

void BoardPanel::on_hidden()
{
    StaminaGauge& stamina = My<StaminaGauge>();
    StopShowingMoney();
    stamina.HealthGageLabelCallBack = nullptr;
    stamina.HealthTimeLabelCallBack = nullptr;
    if (const auto sounds = HVSoundManager::Instance()) // or the game ends
        sounds->StopLoopSound();                        // an accident's
}

void BoardPanel::DungeonBoardPanelStartServer(int board)
{
    titleLabel->text.clear();
    backTexture->spriteName = dungeonBoardAllDataTable.find(board).dungeonBoardBackImage;
    gBlessBtn->setActive(false);
    DBSend_GetUserDungeonBoardData(board, true, false, true);
}

void BoardPanel::DungeonBoardPanelStart(int board)
{
    const s_DungeonBoardData& row = dungeonBoardAllDataTable.find(board);
    const bool isOther = std::exchange(nowBoardIndex, board) != board;
    HVSoundManager::Instance()->StartSound(kind.greeting);
    titleLabel->text = row.dungeonName;
    backTexture->spriteName = row.dungeonBoardBackImage;
    gBlessBtn->setActive(DungeonManager::Instance()->IsBlessed());
    gBlessLabel->text = formatText("-{0}%", HVGuildManager::Instance()->gGuildDonationPercent);
    UiGageCheck();
    ShowStages(isOther);
}

// Its stages

Ref<BoardStage> BoardPanel::MakeStage(const Ref<Object>& place, int slot)
{
    const auto stage = addChild(place, kind.stage)->get<BoardStage>();
    stage->StartHV_DGStagePrefab(nowBoardIndex, slot);
    return stagePrefabList.emplace_back(stage);
}

Ref<BoardStage> BoardPanel::StageOf(int slot) const
{
    const auto found = std::ranges::find_if(stagePrefabList, [=, this](const Ref<BoardStage>& stage) {
        return stage && stage->boardIndex == nowBoardIndex && stage->slotIndex == slot;
    });
    return found == stagePrefabList.end() ? nullptr : *found;
}

void BoardPanel::StageGroupAllUpdate()
{
    if (counts())
        restart(updates, UpdateOneByOne());
}

// Building a scene takes its time.
Sequence BoardPanel::UpdateOneByOne()
{
    const auto stages = stagePrefabList;
    for (const auto& stage : stages)
    {
        if (!stage || stage->boardIndex != nowBoardIndex)
            continue;
        stage->StageUpdate();
        co_await nextFrame();
    }
}

bool BoardPanel::StageTouched(StageObject& stage)
{
    HideToolTip(&stage);
    return true;
}

void BoardPanel::HideToolTip(const StageObject* touched)
{
    for (const auto& stage : stagePrefabList)
        if (stage && &*stage != touched)
            stage->infoPrefab->EnableCompleteGroup(false);
}

void BoardPanel::StartStageMoveUpdate(int slot)
{
    if (const auto stage = StageOf(slot))
        stage->StageStartMove();
}

void BoardPanel::BoardStageUpdate(int slot)
{
    if (const auto stage = StageOf(slot))
        stage->StageUpdate();
}

void BoardPanel::StartBossStageUpdate(int slot)
{
    BoardStageUpdate(slot);
    if (const auto stage = StageOf(slot))
        stage->HideMonsters();
}

void BoardPanel::AccidentUpdate(int slot, int accident)
{
    if (const auto stage = StageOf(slot))
        stage->AccidentPlayUpdate(accident);
}

void BoardPanel::ServerAccidentCallBack(int slot, const s_RewardItemData& reward)
{
    if (const auto stage = StageOf(slot))
        stage->ServerAccidentCallBack(reward);
}

void BoardPanel::StageBalloonDisable(int slot)
{
    if (const auto stage = StageOf(slot))
        stage->HideInfo();
}

void BoardPanel::CloseCashPopup(int slot)
{
    if (const auto stage = StageOf(slot))
        stage->CashPopupCheck();
}

void BoardPanel::GageEffMove(int slot, e_BoardGauge gauge)
{
    if (const auto stage = StageOf(slot); stage && gauges)
        gauges->GageEffMove(stage->object().worldPosition(), gauge);
}

void BoardPanel::UiGageCheck()
{
    if (gauges)
        gauges->UiGageCheck();
}

// Its counters

void BoardPanel::LabelUpdate()
{
    const auto [now, max] = My<StaminaGauge>().GetUserHealthGage();
    ShowMoneyOn(goldLabel, cashLabel);
    HealthGageUpdate(now, max);
}

void BoardPanel::HealthGageUpdate(int now, int max)
{
    healthObj->setActive(max > 0);
    healthLabel->text = toText(now);
    HealthTimeLabel->object().setActive(now < max);
    HealthTimeMaxLabel->object().setActive(now >= max);
}

Ref<Object> BoardPanel::RewardUiItemEndPosition(e_RewardType kind) const
{
    switch (kind)
    {
    case e_RewardType::Gold:
        return goldIcon;
    case e_RewardType::Cash:
        return cashIcon;
    case e_RewardType::Stamina:
        return healthIcon;
    default:
        return nullptr;
    }
}

void BoardPanel::DgBoardItemEff(e_RewardType kind)
{
    if (const auto icon = RewardUiItemEndPosition(kind))
        ItemScaleEff(*icon);
}

// Its buttons

// A lesson may be about the offer that a touch elsewhere takes back.
void BoardPanel::BackObjClick()
{
    if (!TutorialManager::Instance()->TutorialState())
        HideToolTip();
}

bool BoardPanel::MayOpenMore()
{
    if (TutorialManager::Instance()->TutorialState())
        return false;
    HideToolTip();
    PlayClick();
    return true;
}

void BoardPanel::GoldStoreClick()
{
    if (MayOpenMore())
        OpenScreen<UICashStore>()->StartUIGoldStore(false);
}

void BoardPanel::CashStoreClick()
{
    if (MayOpenMore())
        OpenScreen<UICashStore>()->StartUICashStore(false);
}

void BoardPanel::HealthStoreClick()
{
    if (MayOpenMore())
        OpenScreen<UIPanelHealthStore>()->StartUI();
}

void BoardPanel::GuideBtnClick()
{
    if (!MayOpenMore())
        return;
    const auto& stage =
        DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(nowBoardIndex, SlotInFront());
    const bool isOpen = stage.stageType == s_UserDungeonStageData::Open;
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(isOpen ? kind.guide : kind.guideToEnded, 0);
}

void BoardPanel::itemInfoBtnClick()
{
    HideToolTip();
    PlayClick();
    OpenScreen<UIPanelDGItemInfo>()->StartUIPanelDGItemInfo(nowBoardIndex);
}

void BoardPanel::BlessBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelDGItemInfo>()->StartGuildDonationExplainInfo();
}

// The way out

bool BoardPanel::MayLeave() const
{
    const auto dungeons = DungeonManager::Instance();
    return !dungeons->rewarding.lasts() && !dungeons->rewardBoxOpen;
}

void BoardPanel::ExitBtnClick()
{
    PlayClick();
    if (MayLeave())
        Leave();
}

void BoardPanel::SystemCloseCall()
{
    if (!DungeonManager::Instance()->rewardBoxOpen)
        Close();
}

void BoardPanel::Close()
{
    constexpr vec3 townMiddle{9, 0, -39};
    const auto sounds = HVSoundManager::Instance();
    HideToolTip();
    sounds->StartSound(1);
    sounds->StartBgmSound(); // an accident may have silenced it
    UserDataManager::Instance()->UiUpdate(false);
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
    FieldCamMoveToPosition(townMiddle);
}

} // namespace quillhaven
