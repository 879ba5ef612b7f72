// An empty UI in which the game's screens can open.
#pragma once

#include "engine/picture_maker.h"
#include "tests/engine/ui/touch_screen.h"
#include "town/people/figures.h"
#include "ui/hv_ui_panel_depth_script.h"
#include "ui/ui_manager.h"

class Screens : public TouchScreen
{
protected:
    Screens() { engine::pictureMaker = quillhaven::drawFigure; }

    engine::Ref<engine::Object> open(quillhaven::e_UiPanel type) { return screens->GetUIPanelGameObjectActive(type); }
    bool isOpen(quillhaven::e_UiPanel type) const
    {
        const auto panel = screens->GetUiPanelArr(type);
        return panel && panel->active();
    }

    static int depthOf(const engine::Ref<engine::Object>& panel)
    {
        return panel->get<quillhaven::HVUIPanelDepthScript>()->panelDepth;
    }

    engine::Ref<quillhaven::UiManager> screens = quillhaven::UiManager::Instance();
};
