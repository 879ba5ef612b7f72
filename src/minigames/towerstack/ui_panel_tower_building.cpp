#include "ui/screen_list.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

// A look at the town's brick tower.
class UIPanelTowerBuilding : public HVUIPanelInterface
{
public:
    static void describe(Class<UIPanelTowerBuilding> c) { c.click("exitBtn", &UIPanelTowerBuilding::ExitBtnClick); }
};

const GameScreen<UIPanelTowerBuilding> towerBuildingScreen{e_UiPanel_TowerBuilding, "UIPanelTowerBuilding"};

} // namespace quillhaven
