// Somebody new who does what the game asks for: talks, feasts, lessons and quests, one at a time.
#pragma once

#include "tests/play/in_town.h"
#include "tutorial/tutorial_tables.h"

class Led : public InTown
{
protected:
    Led();

    static const quillhaven::s_Tutorial* lesson(); // that is to be done now
    static bool isTalking();
    static bool isFeasting();
    static bool isAsked(); // by a quest's balloon

    void goOn();             // by one step
    virtual void work() = 0; // what the player does of their own accord

    static engine::vec2 placeOf(const quillhaven::FieldUnit&); // on the screen
    static engine::vec2 placeOfTool();                         // the first thing that can be dragged into the town

private:
    void answerTalk();
    void learn(const quillhaven::s_Tutorial&);
};
