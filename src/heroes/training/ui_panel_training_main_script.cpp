#include "heroes/training/ui_panel_training_main_script.h"

#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/training_panels.h"
#include "heroes/training/training_popup.h"
#include "heroes/training/ui_panel_train_effect_script.h"
#include "heroes/user_heroes.h"
#include "shops/ui_cash_store.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/moving_message.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int powerItems = 3; // stand among the job groups

} // namespace

struct UIPanelTrainingMainScript::Tab
{
    Menu menu;
    int jobGroup;
    const char* action; // for the tutorial
};

const UIPanelTrainingMainScript::Tab UIPanelTrainingMainScript::tabTable[] = {
    {HEROES, 0, "TabHeroAll"},
    {HEROES, 1, "TabHero"},
    {HEROES, 2, "TabProductHero"},
    {REINFORCE, 0, "TabSoulStoneAll"},
    {REINFORCE, 1, "TabSoulStone"},
    {REINFORCE, 2, "TabProductHero"},
    {REINFORCE, powerItems, "TabPowerItem"},
    {GRADE_UP, 0, "TabMtrlHero"},
    {MIX, 0, "Tab_MixHeroAll"},
    {MIX, 1, "Tab_MixHero"},
    {MIX, 2, "Tab_MixHeroB"},
};

namespace
{

constexpr size_t heroTabs = 3; // the first ones

// By menu
struct MenuRow
{
    int title;     // text
    int guide = 0; // the page that explains it
};
constexpr MenuRow menuRows[] = {
    {495}, {116, 117}, {117, 118}, {118}, {56247},
};

bool HasHeroes()
{
    return !My<HeroList>().userHeroAllData.empty();
}

} // namespace

const GameScreen<UIPanelTrainingMainScript> trainingMainScreen{e_UiPanel_Training, "UIPanelTraining", {.depth = 1100}};

const UnitTaps trainingTaps{
    {FIELD_TRAINING, [](const FieldUnitPtr&) { OpenScreen<UIPanelTrainingMainScript>()->ShowHeroAllTab(true); }}};

void UIPanelTrainingMainScript::describe(Class<UIPanelTrainingMainScript> c)
{
    using T = UIPanelTrainingMainScript;
    c.field<&T::tabs>(int(std::size(tabTable))).field<&T::menus>(MENU_COUNT);
    c.fields<&T::Train_sub_name, &T::goldObj, &T::goldLabel, &T::cashObj, &T::cashLabel, &T::combinePercentBtn,
             &T::guideBtn, &T::BackMoveBtn, &T::clickBlockObj, &T::moveMsg, &T::HeroNonePanel, &T::HeroInfoPanel,
             &T::HeroManPanel, &T::HeroReinforcePanel, &T::HeroReinforceManPanel, &T::HeroGradePanel,
             &T::HeroGradeManPanel, &T::HeroMixPanel, &T::HeroMixManPanel, &T::HeroPowerPanel, &T::HeroPowerManPanel,
             &T::HeroWeaponPanel, &T::HeroWeaponManPanel>();

    c.click("exitBtn", &T::TrainingUIExit).click("innBtn", &T::TrainingUIExitJumpInn);
    c.click("BackMoveBtn", &T::TrainUIBackMove);
    c.click("goldObj", &T::GoldStoreClick).lesson().click("cashObj", &T::CashStoreClick).lesson();
    c.click("guideBtn", &T::GuideBtnClick).click("combinePercentBtn", &T::combinePercentBtnClick);
    c.methods<&T::ClickPowerUpButton, &T::ClickGradeUpButton, &T::ClickMixUpButton, &T::SellFocusHero,
              &T::ClickWeaponButton, &T::ClickLockHeroButton, &T::ClickUnLockHeroButton,
              &T::TrainingTutorialFingerPosSet>();
}

void UIPanelTrainingMainScript::on_create()
{
    for (size_t i = 0; i < tabs.size(); ++i)
        tabs[i]->get<Button>()->onClick = {callOf(this, &UIPanelTrainingMainScript::ClickItem, i)};
}

void UIPanelTrainingMainScript::on_shown()
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    ShowMoneyOn(goldLabel, cashLabel);
    SetPlayAniState(false);
}

// Also where the session ends in the middle of a question: the next one has nothing to do with it.
void UIPanelTrainingMainScript::on_hidden()
{
    StopShowingMoney();
    if (popup)
        popup->object().setActive(false);
}

// --- Its menus

void UIPanelTrainingMainScript::ShowHeroAllTab(bool)
{
    OpenTab(HEROES, 0);
}

void UIPanelTrainingMainScript::ShowHeroTab(bool)
{
    OpenTab(HEROES, 1);
}

void UIPanelTrainingMainScript::ShowHeroBTab(bool)
{
    OpenTab(HEROES, 2);
}

void UIPanelTrainingMainScript::StartTrainingHeroManage(int jobGroup)
{
    const bool hasTab = jobGroup == 1 || jobGroup == 2;
    jobGroups[HEROES] = hasTab ? jobGroup : 0; // the one who was celebrated stays on show
    OpenTab(HEROES, jobGroups[HEROES]);
}

// A tap on one may be refused by the tutorial; the game itself opens what it needs.
void UIPanelTrainingMainScript::ClickItem(size_t tab)
{
    const auto& [tabMenu, jobGroup, action] = tabTable[tab];
    if (!TutorialManager::Instance()->TutorialPassByValue(action))
        return;
    PlayClick();
    OpenTab(tabMenu, jobGroup);
}

void UIPanelTrainingMainScript::OpenTab(Menu opened, int jobGroup)
{
    switch (opened)
    {
    case REINFORCE:
        StartReinforcePannel(jobGroup);
        break;
    case MIX:
        StartMixUpPannel(jobGroup);
        break;
    case GRADE_UP:
        StartGradeUpPannel();
        break;
    default:
        StartTrainingMainPannel(jobGroup);
    }
    const auto tab =
        std::ranges::find_if(tabTable, [=](const Tab& one) { return one.menu == opened && one.jobGroup == jobGroup; });
    TutorialManager::Instance()->TutorialNextStep(tab->action);
}

void UIPanelTrainingMainScript::ShowMenu(Menu shown, int jobGroup)
{
    constexpr vec3 goldPlace(318, 488, 0), cashPlace(615, 488, 0), aside(-307, 0, 0); // of the button for chances

    const MenuRow& row = menuRows[shown];
    menu = shown;
    jobGroups[shown] = jobGroup;
    Train_sub_name->text = Text(row.title);
    for (size_t i = 0; i < menus.size(); ++i)
        menus[i]->setActive(i == shown || (i == HEROES && shown == WEAPONS));
    for (size_t i = 0; i < tabs.size(); ++i)
    {
        tabs[i]->setActive(tabTable[i].menu == shown);
        tabs[i]->child("On")->setActive(tabTable[i].jobGroup == jobGroup);
    }
    HeroInfoPanel->ShowDetails(shown == HEROES);
    BackMoveBtn->setActive(shown != HEROES);
    guideBtn->setActive(row.guide != 0);
    combinePercentBtn->setActive(shown == MIX);
    goldObj->setPosition(goldPlace + (shown == MIX ? aside : vec3(0)));
    cashObj->setPosition(cashPlace + (shown == MIX ? aside : vec3(0)));
}

void UIPanelTrainingMainScript::StartTrainingMainPannel(int jobGroup)
{
    HeroList& roster = My<HeroList>();
    if (jobGroup != jobGroups[HEROES])
    {
        ClearAllFocusHero();
        focus_SelUserIndex = 0;
    }
    ShowMenu(HEROES, jobGroup);
    WeaponPanelExit();
    roster.SetMyNewTagState(TAB_HERO_ALL, false);
    if (jobGroup != 2)
        roster.SetMyNewTagState(TAB_HERO, false);
    if (jobGroup != 1)
        roster.SetMyNewTagState(TAB_HERO_B, false);
    RenewNewTagTab();
    UpdateHeroRaidStageIndex();
    HeroManPanel->StartInnSubManPanel(jobGroup);
}

void UIPanelTrainingMainScript::RenewNewTagTab()
{
    constexpr NewTagTab marks[heroTabs] = {TAB_HERO_ALL, TAB_HERO, TAB_HERO_B};
    for (size_t i = 0; i < heroTabs; ++i)
        tabs[i]->child("newMark")->setActive(My<HeroList>().GetMyNewTagState(marks[i]));
}

void UIPanelTrainingMainScript::StartReinforcePannel(int jobGroup)
{
    const bool withItems = jobGroup == powerItems;
    ShowMenu(REINFORCE, jobGroup);
    HeroReinforcePanel->object().setActive(!withItems);
    HeroReinforceManPanel->object().setActive(!withItems);
    HeroPowerPanel->object().setActive(withItems);
    HeroPowerManPanel->object().setActive(withItems);
    if (withItems)
        return HeroPowerManPanel->StartInnSubPowerItemPanel();
    HeroReinforcePanel->SetHeroReinforceInfo(focus_SelUserIndex, false);
    HeroReinforceManPanel->StartInnSubReinforceListPanel(focus_SelUserIndex, jobGroup);
}

void UIPanelTrainingMainScript::StartMixUpPannel(int jobGroup)
{
    ShowMenu(MIX, jobGroup);
    HeroMixPanel->SetHeroMixInfo();
    HeroMixManPanel->StartInnSubMixListPanel(focus_SelUserIndex, jobGroup);
}

void UIPanelTrainingMainScript::StartGradeUpPannel()
{
    ShowMenu(GRADE_UP, 0);
    HeroGradePanel->SetHeroGradeInfo(focus_SelUserIndex);
    ResetGradeListPanel();
}

void UIPanelTrainingMainScript::StartWeaponPannel()
{
    ShowMenu(WEAPONS, jobGroups[HEROES]);
    HeroWeaponPanel->SetHeroWeaponInfo(focus_SelUserIndex);
    WeaponChange();
}

// --- Its buttons

void UIPanelTrainingMainScript::ClickPowerUpButton()
{
    constexpr int lesson = 3; // about strengthening heroes
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("ClickPowerUpButton"_lesson) || !TutorialManager::Is_TrainingLevelOK())
        return;
    PlayClick();
    if (focus_SelUserIndex == 0)
        return;
    OpenTab(REINFORCE, jobGroups[HEROES]);
    if (!tutorial->TutorialState() && tutorial->HasYetToTeach(lesson))
    {
        tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[lesson];
        tutorial->TutorialStart(true);
    }
    tutorial->TutorialNextStep("ClickPowerUpButton"_lesson);
}

void UIPanelTrainingMainScript::ClickMixUpButton()
{
    doGuided("ClickMixUpButton"_lesson, [this] {
        PlayClick();
        if (HasHeroes())
            OpenTab(MIX, jobGroups[HEROES]);
    });
}

void UIPanelTrainingMainScript::ClickWeaponButton()
{
    PlayClick();
    if (focus_SelUserIndex != 0)
        StartWeaponPannel();
}

void UIPanelTrainingMainScript::ClickGradeUpButton()
{
    if (!TutorialManager::Is_TrainingLevelOK())
        return;
    PlayClick();
    if (focus_SelUserIndex != 0 && !IsWorkFocusHero())
        StartGradeUpPannel();
}

void UIPanelTrainingMainScript::GuideBtnClick()
{
    PlayClick();
    OpenGuide(menuRows[menu].guide);
}

void UIPanelTrainingMainScript::combinePercentBtnClick()
{
    constexpr int chances = 2077;
    PlayClick();
    ShowMessage(Text(chances));
}

void UIPanelTrainingMainScript::GoldStoreClick()
{
    PlayClick();
    OpenScreen<UICashStore>()->StartUIGoldStore(false);
}

void UIPanelTrainingMainScript::CashStoreClick()
{
    PlayClick();
    OpenScreen<UICashStore>()->StartUICashStore(false);
}

// --- Out of it

void UIPanelTrainingMainScript::TrainUIBackMove()
{
    doGuided("BackMove"_lesson, [this] {
        PlayClick();
        if (menu == REINFORCE)
            HeroReinforcePanel->ClearSelReinforceHero();
        if (menu == MIX)
            HeroMixPanel->ClearSelHeroSlot();
        OpenTab(HEROES, jobGroups[HEROES]);
    });
}

bool UIPanelTrainingMainScript::MayLeave() const
{
    const bool isBusy = clickBlockObj->activeSelf() || asking.lasts();
    return !isBusy && object().active() && TutorialManager::Instance()->TutorialPassByValue("ExitButton"_lesson);
}

void UIPanelTrainingMainScript::TrainingUIExit()
{
    if (!MayLeave())
        return;
    PlayClick();
    object().get<PopupMotion>()->Close();
    Leave();
}

void UIPanelTrainingMainScript::TrainingUIExitJumpInn()
{
    if (!MayLeave())
        return;
    UiManager::Instance()->CloseUiPanelGameObj(object());
    Leave();
    UiManager::Instance()->GetUiMainScript()->UIPanelInn();
}

void UIPanelTrainingMainScript::Leave()
{
    ClearAllFocusHero();
    focus_SelUserIndex = 0;
    HeroMixPanel->ClearSelHeroSlot();
    DBSend_UpdateNewMarkHero();
    TutorialManager::Instance()->TutorialNextStep("ExitButton"_lesson);
}

void UIPanelTrainingMainScript::AndroidBackBtnClick()
{
    if (clickBlockObj->activeSelf() || asking.lasts())
        return;
    if (popup && popup->object().activeSelf())
        popup->Click_Popup_OK();
    else if (effect && effect->object().activeSelf())
        effect->Close();
    else if (menu != HEROES)
        TrainUIBackMove();
    else
        TrainingUIExit();
}

} // namespace quillhaven
