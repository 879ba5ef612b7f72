// The balloon over something in the town that asks for a material: the player drags the icon onto it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class HVDragItemScript;

class HVDragItemBalloonScript : public Component
{
public:
    std::function<void(bool isOwned, int material)> DragItemEnd; // it was dropped, and the balloon is gone

    void SetDragItemBalloon(const Ref<Object>& followTarget, int objIndex);

    void on_update() override;

    static void describe(Class<HVDragItemBalloonScript>);

private:
    void OnCallbackPress(bool pressed);
    void DragItemCall();

    Ref<TextureView> itemTexture;
    Ref<HVDragItemScript> tkDreg;
    Ref<Label> mtrlCount, mtrlSaveCount, TargetName, TargetStep;
    Ref<Object> moveUiTarget; // where it is dropped
    int invenMaterialId = 0;
    bool isOwned = false;
};

} // namespace quillhaven
