// The player chooses which heroes go to a stage of the raid, and sends them.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/raid_party.h"
#include "net/pending_answer.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class ChoiceList;
class GuildRaidEnterCharPos;
class GuildRaidEnterWrap;
class RaidBackdrop;
class RaidGradeGauge;
class TooltipSkill;

// Holds one stage at a time, and StartUI must run before the panel is of use, as the handlers work
// on gStageNum.
class UIPanelGuildRaidEnter : public HVUIPanelInterface
{
public:
    void StartUI(int stage);

    void ExitBtnClick() override;
    // Unlike the exit button, this closes even while the gauge moves.
    void SystemCloseCall() override { Close(); }

    void on_create() override;
    void on_hidden() override;

    static void describe(Class<UIPanelGuildRaidEnter>);

private:
    int RaidTime() const;

    void ShowStage();
    void CheckSort(size_t order);
    void HeroClick(int hero);
    // Sets the hero's flag and his place together but does not refresh the totals, so ShowParty
    // has to follow.
    void SetHero(int hero, bool goes);
    void ShowParty();
    void LongPressToolTip(Object& card, int hero, bool isShown);

    void AutoSelectBtnClick();
    void EnterBtnClick();
    Sequence CloseAfter(PendingAnswer);
    void GoToInnBtnClick();

    int gStageNum = 0;
    int gReduceTime = 0; // seconds that the chosen heroes save
    Ref<RaidBackdrop> gBackTex;
    Ref<Label> gTitleLabel, gQualificationLabel, gRaidTimeLabel, gTimeSkillLabel, gAttackSkillLabel;
    Ref<Sprite> gTimeSkillSprite, gAttackSkillSprite;
    Ref<ChoiceList> gSortList;
    Ref<GuildRaidEnterWrap> gHeroList;
    Ref<Object> gHeroScrollGroup, gEmptyHeroObj, gAutoSelectBtn;
    // One for each hero of a full party; a CharUniqueIdx of 0 marks an empty one.
    std::vector<Ref<GuildRaidEnterCharPos>> gRaidEnterCharPosList;
    Ref<RaidGradeGauge> gGauge;
    Ref<Button> gEnterBtn;
    // Empty until the first long press, so on_hidden tests it.
    Ref<TooltipSkill> gSkillTooltip;
};

} // namespace quillhaven
