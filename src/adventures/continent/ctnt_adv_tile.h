// A tile of a stage: what stands on it, and the cloud that may hide it.
#pragma once

#include "adventures/continent/ctnt_path.h"
#include "adventures/continent_tables.h"
#include "engine/layout.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class CtntAdvTile : public Component
{
public:
    CtntAdvPoint index;
    s_ContLocData ctntLocData;
    s_ContObjectData objData; // 0: nothing stands there
    Ref<Object> ctntObj;

    void Show(const s_ContLocData&, bool isCleared, bool isInSight);
    void Shake();                      // what stands there
    void Clear();                      // it gives way to what follows it
    void Celebrate();                  // afterwards
    void CloseCloud();                 // it drifts off
    bool HasThingAt(vec2 pixel) const; // one that answers touches
    float Top() const;                 // of what stands there, over the tile's middle
    bool HasCloud() const { return bool(cloudObj); }
    bool IsOpen() const { return objData.objectIndex == 0 && !HasCloud() && ctntLocData.roadState == 1; }

    static vec3 PlaceOf(CtntAdvPoint);       // on the map
    static CtntAdvPoint PointAt(vec2 place); // the other way round
    static vec2 StepsTo(vec2 place);         // as the camera counts them
    static vec3 PlaceAfter(vec2 steps);
    static int DepthOf(float y);                 // what is nearer covers what lies behind
    static void LayerFigure(const Ref<Object>&); // people, too

    static void describe(Class<CtntAdvTile>);

private:
    void PlaceObject(int object, const std::string& effect);
    Ref<Object> Place(const LayoutPtr&, const Ref<Object>& parent, int above) const;

    Ref<Sprite> tileSprite;
    Ref<Object> cloudObj;
};

} // namespace quillhaven
