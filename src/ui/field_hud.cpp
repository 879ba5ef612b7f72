#include "ui/field_hud.h"

#include <algorithm>

#include "core/lessons.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/layout.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "ui/ui_manager.h"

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
        if (isOrderStale || sinceOrdering > orderingPeriod)
            ChildDepthSetting();
    }

private:
    void ChildDepthSetting();
    void SortByDistance(vec3 eye);

    double sinceOrdering = 0;
};

class BringsHudBack : public Component
{
    void on_hidden() override { UiHudActive(true); }
};

// What floats over the town's things lies beneath the main HUD, whose buttons can always be reached.
int PanelDepth(e_FieldBalloonGroup group)
{
    using enum e_FieldBalloonGroup;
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

bool HoldsBalloons(e_FieldBalloonGroup group)
{
    return PanelDepth(group) < int(e_FieldBalloonGroup::MaxCount) && group != e_FieldBalloonGroup::TextHud;
}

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

template <class Kind>
int Number(const Object& balloon, int depth)
{
    for (const auto& widget : balloon.getBelow<Kind>(true))
        widget->depth = ++depth;
    return depth;
}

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
        ++depth;
    }
}

void FieldHud::ChildDepthSetting()
{
    isOrderStale = false;
    sinceOrdering = 0;
    std::erase_if(fieldBalloonList, [](const auto& balloon) { return !balloon; });
    if (const auto camera = mainCamera())
        SortByDistance(camera->object().worldPosition());
    int depth = startBalloonDepthNum;
    for (const auto& balloon : fieldBalloonList)
    {
        NumberWidgets(*balloon, depth);
        depth += balloonDepths;
    }
}

// Those that follow nothing keep their places in the list.
void FieldHud::SortByDistance(vec3 eye)
{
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
    if (!group->get<Panel>())
        group->add<Panel>().depth = 2000;
    return group;
}

void SetActiveFieldHud(e_FieldBalloonGroup group, bool active)
{
    GetFieldHudGroup(group)->setActive(active);
}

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
    UiHudActive(false);
    if (!screen.get<BringsHudBack>())
        screen.add<BringsHudBack>();
}

Ref<Object> AddFieldHud(e_FieldBalloonGroup group, const std::string& templateName)
{
    const auto place = GetFieldHudGroup(group);
    const auto added = place ? addChild(place, templateName) : nullptr;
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
    Hud().fieldBalloonList.clear();
}

} // namespace quillhaven
