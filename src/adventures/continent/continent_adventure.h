// A stage of the continent, as it is played: an island of tiles under clouds. A tap on a free tile leads the walker
// there, one on what stands in the way shows what it takes.
#pragma once

#include "adventures/continent/ctnt_agent.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class CtntAdvMtrlBalloon;
class UIPanelContinentAdventure;

class ContinentAdventure : public Touchable
{
public:
    bool dragActionState = false; // something is being cleared: until then no tile answers

    void StartContinentAdventure(const s_ContStageData&);
    UIPanelContinentAdventure& Screen() const;

    Ref<CtntAdvTile> TileAt(CtntAdvPoint) const; // none outside
    Ref<CtntAdvTile> TileUnder(vec2 pixel) const;
    std::vector<CtntAdvPoint> FindWay(CtntAdvPoint from, CtntAdvPoint to) const;

    // The camera
    void LookAt(vec3 place);
    void LookClosely(vec3 place, bool nearer, bool shakes);

    void Flash(vec3 place);
    void CtntAdvMtrlDragEndCheck(bool isEnough); // the player has put its material onto it
    void ItemBuyEndAdvSet();                     // they have bought what was missing
    void ObjectChangeEnd(int objectType);

    void on_click() override;
    void on_drag(vec2) override;
    void on_update() override;

    static void describe(Class<ContinentAdventure>);

private:
    void ContinentMapSetting(const s_ContStageData&);
    void TouchTile(const Ref<CtntAdvTile>&);
    void TouchObject(const Ref<CtntAdvTile>&);
    void ShowBalloon();
    void HideBalloon();
    void SendAnalytics(std::string_view event) const;
    Sequence GoAndClear(Ref<CtntAdvTile>);

    Ref<Object> ctntMapTrans, flash;
    Ref<CtntAgent> ctntAgent;
    Ref<CtntAdvMtrlBalloon> caMtrlBalloon;
    std::vector<Ref<CtntAdvTile>> continentMapTileList;
    CtntAdvPoint size;
    Ref<CtntAdvTile> selectTile;

    vec2 look{0}, target{0}; // what stands in the middle of the screen
    float zoom = 1, zoomTarget = 1;
    double shakeEnd = 0;
};

} // namespace quillhaven
