/*
 * Presents the outcome of one play: rows of counts, their total, a celebration for a new best, and
 * the way towards the next prize. StartUI resets the panel, locks the confirm button and starts
 * Play, a sequence that awaits one stage after another and unlocks the button at its end. The rows
 * must be laid out before Play runs, because it reads from them which numbers to show. The panel
 * closes through ExitUI, which CoProgressBar also calls by itself when a prize has been reached.
 */
#include "minigames/ui_panel_mini_game_result_all.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/layout.h"
#include "engine/ui/tween.h"
#include "events/season/event_requests.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/step_prize_board.h"
#include "minigames/step_progress.h"
#include "town/scenes/field_ani_manager.h"
#include "town/scenes/input_tables.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelMiniGameResultAll> miniGameResultScreen{
    e_UiPanel_MiniGameResultAll, "UiPanelMinigameResultAll", {.z = -2500}};

void UIPanelMiniGameResultAll::sResultLabelGroup::describe(Class<sResultLabelGroup> c)
{
    using T = sResultLabelGroup;
    c.fields<&T::obj, &T::numberLabel, &T::localLabel>();
}

void UIPanelMiniGameResultAll::describe(Class<UIPanelMiniGameResultAll> c)
{
    using T = UIPanelMiniGameResultAll;
    c.fields<&T::gAniTime, &T::gProgressAnitime, &T::gDefaultAniName, &T::gNewRecordAniName, &T::gScoreAniSoundNum,
             &T::gNewRecordSoundNum>();
    c.field<&T::gResultLabelGroupList>(3);
    c.fields<&T::gTotalScoreLabel, &T::gConfirmBtn, &T::gCharParentTrf, &T::gEventEndCheckObj, &T::gNewRecordObj,
             &T::prizes>();
    c.click("gConfirmBtn", &T::ConfirmBtnClick);
}

void UIPanelMiniGameResultAll::StartUI(int clover, int score, int extraScore, int bestScore)
{
    const auto events = SeasonEventManager::Instance();
    gIsAniEnd = false;
    gConfirmBtn->setEnabled(false);
    gNewRecordObj->object().setActive(false);
    // Fireworks of an earlier showing go first, so that a reused panel doesn't keep them.
    if (gBestParticleObj)
        gBestParticleObj->destroy();
    MakeAvatar(gDefaultAniName);
    ShowRows();
    ShowEventState(events->IsActiveMiniGame());
    // The rank points already include this play, so both its parts are taken off to show where the
    // player stood before. With 130 points now, a score of 20 and an extra 10, the board starts at
    // 100.
    prizes->Show(events->CurrentMiniGameData, events->CurrentMiniGameRankPoint - score - extraScore);
    start(Play(clover, score, extraScore, bestScore));
}

// The clovers and the missions' bonus, where the game has them, and the score
void UIPanelMiniGameResultAll::ShowRows()
{
    const int game = SeasonEventManager::Instance()->CurrentMiniGameData.type;
    const auto& captions = gResultUIDataList.find(game).resultLabelList;
    // Each row without a caption adds 38 to the shift that all rows get: three rows with one
    // caption give 76, so y becomes -76. Both sizes are cast to float before subtracting, as
    // unsigned values would wrap if there were more captions than rows.
    const float room = 38 * (float(gResultLabelGroupList.size()) - float(captions.size())); // above and below
    for (size_t i = 0; i < gResultLabelGroupList.size(); ++i)
    {
        const sResultLabelGroup& row = gResultLabelGroupList[i];
        // Emptied so that no number of an earlier play stands here until Count reaches the row.
        row.numberLabel->text.clear();
        row.obj->setActive(i < captions.size());
        row.obj->setPosition({0, -room, 0});
        if (i < captions.size())
            row.localLabel->text = Text(captions[i].languageNum);
    }
    gTotalScoreLabel->text.clear();
}

void UIPanelMiniGameResultAll::ShowEventState(bool isOn)
{
    gEventEndCheckObj->setActive(!isOn);
    prizes->object().setActive(isOn);
}

void UIPanelMiniGameResultAll::MakeAvatar(const std::string& animation)
{
    // CoBestScoreRenew comes here a second time with another animation, so the previous copy has
    // to go before the new one takes its place.
    if (gCustomCharObj)
        gCustomCharObj->destroy();
    gCustomCharObj = HVCharCustomizeManager::Instance()->GetCopyCustomCharSetParent(gCharParentTrf, PlayerCharacter);
    if (gCustomCharObj)
        FieldAniManager::Instance()->FieldAni_CharAni(gCustomCharObj, {.characterIndex = PlayerCharacter,
                                                                       .actionIndex = s_FieldAniData::again,
                                                                       .actionValue1 = animation,
                                                                       .leftPrefab = "0",
                                                                       .rightPrefab = "0",
                                                                       .centerPrefab = "0"});
}

Sequence UIPanelMiniGameResultAll::Play(int clover, int score, int extraScore, int bestScore)
{
    const auto events = SeasonEventManager::Instance();
    const int total = score + extraScore;
    // Picked by the number of visible rows less one, in the order of the captions. With three
    // rows, 4 clovers, an extra 10 and a score of 50, they read 4, 10, 50. A fourth visible row
    // would make at() throw.
    const std::vector<std::vector<int>> numbers{{score}, {clover, score}, {clover, extraScore, score}};
    const auto isShown = [](const sResultLabelGroup& row) { return row.obj->activeSelf(); };
    const auto rows = size_t(std::ranges::count_if(gResultLabelGroupList, isShown));
    for (size_t i = 0; i < rows; ++i)
        co_await Count(gResultLabelGroupList[i].numberLabel, numbers.at(rows - 1)[i]);
    co_await Count(gTotalScoreLabel, total);
    // Equalling the old best is no record; the total has to exceed it.
    if (bestScore < total)
        co_await CoBestScoreRenew();
    // Asked again because the event may have ended while the numbers were counting up. The notice
    // then replaces the prize board.
    if (events->IsActiveMiniGame())
        co_await CoProgressBar(total);
    else
        ShowEventState(false);
    gIsAniEnd = true;
    gConfirmBtn->setEnabled(true);
}

// Counts up by elapsed time rather than by frames, so the speed doesn't depend on the frame rate:
// with a target of 200 and gAniTime at 1, a quarter of a second shows 50. A target of zero or less
// skips the loop and is written at once.
Sequence UIPanelMiniGameResultAll::Count(Ref<Label> label, int target)
{
    HVSoundManager::Instance()->StartSound(gScoreAniSoundNum);
    const double begin = Time::game;
    while (target > 0 && Time::game < begin + gAniTime)
    {
        label->text = std::to_string(int(target * (Time::game - begin) / gAniTime));
        co_await nextFrame();
    }
    // The last frame of the loop falls short of the target, so the exact number is set here.
    label->text = std::to_string(target);
}

Sequence UIPanelMiniGameResultAll::CoBestScoreRenew()
{
    const auto fireworks =
        GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_Eventstart_Fireworks_3color");
    HVSoundManager::Instance()->StartSound(gNewRecordSoundNum);
    MakeAvatar(gNewRecordAniName);
    gNewRecordObj->object().setActive(true);
    gNewRecordObj->replay();
    gBestParticleObj = instantiate(fireworks, object());
    // Play is held for the length of the tween, which keeps the confirm button locked until then.
    co_await seconds(gNewRecordObj->duration);
}

// The points move on towards the next prize. One that they reach comes at once, in place of the way back.
Sequence UIPanelMiniGameResultAll::CoProgressBar(int total)
{
    const auto events = SeasonEventManager::Instance();
    const s_MiniGameEventData event = events->CurrentMiniGameData;
    const int points = events->CurrentMiniGameRankPoint, before = points - total;
    const double begin = Time::game;
    while (total > 0 && Time::game < begin + gProgressAnitime)
    {
        prizes->Show(event, before + int(total * (Time::game - begin) / gProgressAnitime));
        co_await nextFrame();
    }
    prizes->Show(event, points);
    const int won = ProgressAt(event, points).won;
    // An equal count before and after means that no new prize was reached. The panel then stays
    // open and Play goes on to unlock the button.
    if (won == ProgressAt(event, before).won || !events->IsActiveMiniGame())
        co_return;
    co_await seconds(gProgressAnitime);
    // With five steps this is 6, so a count of 6, 7 or 8 is sent as 6.
    const int repeated = int(event.stepPointList.size()) + 1; // all that follow the last prize share a number
    DBSend_EventReward(EventType::MiniGame, event.index, std::min(won, repeated), 0, 0);
    // Cleared before leaving, so the callback meant for the confirm button isn't called on this
    // way out.
    gConfirmDelegate = nullptr;
    events->MiniGameExit();
    ExitUI();
}

void UIPanelMiniGameResultAll::ConfirmBtnClick()
{
    // ExitBtnClick leads here too, without passing the disabled button, so the flag has to hold it
    // back as well.
    if (!gIsAniEnd)
        return;
    PlayClick();
    // The member is emptied before the call, so a callback that leads back here can't be run
    // twice.
    if (const auto confirmed = std::exchange(gConfirmDelegate, nullptr))
        confirmed();
    ExitUI();
}

void UIPanelMiniGameResultAll::ExitUI()
{
    // A sequence still counting must stop before the panel it writes to is closed.
    stopSequences();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
