/*
 * Runs the screen on which buildings learn. A tab fills the list with its kind of buildings; the
 * button of a row goes through MasteryButtonClick, where missing costs are covered, to Learn,
 * which applies the step, and on to ShowLearnt, which plays the growth and redraws the rows. While
 * masteryUpgrade lasts, tabs and upgrade buttons do nothing and the list does not scroll.
 */
#include "quests/mastery/ui_mastery.h"

#include "buildings/upgrades/upgrade_costs.h"
#include "core/lessons.h"
#include "quests/mastery/mastery.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

// The position of a tab is the index here, so the order has to match the tabs of the layout.
constexpr int kinds[] = {1, 2, 4, 5}; // of buildings, by tab: fields, animals, materials, kitchens
constexpr size_t animals = 1;

enum // texts
{
    AmountOf = 786,
    Experience = 787,
    Pieces = 878,
};

} // namespace

const GameScreen<UIMastery> masteryScreen{e_UiPanel_Mastery, "UIPanelPopupMagicAcademy"};

const UnitTaps academyTaps{{FIELD_MASTERY, [](const FieldUnitPtr&) { OpenScreen<UIMastery>()->StartUIMastery(); }}};

void UIMastery::describe(Class<UIMastery> c)
{
    using T = UIMastery;
    c.field<&T::tabs>("tabs", 4);
    c.fields<&T::masteryScroll, &T::masteryToolTip>();
    c.field<&T::rewardAmount>("masteryToolTip/text");
    c.field<&T::emptyText>();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick).click("Window", &T::HideTooTip);
    c.method<&T::RefreshAllMtrlAmountSet>();
}

void UIMastery::on_create()
{
    for (const auto& tab : tabs)
        tab->onChange = {callOf(this, &UIMastery::ClickTab)};
}

// A row about which a lesson speaks, or that grows, stays where it is.
void UIMastery::on_update()
{
    // A list that fits into view is not scrolled either.
    if (masteryScroll->mScroll) // it has rows
        masteryScroll->mScroll->setEnabled(!masteryScroll->IsInView() && !IsLed() && !masteryUpgrade.lasts());
    for (const auto& tab : tabs)
        tab->object().get<TouchArea>()->setEnabled(!IsLed());
}

void UIMastery::StartUIMastery()
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    tabs[animals]->setValue(true);
    // Called outright, so that the list is filled even if this tab was already on.
    ClickTab();
}

void UIMastery::ClickTab()
{
    if (masteryUpgrade.lasts())
        return;
    PlayClick();
    HideTooTip();
    // One tab has to be on, for its position picks the kind: the second tab is index 1 and gives
    // kind 2.
    const auto tab = std::ranges::find_if(tabs, [](const Ref<Toggle>& tab) { return tab->value(); });
    masteryScroll->StartMasteryScroll(kinds[tab - tabs.begin()]);
    emptyText->setActive(masteryScroll->IsEmpty());
}

void UIMastery::MasteryButtonClick(MasteryItem& row)
{
    if (masteryUpgrade.lasts())
        return;
    // Lessons count rows from 1: the row at place 0 answers to "MasteryButtonClick1".
    doGuided("MasteryButtonClick"_lesson + std::to_string(row.masteryItemIndex + 1), [&] {
        PlayClick();
        HideTooTip();
        // In a lesson nothing counts as missing, in line with LearnMastery, which then takes no
        // gold.
        const NeededItems missing = IsLed() ? NeededItems() : MissingOf(CostsOfMastery(*row.fieldUnit));
        CoverCosts(missing, *row.fieldUnit,
                   [self = Ref<UIMastery>(*this), item = Ref<MasteryItem>(row), unit = row.fieldUnit] {
                       if (self && item)
                           self->Learn(item, unit);
                   });
    });
}

void UIMastery::Learn(Ref<MasteryItem> row, FieldUnitPtr unit)
{
    // Asked again, as much may have changed since the click: another step may be growing, the
    // screen may be closed, or nothing may be left to learn. LearnMastery needs the last check,
    // because it reads the needs without one.
    if (masteryUpgrade.lasts() || !object().active() || !NeedsOfMastery(*unit))
        return;
    // The step is learnt and paid for at once; what follows just shows it, so cutting the
    // animation short loses nothing.
    const bool isGradeLearnt = LearnMastery(unit);
    masteryUpgrade = start(ShowLearnt(row, isGradeLearnt));
}

Sequence UIMastery::ShowLearnt(Ref<MasteryItem> row, bool isGradeLearnt)
{
    constexpr int learnt = 135;
    // The rows are redrawn after the gauge and the star are done, and the lesson moves on with
    // them.
    co_await row->MasteryGaugeUp(isGradeLearnt);
    HVSoundManager::Instance()->StartSound(learnt);
    RefreshAllMtrlAmountSet();
}

void UIMastery::RefreshAllMtrlAmountSet()
{
    masteryScroll->ResetChildItems();
    TutorialManager::Instance()->TutorialNextStep("MasteryRefresh"_lesson);
}

void UIMastery::ClickMasteryInfo(Object& reward, int type, int amount)
{
    constexpr int experience = 1;
    // A second click on the same reward closes the tooltip, while a click on another one moves it
    // there.
    const bool isShown = masteryToolTip->activeSelf() && explained == Ref<Object>(reward);
    PlayClick();
    if (isShown)
        return HideTooTip();
    explained = reward;
    masteryToolTip->setActive(true);
    // 110 units above the reward, measured in the reward's own space and then turned into world
    // coordinates.
    masteryToolTip->setWorldPosition(reward.toWorld({0, 110, 0}));
    rewardAmount->text = Text(AmountOf, amount) + "\n" + Text(type == experience ? Experience : Pieces);
}

void UIMastery::HideTooTip()
{
    masteryToolTip->setActive(false);
}

void UIMastery::GuideBtnClick()
{
    constexpr int page = 124;
    if (!IsLed())
        PlayClick();
    OpenGuide(page);
}

} // namespace quillhaven
