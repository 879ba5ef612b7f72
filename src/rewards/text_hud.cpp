#include "rewards/text_hud.h"

#include <algorithm>
#include <vector>

#include "data/resource_paths.h"
#include "engine/layers.h"
#include "engine/ui/floating_text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "rewards/floating_drop_text.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

constexpr double longestText = 5, longestDrop = 10; // seconds

// Stands on the group of the texts, and goes with it when the scene changes.
struct TextPool : Component
{
    std::vector<Ref<Object>> textHudObjList;
    Ref<Object> singleHudText;
};

Rect BoundsIn(const Object& frame, const Object& group)
{
    std::vector<vec2> corners;
    for (const auto& widget : group.getBelow<Widget>())
        for (const vec3 corner : widget->worldCorners())
            corners.emplace_back(frame.toLocal(corner));
    return corners.empty() ? Rect() : boundsOf(corners);
}

// Texts stay whole on the screen, and those over the town don't cover what the HUD tells.
struct InView : Component
{
    void on_late_update() override
    {
        object().setOrigin(vec3(0));
        const Rect text = BoundsIn(*object().parent(), object());
        if (text.size() != vec2(0))
            object().setOrigin({Way(text), 0});
    }

private:
    vec2 Way(const Rect& text) const
    {
        const Object& frame = *object().parent();
        const auto corners = panelOf(frame)->worldCorners();
        const vec2 low = frame.toLocal(corners[0]), high = frame.toLocal(corners[2]);
        vec2 way = glm::max(low - text.low, 0.f) + glm::min(high - text.high, 0.f);

        const auto follow = object().get<UIFollowTargetGapPosition>();
        const auto hud = FindOpenScreen<UIMain>();
        if (!hud || !follow || !follow->enabled())
            return way;
        for (const auto& value : hud->Values())
        {
            const Rect taken = BoundsIn(frame, *value);
            const vec2 shared = taken.cutTo({text.low + way, text.high + way}).size();
            if (shared.x > 0 && shared.y > 0)
                way.y = taken.low.y - text.high.y;
        }
        return way;
    }
};

TextPool& Pool()
{
    const auto group = GetFieldHudGroup(e_FieldBalloonGroup::TextHud);
    const auto pool = group->get<TextPool>();
    return pool ? *pool : group->add<TextPool>();
}

Ref<Object> AddText(const char* name)
{
    const auto hud = AddFieldHud(e_FieldBalloonGroup::TextHud, ResourcePaths::uiPrefabUrl + name);
    hud->add<InView>();
    return hud;
}

// The texts' own object is hidden when the last one has gone.
bool IsFree(const Ref<Object>& hud)
{
    return hud->childCount() > 0 && !hud->child(0)->activeSelf();
}

// Texts over the same thing share one, and make room for each other there.
Ref<Object> TextFor(const Ref<Object>& target)
{
    auto& pool = Pool().textHudObjList;
    std::erase_if(pool, [](const auto& hud) { return !hud; });
    const auto isOverIt = [&](const auto& hud) {
        return hud->template get<UIFollowTargetGapPosition>()->target == target;
    };
    auto free = std::ranges::find_if(pool, isOverIt);
    if (free == pool.end())
        free = std::ranges::find_if(pool, IsFree);
    return free != pool.end() ? *free : pool.emplace_back(AddText("FieldTextHud"));
}

Ref<Object> SingleText()
{
    auto& single = Pool().singleHudText;
    if (!single)
        single = AddText("FieldTextHud");
    return single;
}

void Write(const Ref<Object>& hud, const std::string& text, const TextLook& look)
{
    const auto writer = hud->get<FloatingText>();
    writer->fontSize = look.fontSize;
    writer->effectColor = look.effectColor;
    writer->add(text, look.color, look.stay);
}

void SetPanel(const Ref<Object>& hud, int depth, const char* sortingLayer = "Default")
{
    const auto panel = hud->get<Panel>();
    panel->depth = depth;
    panel->sortingLayer = sortingLayer;
}

void Follow(const Ref<Object>& hud, const Ref<Object>& target)
{
    const auto follow = hud->get<UIFollowTargetGapPosition>();
    follow->gameCamera = nullptr; // the last target may have been seen by another
    follow->target = target;
    follow->setEnabled(true);
}

void WriteOver(const Ref<Object>& hud, const Ref<Object>& target, const std::string& text, const TextLook& look)
{
    Follow(hud, target);
    Write(hud, text, look);
}

// Marks a place in the town.
Ref<Object> GetUiTargetObj()
{
    constexpr const char* name = "UiTargetObj";
    Object& registry = UiManager::Instance()->object();
    const auto anchor = registry.child(name);
    return anchor ? anchor : world().create(name, registry);
}

// For what may be gone before its text.
Ref<Object> MakeAnchor(const Object& target)
{
    Object& anchor = world().create("UiTargetObj");
    anchor.layer = target.layer;
    anchor.setWorldPosition(target.worldPosition());
    anchor.destroyAfter(longestDrop);
    return anchor;
}

Ref<Object> WriteOnce(vec3 inUI, const std::string& text, const TextLook& look)
{
    const auto hud = AddText("HVTextHud");
    hud->destroyAfter(longestText);
    hud->setWorldPosition(inUI - vec3(0, 0, 1));
    SetPanel(hud, look.depth);
    Write(hud, text, look);
    return hud;
}

Sequence WriteLater(Ref<Object> widget, std::string text, double delay)
{
    co_await seconds(delay);
    if (widget && widget->active())
        UiTextHudMulti(widget, text, TextLook());
}

} // namespace

void UiTextHud(const Ref<Object>& target, const std::string& text, const TextLook& look)
{
    const auto hud = TextFor(target);
    SetPanel(hud, look.depth);
    WriteOver(hud, target, text, look);
}

void UiTextHudDepth(const Ref<Object>& target, const std::string& text, int depth)
{
    UiTextHud(target, text, {.depth = depth});
}

void UiTextHudSort(const Ref<Object>& target, const std::string& text, const TextLook& look)
{
    const auto hud = TextFor(target);
    SetPanel(hud, look.depth, "UI");
    WriteOver(hud, target, text, look);
}

void UiTextHudSingle(const Ref<Object>& target, const std::string& text, const TextLook& look)
{
    const auto hud = SingleText();
    SetPanel(hud, look.depth);
    WriteOver(hud, target, text, look);
}

void UiTextHudPosition(vec3 inTown, const std::string& text, const TextLook& look)
{
    const auto anchor = GetUiTargetObj();
    anchor->setWorldPosition(inTown);
    UiTextHudSingle(anchor, text, look);
}

void UITextHudSingleOnUI(vec3 inUI, const std::string& text, const TextLook& look)
{
    const auto hud = SingleText();
    hud->get<UIFollowTargetGapPosition>()->setEnabled(false);
    hud->setOrigin(vec3(0));
    hud->setWorldPosition({vec2(inUI), 0});
    SetPanel(hud, look.depth);
    Write(hud, text, look);
}

void UiTextHudMulti(const Ref<Object>& widget, const std::string& text, const TextLook& look)
{
    const auto below = panelOf(*widget);
    if (!below)
        return;
    const auto hud = WriteOnce(widget->worldPosition(), text, look);
    if (look.depth != 0)
        SetPanel(hud, look.depth, "UI");
    else
        SetPanel(hud, below->depth + 10, below->sortingLayer.c_str());
}

void UiTextHudDepthWaitTime(const Ref<Object>& widget, const std::string& text, double delay)
{
    UiManager::Instance()->start(WriteLater(widget, text, delay));
}

void UiDungeontHud(const Ref<Object>& stage, const std::string& text)
{
    UiTextHud(stage, text, {.fontSize = 60, .depth = overScreens});
}

void UiHudTextFieldDrop(const Ref<Object>& target, e_RewardType reward, const std::string& text, bool uiTarget,
                        int rewardColor)
{
    const auto drop = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, "UI/FloatingDropText");
    drop->add<InView>();
    if (uiTarget)
        drop->setWorldPosition(target->worldPosition());
    else
        Follow(drop, MakeAnchor(*target));
    drop->get<FloatingDropText>()->StartFloatingDropText(reward, text, rewardColor);
}

void ClearTexHudObject()
{
    GetFieldHudGroup(e_FieldBalloonGroup::TextHud)->destroyChildren();
}

} // namespace quillhaven
