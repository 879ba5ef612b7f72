/*
 * Lists the looks that the player owns, tries one on at a click, and puts it on or takes it off.
 * StartCastleSkinChange shows an empty list at once and starts ShowOwned, which waits for the
 * server and then fills in the copies. Show is the one place that changes the chosen copy,
 * m_skinData; title, button and timer follow from it. The ways out go through Leave, which the
 * tutorial can refuse, so what follows a choice is done only when Leave returns true.
 */
#include "buildings/castle/ui_panel_castle_skin_script.h"

#include <algorithm>

#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/town_skin_manager.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

enum // texts
{
    OwnLook = 603,
    PutOn = 606,
    TakeOff = 607,
    TimeBegins = 609,
    LevelAndName = 619,
    WearIt = 620,
    IsWorn = 625,
    IsInWardrobe = 626,
    Level = 1181,
};

} // namespace

const GameScreen<UIPanelCastleSkinScript> castleSkinScreen{e_UiPanel_CastleSkinChange, "UIPanelCastleSkin"};
const LayoutClasses castleSkinClasses{classOf<CastleSkinItem>, classOf<CastleSkinWrapContent>};

// --- One copy

void CastleSkinItem::describe(Class<CastleSkinItem> c)
{
    using T = CastleSkinItem;
    c.fields<&T::m_titleLabel, &T::m_stateLabel, &T::m_thumbnailTexture, &T::m_checkObject, &T::m_selectBox>();
}

void CastleSkinItem::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &CastleSkinItem::Click)};
}

void CastleSkinItem::Init(const FieldCastleSkinData_DB& copy, bool selected)
{
    constexpr int side = 190;
    // Kept as a copy, so a click doesn't depend on the list, which may have been replaced by then.
    m_skinData = copy;
    m_titleLabel->text = copy.skin_name;
    m_stateLabel->text = Text(copy.isUsed ? IsWorn : IsInWardrobe);
    ShowBuildingPicture(*m_thumbnailTexture, copy.img, side);
    m_checkObject->setActive(copy.isUsed);
    m_selectBox->setActive(selected);
}

void CastleSkinItem::Click()
{
    object().getAbove<UIPanelCastleSkinScript>()->ClickCastleSkinListItem(m_skinData);
}

// --- All copies

void CastleSkinWrapContent::describe(Class<CastleSkinWrapContent> c)
{
    c.base<CellScroll>();
}

void CastleSkinWrapContent::SetSkinGroup(std::vector<FieldCastleSkinData_DB> owned)
{
    copies = std::move(owned);
    // false sorts before true, so the worn copy comes first, then the rest by look and by copy.
    // Written as index/item number, an unworn 3/8 and 3/5 and a worn 7/2 end up as 7/2, 3/5, 3/8.
    std::ranges::sort(copies, {},
                      [](const auto& copy) { return std::tuple(!copy.isUsed, copy.index, copy.item_number); });
    ShowCells(int(copies.size()));
}

void CastleSkinWrapContent::Select(const FieldCastleSkinData_DB& copy)
{
    selected = copy;
    // The mark is drawn by FillCell, so the cells have to be filled again for it to move.
    ResetChildItems();
}

void CastleSkinWrapContent::FillCell(Object& cell, int place)
{
    const FieldCastleSkinData_DB& copy = copies[size_t(place)];
    // Several copies of one look can be owned, so the mark goes by the copy and not by the look's
    // index.
    cell.get<CastleSkinItem>()->Init(copy, copy.IsSameCopy(selected));
}

// --- The panel

void UIPanelCastleSkinScript::describe(Class<UIPanelCastleSkinScript> c)
{
    using T = UIPanelCastleSkinScript;
    c.fields<&T::m_mainTitleLabel, &T::m_timeLabel, &T::m_completeButton, &T::m_completeLabel, &T::m_timerObject,
             &T::m_emptyGroup, &T::m_wrapContnet>();
    c.click("m_completeButton", &T::CompleteButtonClick).click("m_emptyButton", &T::ExitToShop);
    c.click("backBtn", &T::BackButton).click("exitButton", &T::ExitButton);
}

void UIPanelCastleSkinScript::StartCastleSkinChange(const FieldUnitPtr& castle)
{
    m_originUnit = castle;
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    m_emptyGroup->setActive(false);
    // Clears what an earlier visit left behind, so that no old copies can be clicked while the
    // server is being asked.
    m_wrapContnet->SetSkinGroup({});
    Show({});
    restart(loading, ShowOwned());
}

Sequence UIPanelCastleSkinScript::ShowOwned()
{
    const auto skins = TownSkinManager::Instance();
    co_await DBSend_GetCastleSkinInfo();
    m_emptyGroup->setActive(skins->haveCastleSkinList.empty());
    m_wrapContnet->SetSkinGroup(skins->haveCastleSkinList);
    // Without a worn look, the panel stays on the castle's own look, which StartCastleSkinChange
    // has already shown.
    if (const auto* worn = skins->WornCastleSkin())
        Show(*worn);
    skins->CheckEndTimeCastleSkinList();
}

void UIPanelCastleSkinScript::ClickCastleSkinListItem(const FieldCastleSkinData_DB& copy)
{
    PlayClick();
    Show(copy);
    // Only tries the look on in the town. It is put on for good by CompleteFieldUnit_BuyCastle,
    // after the button below is pressed.
    FieldUnitManager::Instance()->ChangeFieldUnit_CastleSkinChange(copy);
}

void UIPanelCastleSkinScript::Show(const FieldCastleSkinData_DB& copy)
{
    m_skinData = copy;
    m_wrapContnet->Select(copy);
    // Index 0 stands for the castle's own look, which has no copy to put on or take off; hence the
    // button is hidden for it below.
    const std::string name = copy.index > 0 ? copy.skin_name : Text(OwnLook);
    m_mainTitleLabel->text =
        m_originUnit->IsUpgrage() ? Text(LevelAndName, m_originUnit->level, name) : Text(Level) + "MAX " + name;
    m_completeButton->object().setActive(copy.index > 0);
    m_completeButton->object().get<Sprite>()->spriteName = copy.isUsed ? "button_orange" : "button_green";
    m_completeLabel->text = Text(copy.isUsed ? TakeOff : PutOn);
    // Comes after m_skinData is set, because the timer reads its copy from there.
    restart(timer, ShowTimeLeft());
}

Sequence UIPanelCastleSkinScript::ShowTimeLeft()
{
    // A look without a time limit hides the timer, and the loop below then ends before its first
    // round.
    m_timerObject->setActive(m_skinData.index > 0 && m_skinData.use_day > 0);
    while (m_timerObject->activeSelf())
    {
        m_timeLabel->text = m_skinData.GetEndTime();
        // A copy that has run out can't be put on any more. One that is still worn keeps its
        // button, so that it can be taken off.
        if (m_skinData.IsStart() && m_skinData.IsEndTime() && !m_skinData.isUsed)
            m_completeButton->object().setActive(false);
        co_await seconds(0.5);
    }
}

// --- Its buttons

bool UIPanelCastleSkinScript::Leave()
{
    const auto tutorial = TutorialManager::Instance();
    // A refusal comes before anything is stopped or closed, so the panel simply goes on as it was.
    if (!tutorial->TutorialPassByValue("ExitButton"_lesson))
        return false;
    // Both sequences write to this panel's labels and lists, so they are stopped before it closes.
    loading.stop();
    timer.stop();
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.zoomOut = true}); // the castle has been seen in whole
    tutorial->TutorialNextStep("ExitButton"_lesson);
    return true;
}

void UIPanelCastleSkinScript::CompleteButtonClick()
{
    m_skinData.isUsed ? ReleaseCastleSkinButton() : MountingCastleSkinButton();
}

void UIPanelCastleSkinScript::MountingCastleSkinButton()
{
    // Asks first only if wearing the look would start its time. A 7-day copy that hasn't begun
    // brings up the question; one that has begun, or one with use_day 0, is put on at once.
    if (m_skinData.IsStart() || m_skinData.use_day <= 0)
        return MountingCastleSkin();
    Ask({.text = Text(TimeBegins), .yes = Text(WearIt), .no = Text(Cancel)})
        .then(callOf(this, &UIPanelCastleSkinScript::MountingCastleSkin));
}

void UIPanelCastleSkinScript::MountingCastleSkin()
{
    if (Leave())
        FieldUnitManager::Instance()->CompleteFieldUnit_BuyCastle(m_skinData);
}

void UIPanelCastleSkinScript::ReleaseCastleSkinButton()
{
    if (Leave())
        FieldUnitManager::Instance()->CompleteFieldUnit_ReleaseCastleSkin();
}

void UIPanelCastleSkinScript::BackButton()
{
    PlayClick();
    if (!Leave())
        return;
    // Nothing was chosen, so this goes through ShowSkinCastle and not through one of the
    // CompleteFieldUnit calls.
    FieldUnitManager::Instance()->ShowSkinCastle();
    if (!m_originUnit)
        return;
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(m_originUnit, false, -1);
}

void UIPanelCastleSkinScript::ExitButton()
{
    PlayClick();
    if (Leave())
        FieldUnitManager::Instance()->ShowSkinCastle();
}

void UIPanelCastleSkinScript::ExitToShop()
{
    ExitButton();
    UiManager::Instance()->GetUiMainScript()->UIPanelBuildingCastleSkin();
}

} // namespace quillhaven
