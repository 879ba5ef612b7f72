/*
 * Lets the player pick up to four eligible heroes for one stage and send them off. The choice
 * lives in two places that must agree, the select_hero flag on the user's heroes and the places on
 * the panel, and SetHero changes both together. HeroClick and AutoSelectBtnClick go through
 * SetHero and then call ShowParty, which works out the time saved, the attack bonus and the power
 * anew from the chosen heroes. EnterBtnClick sends the party with the gReduceTime that ShowParty
 * last stored, and the panel closes once the answer has come.
 */
#include "guild/raid/ui_panel_guild_raid_enter.h"

#include <algorithm>

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/guild_raid_enter_char_pos.h"
#include "guild/raid/guild_raid_enter_wrap.h"
#include "guild/raid/raid_grade_gauge.h"
#include "guild/raid/raid_map.h"
#include "guild/raid/raid_requests.h"
#include "guild/raid/raid_scene.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/raid/ui_panel_guild_raid_lobby.h"
#include "heroes/tooltip_skill.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/widgets/choice_list.h"

namespace quillhaven
{

namespace
{

// AutoSelectBtnClick subtracts the party's size from this unsigned number, so the party must never
// outgrow it.
constexpr size_t raidPlaces = 4;

} // namespace

const GameScreen<UIPanelGuildRaidEnter> guildRaidEnterScreen{
    e_UiPanel_GuildRaidEnter, "UIPanelGuildRaidEnter", {.z = -2000}};

void UIPanelGuildRaidEnter::describe(Class<UIPanelGuildRaidEnter> c)
{
    using T = UIPanelGuildRaidEnter;
    c.fields<&T::gBackTex, &T::gTitleLabel, &T::gQualificationLabel, &T::gRaidTimeLabel, &T::gTimeSkillLabel,
             &T::gAttackSkillLabel, &T::gTimeSkillSprite, &T::gAttackSkillSprite, &T::gSortList, &T::gHeroList,
             &T::gHeroScrollGroup, &T::gEmptyHeroObj, &T::gAutoSelectBtn, &T::gGauge, &T::gEnterBtn>();
    c.field<&T::gRaidEnterCharPosList>(raidPlaces);
    c.click("exitBtn", &T::ExitBtnClick).click("gEnterBtn", &T::EnterBtnClick);
    c.click("gAutoSelectBtn", &T::AutoSelectBtnClick).click("gGoToInnBtn", &T::GoToInnBtnClick);
}

void UIPanelGuildRaidEnter::on_create()
{
    gSortList->onChosen = callOf(this, &UIPanelGuildRaidEnter::CheckSort);
    gHeroList->onChosen = callOf(this, &UIPanelGuildRaidEnter::HeroClick);
    gHeroList->onHeld = callOf(this, &UIPanelGuildRaidEnter::LongPressToolTip);
    // A click on a place runs the same toggle as one in the list, so a hero can be taken out from
    // either.
    for (const auto& place : gRaidEnterCharPosList)
        place->onClick = callOf(this, &UIPanelGuildRaidEnter::HeroClick);
}

void UIPanelGuildRaidEnter::StartUI(int stage)
{
    constexpr int byGrade = 52, byPower = 53;
    gStageNum = stage;
    gReduceTime = 0;
    if (HVGuildManager::Instance()->IsGuildRaidCalculating(true)) // which closes it
        return;
    // The chosen flags belong to the user's heroes and outlast the panel, so they and the places
    // are both emptied before ShowParty first counts the party.
    UnSelectAllHero();
    ComputeHeroesTotalPoint();
    for (const auto& place : gRaidEnterCharPosList)
        place->Clear();
    ShowStage();
    gGauge->Begin(HVGuildManager::Instance()->GetGuildRaidPersonalHP());
    gSortList->ShowChoices({Text(byGrade), Text(byPower)}, size_t(e_RaidOrder::Point));
    CheckSort(size_t(e_RaidOrder::Point));
    ShowParty();
}

// The tooltip may stand over a hero who is no longer there.
void UIPanelGuildRaidEnter::on_hidden()
{
    if (gSkillTooltip)
        gSkillTooltip->object().setActive(false);
    UnSelectAllHero();
}

void UIPanelGuildRaidEnter::ExitBtnClick()
{
    if (!gGauge->IsMoving())
        HVUIPanelInterface::ExitBtnClick();
}

// --- The stage, and who may go there

int UIPanelGuildRaidEnter::RaidTime() const
{
    return HVGuildManager::Instance()->GetRaidStageServerData(gStageNum).raidTime;
}

void UIPanelGuildRaidEnter::ShowStage()
{
    gBackTex->Show(gStageNum);
    gTitleLabel->text = gGuildRaidStageDataList.find(gStageNum).stageBossName;
    gQualificationLabel->text = RaidQualification(gStageNum);
}

// The index of the chosen text is cast straight to e_RaidOrder, so the texts given in StartUI must
// stand in the enum's order.
void UIPanelGuildRaidEnter::CheckSort(size_t order)
{
    UserHeroes heroes = EligibleForRaid(gStageNum);
    gHeroScrollGroup->setActive(!heroes.empty());
    gEmptyHeroObj->setActive(heroes.empty());
    SortForRaid(heroes, e_RaidOrder(order));
    gHeroList->SetHeroList(heroes, RaidTime());
}

void UIPanelGuildRaidEnter::LongPressToolTip(Object& card, int hero, bool isShown)
{
    constexpr int above = 0, margin = 350;
    // One handler serves both the hold and its release; the tooltip is fetched at the first call
    // and kept for the rest.
    if (!gSkillTooltip)
        gSkillTooltip = GetTooltipSkill();
    gSkillTooltip->object().setActive(isShown);
    if (isShown)
        gSkillTooltip->SetRaidToolTipSkill(hero, {card, object(), above, margin}, false);
}

// --- Who goes

void UIPanelGuildRaidEnter::HeroClick(int index)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(index);
    const bool joins = hero.select_hero == 0;
    PlayClick();
    // Taking a hero out needs neither rest nor room: with four chosen, a fifth is refused, while a
    // click on one of the four still frees his place. Data with index 0 is no hero and stops here.
    if (hero.index == 0 || (joins && (RaidRestLeft(hero) > 0 || SelectDungeonUserHeroDataList().size() >= raidPlaces)))
        return;
    SetHero(index, joins);
    ShowParty();
}

void UIPanelGuildRaidEnter::SetHero(int index, bool goes)
{
    // Looks for an empty place, marked by CharUniqueIdx 0, when the hero goes, and for his own
    // place when he leaves.
    const auto place =
        std::ranges::find(gRaidEnterCharPosList, goes ? 0 : index, [](const auto& one) { return one->CharUniqueIdx; });
    // Returning before SelectHero keeps the flag and the places in step when no place fits.
    if (place == gRaidEnterCharPosList.end())
        return;
    SelectHero(index, goes);
    if (goes)
        (*place)->SetChar(GetUserHeroDataByUserIndex(index));
    else
        (*place)->Clear();
}

void UIPanelGuildRaidEnter::ShowParty()
{
    constexpr int strength = 501;
    const UserHeroes party = SelectDungeonUserHeroDataList();
    const auto isFree = [](const s_UserHeroData& hero) { return hero.select_hero == 0 && RaidRestLeft(hero) == 0; };
    int percent = 0;
    for (const s_UserHeroData& hero : party)
        percent += HVGuildManager::Instance()->HeroSkillAttackPercent(hero);
    const int reduced = RaidSecondsSaved(party, RaidTime());
    // The label's tween replays only when the saving has changed, since exchange stores the new
    // value and hands back the old: from 300 to 300 nothing moves, from 300 to 420 it does.
    if (std::exchange(gReduceTime, reduced) != reduced)
        gRaidTimeLabel->object().get<ScaleTween>()->replay();

    gHeroList->ResetChildItems();
    gEnterBtn->setEnabled(!party.empty());
    gAutoSelectBtn->setActive(party.size() < raidPlaces && std::ranges::any_of(EligibleForRaid(gStageNum), isFree));
    // A stage of 3600 seconds with 600 saved shows 3000.
    gRaidTimeLabel->text = IntSecondToTimeLabel_HMS(RaidTime() - gReduceTime);
    gTimeSkillSprite->spriteName = gReduceTime > 0 ? "icon_clock" : "icon_clock_disable";
    gTimeSkillLabel->text = IntTimeSpanToTimeStringForProduct(std::chrono::seconds(gReduceTime), false);
    gAttackSkillSprite->spriteName = percent > 0 ? "dgstart_skill" : "dgstart_skil_diable";
    gAttackSkillLabel->text = percent > 0 ? formatText("+{0}% {1}", percent, Text(strength)) : "";
    gGauge->Lead(RaidPowerOf(party));
}

void UIPanelGuildRaidEnter::AutoSelectBtnClick()
{
    if (gGauge->IsMoving())
        return;
    PlayClick();
    const UserHeroes party = SelectDungeonUserHeroDataList();
    UserHeroes free = EligibleForRaid(gStageNum);
    std::erase_if(free, [](const s_UserHeroData& hero) { return hero.select_hero == 1 || RaidRestLeft(hero) > 0; });
    // Only the remaining places are asked for, so with one hero chosen up to three join him; the
    // power already in the party is passed along with the hit points.
    for (const s_UserHeroData& hero :
         ChooseForRaid(std::move(free), raidPlaces - party.size(), HVGuildManager::Instance()->GetGuildRaidPersonalHP(),
                       RaidPowerOf(party)))
        SetHero(hero.index, true);
    ShowParty();
}

// --- They go

void UIPanelGuildRaidEnter::EnterBtnClick()
{
    constexpr int raidIsOver = 1900;
    const auto guild = HVGuildManager::Instance();
    const UserHeroes party = SelectDungeonUserHeroDataList();
    if (gGauge->IsMoving() || party.empty())
        return;
    if (guild->IsGuildRaidCalculating(true))
        return;
    if (guild->RaidEndTimeCheck())
    {
        TellOfRaid(raidIsOver);
        return guild->RaidMainClose(false);
    }
    PlayClick();
    const int attack = RaidPowerOf(party);
    // Hit points of 0 are raised to 1 before the grade is worked out from them.
    const int grade = RaidGrade(attack, std::max(guild->GetGuildRaidPersonalHP(), 1));
    start(CloseAfter(DBSend_GuildRaidStageEnter(gStageNum, GetDungeonHeroUserIndexList(), attack, grade, gReduceTime)));
}

Sequence UIPanelGuildRaidEnter::CloseAfter(PendingAnswer welcome)
{
    co_await welcome;
    Close();
}

void UIPanelGuildRaidEnter::GoToInnBtnClick()
{
    PlayClick();
    UiManager::Instance()->CloseUIExceptMain();
    // Nothing of this panel is used after the close, as both calls go through UiManager.
    UiManager::Instance()->GetUiMainScript()->UIPanelInn();
}

} // namespace quillhaven
