// A stage of the continent, as it is played: an island of tiles under clouds. A tap on a free tile leads the walker
// there, one on what stands in the way shows what it takes.
#pragma once

#include <map>

#include "adventures/continent/ctnt_agent.h"
#include "adventures/continent/ctnt_camera.h"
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

    // What shows that something was cleared
    void Flash(vec3 place);
    void LookClosely(const CtntAdvTile&);
    void LookWhereItLeads(vec2 tile); // from 1; 0: nowhere
    bool IsLookingElsewhere() const { return camera.IsLed(); }

    void CtntAdvMtrlDragEndCheck(bool isEnough); // the player has put its material onto it
    void ItemBuyEndAdvSet(int needCash);         // they have bought what was missing
    void ObjectChangeEnd(int objectType, int objectReward);

    void on_press(bool) override;
    void on_click() override;
    void on_drag(vec2) override;
    void on_update() override;

    static void describe(Class<ContinentAdventure>);

private:
    void ShowBackground(const std::string& name);
    void ContinentMapSetting();
    void TouchTile(const Ref<CtntAdvTile>&);
    void TouchObject(const Ref<CtntAdvTile>&);
    void CtntAdvConvEnd();
    void OfferMissing(int material, int amount);
    void ShowBalloon();
    void HideBalloon();
    Sequence GoAndClear(Ref<CtntAdvTile>);

    Ref<Object> background; // each coast has its own light and weather
    Ref<Object> ctntMapTrans, flash;
    Ref<CtntAgent> ctntAgent;
    Ref<CtntAdvMtrlBalloon> caMtrlBalloon;
    std::map<CtntAdvPoint, Ref<CtntAdvTile>> ctntMapData;
    Ref<CtntAdvTile> selectTile;
    CtntCamera camera;
};

} // namespace quillhaven
