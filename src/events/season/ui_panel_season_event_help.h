// What the season's event is about.
// The feature itself is still to come.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "events/season/season_events.h"
#include "ui/ui_manager.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelSeasonEventHelp : public HVUIPanelInterface
{
public:
    std::function<void()> CloseCallback; // once

    void StartSeasonEventHelp(const s_SeasonEvent_UIInfo& event, int /*page*/) { title->text = event.title; }
    void ExitBtnClick() override
    {
        UiManager::Instance()->CloseUiPanelGameObj(object());
        if (const auto closed = std::exchange(CloseCallback, nullptr))
            closed();
    }

    static void describe(Class<UIPanelSeasonEventHelp> c)
    {
        c.field<&UIPanelSeasonEventHelp::title>();
        c.click("closeBtn", &UIPanelSeasonEventHelp::ExitBtnClick);
    }

private:
    Ref<Label> title;
};

} // namespace quillhaven
