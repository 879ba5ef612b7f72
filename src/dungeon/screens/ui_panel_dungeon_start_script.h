// The player chooses which heroes go on a stage, and sends them.
#pragma once

#include "dungeon/party_choice.h"
#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class ChoiceList;
class DgCharPositionPrefabScript;
class StagePowerGauge;
class StageRewardPreview;
class TooltipSkill;
class UIWrapCharacterChoiceContent;
struct s_DungeonStageData;
struct s_UserDungeonStageData;

class UIPanelDungeonStartScript : public GuidedScreen
{
public:
    void StartDungeonStartPanel(int board, int slot, int requirement);
    void DungeonTutorialFingerSet(int heroKind); // points at the one whom the player is to choose

    void ExitBtnClick() override;

    void on_create() override;
    void on_shown() override;
    void on_update() override;
    void on_hidden() override;

    static void describe(Class<UIPanelDungeonStartScript>);

private:
    const s_UserDungeonStageData& Stage() const;
    const s_DungeonStageData& StageRow() const;
    UserHeroes OfferedHeroes() const;
    bool HasStamina() const;
    bool IsLocked() const { return Co_IntoBtn.lasts() || Co_AutoSelectHeroCoroutine.lasts(); }

    static std::string GroundOf(int board); // on which its parties run off
    void ShowStage();
    void ShowSeason();
    void ShowHeroList(e_PartyOrder);
    void PopupListChange(size_t place);

    // Who goes
    void HeroIconClick(int hero);
    bool HeroIntoCheck(const s_UserHeroData&) const;
    void SetHero(int hero, bool goes);
    void IntoBtnCheck();
    void ShowTime(const UserHeroes& party);
    void ShowBonus(const UserHeroes& party);
    void SliderChack(); // their power, and what it brings
    void AutoRegistrationBtnClick();
    Sequence AutoSelectHero(std::vector<int> heroes);
    void LongPressToolTip(Object& icon, int hero, bool isShown);

    // They go
    void IntoBtnStart();
    Sequence IntoBtn();
    bool SetOut(); // false: they can't, and all is as before

    void RequireStageRetire();
    void CallbackRequireStageRetire();
    void ExitJumpToInnBtnClick();
    void GuideBtnClick();
    void ProbabilityBtnClick();

    int boardIndex = 0, serverIndex = 0, requireIndex = 0;
    StageTask task;
    int stageBuffTime = 0;      // seconds that the chosen heroes save
    bool tutoHeroClick = false; // the tutorial's finger has found its hero

    Ref<Sprite> mainBackSprite;
    Ref<Label> stageTitleLabel, combatTimeLabel, skillTimeLabel, skillAttLabel, timeTitleLabel, startBtnLabel,
        emptyHeroLabel;        // while nobody is chosen
    Ref<TextureView> skin_top; // the decoration of a season
    Ref<Sprite> skillTimeSprite, skillAttSprite;
    Ref<Object> requireObj;
    Ref<Label> requireLabel;
    Ref<Object> probabilityBtn;
    Ref<ChoiceList> popupList;
    Ref<Object> heroScrollGroup, noCharNotiGroup, gAutoRegistrationBtnObj;
    Ref<UIWrapCharacterChoiceContent> heroList;
    std::vector<Ref<DgCharPositionPrefabScript>> heroModelGroup;
    Ref<StagePowerGauge> gauge;
    Ref<StageRewardPreview> preview;
    Ref<Button> intoBtn;
    Ref<Object> healthGroup, healthSpent;
    Ref<Label> healthLabel, healthSpentLabel;
    Ref<TooltipSkill> skillTooltip;
    Running Co_IntoBtn, Co_AutoSelectHeroCoroutine;
};

} // namespace quillhaven
