// The ranking of an event, and what it pays.
// The features themselves are still to come.
#pragma once

#include "events/season/season_events.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelEventRank : public HVUIPanelInterface
{
public:
    void StartEventRank(EventType, int /*eventIndex*/) {}
};

// Steps of an event that are won and unpaid, its rank's reward, and the one for the world's best: each offers what it
// brings and takes it. As it closes, it calls SeasonEventManager::CheckBeforeEventReward(), which knows what comes
// next.
class UIPanelPopupEventRank : public HVUIPanelInterface
{
public:
    void StartPopupEventRank(EventType, int /*eventIndex*/, int /*rank*/) { Close(); }
};
class UIPanelEventRankPopup : public HVUIPanelInterface
{
public:
    void StartGlobalRankTop10(EventType, int /*eventIndex*/, int /*rank*/) { Close(); }
};

} // namespace quillhaven
