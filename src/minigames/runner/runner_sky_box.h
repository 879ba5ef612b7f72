// The sky above the run: from noon into the night.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class RunnerSkyBox : public Component
{
public:
    void Begin();          // at noon; from now on time passes
    void ChangeNextCube(); // the next sky, at once

    static void describe(Class<RunnerSkyBox>);

private:
    Sequence Pass();

    std::vector<Ref<Object>> skies; // each covers those before
    size_t shown = 0;
};

} // namespace quillhaven
