// An animal in a barn sleeps, eats or is proud of what it has made, and looks accordingly.
#pragma once

#include "engine/animation/animator.h"

namespace quillhaven
{

inline void PlayBarnPose(engine::Animator& animal, const std::string& kind, const std::string& pose)
{
    animal.play(kind + '_' + pose);
    for (const auto& eyes : animal.object().child("axis_01")->children())
        eyes->setActive(eyes->name == pose);
}

} // namespace quillhaven
