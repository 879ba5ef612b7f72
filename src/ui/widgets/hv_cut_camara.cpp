/*
 * Lays two blocks over the strips that a screen leaves beside a 16:9 picture. SetBolckPanel is
 * handed to the resolution manager's Follow and chooses between the sides and the top and bottom
 * by the screen's ratio. On wide screens it also makes a hidden bar, which SetMarginCutOnOff shows
 * and hides.
 */
#include "ui/widgets/hv_cut_camara.h"

#include "core/resolution_manager.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

namespace
{

void Place(Sprite& block, Pivot pivot, vec2 size, vec2 at)
{
    block.setPivot(pivot);
    block.width = int(size.x);
    block.height = int(size.y);
    block.object().setPosition({at, 0});
}

} // namespace

const LayoutClasses cutCamaraClass{classOf<HVCutCamara>};

void HVCutCamara::describe(Class<HVCutCamara> c)
{
    c.field<&HVCutCamara::blockSprite>(2);
}

void HVCutCamara::on_start()
{
    object().setPosition({0, 0, -7000});
    ResolutionManager::Instance()->Follow(*this, [this] { SetBolckPanel(); });
}

void HVCutCamara::SetBolckPanel()
{
    const auto root = object().getAbove<UIRoot>();
    // Without a root above, the sizes are reckoned for 1920 by 1080.
    const vec2 frame = root ? vec2(root->manualWidth, root->manualHeight) : vec2(1920, 1080);
    const float ratio = ResolutionManager::Instance()->ScreenRatio(), designed = 16.f / 9;
    // Close enough to 16:9 (about 1.78) that nothing needs covering.
    const bool isUsual = 1.75f < ratio && ratio < 1.8f;
    const bool isShown = ResolutionManager::Instance()->IsNotch() && blockSprite.size() == 2 && !isUsual;
    object().setActive(isShown);
    if (!isShown)
        return;
    if (ratio >= 1.8f)
    {
        // At 20:9 the screen is 1.25 times as wide as designed, so each side of a 1920 frame gets
        // 0.125 * 1920 = 240.
        const float margin = (ratio / designed - 1) / 2 * frame.x;
        CoverSides(frame, margin);
        MakeMarginBar(frame, margin);
    }
    else
    {
        // At 4:3 a 1080 frame leaves 180 above and below; 10 more reach past the edge.
        const vec2 size(frame.x + 10, (designed / ratio - 1) / 2 * frame.y + 10);
        // The blocks begin one unit inside the picture, at 539 of 540, so no gap shows between
        // them.
        Place(*blockSprite[0], Pivot::Bottom, size, {0, (frame.y - 2) / 2});
        Place(*blockSprite[1], Pivot::Top, size, {0, -(frame.y - 2) / 2});
    }
}

void HVCutCamara::CoverSides(vec2 frame, float margin)
{
    const vec2 size(margin + 10, frame.y + 10);
    Sprite &left = *blockSprite[0], &right = *blockSprite[1];
    Place(left, Pivot::Right, size, {-(frame.x - 2) / 2, 0});
    // Turned by 180 degrees about its left edge, the block reaches back to the left. That is why
    // it is placed its whole width further out.
    Place(right, Pivot::Left, size, {(frame.x - 2) / 2 + size.x, 0});
    right.object().setAngles({0, 0, 180}); // the mirrored left one
    ResolutionManager::Instance()->SetResXPos(left.object(), false);
    ResolutionManager::Instance()->SetResXPos(right.object(), true);
}

void HVCutCamara::MakeMarginBar(vec2 frame, float margin)
{
    const float height = ResolutionManager::Instance()->NotchMargin();
    // One bar is enough, and without a margin there is none.
    if (height == 0 || gMarginSprite)
        return;
    const Sprite& block = *blockSprite[1];
    Object& bar = world().create("Margin", object());
    bar.layer = object().layer;
    bar.setScale(block.object().scale());
    Sprite& sprite = bar.add<Sprite>();
    sprite.atlas = block.atlas;
    sprite.spriteName = block.spriteName;
    sprite.color = block.color;
    sprite.depth = block.depth;
    // Its lower edge meets the frame's: a height of 60 in a 1080 frame puts the centre at -510.
    Place(sprite, Pivot::Center, {margin + frame.x + 20, height}, {0, (height - frame.y) / 2});
    // The bar takes touches only if the block it is modelled on does.
    if (block.object().get<TouchArea>())
        bar.add<TouchArea>();
    bar.setActive(false);
    gMarginSprite = sprite;
}

void HVCutCamara::SetMarginCutOnOff(bool isValue)
{
    if (gMarginSprite)
        gMarginSprite->object().setActive(isValue);
}

} // namespace quillhaven
