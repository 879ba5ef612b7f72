// A stage of the raid: its monster, what is left of its strength, and whoever fights there. The player sends heroes,
// and may end their fight for cash.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class RaidBackdrop;
class RaidScene;

class UIPanelGuildRaidLobby : public HVUIPanelInterface
{
public:
    void StartUI(int stage);

    void CallBackEnterCharacter(int gradePoint); // the player's heroes have been let in, for so many points

    void ExitBtnClick() override;
    void SystemCloseCall() override { Close(); }
    void on_hidden() override;

    static void describe(Class<UIPanelGuildRaidLobby>);

private:
    const sGuildRaidStageServerData& Stage() const;
    int SecondsLeft() const; // of the fight
    int InstantPrice() const;

    enum Block
    {
        Inviting,
        Fighting,
        Offering, // the end for cash
    };
    void Show(Block);
    void ShowClearPoint();
    Sequence LowerClearPoint();
    void ShowTimeLeft();

    void CallbackMyHero(int gradePoint);
    Sequence Fight(bool doHeroesCome);
    void EndFight();
    void CallBackInstantComplete(bool wasOn);

    void EnterBtnClick();
    void InstantCallBtnClick();
    void ProgressCallBtnClick();
    void InstantCompleteBtnClick();
    void InstantCompleteConfirmBtnClick();

    int gStageNum = 0;
    bool gIsDoingEnterAction = false; // the player's heroes are coming
    Running fight, hpFalls;
    Ref<RaidBackdrop> gBackTex;
    Ref<RaidScene> scene;
    Ref<Object> gInfoUITrf, gAttackArrowSprite;
    Ref<Sprite> gAttackSprite, gProgressSlider;
    Ref<Label> gBossNamelabel, gClearPointLabel, gEnterTimeLabel, gDuringRaidTimeLabel, gInstantCashLabel;
    Ref<Object> gEnterObj, gDuringRaidObj, gInstantClearObj, gInstantCompleteBtn, gInstantCompleteConfirmBtn;
};

} // namespace quillhaven
