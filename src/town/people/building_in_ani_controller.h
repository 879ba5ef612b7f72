// Somebody at work or behind a counter: does something for the player, and then goes on with what it did.
#pragma once

#include "town/people/char_ani_controller.h"

namespace quillhaven
{

class BuildingInAniController : public CharAniController
{
public:
    std::string idleAni; // what it does all the time

    void BuildingInAniStart(const std::string& aniName, bool loop);

private:
    Running back;
};

} // namespace quillhaven
