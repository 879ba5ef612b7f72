/*
 * Fills and places the menu for the unit that FieldInputManager has selected. StartUIState shows
 * one of two parts: a countdown for an automatic factory, or buttons laid out by unit type through
 * ButtonsOf. Hang ties that part to the unit's model, and on_update then refreshes the countdown
 * or hides the menu once the model is gone. The click handlers hide the menu first, but unit stays
 * set, so they can still act on it.
 */
#include "town/input/ui_state.h"

#include <optional>

#include "buildings/ui_castle_upgrade.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "production/ui_ware.h"
#include "town/input/field_input_manager.h"
#include "town/input/unit_taps.h"
#include "town/map/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/reward_icons.h"

namespace quillhaven
{

namespace
{

// Where its buttons stand beside one another, and how far below the building.
struct Buttons
{
    // PlaceButtons negates this for Hang: 3.5 becomes a height of -3.5.
    float below = 0;
    // Sideways positions. An empty one hides its button, whereas 0 is a real place in the middle.
    std::optional<float> move, upgrade, info;
    bool hasCentre = false;
};

// The values follow the order of the fields: below, move, upgrade, info, centre. A castle for
// which IsUpgrage holds gets upgrade at -75 and info at 75, but no move button. A type without a
// case gets no buttons at all.
Buttons ButtonsOf(const FieldUnit& unit)
{
    constexpr int tallWorkshop = 8;
    switch (unit.unit_type)
    {
    case FIELD_CASTLE:
        return {3.5f, {}, unit.IsUpgrage() ? std::optional(-75.f) : std::nullopt, 75};
    case FIELD_STORAGE:
        return {2.3f, 60, {}, -60};
    case FIELD_INN:
        return {2.7f, 60, {}, -60};
    case FIELD_FACTORY_V1:
        return {unit.unit_index == tallWorkshop ? 2.2f : 1.7f, 60, -60, {}};
    case FIELD_CRAFT:
        return {2.3f, 0, {}, {}, true};
    case FIELD_ROAD:
        return {1.7f, 0, {}, {}};
    default:
        return {};
    }
}

void Place(const Ref<Button>& button, std::optional<float> x)
{
    button->object().setActive(x.has_value());
    if (x)
        button->object().setPosition({*x, 0, 0});
}

} // namespace

void UIState::describe(Class<UIState> c)
{
    using T = UIState;
    c.field("houseInfo", &T::houseInfo).field("control", &T::control);
    // The paths must match the object tree of the menu. Those of the buttons appear again in the
    // click bindings below, so change both together.
    c.field("moveButton", &T::moveButton, "control/Buttons/moveButton");
    c.field("upgradeButton", &T::upgradeButton, "control/Buttons/upgradeButton");
    c.field("centerButton", &T::centerButton, "control/Buttons/centerButton");
    c.field("infoButton", &T::infoButton, "control/Buttons/infoButton");
    c.field("taskTime", &T::taskTime, "houseInfo/taskTime");
    c.field("autoTaskName", &T::autoTaskName, "houseInfo/autoTaskName");
    c.field("autoTaskMtrl", &T::autoTaskMtrl, "houseInfo/autoTaskMtrl");
    c.field("autoTaskSlider", &T::autoTaskSlider, "houseInfo/autoTaskSlider");
    c.click("control/Buttons/moveButton", &T::Reposition).click("control/Buttons/upgradeButton", &T::Upgrade);
    c.click("control/Buttons/centerButton", &T::Product).click("control/Buttons/infoButton", &T::Info);
}

void UIState::StartUIState()
{
    constexpr float overRoof = 0.7f;
    const auto selected = FieldInputManager::Instance()->selectObj.fieldUnitObject;
    if (!selected)
        return Hide();
    unit = selected->fieldUnit;
    const bool isAutomatic = unit->unit_type == FIELD_FACTORY_AUTO;
    houseInfo->setActive(isAutomatic);
    control->setActive(!isAutomatic);
    if (!isAutomatic)
        return PlaceButtons();

    constexpr size_t reward = 3; // of what it makes
    const FieldUnitData_DB& kind = unit->_unit_DB();
    autoTaskName->text = kind.name;
    // Index 3 is the fourth entry, so a list of three or fewer is not read.
    if (kind.product_info.size() > reward)
    {
        const s_ProductInfo& made = kind.product_info[reward];
        IconSpriteSetByRewardDate(autoTaskMtrl, {made.reward_kind, made.reward_value, made.reward_amount}, false,
                                  false);
    }
    Hang(houseInfo, overRoof);
    ShowTask();
}

void UIState::PlaceButtons()
{
    const Buttons buttons = ButtonsOf(*unit);
    Place(moveButton, buttons.move);
    Place(upgradeButton, buttons.upgrade);
    Place(infoButton, buttons.info);
    centerButton->object().setActive(buttons.hasCentre);
    Hang(control, -buttons.below);
}

// Makes the part follow the unit's present model; a positive height lifts it above the model's
// position, a negative one drops it below.
void UIState::Hang(const Ref<Object>& part, float height) const
{
    const auto follower = part->get<UIFollowTargetGapPosition>();
    follower->target = unit->cur_Prefab;
    follower->targetGapPos = {0, height, 0};
    follower->setEnabled(true);
}

void UIState::on_update()
{
    // The model can go while the menu is open, so this is tested before anything of the unit is
    // read.
    if (!unit || !unit->cur_Prefab)
        return Hide();
    if (unit->unit_type == FIELD_FACTORY_AUTO)
        ShowTask();
}

// Runs once at the start and then on each update. When no time is left, it hides the whole menu
// instead of showing zeros.
void UIState::ShowTask()
{
    const Duration left = unit->timeSpan();
    if (left <= Duration())
        return Hide();
    taskTime->text = formatText("{0:00}:{1:00}:{2:00}", left.hours(), left.minutes(), left.seconds());
    // The slider gets the share of time still left, so it falls towards 0. The max keeps a
    // task_time of 0 from becoming the divisor.
    autoTaskSlider->setValue(float(left.totalSeconds() / std::max(unit->_unit_DB().task_time, 1)));
}

// Its buttons

void UIState::Upgrade()
{
    Hide();
    OpenScreen<UICastleUpgrade>(e_UiPanel_CastleUpgrade)
        ->StartUICastleUpgrade(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE), false, -1);
}

void UIState::Info()
{
    Hide();
    // The castle has a panel of its own; other buildings answer as if they had been tapped.
    if (unit->unit_type == FIELD_CASTLE)
        UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_Castle);
    else
        AnswerTap(unit);
}

void UIState::Product()
{
    Hide();
    if (unit->unit_type == FIELD_STORAGE)
        AnswerTap(unit);
}

void UIState::Reposition()
{
    Hide();
    // Not every unit has an arrow; one that does loses it before the move begins.
    if (unit->UpgradeArrow)
        unit->UpgradeArrow->setActive(false);
    FieldInputManager::Instance()->ActiveReposition();
}

} // namespace quillhaven
