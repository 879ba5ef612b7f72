// Small things that many screens do with their widgets.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/game.h"
#include "engine/ref.h"

namespace engine
{
class Button;
class Component;
class Label;
class Object;
class PictureWidget;
class Sprite;
} // namespace engine

namespace quillhaven
{

void Show(const Ref<Object>&, bool shown); // if it is there

void FitInto(PictureWidget&, int width, int height); // as large as that allows, in its own proportions

void ShowBuildingPicture(Sprite&, const std::string& name, int side); // in a square

// Those that are shown stand side by side about their parent's middle, so far from one another.
void LineUp(const std::vector<Ref<Object>>&, float distance);

// With all below.
void ChangeLayersRecursively(Object& node, std::string_view layerName);
void ChangeLayersRecursivelyByLayerIndex(Object& node, int layerIndex);

void LabelStepUpdate(Ref<Label>, int64_t nowValue, int64_t targetValue); // counts up to the new value in a few steps
void ItemScaleEff(Object& node);                                         // a short bounce

// Shows as many of the parent's children as the grade says, in a row about its middle.
void GradeMarkReposition(const Object& parent, int grade, int iconSize, float y);

// Has a click call a method by its name, beside or in place of what it called before.
void SetButtonOnClickEvent(Ref<Button>, Ref<Component> target, const std::string& method, bool btnClearState);

} // namespace quillhaven
