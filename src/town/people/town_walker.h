// Who walks through the town: what citizens and residents have in common.
//
// Their day is one sequence. It begins when they come into sight and with `CitizenAiSetting`. What the player wants of
// them interrupts it; begun anew, it may go on along the way that is left.
//
//     Sequence Postman::Do_AI()
//     {
//         for (;;)
//         {
//             CitizenFieldAniStart("None", "Walk");
//             if (OnTheWay() || Find_Target_FiedUnit() || Find_Target_Road())
//                 co_await Walk();
//             CitizenFieldAniStart("None", "Hello");
//             co_await seconds(10);
//         }
//     }
#pragma once

#include "town/people/char_ani_controller.h"
#include "town/people/find_path.h"

namespace quillhaven
{

class HVCitizenSpeechBubbleScript;
struct FieldUnit;

class TownWalker : public CharAniController
{
public:
    void CitizenAiSetting(); // half a second later
    void StopAI() { co_AI.stop(); }

    virtual void TouchOnCitizen() = 0;

    void Speak(const std::string& text, double time); // in place of what they said before
    void DeleteSpeechBubble();
    void SetVisibleBubble(bool); // what they say, and what floats over their heads

    void on_shown() override { CitizenAiSetting(); }
    void on_destroy() override;

protected:
    virtual Sequence Do_AI() = 0;
    virtual int64_t GoalOwner() const = 0;                       // the number under which they reserve where they go
    virtual bool Visits(const FieldUnit&) const { return true; } // of the buildings that are open to all

    // Some building's door or some piece of road becomes the goal. False when nobody gets there, or somebody else is
    // going to.
    bool Find_Target_FiedUnit();
    bool Find_Target_Road();
    bool OnTheWay() const { return !movePositionList.empty(); }

    Sequence Walk();             // to the goal
    Sequence WalkTo(vec3 place); // straight there
    float move_speed = 0.5f;     // cells a second

    Ref<HVCitizenSpeechBubbleScript> speechBubble;

private:
    Sequence Live();
    bool IsLookedFor() const; // the pointer comes near
    Sequence StandStill();    // so that the player can touch them
    bool SetOutFor(vec3 goal);

    CFindPath m_findpath;
    std::vector<vec3> movePositionList; // what is left of the way, the goal first
    Running co_AI;
};

} // namespace quillhaven
