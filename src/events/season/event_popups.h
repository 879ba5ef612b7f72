// What greets the player when an event begins, on each of its days, and when it is over. Each of these popups calls
// SeasonEventManager::CheckBeforeEventReward() as it closes: whatever comes next waits for that.
// The features themselves are still to come.
#pragma once

#include "events/season/season_events.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupEventStart : public HVUIPanelInterface
{
public:
    void StartPopupEventStart() { Close(); } // of the event that is on
};

class UIPanelPopupEventAttend : public HVUIPanelInterface
{
public:
    void StartPopupEventAttend() { Close(); } // once a day: the ticket house is waiting
};

class UIPanelEventPopupScriptBack : public HVUIPanelInterface
{
public:
    void StartEventEnd(EventType, int /*eventIndex*/) { Close(); } // this one is over
};

} // namespace quillhaven
