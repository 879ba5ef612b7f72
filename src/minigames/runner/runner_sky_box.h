// What lies behind the run: the sky, from noon into the night, and the country below it.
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

// The farther it is, the slower it passes; what has left on one side comes back on the other.
class RunnerScenery : public Component
{
public:
    float speed = 1; // of the runner's
    float width = 1; // after which it begins anew

    void Pass(float way);

    static void describe(Class<RunnerScenery>);
};

} // namespace quillhaven
