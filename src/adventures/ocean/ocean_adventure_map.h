// The map of the sea: its camera, and the ships with the routes that each can take.
#pragma once

#include "adventures/ocean/lc_walker.h"
#include "adventures/ocean/ocean_adventure_camera.h"

namespace quillhaven
{

class OceanAdventureSplineChunk : public Component
{
public:
    std::vector<Ref<LCSpline>> gSplineList; // none is shown at first
    Ref<LCWalker> gShipWalker;
    Ref<Object> gShipDefaultTrf;

    void ActiveSpline(int route); // shows it alone, and the ship follows it
    void QuitSpline();            // the ship rests where it is
    void DeactiveSpline();
    void SetWalkerType(int mode) { gShipWalker->SetType(mode); }
    void ShipLoad() {}

    void on_create() override { DeactiveSpline(); }

    static void describe(Class<OceanAdventureSplineChunk>);
};

class OceanAdventureMap : public Component
{
public:
    Ref<OceanAdventureCamera> gOceanCamera;
    std::vector<Ref<OceanAdventureSplineChunk>> gSplineChunkList;
    bool gIsTest = false; // developers choose routes and modes here
    std::string gTestType, gTestNum;

    void StartReset() {}
    void Click(vec2 place) { gOceanCamera->Click(place); }
    void PressDown(vec2 place) { gOceanCamera->DownClick(place); }
    void Drag(vec2 way) { gOceanCamera->Drag(way); }
    void Zoom(float amount) { gOceanCamera->Zoom(amount); }

    void on_create() override;
    void on_gui() override;

    static void describe(Class<OceanAdventureMap>);
};

} // namespace quillhaven
