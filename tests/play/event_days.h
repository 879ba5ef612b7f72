// A town on days when the calendar has an event. In other tests no event ever begins.
#pragma once

#include "server/events/calendar.h"
#include "tests/play/in_town.h"

class EventDays : public InTown
{
protected:
    EventDays() { quillhaven::holdEvents(true); }
    ~EventDays() { quillhaven::holdEvents(false); }

    // The player comes back a minute after it has begun.
    void enterDuring(quillhaven::EventType type, int event)
    {
        quillhaven::setUtcNow(quillhaven::nextStart(tables, type, event, quillhaven::utcNow()) +
                              std::chrono::minutes(1));
        enter();
    }

    const engine::Folder tables{"content/tables"};
};
