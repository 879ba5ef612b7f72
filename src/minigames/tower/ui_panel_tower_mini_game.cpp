/*
 * Shows a play on the tower and leads it from start to result. StartUI resets the display and the
 * game, then come an optional guide, the announcement of the items, the countdown and the play
 * itself. During the play, touches go to the tower controller, while the game calls back with
 * time, score, lives, judgements and lessons. At the end the input is blocked, the result is sent
 * unless it is a test, and the panel closes once the result has been handled.
 */
#include "minigames/tower/ui_panel_tower_mini_game.h"

#include "core/game_res_manager.h"
#include "core/resolution_manager.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_analytics.h"
#include "minigames/mini_game_balance.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/play_display.h"
#include "minigames/playable_games.h"
#include "minigames/step_rows.h"
#include "minigames/tower/tower_controller.h"
#include "minigames/tower/tower_mini_game.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelTowerMiniGame> towerMiniGameScreen{
    e_UiPanel_TowerMiniGame, "UIPanelTowerMiniGame", {.z = -2000}};
const PlayableGames towerFestival{{eMiniGameType::TOWER_BUILDING, StartPlay<UIPanelTowerMiniGame>, &gTowerGameData}};

void UIPanelTowerMiniGame::sTowerItem::describe(Class<sTowerItem> c)
{
    c.fields<&sTowerItem::itemType, &sTowerItem::itemTex>();
}

void UIPanelTowerMiniGame::sTowerSound::describe(Class<sTowerSound> c)
{
    using T = sTowerSound;
    c.fields<&T::bgmNum, &T::gItemDescriptionNum, &T::gItemEffArrivedNum, &T::gGameOverNum>();
}

void UIPanelTowerMiniGame::describe(Class<UIPanelTowerMiniGame> c)
{
    using T = UIPanelTowerMiniGame;
    c.fields<&T::gBackTex, &T::gInputObj, &T::gInputBlockObj, &T::score, &T::clock, &T::clovers, &T::countdown,
             &T::gItemDescription, &T::gGameOverDes, &T::gLifeLabel, &T::gNoticeScoreLabel, &T::gTutorialLabel,
             &T::tutorialTextTrf, &T::gBlockJudgeTex, &T::gDisplayActionObj, &T::scoreTrf, &T::cloverTrf,
             &T::lifeTrf>();
    // These two take the names of labels already listed above, so one entry of the layout fills
    // both the label and the tween that moves it.
    c.field<&T::noticePulse>("gNoticeScoreLabel").field<&T::judgeGrowth>("gBlockJudgeTex");
    c.fields<&T::gTowerItemList, &T::gTowerItemTexNameList, &T::gTowerItemDescriptionNumList, &T::gTowerSound,
             &T::gCountdownNum, &T::gBlockJudgeTime, &T::gItemEffMoveTime, &T::gSubLifeTime, &T::gIsAlwaysTuto>();
}

void UIPanelTowerMiniGame::on_create()
{
    const auto edges = ResolutionManager::Instance();
    edges->SetResPos(*scoreTrf, false, true);
    edges->SetResPos(*cloverTrf, true, true);
    edges->SetResPos(*lifeTrf, true, true);
    // One handler gets both press and release: the press ducks the block, the release drops it.
    listenTo(*gInputObj).onPress = {callOf(this, &UIPanelTowerMiniGame::InputPress)};
    const auto scene =
        GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Tower", "TowerMiniGame");
    gTowerGame = instantiate(scene, &object())->get<TowerMiniGame>();
    gTowerGame->SetUI(this);
}

// --- A play begins

void UIPanelTowerMiniGame::StartUI()
{
    const auto events = SeasonEventManager::Instance();
    const s_TowerGameData& table = gTowerGameData.first();
    HVSoundManager::Instance()->StartSound(gTowerSound.bgmNum);
    gInputBlockObj->setActive(true);
    gDisplayActionObj->destroyChildren();
    for (const auto& hidden : {tutorialTextTrf, Ref<Object>(gNoticeScoreLabel->object()),
                               Ref<Object>(gBlockJudgeTex->object()), Ref<Object>(gItemDescription->object()),
                               Ref<Object>(gGameOverDes->object()), Ref<Object>(countdown->object())})
        hidden->setActive(false);
    gCurrentScore = 0;
    gGameTime = float(table.gameTime);
    gLife = table.life;
    // Needs the plain time and lives from the table, as it adds the items' share to them.
    TakeItems();
    // The extras count already but are not shown until their stars arrive: with 3 lives and 1 from
    // an item, gLife is 4, the display begins at 3, and ItemEffect later shows 4.
    ShowLives(gLife - gLifeOffset);
    score->Begin(events->MiniGameHighestRecode);
    clovers->Begin();
    clock->Begin(gGameTime);
    clock->Show(gGameTime - float(gTimeOffset));
    // The entry at COUNT is the look before the item takes effect; ItemEffect replaces it with the
    // item's own.
    gTowerItemList.at(DOUBLE_CLOVER).itemTex->spriteName = gTowerItemTexNameList.at(COUNT);
    gBackTex->spriteName = RowOfStep(table.backTexList).backTexName;

    // Clears away blocks and figures of an earlier play before the game is set up anew.
    gTowerGame->ExitBtnClick();
    gTowerGame->SetDoubleClover(false);
    gTowerGame->IsTutorial = false;
    gTowerGame->StartUI();

    constexpr int howToBuild = 68, lastGuidedStep = 2;
    // Up to step 2 the guide opens first and its closing leads to the items; later steps go to
    // them directly.
    if (events->CurrentMiniGameStep > lastGuidedStep)
        return ItemDescription();
    const auto guide = OpenScreen<UITutorialExplain>();
    guide->closeCallback = callOf(this, &UIPanelTowerMiniGame::ItemDescription);
    guide->StartUITutorialExplain(howToBuild, 0);
}

void UIPanelTowerMiniGame::TakeItems()
{
    gLifeOffset = gTimeOffset = 0;
    for (sTowerItem& slot : gTowerItemList)
    {
        // isHave means the item was chosen for this play, while isUse turns true only when it is
        // announced.
        slot.isHave = gMiniGameItemDic.find(slot.itemType).isUse;
        slot.isUse = false;
    }
    const auto add = [this](eTowerItem item, int before) {
        const sTowerItem& slot = gTowerItemList.at(item);
        return slot.isHave ? SeasonEventManager::CalculateItemEffect(before, gMiniGameItemDic.find(slot.itemType))
                           : before;
    };
    // The effect is worked out on the whole value and only the difference is kept: if 60 seconds
    // become 70, the offset is 10. An item that was not chosen leaves 0.
    gLifeOffset = add(LIFE, gLife) - gLife;
    gTimeOffset = add(TIME_PLUS, int(gGameTime)) - int(gGameTime);
    gLife += gLifeOffset;
    gGameTime += float(gTimeOffset);
}

Sequence UIPanelTowerMiniGame::CoItemDescription()
{
    for (const eTowerItem item : {LIFE, TIME_PLUS, DOUBLE_CLOVER})
    {
        if (!gTowerItemList[item].isHave)
            continue;
        gTowerItemList[item].isUse = true;
        HVSoundManager::Instance()->StartSound(gTowerSound.gItemDescriptionNum);
        const int more = item == LIFE ? gLifeOffset : gTimeOffset;
        gItemDescription->Write(Text(gTowerItemDescriptionNumList.at(item), more), gTowerItemTexNameList.at(item));
        co_await gItemDescription->SlideIn();
        co_await seconds(gItemDescription->stayTime);
        // Started without waiting, so the star flies while the announcement slides out.
        start(CoEffMove(item));
        co_await gItemDescription->SlideOut();
    }
    co_await CoCountdown();
}

// A star flies from the announcement to where the item counts.
Sequence UIPanelTowerMiniGame::CoEffMove(eTowerItem item)
{
    const vec3 from = gItemDescription->Icon().worldPosition();
    const vec3 target = gTowerItemList[item].itemTex->object().worldPosition();
    co_await FlyStar(gDisplayActionObj, from, target, gItemEffMoveTime);
    ItemEffect(item);
}

void UIPanelTowerMiniGame::ItemEffect(eTowerItem item)
{
    HVSoundManager::Instance()->StartSound(gTowerSound.gItemEffArrivedNum);
    if (item == LIFE)
        ShowLives(gLife);
    else if (item == TIME_PLUS)
        clock->Show(gGameTime);
    else
    {
        gTowerGame->SetDoubleClover(true);
        gTowerItemList[item].itemTex->spriteName = gTowerItemTexNameList.at(item);
    }
}

Sequence UIPanelTowerMiniGame::CoCountdown()
{
    co_await countdown->Count(gCountdownNum);
    // Input stays blocked from StartUI until here, so no touch reaches the tower during the
    // announcements and countdown.
    gInputBlockObj->setActive(false);
    // A best score of 0 marks a first play. This must be settled before StartGame, because the
    // first block already depends on it.
    gTowerGame->IsTutorial = gIsAlwaysTuto || SeasonEventManager::Instance()->MiniGameHighestRecode == 0;
    if (gTowerGame->IsTutorial)
        TutorialText(true);
    gTowerGame->StartGame();
}

// --- The player plays

void UIPanelTowerMiniGame::InputPress(Object&, bool isPress)
{
    if (isPress)
        gTowerGame->Controller()->Duck();
    else
        gTowerGame->Controller()->SetBlock();
}

void UIPanelTowerMiniGame::UpdateTime(float remainTime)
{
    // The last frame can take the time below zero, for example to -0.01, which is shown as 0.
    gGameTime = std::max(remainTime, 0.f);
    clock->Show(gGameTime);
}

void UIPanelTowerMiniGame::UpdateScore(int more)
{
    constexpr int soManyFloors = 1554;
    gCurrentScore += more;
    score->Show(gCurrentScore);
    // The notice appears at 10, 20 and so on, and the next point hides it again.
    const bool isRound = gCurrentScore % 10 == 0;
    gNoticeScoreLabel->object().setActive(isRound);
    if (!isRound)
        return;
    gNoticeScoreLabel->text = Text(soManyFloors, gCurrentScore);
    noticePulse->replay();
}

void UIPanelTowerMiniGame::UpdateLife()
{
    // The controller counts its own lives, so this has to be called exactly once for each life it
    // takes, or the two drift apart.
    ShowLives(--gLife);
}

void UIPanelTowerMiniGame::ShowBlockJudge(eBlockJudge judge)
{
    gBlockJudgeTex->spriteName = gTowerGameData.first().blockJudgeImageList.at(judge);
    // A new judgement cuts off the last one, so that the earlier wait cannot hide it too soon.
    restart(gBlockJudgeCoroutine, CoShowBlockJudge());
}

Sequence UIPanelTowerMiniGame::CoShowBlockJudge()
{
    gBlockJudgeTex->object().setActive(true);
    judgeGrowth->replay();
    co_await seconds(gBlockJudgeTime);
    gBlockJudgeTex->object().setActive(false);
}

void UIPanelTowerMiniGame::AcquireClover(vec3 place)
{
    ShowEffect(gDisplayActionObj, "Eff_Touch_blue", place, 1.4);
    // Doubling depends on the item having been announced, not just chosen.
    clovers->Win(place, gTowerItemList[DOUBLE_CLOVER].isUse ? 2 : 1);
}

void UIPanelTowerMiniGame::SubLifeBillBoard(vec3 place)
{
    constexpr vec3 above(0, 200, 0);
    ShowEffect(gDisplayActionObj, "Eff_Bombsmoke_simple", place, 1);
    const auto marker =
        instantiate(GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Tower", "SubLife"),
                    gDisplayActionObj);
    marker->setWorldPosition(place);
    // The offset is added to the local position, so it is 200 of the parent's units whatever its
    // scale in the world.
    marker->setPosition(marker->position() + above);
    marker->destroyAfter(gSubLifeTime);
}

void UIPanelTowerMiniGame::TutorialText(bool isStart)
{
    const auto& lessons = gTowerGameData.first().tutorialDataList;
    gTutorialIdx = isStart ? 0 : gTutorialIdx + 1;
    const bool goesOn = gTutorialIdx < lessons.size();
    // Past the last lesson this ends the tutorial, so the next block is a random one. An empty
    // list ends it right at the start.
    gTowerGame->IsTutorial = goesOn;
    tutorialTextTrf->setActive(goesOn);
    if (goesOn)
        gTutorialLabel->text = Text(lessons[gTutorialIdx].tutoNum);
}

// --- It is over

void UIPanelTowerMiniGame::SetGameOverType(eGameOverType type)
{
    constexpr int timeIsUp = 1539, ohNo = 1547;
    // Blocked first, so no more drops come in while the closing text is shown.
    gInputBlockObj->setActive(true);
    gGameOverType = type;
    tutorialTextTrf->setActive(false);
    gGameOverDes->Write(Text(type == TIME_OVER ? timeIsUp : ohNo));
}

void UIPanelTowerMiniGame::GameOver()
{
    const auto events = SeasonEventManager::Instance();
    HVSoundManager::Instance()->StartSound(gTowerSound.gGameOverNum);
    if (!events->gIsTestMiniGame)
    {
        std::vector<eMiniItem> items;
        for (const sTowerItem& slot : gTowerItemList)
        {
            // Slots that were not announced get their use state cleared, but the type of each slot
            // goes into the list sent with the result.
            if (!slot.isUse)
                events->UpdateMiniGameItemUseState(slot.itemType, false);
            items.push_back(slot.itemType);
        }
        TellPlayEnd(gCurrentScore, clovers->Won(), gGameOverType);
        events->MiniGameResultSend(gCurrentScore, clovers->Won(), items);
    }
    start(CoGameOver());
}

Sequence UIPanelTowerMiniGame::CoGameOver()
{
    co_await gGameOverDes->Pass();
    const auto events = SeasonEventManager::Instance();
    if (events->gIsTestMiniGame)
    {
        ExitUI();
        co_return;
    }
    // Set before the result is updated, so that the panel closes when that is done and not
    // earlier.
    events->gUpdateMiniGameResultEnd = callOf(this, &UIPanelTowerMiniGame::ExitUI);
    events->UpdateMiniGameResult(gCurrentScore, 0, clovers->Won());
}

void UIPanelTowerMiniGame::AndroidBackBtnClick()
{
    const auto events = SeasonEventManager::Instance();
    // During a real play the back button does nothing; it closes the panel only in a test or when
    // no mini game is current.
    if (events->gIsTestMiniGame || !events->gCurrentMiniGame)
        ExitUI();
}

void UIPanelTowerMiniGame::ExitUI()
{
    // Stops the announcements and the countdown first, or they could still start a play on a
    // closed panel.
    stopSequences();
    gTowerGame->ExitBtnClick();
    Close();
}

} // namespace quillhaven
