// A town on days when the calendar has an event. In other tests no event ever begins.
#pragma once

#include "server/events/calendar.h"
#include "tests/play/in_town.h"

class EventDays : public InTown
{
protected:
    EventDays() { quillhaven::holdEvents(true); }
    EventDays(const Change& prepare, engine::Instant now)
        : InTown(
              [&prepare](quillhaven::Account& account) {
                  quillhaven::holdEvents(true);
                  prepare(account);
              },
              now)
    {}

    static engine::Instant startOf(quillhaven::EventType type, int event)
    {
        return quillhaven::nextStart(tables, type, event, quillhaven::utcNow());
    }

    // The player comes back a minute after it has begun.
    void enterDuring(quillhaven::EventType type, int event)
    {
        quillhaven::setUtcNow(startOf(type, event) + std::chrono::minutes(1));
        enter();
    }

    bool greets(quillhaven::e_UiPanel popup, int patience = 15) // others may stand before it
    {
        for (int seconds = 0; seconds < patience && !quillhaven::IsOpen(popup); ++seconds)
        {
            if (quillhaven::UiManager::Instance()->ActivePanelCount() > 0)
                player->pressBack();
            player->wait(1);
        }
        return quillhaven::IsOpen(popup);
    }

    static inline const engine::Folder tables{"content/tables"};
};
