/*
 * Small helpers that change widgets handed in by the caller. Most finish within the call and keep
 * nothing; the scale tween and the counting label go on afterwards. LabelStepUpdate leaves its
 * running count with GameUtilManager, so that the next call for the same label can find and stop
 * it.
 */
#include "ui/widgets/widget_effects.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/game_util_manager.h"
#include "engine/layers.h"
#include "engine/report.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

namespace
{

Sequence LabelStepUpdateCoroutine(Ref<Label> label, int64_t nowValue, int64_t targetValue)
{
    const int64_t difference = targetValue - nowValue;
    // From 0 to 350 takes 3 steps of 350 / 3 + 1 = 117, which show 117, 234 and 351; the exact
    // target is written after the loop. A falling value has a negative difference and so takes one
    // step.
    const int steps = difference <= 100 ? 1 : difference <= 400 ? 3 : 5;
    for (int i = 0; i < steps; ++i)
    {
        nowValue += difference / steps + 1;
        const std::string shown = toText(nowValue);
        label->text = shown;
        co_await seconds(0.05);
        if (!label || label->text != shown)
            co_return; // somebody has written a newer value: it is the one to stay
    }
    label->text = toText(targetValue);
}

} // namespace

void Show(const Ref<Object>& object, bool shown)
{
    if (object)
        object->setActive(shown);
}

void FitInto(PictureWidget& picture, int width, int height)
{
    const vec2 natural = picture.naturalSize();
    // A picture without a size would mean a division by 0; it keeps the width and height it had.
    if (natural.x <= 0 || natural.y <= 0)
        return;
    // The smaller ratio lets both sides fit: 200 by 100 in a square of 50 is scaled by 0.25 to 50
    // by 25. Small pictures are enlarged in the same way.
    const float scale = std::min(float(width) / natural.x, float(height) / natural.y);
    picture.width = int(natural.x * scale);
    picture.height = int(natural.y * scale);
}

void ShowBuildingPicture(Sprite& sprite, const std::string& name, int side)
{
    sprite.atlas = GameResManager::Instance()->GetUiBuildingAtlas();
    sprite.spriteName = name;
    FitInto(sprite, side, side);
}

void LineUp(const std::vector<Ref<Object>>& objects, float distance)
{
    const auto isShown = [](const Ref<Object>& object) { return object->activeSelf(); };
    // Three shown objects at a distance of 100 stand at −100, 0 and 100, two at −50 and 50. Hidden
    // ones leave no gap. Each keeps its y, while z becomes 0.
    float x = -distance * float(std::ranges::count_if(objects, isShown) - 1) / 2;
    for (const auto& object : objects)
        if (isShown(object))
        {
            object->setPosition({x, object->position().y, 0});
            x += distance;
        }
}

void ChangeLayersRecursively(Object& node, std::string_view layerName)
{
    // An unknown name is reported, and the node keeps its layers.
    if (const auto layer = layerNamed(layerName))
        node.setLayers(*layer);
    else
        report("There is no layer \"", layerName, "\" for ", node.name);
}

void ChangeLayersRecursivelyByLayerIndex(Object& node, int layerIndex)
{
    node.setLayers(layerIndex);
}

void LabelStepUpdate(Ref<Label> label, int64_t nowValue, int64_t targetValue)
{
    if (!label->object().active())
        return;
    const auto manager = GameUtilManager::Instance();
    // Stops an earlier count on this label, which would otherwise still be running beside the new
    // one. The same pass drops the ended counts of other labels, so the list doesn't grow.
    std::erase_if(manager->labelSteps, [&label](auto& steps) {
        if (steps.first == label)
            steps.second.stop();
        return !steps.second.lasts();
    });
    const Running steps = manager->start(LabelStepUpdateCoroutine(label, nowValue, targetValue));
    manager->labelSteps.emplace_back(label, steps);
}

void ItemScaleEff(Object& node)
{
    node.setScale(vec3(1.3f));
    // It ends at a scale of 1, whatever the node had before.
    ScaleTween::begin(node, 0.05, vec3(1));
}

void GradeMarkReposition(const Object& parent, int grade, int iconSize, float y)
{
    // Three marks of size 40 stand at −40, 0 and 40. The start is cut to a whole number: two of
    // size 25 begin at −12, not −12.5.
    const auto first = float(truncated(-iconSize * (grade - 1) * 0.5));
    const auto marks = parent.children();
    for (int i = 0; i < int(marks.size()); ++i)
    {
        marks[i]->setActive(i < grade);
        if (i < grade)
            marks[i]->setPosition({first + float(i * iconSize), y, 0});
    }
}

void SetButtonOnClickEvent(Ref<Button> btn, Ref<Component> target, const std::string& method, bool btnClearState)
{
    // This comes before the clearing, so a call without a target or method leaves the button's
    // earlier calls in place.
    if (!btn || !target || method.empty())
        return;
    if (btnClearState)
        btn->onClick.clear();
    btn->onClick.push_back(callOf(target, method));
}

} // namespace quillhaven
