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

    void closeGreetings() // and what they lead to
    {
        for (int quiet = 0; quiet < 3; ++quiet)
        {
            listen();
            if (quillhaven::UiManager::Instance()->ActivePanelCount() > 0)
            {
                player->pressBack();
                quiet = -1;
            }
            player->wait(1);
        }
    }

    const engine::Folder tables{"content/tables"};
};
