// Lines up widgets side by side, such as an icon and its number.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class WidgetRowLayout : public Component
{
public:
    int objLocalDistance = 0;                // between two of them
    std::vector<Ref<Object>> gameObjectList; // from the left; one without a widget has it below

    // The row's middle, or else that of its first widget, comes to the start position: where the row stood at first.
    void SetChildCenterPosition(bool center);

    void EditWidgetList(); // after a change of the objects
    void ResetStartPosition() { startPosition = object().position(); }
    void ResetStartPositionLocal() { startPosition = vec3(0, -158, 0); }

    void on_create() override;

    static void describe(Class<WidgetRowLayout>);

private:
    std::vector<Ref<Widget>> widgetList;
    std::optional<vec3> startPosition;
};

// Puts a sprite beside a text, however long that is.
class AutoMovePostion : public Component
{
public:
    int PosDir = -1; // left; 1: right
    int PosGap = 0;
    Ref<Sprite> ChildSprite;
    Ref<Label> ParentLabel;

    void on_start() override;

    static void describe(Class<AutoMovePostion>);
};

} // namespace quillhaven
