#include "town/editing/ui_field_edit.h"

#include "buildings/town_skin_manager.h"
#include "core/lessons.h"
#include "core/resolution_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/tween.h"
#include "engine/world.h"
#include "production/storehouse/material_tables.h"
#include "shops/ui_cash_store.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/laid_in_rows.h"
#include "town/field_game.h"
#include "town/units/field_area_data.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

enum Texts
{
    FromStorage = 1240,
    StandsOnWater = 1248,
    EditsTown = 1275,
    TapItsPlace = 1276,
    TriesLooks = 1527,
    ForAllSuchHouses = 1654,
    HoldAnything = 1658,
    HoldRoads = 1659,
    CostsNothing = 1745,
    TakesPicture = 1810,
};

void SetText(const Ref<Label>& label, const std::string& text)
{
    if (label)
        label->text = text;
}

void SetIcon(const Ref<Sprite>& icon, const char* picture)
{
    if (icon)
        icon->spriteName = picture;
}

// A button that can't be used fades, with what stands on it.
void Enable(const Ref<Button>& button, bool enabled)
{
    if (!button || button->enabled() == enabled)
        return;
    button->setEnabled(enabled);
    button->object().get<Sprite>()->color.a = enabled ? 1 : 0.4f;
}

// The next one lies ready as soon as the last one stands. Fences, roads and flowers are laid with quick presses; a
// double click doesn't buy a second fountain.
double SecondsToLook(const FieldUnitData_DB& kind)
{
    const bool isLarge = IsLaidInRows(FIELD_UNIT_TYPE(kind.unit_type)) && kind.build_size_x * kind.build_size_z > 1;
    return isLarge ? 0.4 : 0;
}

} // namespace

template <void (CFieldGame::*handler)()>
void UIFieldEdit::Press()
{
    if (const auto town = world().first<CFieldGame>())
        (town.get()->*handler)();
}

void UIFieldEdit::OkClick()
{
    if (Time::clock >= okFrom)
        Press<&CFieldGame::Close_EditUI_OK>();
}

const LayoutClasses fieldEditClasses{classOf<UIFieldEdit>, classOf<UITouchMoveState>};

void UIFieldEdit::describe(Class<UIFieldEdit> c)
{
    using T = UIFieldEdit;
    c.fields<&T::topBar, &T::bottomBar, &T::modeBar, &T::cancel, &T::rotate, &T::add, &T::storage>();
    c.field("delete", &T::deleteBtn);
    c.fields<&T::ok, &T::unit_mode, &T::road_mode, &T::exit, &T::editBg, &T::money>();
    c.field<&T::cancelIcon>("cancel/Icon").field<&T::okIcon>("ok/Icon");
    c.fields<&T::priceIcon, &T::modeLabel, &T::titleLabel, &T::buildPrice, &T::groundInfo, &T::goldLabel, &T::cashLabel,
             &T::spLabel>();
    c.field<&T::showEditArea>("ShowEditArea");
    c.click("ok", &T::OkClick);
    c.click("cancel", &T::Press<&CFieldGame::Close_EditUI_CANCEL>);
    c.click("exit", &T::Press<&CFieldGame::Close_EditUI_CANCEL>);
    c.click("rotate", &T::Press<&CFieldGame::Change_EditUI_ROTATE>);
    c.click("add", &T::Press<&CFieldGame::Change_EditUI_ADD>);
    c.click("storage", &T::Press<&CFieldGame::Close_EditUI_INVEN>);
    c.click("delete", &T::Press<&CFieldGame::Change_EditUI_DELETE>);
    c.click("unit_mode", &T::Press<&CFieldGame::Change_EditUI_UNIT>);
    c.click("road_mode", &T::Press<&CFieldGame::Change_EditUI_ROAD>);
    c.click("shop", &T::Press<&CFieldGame::Open_BuildStore_UI>);
    c.click("Gold", &T::GoldClick).lesson().click("Ruby", &T::CashClick).lesson();
}

void UIFieldEdit::on_start()
{
    const auto screen = ResolutionManager::Instance();
    if (topBar)
        screen->SetResYPos(*topBar->parent(), true);
    for (const auto& bar : {bottomBar, modeBar})
        if (bar)
            screen->SetResYPos(*bar->parent(), false);
    HideFieldEdit();
}

// --- What is held

void UIFieldEdit::ActiveFieldEdit(const FieldUnit& held, e_EditMode mode)
{
    const bool isMoved = mode == e_EditMode::Reposition;
    const FIELD_UNIT_TYPE type = held.unit_type;
    std::vector buttons{cancel, rotate, ok};
    if (isMoved && type == FIELD_ROAD)
        buttons = {cancel, rotate, add, deleteBtn, ok};
    else if (isMoved && type == FIELD_WALL)
        buttons = {cancel, rotate, add, storage, ok};
    else if (isMoved && (type == FIELD_DECO || type == FIELD_JOIN_DECO))
        buttons = {cancel, rotate, storage, ok};
    if (held.pro_state == BUILDING_STATE_START)
        std::erase(buttons, rotate); // it can be turned once it stands
    ShowButtons(buttons);
    SetIcon(cancelIcon, mode == e_EditMode::Buy ? "edit_shop" : "edit_cancel"); // who buys nothing comes back there
    ActiveRotateBtn(!IsRoadOrWall(type) && !IsSwept(type));
    EnableRoadAddBtn(true);
    okFrom = mode == e_EditMode::Buy ? Time::clock + SecondsToLook(held._unit_DB()) : 0;
    ShowTitle(held, mode);
    ShowHint(held._unit_DB().ground == 2 ? StandsOnWater : 0);
    ShowMoney();
    FollowUnit(held);
    Slide(topBar, true);
    Slide(bottomBar, true);
    isMoved ? ShowModes(IsRoadOrWall(type), true) : Slide(modeBar, false);
}

// Two stand as far apart as the ends of three.
void UIFieldEdit::ShowButtons(const std::vector<Ref<Button>>& shown)
{
    constexpr float gap = 160;
    constexpr int narrow = 668, wide = 834;
    for (const auto& button : {cancel, rotate, add, storage, deleteBtn, ok})
        if (button)
            button->object().setActive(false);
    const float last = gap * std::max(float(shown.size()) - 1, 2.f) / 2;
    for (size_t i = 0; i < shown.size(); ++i)
        if (shown[i])
        {
            Object& button = shown[i]->object();
            button.setPosition({glm::mix(-last, last, float(i) / float(shown.size() - 1)), button.position().y, 0});
            button.setActive(true);
        }
    if (editBg)
        editBg->width = shown.size() > 3 ? wide : narrow;
}

void UIFieldEdit::ShowTitle(const FieldUnit& held, e_EditMode mode)
{
    const bool isBought = mode == e_EditMode::Buy, isStored = isBought && !StoredGuid(held.unit_index).empty();
    SetText(modeLabel, Text(IsLed() ? EditsTown : TapItsPlace)); // a lesson may hold it still
    SetText(titleLabel, isStored ? Text(FromStorage) : held._unit_DB().name);
    const UnitPrice price = PriceOf(held);
    ShowTitleOr(isBought && !isStored ? &price : nullptr);
}

void UIFieldEdit::ShowTitleOr(const UnitPrice* price)
{
    if (titleLabel)
        titleLabel->object().setActive(!price);
    if (buildPrice)
        buildPrice->object().setActive(price);
    if (!price)
        return;
    SetText(buildPrice, price->amount > 0 ? toText(price->amount) : Text(CostsNothing));
    if (priceIcon)
        priceIcon->spriteName = price->material ? materialAllData.find(price->material).icon : IconOf(price->kind);
}

void UIFieldEdit::ActiveFieldEditForTownSkin(int tried, bool isReward)
{
    const s_TownSkinData& skin = townSkinTable.find(tried);
    const UnitPrice price{.kind = PriceKind(skin.costType), .amount = skin.costAmount};
    const bool isSold = !isReward && !TownSkinManager::Instance()->IsHaveTownSkin(tried);
    ShowButtons({cancel, ok});
    SetIcon(cancelIcon, "edit_shop");
    EnableOKBtn(true);
    SetText(modeLabel, Text(TriesLooks));
    SetText(titleLabel, skin.skinName);
    ShowTitleOr(isSold ? &price : nullptr);
    ShowHint(skin.unitType == FIELD_HOUSE ? ForAllSuchHouses : 0);
    ShowMoney();
    Slide(topBar, true);
    Slide(bottomBar, true);
    Slide(modeBar, false);
}

void UIFieldEdit::ActiveFieldEditForScreenShot()
{
    ShowButtons({cancel, ok});
    SetIcon(cancelIcon, "edit_cancel");
    SetIcon(okIcon, "edit_camera");
    EnableOKBtn(true);
    SetText(modeLabel, "");
    SetText(titleLabel, Text(TakesPicture));
    ShowTitleOr(nullptr);
    ShowHint(0);
    Show(money, false);
    Slide(topBar, true);
    Slide(bottomBar, true);
    Slide(modeBar, false);
}

void UIFieldEdit::ShowHint(int text)
{
    if (!groundInfo)
        return;
    groundInfo->object().parent()->setActive(text != 0);
    if (text != 0)
        groundInfo->text = Text(text);
}

void UIFieldEdit::ShowMoney()
{
    SetIcon(okIcon, "edit_ok");
    Show(money, true);
    ShowMoneyOn(goldLabel, cashLabel, spLabel);
}

void UIFieldEdit::CashStoreClick(bool gold)
{
    PlayClick();
    const auto store = OpenScreen<UICashStore>();
    gold ? store->StartUIGoldStore(false) : store->StartUICashStore(false);
}

// Before the corner of its ground that is nearest to the player.
void UIFieldEdit::FollowUnit(const FieldUnit& held)
{
    const auto follower = showEditArea ? showEditArea->get<UIFollowTargetGapPosition>() : nullptr;
    if (!follower)
        return;
    const CellArea area = FieldAreaData::Footprint(held);
    constexpr float gap = 0.6f;
    follower->target = held.cur_Prefab;
    follower->targetGapPos = {float(area.columns) + gap, 0, -float(area.rows) - gap};
    follower->setEnabled(true);
    showEditArea->setActive(true);
}

void UIFieldEdit::EnableOKBtn(bool enabled)
{
    if (ok && ok->enabled() != enabled)
        TutorialManager::Instance()->TutorialFingerActiveSet(enabled);
    Enable(ok, enabled);
}

void UIFieldEdit::EnableRoadAddBtn(bool enabled)
{
    Enable(add, enabled);
}

void UIFieldEdit::ActiveRotateBtn(bool enabled)
{
    Enable(rotate, enabled);
}

// --- Nothing is held

void UIFieldEdit::ShowEditModeInfo(bool roadsOnly)
{
    Show(showEditArea, false);
    SetText(modeLabel, Text(EditsTown));
    SetText(titleLabel, Text(roadsOnly ? HoldRoads : HoldAnything));
    ShowTitleOr(nullptr);
    ShowHint(0);
    Slide(topBar, true);
    Slide(bottomBar, false);
    ShowModes(roadsOnly, false);
}

// While something is held they stand above its buttons, without the end: that would undo the move.
void UIFieldEdit::ShowModes(bool roadsOnly, bool isHolding)
{
    constexpr float aboveButtons = 153;
    Show(unit_mode, roadsOnly);
    Show(road_mode, !roadsOnly);
    Show(exit, !isHolding);
    Slide(modeBar, true, isHolding ? aboveButtons : 0);
}

void UIFieldEdit::HideFieldEdit()
{
    StopShowingMoney();
    Show(showEditArea, false);
    for (const auto& bar : {topBar, bottomBar, modeBar})
        Slide(bar, false);
}

void UIFieldEdit::Slide(const Ref<Object>& bar, bool shown, float height)
{
    constexpr float away = 500;
    constexpr double seconds = 0.2;
    if (bar)
        PositionTween::begin(*bar, seconds, {0, shown ? height : bar == topBar ? away : -away, 0});
}

// --- The handle

void UITouchMoveState::on_press(bool pressed)
{
    if (pressed)
        FieldInputManager::Instance()->Touch_UIButtonDown();
}

void UITouchMoveState::on_drag(vec2)
{
    FieldInputManager::Instance()->Touch_UIButtonDrag(touchEvents().current().moved);
}

} // namespace quillhaven
