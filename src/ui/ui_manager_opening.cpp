/*
 * Opens screens by their number. A number leads to a row of the screen table; its panel is made
 * anew or taken from uiPanelArr, switched on, and then given its place in uiPanelActiveList, whose
 * last entry counts as the topmost. Depths are worked out from that list, so the order in which
 * Stack takes panels out and puts them back matters. The callback form does the same work in a
 * sequence, so the loading indicator can appear first. Kept panels can also be moved between the
 * UI root and the manager's own object.
 */
#include "core/app_services.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/ui/panel.h"
#include "engine/ui/plain_widgets.h"
#include "net/db_send_manager.h"
#include "ui/hv_ui_panel_depth_script.h"
#include "ui/open_screen.h"
#include "ui/plain_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

const std::string panelPrefabUrl = "Prefabs/UI_Panel_Prefabs/";

int DepthOf(const Ref<Object>& panel)
{
    return panel->get<HVUIPanelDepthScript>()->panelDepth;
}

// The lookup is not checked for null, so panelType must have a row; Stack sets it from the row
// being opened.
const ScreenRules& RulesOf(const Ref<Object>& panel)
{
    return FindScreen(panel->get<HVUIPanelDepthScript>()->panelType)->rules;
}

bool IsShown(const Ref<Object>& panel)
{
    return panel && panel->active();
}

// True when at least one field of the class refers to something, which gives MakePanel parts to
// draw a plain layout from.
bool ShowsSomething(const ClassInfo& type)
{
    return std::ranges::any_of(type.fields, [](const Field& field) { return refers(field.kind); });
}

} // namespace

std::string UiManager::GetUIPanelName(e_UiPanel type)
{
    const ScreenRow* row = FindScreen(type);
    return row ? row->layout : "";
}

bool UiManager::DuplicationPopup(e_UiPanel type)
{
    const ScreenRow* row = FindScreen(type);
    return row && row->rules.isFresh;
}

// Returns null when the number has no row or no panel could be made, and stops the loading
// indicator in that case.
Ref<Object> UiManager::GetUIPanelGameObjectActive(e_UiPanel type, UIPanelOpening opening)
{
    const ScreenRow* row = FindScreen(type);
    const auto panel = !row ? nullptr : row->rules.isFresh ? MakePanel(*row) : KeepPanel(*row);
    if (!panel)
    {
        DisableLoadingActiveUI();
        return {};
    }
    if (opening.loadingUI)
        EnableLoadingActiveUI();
    HoldTown(opening);
    if (type == e_UiPanel_HVPopupError)
        panel->setActive(false); // a new message: what the former one wanted to hear of is forgotten
    panel->setActive(opening.active);
    if (const auto motion = panel->get<PopupMotion>())
        motion->Open();
    Stack(panel, *row);
    // z is optional, so a rule of 0 still moves the panel to the origin, while a row without z
    // leaves the layout's own position.
    if (row->rules.z)
        panel->setPosition({0, 0, *row->rules.z});
    return panel;
}

// During a network error only the error popup opens; other requests are dropped and their callback
// is not called.
void UiManager::GetUIPanelGameObjectActive(e_UiPanel type, PanelCallback opened, UIPanelOpening opening)
{
    if (!DBSendManager::Instance()->isNetworkError || type == e_UiPanel_HVPopupError)
        start(CoGetUIPanelGameObjectActive(type, std::move(opened), opening));
}

Sequence UiManager::CoGetUIPanelGameObjectActive(e_UiPanel type, PanelCallback opened, UIPanelOpening opening)
{
    // Waits a frame only if there is no panel of this type yet, since making one is the slow part.
    if (opening.loadingUI && !GetUiPanelArr(type))
    {
        EnableLoadingActiveUI();
        co_await nextFrame(); // it shows before the work begins
    }
    const auto panel = GetUIPanelGameObjectActive(type, opening);
    if (panel && opened)
        opened(panel);
    // Runs after the callback, and also when no panel came, so the indicator does not outlast the
    // opening.
    DisableLoadingActiveUI();
}

// Does not show the panel. isFresh is not asked here, so such a type also gets a kept panel, which
// GetUiPanelArr then finds before any open one.
Ref<Object> UiManager::GetUIPanelGameObject(e_UiPanel type)
{
    const ScreenRow* row = FindScreen(type);
    return row ? KeepPanel(*row) : nullptr;
}

// Of those made anew for each opening, the topmost that is open.
Ref<Object> UiManager::GetUiPanelArr(e_UiPanel type) const
{
    if (const auto kept = uiPanelArr.find(type); kept != uiPanelArr.end())
        return kept->second;
    const auto isOne = [type](const Ref<Object>& panel) {
        return panel && panel->get<HVUIPanelDepthScript>()->panelType == type;
    };
    const auto open = std::find_if(uiPanelActiveList.rbegin(), uiPanelActiveList.rend(), isOne);
    return open == uiPanelActiveList.rend() ? nullptr : *open;
}

// Tries three ways in order: the layout itself, a plain layout drawn from the fields of the class,
// and last a PlainScreen bearing the layout's name. Null without a UI root.
Ref<Object> UiManager::MakePanel(const ScreenRow& row)
{
    const auto root = GetUiRoot2D();
    if (!root)
        return {};
    const std::string path = panelPrefabUrl + row.layout;
    if (findLayout(path))
        return addChild(root, path);
    const ClassInfo* type = row.type ? &row.type() : nullptr;
    if (type && ShowsSomething(*type))
        return instantiate(plainLayout(*type), path, root);
    const auto panel = addChild(root, PlainScreen::layout);
    panel->name = row.layout;
    panel->get<PlainScreen>()->SetName(row.layout);
    // Nothing in this class can be drawn, but the component is still added so that callers can get
    // it from the panel.
    if (type)
        panel->add(*type);
    return panel;
}

Ref<Object> UiManager::KeepPanel(const ScreenRow& row)
{
    // A reference into the map, so the new panel is stored by the assignment below. After a
    // failure the slot stays null and the next call tries again.
    Ref<Object>& panel = uiPanelArr[row.number];
    if (!panel && (panel = MakePanel(row)))
    {
        panel->setActive(false);
        if (row.number == e_UiPanel_WareInfo)
            FillWareInfo();
    }
    return panel;
}

void UiManager::Stack(const Ref<Object>& panel, const ScreenRow& row)
{
    ShowActivePanelNames();
    // A panel opened again moves to the end instead of being listed twice.
    std::erase(uiPanelActiveList, panel);
    auto record = panel->get<HVUIPanelDepthScript>();
    if (!record)
        record = panel->add<HVUIPanelDepthScript>();
    record->panelType = row.number;
    // The main screen always takes the start depth and is not put into the list, so other screens
    // do not stack on it by rise.
    if (row.number == e_UiPanel_Main)
        return record->UiDepthSetting(panelStartDepth);

    // The covering panel leaves the list before the depth is worked out; otherwise the new panel
    // would be measured from it and end up above it.
    const auto covering = CoveringPanel(row.number);
    std::erase(uiPanelActiveList, covering);
    record->UiDepthSetting(StackingDepth(row));
    uiPanelActiveList.push_back(panel);
    if (covering)
        uiPanelActiveList.push_back(covering);
    // Only the error popup is lifted again: over a panel at depth 300, a rise of 6100 puts it at
    // 6400. The daily bonus keeps its depth, as StackingDepth places the friend popup beneath it.
    if (covering && covering == GetUiPanelArr(e_UiPanel_HVPopupError))
        covering->get<HVUIPanelDepthScript>()->UiDepthSetting(record->panelDepth +
                                                              FindScreen(e_UiPanel_HVPopupError)->rules.rise);
}

// What stays above a screen that opens.
Ref<Object> UiManager::CoveringPanel(e_UiPanel opened) const
{
    const auto error = GetUiPanelArr(e_UiPanel_HVPopupError), dailyBonus = GetUiPanelArr(e_UiPanel_DailyBonus);
    if (IsShown(error) && opened != e_UiPanel_HVPopupError && opened != e_UiPanel_GameCheckPopup)
        return error;
    if (IsShown(dailyBonus) && opened == e_UiPanel_GuildFriendPopup)
        return dailyBonus;
    return {};
}

// A fixed depth wins, then the place 20 below a shown daily bonus (500 gives 480), then the
// topmost panel's depth plus the rise.
int UiManager::StackingDepth(const ScreenRow& row) const
{
    if (row.rules.depth)
        return row.rules.depth;
    if (const auto dailyBonus = GetUiPanelArr(e_UiPanel_DailyBonus);
        row.number == e_UiPanel_GuildFriendPopup && IsShown(dailyBonus))
        return DepthOf(dailyBonus) - 20;
    const int beneath = uiPanelActiveList.empty() ? panelStartDepth : DepthOf(uiPanelActiveList.back());
    // Over a shown GuildCowork the step is 700 in place of the row's own rise.
    if (row.number == e_UiPanel_GuildTrade && IsShown(GetUiPanelArr(e_UiPanel_GuildCowork)))
        return beneath + 700;
    return beneath + row.rules.rise;
}

int UiManager::ActivePanelCount()
{
    ShowActivePanelNames();
    return int(uiPanelActiveList.size());
}

bool UiManager::CoversTown() const
{
    // A screen that leaves drags free does not count, even if its rules say it covers the town.
    return std::ranges::any_of(uiPanelActiveList, [](const auto& panel) {
        return IsShown(panel) && RulesOf(panel).coversTown && !RulesOf(panel).leavesDrags;
    });
}

bool UiManager::LeavesDrags() const
{
    return std::ranges::any_of(uiPanelActiveList,
                               [](const auto& panel) { return IsShown(panel) && RulesOf(panel).leavesDrags; });
}

Ref<Object> UiManager::GetUiRoot2D()
{
    if (!uiRoot2D)
        if (const auto root = world().first<UIRoot>())
            uiRoot2D = root->object();
    return uiRoot2D;
}

Ref<UIMain> UiManager::GetUiMainScript()
{
    return ScreenOf<UIMain>(GetUiMain());
}

Ref<Object> UiManager::GetUIProductDrag()
{
    if (!uiProductDrag && (uiProductDrag = addChild(GetUiRoot2D(), panelPrefabUrl + "UIProductDrag")))
        uiProductDrag->setActive(false);
    return uiProductDrag;
}

bool UiManager::GetUIProductDragState() const
{
    return IsShown(uiProductDrag);
}

void UiManager::EnableLoadingActiveUI()
{
    const vec2 middle = screenSize() / 2.f;
    StartLoadingIndicator(middle.x, middle.y, "");
}

void UiManager::DisableLoadingActiveUI()
{
    StopLoadingIndicator();
}

void UiManager::UiManagerFirstCall()
{
    DisableLoadingActiveUI();
    start(PreloadPanels());
}

// Each panel is made on a frame of its own, so the cost of both does not fall on one. They stay
// switched off until opened.
Sequence UiManager::PreloadPanels()
{
    co_await nextFrame();
    GetUIPanelGameObject(e_UiPanel_Building);
    co_await nextFrame();
    GetUIPanelGameObject(e_UiPanel_Training);
}

// Moves the kept panels under the UI root, or back under the manager's own object, switched off.
// Panels made anew for each opening are not in uiPanelArr and are not carried along.
void UiManager::ResetUiObject(bool intoScene)
{
    const Ref<Object> place = intoScene ? GetUiRoot2D() : object();
    for (const auto& [type, panel] : uiPanelArr)
    {
        // The loading screen moves through ResetLoadingObject instead.
        if (!panel || type == e_UiPanel_HVPopupError || type == e_UiPanel_Loading)
            continue;
        if (!intoScene)
            panel->setActive(false);
        panel->setParent(place, false);
    }
    if (uiProductDrag)
        uiProductDrag->setParent(place, false);
    if (intoScene)
        FillWareInfo();
}

void UiManager::ResetLoadingObject(bool intoScene)
{
    const auto loading = GetUiPanelArr(e_UiPanel_Loading);
    if (!loading)
        return;
    // A child is drawn at its parent's scale, so taking over the root's scale keeps the loading
    // screen at the same size after the move.
    if (!intoScene)
        object().setScale(GetUiRoot2D()->scale()); // it stays on the screen
    loading->setParent(intoScene ? GetUiRoot2D() : object(), false);
    loading->setPosition({0, 0, 0});
}

void UiManager::ActiveLoadingUI(bool active)
{
    Show(GetUiPanelArr(e_UiPanel_Loading), active);
}

} // namespace quillhaven

// Stands outside quillhaven because an explicit instantiation must be in a namespace that encloses
// its template.
template const engine::ClassInfo& engine::classOf<quillhaven::UiManager>();
