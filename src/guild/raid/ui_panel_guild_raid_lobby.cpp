/*
 * Shows one stage's monster and runs the player's fight there. The methods read the stage's data
 * anew through Stage(), so the guild manager holds the state and the panel keeps little more than
 * gStageNum. Once heroes are let in, CallBackEnterCharacter fetches the user's heroes, and
 * CallbackMyHero either reports the stage cleared or starts Fight, which counts down and hands
 * over to EndFight. Buying the end takes an offer and a confirmation, then stops that countdown
 * and reaches EndFight by another way. StartUI must come first, since it sets the stage and stops
 * the sequences of the last one.
 */
#include "guild/raid/ui_panel_guild_raid_lobby.h"

#include <cmath>

#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "engine/text.h"
#include "engine/ui/slider.h"
#include "engine/world.h"
#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_requests.h"
#include "guild/raid/raid_scene.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/raid/ui_panel_guild_raid_enter.h"
#include "heroes/hero_requests.h"
#include "heroes/user_heroes.h"
#include "shops/ui_cash_store.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRaidLobby> guildRaidLobbyScreen{
    e_UiPanel_GuildRaidLobby, "UIPanelGuildRaidLobby", {.z = -1000}};

void UIPanelGuildRaidLobby::describe(Class<UIPanelGuildRaidLobby> c)
{
    using T = UIPanelGuildRaidLobby;
    c.fields<&T::gBackTex, &T::scene, &T::gInfoUITrf, &T::gAttackArrowSprite, &T::gAttackSprite, &T::gProgressSlider,
             &T::gBossNamelabel, &T::gClearPointLabel, &T::gEnterTimeLabel, &T::gDuringRaidTimeLabel,
             &T::gInstantCashLabel, &T::gEnterObj, &T::gDuringRaidObj, &T::gInstantClearObj, &T::gInstantCompleteBtn,
             &T::gInstantCompleteConfirmBtn>();
    c.click("exitBtn", &T::ExitBtnClick).click("gEnterBtn", &T::EnterBtnClick);
    c.click("gInstantCallBtn", &T::InstantCallBtnClick).click("gProgressTimeCallBtn", &T::ProgressCallBtnClick);
    c.click("gInstantCompleteBtn", &T::InstantCompleteBtnClick);
    c.click("gInstantCompleteConfirmBtn", &T::InstantCompleteConfirmBtnClick);
}

const sGuildRaidStageServerData& UIPanelGuildRaidLobby::Stage() const
{
    return HVGuildManager::Instance()->GetRaidStageServerData(gStageNum);
}

void UIPanelGuildRaidLobby::StartUI(int stage)
{
    constexpr int raidMusic = 77;
    HVSoundManager::Instance()->StartSound(raidMusic);
    stopSequences();
    gStageNum = stage;
    // A Fight stopped while heroes were coming leaves this flag set, which would lock the exit
    // button.
    gIsDoingEnterAction = false;
    gBackTex->Show(stage);
    gBossNamelabel->text = gGuildRaidStageDataList.find(stage).stageBossName;
    gInfoUITrf->setPosition(gGuildRaidMonsterDataList.find(stage).uiPos);
    ShowClearPoint();
    scene->Show(stage, Stage().guildCharIdxList);
    Show(Inviting);
    // Heroes of the player already here are set up at once, and their fight goes on without the
    // entrance.
    if (Stage().myCharIdxList.empty())
        return;
    for (const int kind : Stage().myCharIdxList)
        scene->AddHero(kind);
    restart(fight, Fight(false));
}

void UIPanelGuildRaidLobby::on_hidden()
{
    constexpr int townMusic = 1;
    HVSoundManager::Instance()->StartSound(townMusic);
}

void UIPanelGuildRaidLobby::ExitBtnClick()
{
    if (!gIsDoingEnterAction)
        HVUIPanelInterface::ExitBtnClick();
}

// --- What is left of the monster

void UIPanelGuildRaidLobby::ShowClearPoint()
{
    hpFalls.stop();
    // With the bar set to its target first, LowerClearPoint finishes in its first pass and merely
    // writes the label and sets the arrow.
    gAttackSprite->fillAmount = shareOf(Stage().remainHP, Stage().maxHP);
    restart(hpFalls, LowerClearPoint());
}

// Moves the bar towards the present share from wherever it stands, so a restart goes on smoothly.
// A fall from 0.8 to 0.5 takes half a second at 0.6 a second.
Sequence UIPanelGuildRaidLobby::LowerClearPoint()
{
    constexpr float width = 704, speed = 0.6f; // its length a second
    gClearPointLabel->text = formatText("{0}/{1}", Stage().remainHP, Stage().maxHP);
    const float target = shareOf(Stage().remainHP, Stage().maxHP);
    for (;;)
    {
        const float step = speed * float(Time::frame);
        float& share = gAttackSprite->fillAmount;
        // The last step lands on the target exactly, so the comparison below can end the loop and
        // the bar never swings past.
        share = std::abs(target - share) <= step ? target : share + std::copysign(step, target - share);
        const vec3 arrow = gAttackArrowSprite->position();
        // Share 0.5 puts the arrow at 0, 0.75 at 176 and an empty bar at -352.
        gAttackArrowSprite->setPosition({(share - 0.5f) * width, arrow.y, arrow.z});
        if (share == target)
            co_return;
        co_await nextFrame();
    }
}

// --- The player's heroes

void UIPanelGuildRaidLobby::EnterBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelGuildRaidEnter>()->StartUI(gStageNum);
}

void UIPanelGuildRaidLobby::CallBackEnterCharacter(int gradePoint)
{
    DBSend_GetMyHero(true).Then(callOf(this, &UIPanelGuildRaidLobby::CallbackMyHero, gradePoint));
    if (const auto raid = FindOpenScreen<UIPanelGuildRaid>())
        raid->SetParticipateRewardData(false);
}

void UIPanelGuildRaidLobby::CallbackMyHero(int gradePoint)
{
    const auto raid = FindOpenScreen<UIPanelGuildRaid>();
    if (Stage().clearData.myClearCheck != 0)
    {
        if (object().active())
            Close();
        if (raid)
            raid->CheckEnterStageClear(gStageNum, gradePoint);
        return;
    }
    // Unlike in ShowClearPoint, the bar is not set beforehand, so the player sees it fall from its
    // old share.
    restart(hpFalls, LowerClearPoint());
    scene->ShowOthers(Stage().guildCharIdxList);
    restart(fight, Fight(true));
    if (raid)
        raid->EnterCharacterPoint(gStageNum);
}

// The last second belongs to the server.
Sequence UIPanelGuildRaidLobby::Fight(bool doHeroesCome)
{
    constexpr double between = 0.5;
    Show(Fighting);
    ShowTimeLeft();
    scene->Fight(true);
    // Blocks the exit button and the offer for cash until the heroes have all come in.
    gIsDoingEnterAction = doHeroesCome;
    if (doHeroesCome)
    {
        // A copy, since the loop waits between heroes while Stage() refers to data held by the
        // guild manager.
        const std::vector<int> heroes = Stage().myCharIdxList;
        scene->SendHeroesHome();
        for (const int kind : heroes)
        {
            scene->AddHero(kind);
            co_await seconds(between);
        }
    }
    gIsDoingEnterAction = false;
    // SecondsLeft works from the server's time, so the half seconds spent on the entrance do not
    // lengthen the fight.
    while (SecondsLeft() > 1)
    {
        ShowTimeLeft();
        co_await seconds(1);
    }
    EndFight();
}

void UIPanelGuildRaidLobby::EndFight()
{
    HVGuildManager::Instance()->EndAttack(gStageNum);
    scene->SendHeroesHome();
    scene->Fight(false);
    Show(Inviting);
}

int UIPanelGuildRaidLobby::SecondsLeft() const
{
    return int((Stage().currentRaidTime - GameTimeManager::Instance()->g_ServerTime).wholeSeconds());
}

void UIPanelGuildRaidLobby::ShowTimeLeft()
{
    // With a fight of 600 seconds and 150 left, the share is that of 450 in 600.
    gProgressSlider->fillAmount = shareOf(Stage().raidTime - SecondsLeft(), Stage().raidTime);
    gDuringRaidTimeLabel->text = IntSecondToTimeString(SecondsLeft());
    gInstantCashLabel->text = toText(InstantPrice());
}

void UIPanelGuildRaidLobby::Show(Block block)
{
    gEnterObj->setActive(block == Inviting);
    gDuringRaidObj->setActive(block == Fighting);
    gInstantClearObj->setActive(block == Offering);
    gEnterTimeLabel->text = IntSecondToTimeLabel_HMS_V2(Stage().raidTime);
}

// --- The end for cash, asked for twice

int UIPanelGuildRaidLobby::InstantPrice() const
{
    return Get_Instant_Cash3(SecondsLeft(), e_InstatntCashType::DUNGEON) *
           int(HVGuildManager::Instance()->gGuildRaidInstantDonePercent);
}

void UIPanelGuildRaidLobby::InstantCallBtnClick()
{
    if (gIsDoingEnterAction)
        return;
    PlayClick();
    // The countdown runs on behind the offer and renews the price. Both buttons are reset below,
    // in case the confirmation was left showing earlier.
    Show(Offering);
    gInstantCompleteBtn->setActive(true);
    gInstantCompleteConfirmBtn->setActive(false);
}

void UIPanelGuildRaidLobby::ProgressCallBtnClick()
{
    PlayClick();
    Show(Fighting);
}

void UIPanelGuildRaidLobby::InstantCompleteBtnClick()
{
    PlayClick();
    // The price is worked out again here, and nothing is spent yet: enough cash only brings up the
    // confirmation.
    if (UserDataManager::Instance()->GetCash() < InstantPrice())
    {
        Show(Fighting);
        return OpenScreen<UICashStore>()->StartUICashStore(false);
    }
    gInstantCompleteBtn->setActive(false);
    gInstantCompleteConfirmBtn->setActive(true);
}

void UIPanelGuildRaidLobby::InstantCompleteConfirmBtnClick()
{
    PlayClick();
    // Hides the confirmation before the request goes out, so it is not there to press again while
    // the answer is awaited.
    Show(Fighting);
    DBSend_GuildRaidInstantDone(gStageNum).Then(callOf(this, &UIPanelGuildRaidLobby::CallBackInstantComplete));
}

// The heroes come home even if the player has turned away meanwhile.
void UIPanelGuildRaidLobby::CallBackInstantComplete(bool wasOn)
{
    constexpr int isOver = 1992;
    if (!wasOn)
    {
        TellOfRaid(isOver);
        return HVGuildManager::Instance()->RaidMainClose(false);
    }
    // Left running, the countdown would call EndFight a second time.
    fight.stop();
    DBSend_GetMyHero(true).Then(callOf(this, &UIPanelGuildRaidLobby::EndFight));
}

} // namespace quillhaven
