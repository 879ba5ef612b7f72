// The board on which animals are found. Its tiles lie face down: a key or cash turns one over. It hides something
// useful, or an animal that wants to play.
#pragma once

#include "adventures/animal_manager.h"
#include "core/next_question.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "heroes/flying_effect.h"
#include "net/pending_answer.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AnimalDungeonStageItem;
class Countdown;
class DGItemInfoTextureScript;

class UIPanelAnimalDungeon : public GuidedScreen
{
public:
    void StartUIPanelAnimalDungeonCallback(bool isFirst); // the legend of a new board introduces itself
    void KeyLabelUpdate();                                // there are more, or fewer
    void AdBtnCallback();                                 // a video has brought a key

    // For the game with an animal
    void SetLegendaryInfo(bool isFirst);
    void SetStageObject(bool shown);
    void DisableSelectObj(); // it is over

    Ref<Object> RewardUiItemEndPosition(e_RewardType) const; // none: the HUD counts it

    void ExitBtnClick() override;
    void SystemCloseCall() override { Leave(); }

    void on_create() override;
    void on_hidden() override;

    static void describe(Class<UIPanelAnimalDungeon>);

private:
    void Close() override;
    void ShowInfos();
    void ShowAdGroup();
    Sequence PlayStartAni();
    void PlayStartEffectCallback();
    Sequence WaitForNewBoard();
    void AskForNewBoard() { restart(Co_TimeLabelUpdate, WaitForNewBoard()); }
    Sequence CoBubbleAni();

    void StageClickCallback(int tile);
    void BuyStageClickCallback(int tile);
    void StageOpenCallback(int tile, bool isCash);
    void PlayWithAnimal(const s_AnimalDungeonReward&, int tile, bool isCash, bool isLegendary, AnimalManager::TestMode);
    Sequence RewardAni(s_RewardItemData);

    void AdBtnClick();
    Sequence CoAdReward(PendingAnswer key);
    void GuideBtnClick();
    void ShowOpenTiles();
    void GoldClick();
    void CashClick();
    void HelpListener();
    void AnimalBubbleListener();
    void KeyBGListener(bool pressed);
    void TimeBGListener(bool pressed);
    Sequence Rustle();
    void EndBGListener();
    Sequence SayGoodbye();

    bool AreAllOpen() const;

    std::vector<Ref<AnimalDungeonStageItem>> stageList;
    int selectStageIndex = -1;
    bool isPlayClicker = false;  // something was found, and the player doesn't have it yet
    bool isPlayLabelAni = false; // a line runs through the screen
    int testMode = AnimalManager::NONE, testAnimalIndex = 0;

    Ref<Object> boardBack, selectObj, goldIcon, cashIcon;
    Ref<Label> goldLabel, cashLabel, keyLabel;
    Ref<Countdown> timeLabel;
    Ref<Object> ticketTr, helpBubble, keyBG, keyBubble, timeBG, timeBubble;
    std::vector<Ref<DGItemInfoTextureScript>> itemInfos;

    Ref<Object> adGroup, adBubble;

    // The legend that still hides here
    Ref<Object> legendFrame;
    Ref<TextureView> legendTexture;
    Ref<Label> legendLabel;
    Ref<Object> startGroup, startBack, startLine;
    Ref<TextureView> startTexture;
    Ref<Label> startLabel;
    Ref<Object> endGroup, endLine;
    s_EffectCtrlData cur_EffectCtrl;

    NextQuestion newBoard;
    Running Co_TimeLabelUpdate, Co_BubbleAni, Co_AdReward, Co_RewardAni, Co_Label, Co_Effect, Co_Rustle;
};

} // namespace quillhaven
