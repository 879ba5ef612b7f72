/*
 * Shows the map of the sea while its screen is open and turns fingers or the wheel into its
 * clicks, drags and zooms. Press counts the fingers that are down and notes where they landed;
 * on_update reads that count in each frame to drag with one or zoom with two. The map is made at
 * the first opening, then hidden and shown again, so it keeps its state between visits.
 */
#include "adventures/ocean/ui_panel_ocean_adventure.h"

#include <utility>

#include "engine/input.h"
#include "engine/layout.h"
#include "engine/ui/touch_events.h"
#include "engine/world.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

constexpr vec3 mapPlace(0, 3000, 0); // far above the town
constexpr float wheelPixels = 20;    // of a pinch, for each notch

vec2 TouchedPlace() // y up
{
    const vec2 at = touchEvents().current().at;
    return {at.x, screenSize().y - at.y};
}

// The town's, which the sea doesn't cover.
void ShowHud(bool isShown)
{
    UiHudActive(isShown);
    if (const auto hud = UiManager::Instance()->GetUiMainScript(); hud && !isShown) // it comes back by itself
        hud->UiPanelAlpha(0, false);
}

} // namespace

const GameScreen<UIPanelOceanAdventure> oceanAdventureScreen{e_UiPanel_OceanAdventure, "UIPanelOceanAdventure"};

Ref<UIPanelOceanAdventure> UIPanelOceanAdventure::Get()
{
    return OpenScreen<UIPanelOceanAdventure>();
}

Ref<UIPanelOceanAdventure> UIPanelOceanAdventure::NAGet()
{
    return FindScreen<UIPanelOceanAdventure>();
}

void UIPanelOceanAdventure::on_create()
{
    listenTo(*gBackPanelObj).onPress.push_back([this](Object& on, bool isPressed) { Press(on, isPressed); });
}

void UIPanelOceanAdventure::StartUI()
{
    if (!gOceanMapObj)
    {
        gOceanMapObj = instantiate("Prefabs/Q_UI_Prefabs/UI_OceanAdventure/OceanAdventure", nullptr);
        gOceanMapObj->setPosition(mapPlace);
        gOceanMap = gOceanMapObj->get<OceanAdventureMap>();
    }
    gOceanMapObj->setActive(true);
    ShowHud(false);
}

void UIPanelOceanAdventure::on_hidden()
{
    // A finger may still be down when the screen closes; the next visit must not count it.
    gClickedCount = 0;
    ShowHud(true);
    if (gOceanMapObj)
        gOceanMapObj->setActive(false);
}

// The first finger down presses the map at once. Lifting the last one is a click if no more than
// gClickCheckTime was spent on dragging or zooming and the touch isn't a drag. A release without a
// counted press is ignored, so the count never falls below 0.
void UIPanelOceanAdventure::Press(Object&, bool isPressed)
{
    if (!gOceanMap)
        return;
    if (isPressed)
    {
        if (gClickedCount == 0)
        {
            gLeftClickPos = TouchedPlace();
            gOceanMap->PressDown(gLeftClickPos);
        }
        else if (gClickedCount == 1)
            gRightClickPos = TouchedPlace();
        ++gClickedCount;
    }
    else if (gClickedCount > 0 && gClickedCount-- == 1)
        if (gClickingTime <= gClickCheckTime && !touchEvents().current().dragging)
            gOceanMap->Click(TouchedPlace());
}

void UIPanelOceanAdventure::on_update()
{
    if (!gOceanMap)
        return;
    if (const float notches = input().wheel(); notches != 0)
        gOceanMap->Zoom(notches * wheelPixels);
    if (gClickedCount == 0)
    {
        // Reset here and not in Press, so the time is still there when the last finger lifts.
        gClickingTime = 0;
        gLeftClickPos = gRightClickPos = vec2(0);
    }
    else if (gClickedCount == 1 && gLeftClickPos != vec2(0))
        DragMap();
    else if (gClickedCount == 2 && gRightClickPos != vec2(0))
        ZoomMap();
}

void UIPanelOceanAdventure::DragMap()
{
    const vec2 now = TouchedPlace();
    // The exchange gives the former place and keeps the new one, so each frame passes on just its
    // own way: from (100, 200) to (110, 200) it is (10, 0).
    gOceanMap->Drag(now - std::exchange(gLeftClickPos, now));
    // Zooming waits until a second finger is pressed anew and sets this again.
    gRightClickPos = vec2(0);
    gClickingTime += Time::frame;
}

void UIPanelOceanAdventure::ZoomMap()
{
    const auto& touches = input().touches();
    if (touches.size() < 2)
        return;
    const Touch &one = touches[0], &other = touches[1];
    // The distance now less the one before this frame's moves: 300 after 280 gives 20, closer by
    // as much as one notch of the wheel.
    gOceanMap->Zoom(glm::distance(one.at, other.at) - glm::distance(one.at - one.moved, other.at - other.moved));
    gClickingTime += Time::frame;
}

void UIPanelOceanAdventure::describe(Class<UIPanelOceanAdventure> c)
{
    using T = UIPanelOceanAdventure;
    c.fields<&T::gBackPanelObj>().click("exitBtn", &T::ExitUI);
}

} // namespace quillhaven
