// Somebody at home in the guild's hall, who walks about and does this and that.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class GuildNpcPositionGroupScript : public Component
{
public:
    void NpcAniStart(int character);

    static void describe(Class<GuildNpcPositionGroupScript>);

private:
    Sequence Live();
    Sequence Walk();
    Sequence Gesture();
    void Do(const std::string& clip);

    float leftPosition = -430, rightPosition = 430;
    float moveSpeed = 60; // a second
    std::vector<std::string> aniList{"Comp", "Idle01", "Hello", "Thanks"};
    std::string aniWalk = "Walk";

    Ref<Object> figure;
    int shown = 0;
    Running living;
};

} // namespace quillhaven
