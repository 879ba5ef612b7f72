/*
 * Builds and changes what one tile shows: its ground, the object or figure on it, and a cloud
 * above. Show fills it from a table row, Clear later replaces the object by its successor, and
 * CloseCloud reveals an object that Show had hidden. objData is filled only while something
 * uncleared stands there, and both touches and path finding depend on that. The static helpers
 * convert between tile indices, places on the map and camera steps, and turn a height into a
 * drawing depth.
 */
#include "adventures/continent/ctnt_adv_tile.h"

#include "adventures/continent/ctnt_camera.h"
#include "core/game_res_manager.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "ui/widgets/hv_model_render_queue.h"

namespace quillhaven
{

const LayoutClasses ctntTileClass{classOf<CtntAdvTile>};

namespace
{

constexpr vec2 tileSize{224, 158};

} // namespace

void CtntAdvTile::describe(Class<CtntAdvTile> c)
{
    c.fields<&CtntAdvTile::tileSprite>();
}

vec3 CtntAdvTile::PlaceOf(CtntAdvPoint point)
{
    // The result is the tile's middle: {2, 1} lies at 448, 158.
    return {vec2(point.x, point.y) * tileSize, 0};
}

CtntAdvPoint CtntAdvTile::PointAt(vec2 place)
{
    // Rounding lets a tile reach half its size to each side of its middle: x = 300 is 1.34 tiles,
    // so it belongs to column 1.
    const vec2 point = glm::round(place / tileSize);
    return {int(point.x), int(point.y)};
}

vec2 CtntAdvTile::StepsTo(vec2 place)
{
    return place / tileSize * CtntCamera::tileStep;
}

vec3 CtntAdvTile::PlaceAfter(vec2 steps)
{
    return {steps / CtntCamera::tileStep * tileSize, 0};
}

int CtntAdvTile::DepthOf(float y)
{
    constexpr int highest = 200, row = 10;
    // Each row is worth 10: y = 0 gives 200 and y = 158 gives 190, so a lower place is drawn in
    // front.
    return highest - int(std::lround(y / tileSize.y * row));
}

void CtntAdvTile::LayerFigure(const Ref<Object>& figure)
{
    if (figure)
        figure->get<HVModelRenderQueue>()->SetUiModelRenderQueue(figure->parent(), 0);
}

void CtntAdvTile::Show(const s_ContLocData& row, bool isCleared, bool isInSight)
{
    ctntLocData = row;
    // The table counts tiles from 1, the index from 0: 3, 2 becomes {2, 1}. The position has to be
    // set before anything is placed, because Place derives the depth from it.
    index = {int(row.tileLoc.x) - 1, int(row.tileLoc.y) - 1};
    object().setPosition(PlaceOf(index));
    tileSprite->spriteName = isCleared && !row.chanegeTileName.empty() ? row.chanegeTileName : row.tileName;
    if (!row.acCloud.empty() && !isInSight)
        cloudObj = Place(GameResManager::Instance()->LoadCtntObj(row.acCloud), Ref<Object>(object()), 7);
    if (row.objectIndex == 0)
        return;
    const s_ContObjectData& thing = ContObjectDataList.find(row.objectIndex);
    // On a cleared tile objData stays empty, so its successor neither blocks the way nor answers
    // touches.
    if (!isCleared)
        objData = thing;
    PlaceObject(isCleared ? thing.objectChangeType : row.objectIndex,
                isCleared ? row.objectEndEff : row.objectStartEff);
    if (ctntObj && cloudObj)
        ctntObj->setActive(false); // it may be taller than its cloud
}

Ref<Object> CtntAdvTile::Place(const LayoutPtr& thing, const Ref<Object>& parent, int above) const
{
    const auto placed = instantiate(thing, parent);
    // Adding to the depth keeps the order that the widgets have among themselves. `above`
    // separates the layers of one row: objects 0, an object's effect 3, the celebration 6, the
    // cloud 7.
    if (placed)
        for (const auto& widget : placed->getBelow<Widget>(true))
            widget->depth += DepthOf(object().position().y) + above;
    return placed;
}

void CtntAdvTile::PlaceObject(int thing, const std::string& effect)
{
    const auto resources = GameResManager::Instance();
    const std::string& model = ContObjectDataList.find(thing).objectPrefeb;
    // Without an index or a model, ctntObj stays as it was and the effect is left out, too.
    if (thing == 0 || model.empty())
        return;
    if (model.starts_with('C')) // somebody, not something
    {
        ctntObj = Place(findLayout("ContinentAdventure/CtntFigure"), Ref<Object>(object()), 0);
        LayerFigure(ShowFigure(ctntObj->child("Stand"), GetCharacterPrefabByModelName(model)));
    }
    else
        ctntObj = Place(resources->LoadCtntObj(model), Ref<Object>(object()), 0);
    if (ctntObj && !effect.empty())
        Place(resources->LoadObjectAssetBundle(e_ResourceType::EFFECT, effect), ctntObj, 3);
}

bool CtntAdvTile::HasThingAt(vec2 pixel) const
{
    const auto isThere = [pixel](const Ref<Sprite>& part) {
        return !part->spriteName.empty() && part->localRect().contains(pixelToObject(pixel, part->object()));
    };
    // Clear empties objData, so an object that follows a cleared one is not found here although
    // ctntObj is set.
    return objData.objectType > 0 && ctntObj && std::ranges::any_of(ctntObj->getBelow<Sprite>(), isThere);
}

float CtntAdvTile::Top() const
{
    // Starts at the tile's middle, so an empty tile gives 0 and parts below the middle don't
    // count.
    float top = 0;
    if (ctntObj)
        for (const auto& part : ctntObj->getBelow<Sprite>())
            if (!part->spriteName.empty())
                top = std::max(top, object().toLocal(part->object().toWorld({0, part->localRect().high.y, 0})).y);
    return top;
}

void CtntAdvTile::Celebrate()
{
    const std::string& effect = ctntLocData.objectAfterEff;
    if (!effect.empty())
        Place(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, effect), Ref<Object>(object()),
              6);
}

void CtntAdvTile::Shake()
{
    constexpr double swing = 0.2;
    constexpr float distance = 0.07f;
    if (!ctntObj)
        return;
    // 0.07 steps are 0.07 / 1.26 * 224, about 12 units, to either side of where it stands.
    const vec3 home = ctntObj->position(), way = PlaceAfter({distance, 0});
    PositionTween& shaking = PositionTween::begin(*ctntObj, swing, home + way);
    shaking.from = home - way;
    shaking.repeat = Tween::Repeat::PingPong;
}

void CtntAdvTile::Clear()
{
    if (ctntObj)
        ctntObj->destroy();
    // PlaceObject returns early if nothing follows, so the reference must be dropped here, or it
    // would still name the destroyed object.
    ctntObj = nullptr;
    if (!ctntLocData.chanegeTileName.empty())
        tileSprite->spriteName = ctntLocData.chanegeTileName;
    // The exchange reads the successor's index and empties objData at once. From then on IsOpen
    // can be true for this tile.
    PlaceObject(std::exchange(objData, {}).objectChangeType, ctntLocData.objectEndEff);
}

void CtntAdvTile::CloseCloud()
{
    constexpr double seconds = 2.2, growing = 0.5;
    constexpr float rise = 60;
    if (!cloudObj)
        return;
    if (ctntObj)
    {
        // Its full size must be read before it shrinks to a tenth, because the tween grows back to
        // it.
        const vec3 full = ctntObj->scale();
        ctntObj->setActive(true);
        ctntObj->setScale(full / 10.f);
        ScaleTween::begin(*ctntObj, growing, full);
    }
    // cloudObj is emptied first, so HasCloud is false at once and a second call does nothing while
    // the cloud still drifts for 2.2 seconds.
    const auto cloud = std::exchange(cloudObj, nullptr);
    for (const auto& widget : cloud->getBelow<Widget>())
        AlphaTween::begin(widget->object(), seconds, 0);
    PositionTween::begin(*cloud, seconds, cloud->position() + vec3(rise, rise, 0));
    cloud->destroyAfter(seconds);
}

} // namespace quillhaven
