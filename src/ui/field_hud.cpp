/*
 * Keeps the groups of things that float over the town, and orders and fades the balloons in them.
 * AddFieldHud puts a new balloon into a list held by a component on the HUD root. When that list
 * is stale or a second has gone by, the component's late update sorts it by distance, numbers the
 * widgets' depths and measures balloons and HUD buttons anew. In between it only works out from
 * those measures how far a balloon fades behind a button. Whole groups are shown and hidden by the
 * alpha of their panels.
 */
#include "ui/field_hud.h"

#include <algorithm>

#include "core/lessons.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/layout.h"
#include "engine/ui/above.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "ui/balloon_fade.h"
#include "ui/ui_manager.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

namespace
{

constexpr int startBalloonDepthNum = 100, balloonDepths = 20; // so many widgets lie above one another in a balloon
constexpr double orderingPeriod = 1;                          // seconds

// Stands on the root of the groups, and goes with it when the scene changes.
class FieldHud : public Component
{
public:
    std::vector<Ref<Object>> fieldBalloonList; // from the farthest to the nearest
    bool isOrderStale = false;

    void on_late_update() override
    {
        if (StateManager::Instance()->activeChangeScene)
            return;
        sinceOrdering += Time::frame;
        // Many changes in one frame cost a single ordering; the period catches movements that
        // nobody reported.
        if (isOrderStale || sinceOrdering > orderingPeriod)
            ChildDepthSetting();
        // A balloon may have been destroyed since the last ordering, hence the check.
        for (const Floating& each : floating)
            if (each.balloon)
                each.fade->alpha = ShownShare(each);
    }

private:
    struct Floating // over something in the town
    {
        Ref<Object> balloon;
        Ref<BalloonFade> fade;
        Rect area; // around its place
    };

    void ChildDepthSetting();
    void SortByDistance(vec3 eye);
    void FindWhatMayFade();
    float ShownShare(const Floating&) const;

    double sinceOrdering = 0;
    std::vector<Floating> floating;
    std::vector<Rect> buttons; // of the main HUD
};

class BringsHudBack : public Component
{
    void on_hidden() override { UiHudActive(true); }
};

// What floats over the town's things lies beneath the main HUD, whose buttons can always be reached.
int PanelDepth(e_FieldBalloonGroup group)
{
    using enum e_FieldBalloonGroup;
    // Taking MaxCount away makes the first of these depths negative: with 17 groups, BlueprintHUD
    // gets 0 - 17 = -17 and EventHUD 13 - 17 = -4.
    switch (group)
    {
    case BlueprintHUD:
    case DungeonHUD:
    case ItemDropHUD:
    case EmotionHUD:
    case FieldUnitInfoHUD:
    case HV_EventHUD:
    case SpeechBubbleHUD:
    case FieldVipInfoHUD:
    case EventHUD:
        return int(group) - int(MaxCount);
    case FieldItemDropHUD:
        return 7000;
    case RewarItemEventDropHUD:
    case ProductFallHUD:
        return 5000;
    case RouletteSpeechBubbleHUD:
        return 4000;
    default:
        return int(group);
    }
}

// Besides the negative depths this lets MtrlDropHUD, TutorialHUD and TutoStartHUD through, whose
// depth is their own small number. The groups at 4000 and more stay unsorted.
bool HoldsBalloons(e_FieldBalloonGroup group)
{
    return PanelDepth(group) < int(e_FieldBalloonGroup::MaxCount) && group != e_FieldBalloonGroup::TextHud;
}

// Gives null without a UI root; otherwise the child is looked up before it is made, so repeated
// calls share one object.
Ref<Object> PartOfRoot(const char* name)
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    const auto part = root ? root->child(name) : nullptr;
    return part || !root ? part : world().create(name, root);
}

FieldHud& Hud()
{
    const auto root = GetHudRoot();
    const auto hud = root->get<FieldHud>();
    return hud ? *hud : root->add<FieldHud>();
}

// Gives back the last depth used, from which the next kind of widget goes on.
template <class Kind>
int Number(const Object& balloon, int depth)
{
    for (const auto& widget : balloon.getBelow<Kind>(true))
        widget->depth = ++depth;
    return depth;
}

// Without an order of its own, a balloon has its sprites lowest, then textures, then labels: from
// 100, two sprites get 101 and 102, a texture 103 and a label 104. More than balloonDepths widgets
// would reach into the next balloon's range.
void NumberWidgets(const Object& balloon, int depth)
{
    const auto order = balloon.get<OrderedBalloon>();
    if (!order)
    {
        Number<Label>(balloon, Number<TextureView>(balloon, Number<Sprite>(balloon, depth)));
        return;
    }
    for (const size_t place : order->places)
    {
        const auto child = balloon.child(place);
        if (const auto sprite = child ? child->get<Sprite>() : nullptr)
            sprite->depth = depth;
        // Counts on even for a missing child or one without a sprite, so the other places keep
        // their depths.
        ++depth;
    }
}

void FieldHud::ChildDepthSetting()
{
    isOrderStale = false;
    sinceOrdering = 0;
    // Destroyed balloons must go first, as the sorting and numbering below look into each one.
    std::erase_if(fieldBalloonList, [](const auto& balloon) { return !balloon; });
    if (const auto camera = mainCamera())
        SortByDistance(camera->object().worldPosition());
    int depth = startBalloonDepthNum;
    for (const auto& balloon : fieldBalloonList)
    {
        NumberWidgets(*balloon, depth);
        depth += balloonDepths;
    }
    FindWhatMayFade();
}

// Those that follow nothing keep their places in the list.
void FieldHud::SortByDistance(vec3 eye)
{
    // Only the slots of followers are written again: with A at distance 5, B without a target and
    // C at 9, the list A, B, C becomes C, B, A. The second vector holds its own references, so
    // overwriting a slot loses no balloon.
    std::vector<Ref<Object>*> places;
    std::vector<std::pair<float, Ref<Object>>> following;
    for (auto& balloon : fieldBalloonList)
        if (const auto follow = balloon->get<UIFollowTargetGapPosition>(); follow && follow->target)
        {
            places.push_back(&balloon);
            following.emplace_back(glm::distance(eye, follow->target->worldPosition()), balloon);
        }
    std::ranges::stable_sort(following, std::greater(), &std::pair<float, Ref<Object>>::first);
    for (size_t i = 0; i < places.size(); ++i)
        *places[i] = following[i].second;
}

// Around its place.
Rect AreaOf(const Object& balloon)
{
    // Measured from the balloon's position, so the area can follow a moving balloon until the next
    // ordering.
    std::vector<vec2> corners;
    for (const auto& widget : balloon.getBelow<Widget>(true))
        for (const vec3 corner : widget->worldCorners())
            corners.push_back(vec2(corner - balloon.worldPosition()));
    return corners.empty() ? Rect() : boundsOf(corners);
}

// In the plane of the UI. Screens of the HUD's own lie over the whole town: these aren't meant.
std::vector<Rect> HudButtons(float widest)
{
    std::vector<Rect> buttons;
    const auto hud = UiManager::Instance()->GetUiPanelArr(e_UiPanel_Main);
    if (!hud || !hud->active())
        return buttons;
    for (const auto& touched : hud->getBelow<TouchArea>())
    {
        const Object& button = touched->object();
        const Rect area = touched->localRect(),
                   seen{vec2(button.toWorld({area.low, 0})), vec2(button.toWorld({area.high, 0}))};
        if (seen.size().x < widest && shownAlpha(button) > 0)
            buttons.push_back(seen);
    }
    return buttons;
}

void FieldHud::FindWhatMayFade()
{
    floating.clear();
    for (const auto& balloon : fieldBalloonList)
    {
        const auto follow = balloon->get<UIFollowTargetGapPosition>();
        if (follow && follow->target)
            floating.push_back({balloon, &FadeOf(*balloon), AreaOf(*balloon)});
    }
    buttons = HudButtons(1);
}

// What is nearly half covered can't be seen any more.
float FieldHud::ShownShare(const Floating& each) const
{
    const vec2 place(each.balloon->worldPosition());
    const Rect area{each.area.low + place, each.area.high + place};
    float covered = 0;
    for (const Rect& button : buttons)
        if (const vec2 shared = area.cutTo(button).size(); shared.x > 0 && shared.y > 0)
            covered += shared.x * shared.y;
    const vec2 size = area.size();
    // With a tenth of its area covered a balloon keeps 1.2 - 0.3 = 0.9; up to a fifteenth nothing
    // fades, and from 0.4 on it is gone. Where something is covered the area isn't empty, so the
    // division holds.
    return covered > 0 ? std::clamp(1.2f - 3 * covered / (size.x * size.y), 0.f, 1.f) : 1;
}

} // namespace

Ref<Object> GetHudRoot()
{
    return PartOfRoot("Panel_HUDRoot");
}

std::string GetHudGroupName(e_FieldBalloonGroup group)
{
    static const auto names = valueNames<e_FieldBalloonGroup>();
    return group < e_FieldBalloonGroup::MaxCount ? std::string(names[int(group)]) : "";
}

Ref<Object> GetFieldHudGroup(e_FieldBalloonGroup group)
{
    const auto root = GetHudRoot();
    const std::string name = GetHudGroupName(group);
    if (const auto made = root ? root->child(name) : nullptr; made || !root)
        return made;
    Object& panel = world().create(name, root);
    panel.add<Panel>().depth = PanelDepth(group);
    if (group == e_FieldBalloonGroup::TextHud)
        panel.setPosition({0, 0, -5000}); // before the panels of the same depth
    return &panel;
}

Ref<Object> GetDragItemGroup()
{
    const auto group = PartOfRoot("Panel_DragItemRoot");
    // Over the balloons, but under the groups at 4000 and more.
    if (!group->get<Panel>())
        group->add<Panel>().depth = 2000;
    return group;
}

void SetActiveFieldHud(e_FieldBalloonGroup group, bool active)
{
    GetFieldHudGroup(group)->setActive(active);
}

// Works on alpha, so hidden groups stay active and their balloons are still ordered. Without a
// name it reaches the groups made so far, except that showing them while IsLed() holds leaves
// TutoStartHUD as it is.
void UiHudActive(bool enable, std::string_view group)
{
    const std::string start = GetHudGroupName(e_FieldBalloonGroup::TutoStartHUD);
    const bool isTutorial = enable && IsLed();
    const auto root = GetHudRoot();
    if (!root)
        return;
    for (const auto& each : root->children())
    {
        const bool isMeant = group.empty() ? !isTutorial || each->name != start : each->name == group;
        if (const auto panel = each->get<Panel>(); panel && isMeant)
            panel->alpha = enable;
    }
}

void HideHudBehind(Object& screen)
{
    using enum e_FieldBalloonGroup;
    // All are hidden first; the other way round the three exceptions would vanish too.
    UiHudActive(false);
    for (const auto group : {FieldItemDropHUD, RewarItemEventDropHUD, ProductFallHUD}) // rewards on their way
        UiHudActive(true, GetHudGroupName(group));
    // A screen that is opened again already has one, and a second would only repeat the work.
    if (!screen.get<BringsHudBack>())
        screen.add<BringsHudBack>();
}

BalloonFade& FadeOf(Object& balloon)
{
    const auto fade = balloon.get<BalloonFade>();
    return fade ? *fade : balloon.add<BalloonFade>();
}

Ref<Object> AddFieldHud(e_FieldBalloonGroup group, const std::string& templateName)
{
    const auto place = GetFieldHudGroup(group);
    const auto added = place ? addChild(place, templateName) : nullptr;
    // Hud() is asked for only once something was added, so there is a root to hold the list.
    if (added && HoldsBalloons(group))
    {
        Hud().fieldBalloonList.push_back(added);
        UpdateFieldHUD();
    }
    return added;
}

void UpdateFieldHUD()
{
    Hud().isOrderStale = true;
}

const TownEnds balloonsEnd{{ClearFieldBalloonList}};

void ClearFieldBalloonList()
{
    // The balloons themselves stay, with the depths they had.
    Hud().fieldBalloonList.clear();
}

} // namespace quillhaven
