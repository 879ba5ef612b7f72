// The board on which animals are found.
// The feature itself is still to come.
#pragma once

#include "adventures/animal_manager.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelAnimalDungeon : public HVUIPanelInterface
{
public:
    void StartUIPanelAnimalDungeonCallback(bool /*isFirst*/) {}
    void SetUIGoldLabelUpdateCallback(bool /*connected*/) {}
    void KeyLabelUpdate(int keys, int opened, bool /*isAni*/)
    {
        AnimalManager::Instance()->UpdateAnimalDungeonKeyAmount(keys);
        AnimalManager::Instance()->UpdateAnimalDungeonOpenAmount(opened);
    }
    void AdBtnCallback() {} // a video has brought a key
};

} // namespace quillhaven
