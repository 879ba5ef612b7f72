/*
 * Shows one stage of a board and answers touches on it, from the empty place to the end of the
 * expedition and its reward chest. StartHV_DGStagePrefab comes first: it sets board and slot and
 * ties the buttons of infoPrefab to this class. The Show methods draw from the stage's data, while
 * most touches pass through doGuided with a lesson name. The kinds of board differ by their Kind
 * values and a few overrides; HVDGStageFourPrefabNew departs furthest, with a flat texture as its
 * scene and a question about cash after a failure.
 */
#include "dungeon/stage/board_stages.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/stage/stage_reward_box_ani_script.h"
#include "dungeon/stage_rules.h"
#include "engine/layers.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_user_guide_popup.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_StagePlay;

} // namespace

void BoardStage::describe(Class<BoardStage> c)
{
    using T = BoardStage;
    c.base<StageObject>().fields<&T::infoPrefab, &T::rewardBoxPosition>();
    c.click("TouchArea", &T::StageClick);
}

const LayoutClasses boardStageClasses{classOf<HVDGStageFourPrefabNew>, classOf<HVDGStageMagicPrefabNew>,
                                      classOf<HVDGStagePrefabNew>, classOf<HVDGStageThreePrefabNew>};

void HVDGStagePrefabNew::describe(Class<HVDGStagePrefabNew> c)
{
    c.base<BoardStage>().field<&HVDGStagePrefabNew::mainModelGroup>("scene/mainModelGroup");
}

void HVDGStageThreePrefabNew::describe(Class<HVDGStageThreePrefabNew> c)
{
    c.base<BoardStage>().field<&HVDGStageThreePrefabNew::mainModelGroup>("scene/mainModelGroup");
}

void HVDGStageMagicPrefabNew::describe(Class<HVDGStageMagicPrefabNew> c)
{
    c.base<HVDGStageThreePrefabNew>();
}

void HVDGStageFourPrefabNew::describe(Class<HVDGStageFourPrefabNew> c)
{
    // mainModelGroup is not bound for this kind, so SetPlace is overridden to leave it alone.
    c.base<BoardStage>().field<&HVDGStageFourPrefabNew::mainBackTexture>();
}

// How it stands

void BoardStage::StartHV_DGStagePrefab(int board, int slot)
{
    // Both are set first, since UserStageData() below takes no board or slot of its own.
    boardIndex = board;
    slotIndex = slot;
    infoPrefab->ReadyBtnCallback = callOf(this, &BoardStage::ReadyBtnClick);
    infoPrefab->CompleteBtnCallback = callOf(this, &BoardStage::InfoCompleteClick);
    infoPrefab->CouponBtnCallback = callOf(this, &BoardStage::CouponBtnClickCallback);
    infoPrefab->object().get<Panel>()->depth = panelOf(object())->depth + 1;

    if (UserStageData().stageIndex != 0) // StageUpdate shows it
        return infoPrefab->HideInfo();
    constexpr size_t folderName = 10; // the first letters of an empty place
    const s_DungeonBoardData& row = dungeonBoardAllDataTable.find(board);
    const auto& texts = row.dungeonSlotText;
    infoPrefab->SetLevelCutLabel(size_t(slot) < texts.size() ? texts[size_t(slot)] : "");
    // An empty place comes from a folder named by the first ten letters: a stageOff of
    // abcdefghij_off is looked up in abcdefghij. ShowPlace, by contrast, uses the whole name for
    // both.
    place = row.stageOff;
    SetPlace(place, place.substr(0, folderName));
}

void BoardStage::ShowPlace(const std::string& stageMainPrefab)
{
    // exchange stores the new name and gives back the old one, so the scene is rebuilt only when
    // the name changes, and repeated updates load nothing.
    if (std::exchange(place, stageMainPrefab) != stageMainPrefab)
        SetPlace(place, place);
}

void BoardStage::SetPlace(const std::string& name, const std::string& folder)
{
    mainModelGroup->destroyChildren();
    if (const auto model = instantiate(
            GameResManager::Instance()->LoadFieldObjectRes_Sub(e_ResourceType::DG_STAGE, folder, name), mainModelGroup))
        model->setLayers(uiLayer);
}

void BoardStage::HideInfo()
{
    infoPrefab->HideInfo();
}

void BoardStage::ShowPlay()
{
    const bool isRequire = UserStageData().requireIndex != 0;
    infoPrefab->SetDgStageInfoType(stageNowPlayType, boardIndex, StageData(), isRequire);
    if (stageNowPlayType == Succeeded || stageNowPlayType == Failed)
        TutorialManager::Instance()->TutorialNextStepTimeJumpto(kind.lesson);
    // A board can hold several stages, but the music follows just one that is in view.
    if (const auto board = object().getAbove<BoardPanel>(); kind.isHeard && board && board->IsInView(*this))
        PlaySound();
}

void BoardStage::PlaySound() const
{
    constexpr int bossStage = 1, accident = 75, accidentWithBoss = 76;
    const auto sounds = HVSoundManager::Instance();
    if (stageNowPlayType == Accident)
    {
        sounds->PauseBgmSound();
        return sounds->StartSound(StageData().stageConceptType == bossStage ? accidentWithBoss : accident);
    }
    // Any state but an accident stops the looping sound and starts the music, which makes up for
    // the pause above once the accident is over or another stage is heard.
    sounds->StopLoopSound();
    sounds->StartBgmSound();
}

void BoardStage::ShowTime(int secondsLeft)
{
    const std::string time = IntSecondToTimeString(secondsLeft);
    const s_DungeonStageData& stage = StageData();
    if (stageNowPlayType == Delay)
        return infoPrefab->DelayTimeLabelUpdate(time, shareOf(secondsLeft, stage.stageDelayTime));
    // The delay share falls with the time left, this one grows with the time gone: 150 seconds
    // left of 600 give 450 of 600. An open offer gets its price worked out anew along with it.
    infoPrefab->PlayTimeLabelUpdate(time, shareOf(stage.stageTime - secondsLeft, stage.stageTime));
    if (infoPrefab->GetcompleteGroupActive())
        infoPrefab->CompleteGroupCashCount(CompletePrice());
}

void BoardStage::ShowChest(const s_UserDungeonStageData& won)
{
    // A repeated call must not put a second chest on top of the first.
    if (rewardBoxAniPanel)
        return;
    rewardBoxAniPanel = addChild(rewardBoxPosition, StageRewardBoxAniScript::prefab)->get<StageRewardBoxAniScript>();
    rewardBoxAniPanel->StartRewardBoxAni(boardIndex, won);
}

void BoardStage::HideChest()
{
    if (rewardBoxAniPanel)
        rewardBoxAniPanel->object().destroy();
}

// Touches

bool BoardStage::ComesToFront()
{
    return object().getAbove<BoardPanel>()->StageTouched(*this);
}

void BoardStage::ReadyBtnClick()
{
    if (TakesTouch())
        doGuided("DungeonStage"_lesson + toText(slotIndex + 1), [this] { EnterStage(Requirement()); });
}

// The first touch opens the offer to end the wait; the next closes it, except during a tutorial,
// where it stays open for the guided player.
void BoardStage::PlayingClick()
{
    if (!infoPrefab->GetcompleteGroupActive())
        doGuided("DungeonStageGaugeClick"_lesson, [this] { OfferToEnd(true); });
    else if (!TutorialManager::Instance()->TutorialState())
        OfferToEnd(false);
}

// No lesson speaks of it here.
void HVDGStagePrefabNew::PlayingClick()
{
    OfferToEnd(!infoPrefab->GetcompleteGroupActive());
}

void BoardStage::OfferToEnd(bool shown)
{
    infoPrefab->EnableCompleteGroup(shown);
    if (shown)
        infoPrefab->CompleteGroupCashCount(CompletePrice());
}

void BoardStage::InfoCompleteClick()
{
    doGuided("DungeonStageCombat"_lesson + toText(slotIndex + 1), [this] { CompleteBtnClick(); });
}

void BoardStage::SucceededClick()
{
    // The touch only serves the lesson, as the action itself is empty.
    doGuided("DungeonStageType"_lesson + toText(int(s_UserDungeonStageData::Succeeded)), [] {});
}

void BoardStage::FailedClick()
{
    if (!DungeonManager::Instance()->rewarding.lasts()) // else the server is about to end the stage
        doGuided("DungeonStageType"_lesson + toText(int(s_UserDungeonStageData::Failed)), [this] { GoOn(); });
}

// HVDGStageFourPrefabNew overrides this method, the one place that reads kind.guide, so its Kind
// names no guide.
void BoardStage::GoOn()
{
    constexpr int strongerHeroes = 12;
    DungeonManager::Instance()->DungeonEndUIStart(boardIndex, slotIndex);
    OpenScreen<UIUserGuidePopup>()->UIUserGuidePopupStart(strongerHeroes, 0, kind.guide);
}

// The floors

void HVDGStageFourPrefabNew::ShowPlay()
{
    constexpr int helped = 78;
    // Plays when an accident has just passed. exchange gives the old flag and !needsHelp reads the
    // new one: Accident then another state gives true and true, Accident twice gives true and
    // false, and a first state without an accident gives false at once.
    if (std::exchange(needsHelp, stageNowPlayType == Accident) && !needsHelp)
        HVSoundManager::Instance()->StartSound(helped);
    BoardStage::ShowPlay();
}

void HVDGStageFourPrefabNew::ShowChest(const s_UserDungeonStageData& won)
{
    BoardStage::ShowChest(won);
    // The base makes the panel, so the callback can only be set after it; the board has to fill
    // StageSuccessRewardEnd before the chest is shown.
    rewardBoxAniPanel->RewardBoxExitCallback = StageSuccessRewardEnd;
}

void HVDGStageFourPrefabNew::SetPlace(const std::string& name, const std::string&)
{
    mainBackTexture->texture = GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::DG_STAGE, name);
}

void HVDGStageFourPrefabNew::ContinuPopup()
{
    constexpr int question = 977, goOn = 978, cancel = 517;
    Ask({.text = Text(question),
         .yes = Text(goOn),
         .no = Text(cancel),
         .title = dungeonBoardAllDataTable.find(boardIndex).dungeonName,
         .price = cashToGoOn})
        .then(callOf(this, &HVDGStageFourPrefabNew::ContinuPopupOk))
        .otherwise(callOf(this, &HVDGStageFourPrefabNew::ContinuPopupCancel));
}

// The server takes the cash with the stage, so it is only looked for here.
void HVDGStageFourPrefabNew::ContinuPopupOk()
{
    const auto user = UserDataManager::Instance();
    if (user->GetCash() < cashToGoOn)
        return (void)user->SpendCash(cashToGoOn); // tells what is missing
    DungeonManager::Instance()->DungeonEndUIStart(boardIndex, slotIndex);
}

// Refusing also goes through DungeonEndUIStart, but passes true as a third argument, which
// ContinuPopupOk leaves out. userGuidePanel is set before that call, so it already holds while the
// call runs.
void HVDGStageFourPrefabNew::ContinuPopupCancel()
{
    DungeonManager::Instance()->userGuidePanel = true;
    DungeonManager::Instance()->DungeonEndUIStart(boardIndex, slotIndex, true);
}

} // namespace quillhaven
