// The full-screen picture that a scene fades in on the way to the title or the town.
#pragma once

#include "core/singletons.h"
#include "core/work_state.h"

namespace quillhaven
{

class CLoading : public Component
{
public:
    void on_create() override;
    void on_gui() override;

private:
    Sequence Fade(LEVEL1_WORK_STATE next, std::string scene);

    float m_Alpha = 0;
    bool shown = false;
    inline static int rotationAngle = 0; // the icon goes on from where the last screen left it
};

} // namespace quillhaven
