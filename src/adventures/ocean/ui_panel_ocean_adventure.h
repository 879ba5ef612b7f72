// The screen over the map of the sea: the player's fingers move its camera.
#pragma once

#include "adventures/ocean/ocean_adventure_map.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelOceanAdventure : public HVUIPanelInterface
{
public:
    static Ref<UIPanelOceanAdventure> Get();   // opens it
    static Ref<UIPanelOceanAdventure> NAGet(); // as it is; none before it was first opened

    void StartUI();
    void ExitUI() { ExitBtnClick(); }
    void Press(Object& pressedOn, bool isPressed);

    Ref<OceanAdventureMap> Map() const { return gOceanMap; }

    void on_create() override;
    void on_shown() override { StartUI(); }
    void on_update() override;
    void on_hidden() override; // however it closes, the map goes with it

    static void describe(Class<UIPanelOceanAdventure>);

private:
    static constexpr double gClickCheckTime = 0.25;

    void DragMap();
    void ZoomMap();

    Ref<Object> gOceanMapObj, gBackPanelObj;
    Ref<OceanAdventureMap> gOceanMap;
    vec2 gLeftClickPos{0}, gRightClickPos{0}; // of the first finger and the second; 0: none
    int gClickedCount = 0;                    // fingers
    double gClickingTime = 0;
};

} // namespace quillhaven
