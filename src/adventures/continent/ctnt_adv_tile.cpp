#include "adventures/continent/ctnt_adv_tile.h"

#include "core/game_res_manager.h"
#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"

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
    return {vec2(point.x, point.y) * tileSize, 0};
}

CtntAdvPoint CtntAdvTile::PointAt(vec2 place)
{
    const vec2 point = glm::round(place / tileSize);
    return {int(point.x), int(point.y)};
}

int CtntAdvTile::DepthOf(float y)
{
    constexpr int highest = 200, row = 10;
    return highest - int(std::lround(y / tileSize.y * row));
}

void CtntAdvTile::Show(const s_ContLocData& row, bool isCleared, bool isInSight)
{
    ctntLocData = row;
    index = {int(row.tileLoc.x) - 1, int(row.tileLoc.y) - 1};
    object().setPosition(PlaceOf(index));
    tileSprite->spriteName = isCleared && !row.chanegeTileName.empty() ? row.chanegeTileName : row.tileName;
    if (!row.acCloud.empty() && !isInSight)
    {
        cloudObj = instantiate(GameResManager::Instance()->LoadCtntObj(row.acCloud), object());
        for (const auto& widget : cloudObj->getBelow<Widget>())
            widget->depth += DepthOf(object().position().y) + 7;
    }
    if (row.objectIndex == 0)
        return;
    const s_ContObjectData& thing = ContObjectDataList.find(row.objectIndex);
    if (!isCleared)
        objData = thing;
    PlaceObject(isCleared ? thing.objectChangeType : row.objectIndex,
                isCleared ? row.objectEndEff : row.objectStartEff);
}

void CtntAdvTile::PlaceObject(int thing, const std::string& effect)
{
    const std::string& model = ContObjectDataList.find(thing).objectPrefeb;
    if (thing == 0 || model.empty())
        return;
    if (model.starts_with('C')) // somebody, not something
    {
        ctntObj = addChild(Ref<Object>(object()), "ContinentAdventure/CtntFigure");
        ShowFigure(ctntObj, GetCharacterPrefabByModelName(model));
    }
    else
        ctntObj = instantiate(GameResManager::Instance()->LoadCtntObj(model), object());
    if (!ctntObj)
        return;
    for (const auto& widget : ctntObj->getBelow<Widget>())
        widget->depth += DepthOf(object().position().y);
    if (!effect.empty())
        instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, effect), ctntObj);
}

void CtntAdvTile::Shake()
{
    constexpr float distance = 12;
    if (!ctntObj)
        return;
    PositionTween& shaking = PositionTween::begin(*ctntObj, 0.1, ctntObj->position() + vec3(distance, 0, 0));
    shaking.repeat = Tween::Repeat::PingPong;
}

void CtntAdvTile::Clear()
{
    if (ctntObj)
        ctntObj->destroy();
    ctntObj = nullptr;
    if (!ctntLocData.chanegeTileName.empty())
        tileSprite->spriteName = ctntLocData.chanegeTileName;
    PlaceObject(std::exchange(objData, {}).objectChangeType, ctntLocData.objectEndEff);
}

void CtntAdvTile::CloseCloud()
{
    constexpr double seconds = 2.2;
    constexpr float rise = 60;
    if (!cloudObj)
        return;
    const auto cloud = std::exchange(cloudObj, nullptr);
    for (const auto& widget : cloud->getBelow<Widget>())
        AlphaTween::begin(widget->object(), seconds, 0);
    PositionTween::begin(*cloud, seconds, cloud->position() + vec3(rise, rise, 0));
    cloud->destroyAfter(seconds);
}

} // namespace quillhaven
