// Who turns up at night. A touch drives them off, or at least hurts their pride.
#pragma once

#include "adventures/night_action/night_action_tables.h"
#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

enum class e_NightActionCharType
{
    None,
    FirstEvent_PlayChar,
    FirstEvent_EndChar, // leads to the play
    SecondEvent_PlayChar,
};

class NightActionCharScript : public Component
{
public:
    int positionIndex = 0; // of the place that it has taken

    void StartNightActionCharScript(int regenLevel, const s_NightActionCharactorData&, int positionIndex);
    void StartFirstEventPlayCharScript(const std::string& emoticonName); // what it has in mind, if anything
    void StartFirstEventEndCharScript();

    void CharTouch();
    void CharThrowAction();

    void SetTouchable(bool);
    void Act(const std::string& clip); // from its beginning

private:
    void Hit();
    void Leave();

    e_NightActionCharType charType = e_NightActionCharType::None;
    bool charTouch = false; // it can be touched
    int regenLevel = 0;
    int hp = 1, maxHp = 1; // touches that it takes, and those that are left
};

} // namespace quillhaven
