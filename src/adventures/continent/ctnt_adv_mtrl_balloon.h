// Over what stands in the way: the material that clears it. The player drags it there.
#pragma once

#include "adventures/continent/ctnt_adv_tile.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class CtntAdvMtrlBalloon : public Component
{
public:
    void StartCtntAdvMtrlBalloon(const CtntAdvTile&);
    bool IsTargetUnder(vec2 pixel) const;
    void DragItemCall(); // it has come there

    static void describe(Class<CtntAdvMtrlBalloon>);

private:
    void StandBeside(const CtntAdvTile&);

    CtntAdvPoint followTarget;
    bool isEnough = false;
    Ref<TextureView> itemTexture;
    Ref<Label> mtrlCount, mtrlSaveCount;
};

class CtntMtrlDrag : public DragItem
{
public:
    static void describe(Class<CtntMtrlDrag>) {}

protected:
    void OnPress(bool) override;
    void OnDragDropMove(vec2) override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
    bool IsThere() const;

    Ref<CtntAdvMtrlBalloon> balloon; // from which it is carried away
};

} // namespace quillhaven
