/*
 * Shows beside a tile which material its object needs and how much of it is held, and tells
 * ContinentAdventure when the icon has been dragged there. StartCtntAdvMtrlBalloon stores the
 * tile's index and whether the stock suffices. CtntMtrlDrag looks up its balloon on a press and
 * asks it during each move whether that tile lies under the finger. On release the icon goes home,
 * and DragItemCall passes on the stored answer.
 */
#include "adventures/continent/ctnt_adv_mtrl_balloon.h"

#include "adventures/continent/continent_adventure.h"
#include "adventures/zoo/animal_widgets.h"
#include "engine/camera.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "production/storehouse/material_stock.h"
#include "rewards/reward_icons.h"

namespace quillhaven
{

const LayoutClasses ctntBalloonClasses{classOf<CtntAdvMtrlBalloon>, classOf<CtntMtrlDrag>};

void CtntAdvMtrlBalloon::describe(Class<CtntAdvMtrlBalloon> c)
{
    using T = CtntAdvMtrlBalloon;
    c.fields<&T::itemTexture, &T::mtrlCount, &T::mtrlSaveCount>();
}

void CtntAdvMtrlBalloon::StartCtntAdvMtrlBalloon(const CtntAdvTile& tile)
{
    const int material = tile.objData.objectNeedMtrlIndex, needed = tile.objData.objectNeedMtrlAmount;
    const int held = MaterialInvenCountByIndex(material);
    followTarget = tile.index;
    // Decided once, when the balloon opens: 5 held of 5 needed is enough, 4 is not. DragItemCall
    // hands on this value without counting again.
    isEnough = held >= needed;
    object().setActive(true);
    StandBeside(tile);
    IconTextureSetByRewardDate(itemTexture, {e_RewardType::Mater, material});
    ShowCount(*mtrlSaveCount, held, needed);
    mtrlCount->text = formatText("/{0}", needed);
}

// Above it, or below where the screen ends.
void CtntAdvMtrlBalloon::StandBeside(const CtntAdvTile& tile)
{
    constexpr float least = 190, half = 100, top = 140;
    constexpr float buttons = 110; // along the upper edge of the screen
    const vec3 place = CtntAdvTile::PlaceOf(tile.index);
    // A Top() of 30 gives 130, so the least distance of 190 applies; a Top() of 150 gives 250.
    object().setPosition(place + vec3(0, std::max(least, tile.Top() + half), 0));
    // Measured only after the balloon has been placed, since toWorld starts from its position. If
    // the point 140 above its middle falls within the upper 110 units, it moves below the tile.
    const float highest = cameraOfLayer(object().layer)->worldToScreen(object().toWorld({0, top, 0})).y;
    if (highest * object().getAbove<UIRoot>()->unitsPerPixel() < buttons)
        object().setPosition(place - vec3(0, least, 0));
}

bool CtntAdvMtrlBalloon::IsTargetUnder(vec2 pixel) const
{
    const auto tile = object().getAbove<ContinentAdventure>()->TileUnder(pixel);
    return tile && tile->index == followTarget;
}

void CtntAdvMtrlBalloon::DragItemCall()
{
    object().setActive(false);
    object().getAbove<ContinentAdventure>()->CtntAdvMtrlDragEndCheck(isEnough);
}

// --- The material

void CtntMtrlDrag::OnPress(bool pressed)
{
    if (pressed)
        balloon = object().getAbove<CtntAdvMtrlBalloon>();
}

bool CtntMtrlDrag::IsThere() const
{
    // The balloon is unset until the first press, so that is checked first.
    return balloon && balloon->IsTargetUnder(touchEvents().current().at);
}

// The player needn't let go of it.
void CtntMtrlDrag::OnDragDropMove(vec2 way)
{
    DragItem::OnDragDropMove(way);
    if (IsThere())
        StopDragging();
}

void CtntMtrlDrag::OnDragDropRelease(Ref<Object>)
{
    returnHome();
    // Asked again at the release: if the finger is elsewhere, the icon has gone home and nothing
    // else happens.
    if (IsThere())
        balloon->DragItemCall();
}

} // namespace quillhaven
