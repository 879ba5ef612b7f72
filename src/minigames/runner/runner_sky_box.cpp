#include "minigames/runner/runner_sky_box.h"

#include <cmath>

#include "engine/ui/tween.h"

namespace quillhaven
{

const LayoutClasses runnerSkyBoxClass{classOf<RunnerSkyBox>, classOf<RunnerScenery>};

void RunnerSkyBox::describe(Class<RunnerSkyBox> c)
{
    c.fields<&RunnerSkyBox::skies>();
}

void RunnerSkyBox::Begin()
{
    stopSequences();
    shown = 0;
    for (const auto& sky : skies)
        AlphaTween::begin(*sky, 0, sky == skies.front() ? 1 : 0);
    start(Pass());
}

Sequence RunnerSkyBox::Pass()
{
    for (;;)
    {
        co_await seconds(20);
        ChangeNextCube();
    }
}

void RunnerSkyBox::ChangeNextCube()
{
    constexpr double gChangeTime = 1.5;
    if (shown + 1 < skies.size())
        AlphaTween::begin(*skies[++shown], gChangeTime, 1);
}

void RunnerScenery::describe(Class<RunnerScenery> c)
{
    c.fields<&RunnerScenery::speed, &RunnerScenery::width>();
}

void RunnerScenery::Pass(float way)
{
    const vec3 place = object().position();
    object().setPosition({-std::fmod(way * speed, width), place.y, place.z});
}

} // namespace quillhaven
