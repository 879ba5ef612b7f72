// Screens that are still to come. Whoever makes one lists it beside its class.
#include "events/season/event_popups.h"
#include "events/season/main_season_event_shortcut_script.h"
#include "events/season/ui_panel_event_notice.h"
#include "events/season/ui_panel_season_event.h"
#include "events/season/ui_panel_season_event_help.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome seasonScreensToCome{
    {e_UiPanel_EventPopup, "UIPanelEventPopup"},
    {e_UiPanel_EventNotice, "UIPanelEventNotice"},
    {e_UiPanel_EventStart, "UIPanelPopupEventStart"},
    {e_UiPanel_EventAttend, "UIPanelPopupEventAttend"},
};

// Others call them already.
const GameScreen<UIPanelSeasonEvent> seasonEventScreen{e_UiPanel_SeasonEvent, "UIPanelEvent"};
const GameScreen<UIPanelSeasonEventHelp> seasonEventHelpScreen{e_UiPanel_SeasonEventHelp, "UIPanelEventHelp"};
const LayoutClasses seasonClassesToCome{classOf<MainSeasonEventShortcutScript>};

} // namespace quillhaven
