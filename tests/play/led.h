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

    // What hands can do in a young town. False: there is nothing of the kind to be done now.
    bool finishSite(); // of a building that is ready
    bool harvest();    // all that is ripe
    bool sow();        // the first seeds, on all bare fields
    bool build(const char* group, const char* offer, int price);
    void look(const quillhaven::FieldUnit&);

private:
    static std::vector<engine::vec2> placesOf(const std::vector<quillhaven::FieldUnitPtr>&);
    void answerTalk();
    void learn(const quillhaven::s_Tutorial&);
    void followHand();
};
