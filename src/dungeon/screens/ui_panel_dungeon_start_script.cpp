// The stage that is to be entered, and the heroes who could go. Whom the player chooses stands in
// ui_panel_dungeon_start_party.cpp.
#include "dungeon/screens/ui_panel_dungeon_start_script.h"

#include <algorithm>
#include <map>

#include "core/game_res_manager.h"
#include "data/table.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/dg_char_position_prefab_script.h"
#include "dungeon/screens/stage_power_gauge.h"
#include "dungeon/screens/stage_reward_preview.h"
#include "dungeon/screens/ui_wrap_character_choice_content.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "events/places/event_object_tables.h"
#include "events/season/season_event_manager.h"
#include "heroes/tooltip_skill.h"
#include "net/db_send_manager.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/widgets/choice_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int withBoss = 1;
constexpr const char* orderKey = "DGPopupType";

// What tells the chances of a board; 0: nothing.
int TextOfChances(int board)
{
    static const std::map<int, int> texts{{1, 2073}, {2, 2074}, {3, 2075}, {4, 2072}, {11, 2076}};
    const auto found = texts.find(board);
    return found == texts.end() ? 0 : found->second;
}

} // namespace

const GameScreen<UIPanelDungeonStartScript> dungeonStartScreen{
    e_UiPanel_DungeonStart, "UIPanelDungeonStart", {.z = -3000}};

std::string UIPanelDungeonStartScript::GroundOf(int board)
{
    static const std::map<int, const char*> grounds{
        {2, "dungeon_start_bg_tower"}, {3, "dungeon_start_bg_mine"}, {11, "dungeon_start_bg_ring"}};
    const auto own = grounds.find(board);
    return own == grounds.end() ? "run_meadow" : own->second;
}

void UIPanelDungeonStartScript::describe(Class<UIPanelDungeonStartScript> c)
{
    using T = UIPanelDungeonStartScript;
    c.fields<&T::mainBackSprite, &T::stageTitleLabel, &T::timeTitleLabel, &T::combatTimeLabel, &T::skillTimeLabel,
             &T::skillTimeSprite, &T::skillAttLabel, &T::skillAttSprite, &T::requireObj, &T::requireLabel,
             &T::probabilityBtn, &T::popupList, &T::heroScrollGroup, &T::heroList, &T::noCharNotiGroup,
             &T::gAutoRegistrationBtnObj>();
    c.field<&T::heroModelGroup>(DungeonManager::MaxHeroCount);
    c.fields<&T::gauge, &T::preview>();
    c.field<&T::emptyHeroLabel>("preview/emptyHeroLabel");
    c.fields<&T::skin_top, &T::intoBtn, &T::startBtnLabel, &T::healthGroup, &T::healthLabel, &T::healthSpent,
             &T::healthSpentLabel>();

    c.click("intoBtn", &T::IntoBtnStart).click("exitBtn", &T::ExitBtnClick);
    c.click("gAutoRegistrationBtnObj", &T::AutoRegistrationBtnClick);
    c.click("exitOpenInnBtn", &T::ExitJumpToInnBtnClick).click("requireRetireBtn", &T::RequireStageRetire);
    c.click("guideBtn", &T::GuideBtnClick).click("probabilityBtn", &T::ProbabilityBtnClick);
    c.method<&T::DungeonTutorialFingerSet>();
}

void UIPanelDungeonStartScript::on_create()
{
    popupList->onChosen = callOf(this, &UIPanelDungeonStartScript::PopupListChange);
    heroList->onChosen = callOf(this, &UIPanelDungeonStartScript::HeroIconClick);
    heroList->onHeld = callOf(this, &UIPanelDungeonStartScript::LongPressToolTip);
    for (const auto& place : heroModelGroup)
        place->PrefabClickCallBack = callOf(this, &UIPanelDungeonStartScript::HeroIconClick);
}

void UIPanelDungeonStartScript::on_shown()
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
}

// Stamina comes back while the player thinks, or is bought.
void UIPanelDungeonStartScript::on_update()
{
    constexpr Color enough{0, 0.23f, 0.28f}, short_{1, 0, 0};
    healthLabel->color = HasStamina() ? enough : short_;
}

void UIPanelDungeonStartScript::on_hidden()
{
    if (skillTooltip)
        skillTooltip->object().setActive(false);
    for (const auto& place : heroModelGroup)
        place->Clear();
    UnSelectAllHero();
}

// The stage

const s_UserDungeonStageData& UIPanelDungeonStartScript::Stage() const
{
    return DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(boardIndex, serverIndex);
}

const s_DungeonStageData& UIPanelDungeonStartScript::StageRow() const
{
    return dungeonStageAllDataTable.find(Stage().stageIndex);
}

void UIPanelDungeonStartScript::StartDungeonStartPanel(int board, int slot, int requirement)
{
    boardIndex = board;
    serverIndex = slot;
    requireIndex = requirement;
    const bool isSeason = dungeonBoardAllDataTable.find(board).isOfSeason();
    task = {board, isSeason ? SeasonEventManager::Instance()->EventDungeonStageTime : Stage().stagePlayTime, isSeason};
    tutoHeroClick = false;
    ComputeHeroesTotalPoint();
    ShowStage();
    if (task.isSeason)
        ShowSeason();
    gauge->Begin(StageRow().stagePoint);
    preview->Begin(board, slot);
    IntoBtnCheck();

    const bool isTaught = TutorialManager::Instance()->TutorialState();
    constexpr int strongestFirst = int(e_PartyOrder::Power);
    const int order = isTaught ? strongestFirst : std::clamp(preferences().number(orderKey, strongestFirst), 0, 2);
    popupList->ShowChoices({Text(52), Text(53), Text(2054)}, size_t(order));
    popupList->SetChangeable(!isTaught);
    ShowHeroList(e_PartyOrder(order));
}

void UIPanelDungeonStartScript::ShowStage()
{
    constexpr int timeOnTheWay = 443, setOut = 447, whoGoes = 1032, whoMayGo = 1070;
    const s_DungeonStageData& row = StageRow();
    mainBackSprite->spriteName = row.stageConceptType == withBoss ? "dungeon_start_bg_boss" : "dungeon_start_bg";
    stageTitleLabel->text = row.stageTitle;
    timeTitleLabel->text = Text(timeOnTheWay);
    startBtnLabel->text = Text(setOut);
    emptyHeroLabel->text = Text(whoGoes);
    skin_top->texture = nullptr;
    requireObj->setActive(requireIndex != 0);
    if (requireIndex != 0)
        requireLabel->text = Text(whoMayGo, DungeonManager::Instance()->GetRequireText(requireIndex));
    healthGroup->setActive(row.stageStamina > 0);
    healthLabel->text = healthSpentLabel->text = toText(row.stageStamina);
    healthSpent->setActive(false);
    probabilityBtn->setActive(TextOfChances(boardIndex) != 0 && !task.isSeason);
}

void UIPanelDungeonStartScript::ShowSeason()
{
    constexpr int timeOnTheWay = 1179, setOut = 1180, whoHelps = 1178, isOver = 1188, toTown = 766, startAnew = 1189;
    const auto season = SeasonEventManager::Instance();
    timeTitleLabel->text = Text(timeOnTheWay);
    startBtnLabel->text = Text(setOut);
    emptyHeroLabel->text = Text(whoHelps);
    if (const auto* look = season->GetCurrentSeasonEventUIInfo())
    {
        stageTitleLabel->text = look->title;
        skin_top->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT,
                                                                                  look->dungeonDeco, 0, look->folder);
    }
    if (season->IsActiveSeasonEvent())
        return;
    Ask({.text = Text(isOver), .yes = Text(toTown), .no = Text(startAnew)})
        .then([] {
            UiManager::Instance()->AllPanelClose();
            SeasonEventManager::Instance()->DestroyCurrentSeasonEventUnit();
        })
        .otherwise([] { DBSendManager::Instance()->MoveStartScene(); });
}

// Who could go

UserHeroes UIPanelDungeonStartScript::OfferedHeroes() const
{
    return GetDungeonRequireUserHeroList(requireIndex);
}

void UIPanelDungeonStartScript::ShowHeroList(e_PartyOrder order)
{
    UserHeroes heroes = OfferedHeroes();
    heroScrollGroup->setActive(!heroes.empty());
    noCharNotiGroup->setActive(heroes.empty());
    SortForStage(heroes, order, task);
    heroList->SetHeroChoiceGroup(heroes, task);
}

void UIPanelDungeonStartScript::PopupListChange(size_t place)
{
    preferences().set(orderKey, int(place));
    ShowHeroList(e_PartyOrder(place));
}

void UIPanelDungeonStartScript::DungeonTutorialFingerSet(int heroKind)
{
    tutoHeroClick = false;
    heroList->HeroChoiceGroupAutoScroll(heroKind, [this](Object& icon) {
        PointAt(icon);
        tutoHeroClick = true;
    });
}

void UIPanelDungeonStartScript::LongPressToolTip(Object& icon, int hero, bool isShown)
{
    constexpr int above = 0, margin = 350;
    if (!skillTooltip)
        skillTooltip = GetTooltipSkill();
    skillTooltip->object().setActive(isShown);
    if (isShown)
        skillTooltip->SetToolTipSkill(hero, {icon, object(), above, margin}, false, boardIndex);
}

// Other ways

void UIPanelDungeonStartScript::ExitBtnClick()
{
    if (!IsLocked())
        LeaveWithClick();
}

void UIPanelDungeonStartScript::RequireStageRetire()
{
    constexpr int ask = 1045, leaveIt = 1044;
    PlayClick();
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    popup->HVPopupSetMainAndBtnText(Text(ask), Text(leaveIt));
    popup->OkBtnCallback = callOf(this, &UIPanelDungeonStartScript::CallbackRequireStageRetire);
}

// Only on these boards another stage takes its place.
void UIPanelDungeonStartScript::CallbackRequireStageRetire()
{
    if (boardIndex == 1 || boardIndex == 3)
        DBSend_GetRefreshStageList(boardIndex, serverIndex);
    ExitBtnClick();
}

void UIPanelDungeonStartScript::ExitJumpToInnBtnClick()
{
    constexpr int inn = 49, needsLevel = 303;
    if (IsLocked())
        return;
    PlayClick();
    if (const int level = eventObjAllData.find(inn).user_level; UserDataManager::Instance()->UserLevel() < level)
        return ShowMessage(Text(needsLevel, level));
    UiManager::Instance()->CloseUIExceptMain(); // the board, too
    UiManager::Instance()->GetUiMainScript()->UIPanelInn();
}

void UIPanelDungeonStartScript::GuideBtnClick()
{
    constexpr int aboutExpeditions = 119;
    PlayClick();
    OpenGuide(aboutExpeditions);
}

void UIPanelDungeonStartScript::ProbabilityBtnClick()
{
    PlayClick();
    ShowMessage(Text(TextOfChances(boardIndex)));
}

} // namespace quillhaven
