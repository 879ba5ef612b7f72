// On the model of a den: monsters come out of it, one at a time.
#pragma once

#include "town/fighters/field_event.h"

namespace quillhaven
{

class EventObject_AI : public Component
{
public:
    void on_start() override; // those that it had have their figures again
    void on_shown() override { start(Do_AI()); }

private:
    Sequence Do_AI();
    void Run_MON_GEN_POINT();

    FieldEventPtr fieldEvent;
};

// Decoration that stands, and strolls a little way every second.
class Npc_Loop : public Component
{
public:
    void on_shown() override { start(Stroll()); }

private:
    Sequence Stroll();
};

} // namespace quillhaven
