/*
 * Decides whether a press belongs to the UI, and closes the small windows and balloons that hang
 * over the town. UITouchState looks at the widget under the press and puts away more or less,
 * depending on whether it is on the list, floats over the town or is part of the fixed UI.
 * PutAwayHud and PutAwayWindows serve presses in the town and the back key. They share the helpers
 * above them, which look parts up by name below the UI root and do nothing if a part is not there.
 */
#include "town/editing/ui_touch_state.h"

#include <algorithm>

#include "core/lessons.h"
#include "dungeon/stage/field_combat_hud.h"
#include "engine/ui/touch_events.h"
#include "production/ui_product_drag.h"
#include "town/editing/town_drag.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

// Widgets of what would be put away.
constexpr std::string_view keepsHud[] = {"centerButton",
                                         "moveButton",
                                         "upgadeButton",
                                         "infoButton",
                                         "CompleteButton",
                                         "productSlot1",
                                         "productSlot2",
                                         "productSlot3",
                                         "productSlot4",
                                         "ProductItemDrag",
                                         "ItemImg",
                                         "Texture_Item",
                                         "ShortcutMainButton",
                                         "QuestIcon",
                                         "FarmPageInfo",
                                         "FarmProductCashBuy",
                                         "Object_DefenseBg",
                                         "Button_DgShotcut",
                                         "EventDg",
                                         "EventBlDg",
                                         "CashComplete",
                                         "Emoticon_Bg",
                                         "Emoticon_btn",
                                         "ItemMask",
                                         "Tooltip",
                                         "MtrlCompleteButton",
                                         "CouponButton"};

// Destroys the balloons but keeps the group that holds them, so new ones can be added to it.
void Clear(e_FieldBalloonGroup group)
{
    if (const auto shown = GetFieldHudGroup(group))
        shown->destroyChildren();
}

Ref<Object> Part(const char* name)
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    return root ? root->child(name) : nullptr;
}

void HidePart(const char* name)
{
    if (const auto part = Part(name))
        part->setActive(false);
}

// Over the town, and put away by a press beside them.
size_t ShownWindows()
{
    // The drag state counts as one, each active window as one and each balloon as one. Only the
    // change of this number matters, see PutAwayWindows.
    size_t shown = UiManager::Instance()->GetUIProductDragState();
    for (const char* name : {"UIBuildingTime", "UIState"})
        if (const auto part = Part(name))
            shown += part->active();
    for (const auto group : {e_FieldBalloonGroup::BlueprintHUD, e_FieldBalloonGroup::EventHUD})
        if (const auto balloons = GetFieldHudGroup(group))
            shown += balloons->childCount();
    return shown;
}

void PutAwayBuildingTime()
{
    // The bubble stays while IsLed() holds, even if the player presses elsewhere.
    if (!IsLed())
        HidePart("UIBuildingTime");
}

// For any press beside them.
void PutAwayBubbles()
{
    Clear(e_FieldBalloonGroup::BlueprintHUD);
    PutAwayBuildingTime();
    if (const auto hud = FindOpenScreen<UIMain>())
    {
        hud->HideDGShortcut();
        hud->HappyHide();
    }
}

} // namespace

bool FloatsOverTown(const Object& widget)
{
    // Climbs from the widget's parent until it meets the HUD root or runs out of parents.
    // Something left in above means that the widget hangs below that root; a TownDrag on the
    // widget itself counts as well.
    const auto root = GetHudRoot();
    Ref<Object> above = widget.parent();
    while (above && above != root)
        above = above->parent();
    return above || widget.get<TownDrag>();
}

bool UITouchState()
{
    const Ref<Object> pressed = touchEvents().selected;
    // Compared by the exact name of the pressed widget, not of its parents. A widget renamed in
    // the layout must be renamed in the list too, odd spellings included, or pressing it closes
    // its own window.
    const bool isOfHud = pressed && std::ranges::find(keepsHud, pressed->name) != std::end(keepsHud);
    if (pressed && !isOfHud && FloatsOverTown(*pressed))
        PutAwayBuildingTime(); // it tells about another building than the pressed balloon
    else if (pressed && !isOfHud)
    {
        CloseProductDrag();
        PutAwayBubbles();
        ClearEventHud();
    }
    // A widget destroyed by the lines above no longer tests as pressed, but its Ref knows that it
    // is gone. Without that second test the same press would also reach the town.
    return pressed || pressed.gone(); // it may have closed what was pressed
}

void PutAwayHud()
{
    HideCashOffers();
    PutAwayBubbles();
    HidePart("UIState");
    if (const auto hud = FindOpenScreen<UIMain>())
    {
        hud->HideMyMissionBubble();
        hud->TimeAttackMissionHide();
    }
}

bool PutAwayWindows()
{
    // Counting before and after tells whether anything really closed. With UIState open and two
    // event balloons the count is 3 and falls to 0, so the back key is used up. Balloons that a
    // tutorial event keeps do not lower it, and the answer is false if nothing else closed.
    const size_t before = ShownWindows();
    CloseProductDrag();
    PutAwayHud();
    ClearEventHud();
    return ShownWindows() < before;
}

void CloseProductDrag()
{
    const auto screens = UiManager::Instance();
    if (screens->GetUIProductDragState())
        screens->GetUIProductDragScrt()->ProductDragDelete();
}

void ClearEventHud()
{
    HideCashOffers();
    // Cash offers go in either case; the balloons stay while a tutorial event runs.
    if (!TutorialManager::Instance()->TutorialEventState())
        Clear(e_FieldBalloonGroup::EventHUD);
}

} // namespace quillhaven
