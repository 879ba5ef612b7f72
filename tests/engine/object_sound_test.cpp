#include <gtest/gtest.h>

#include "engine/object_sound.h"

#include "engine/camera.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

TEST(ObjectSound, IsHeardByTheDistanceBetweenItsObjectAndTheMainCamera)
{
    Runtime game{{.scenes = {}}};
    Object& eye = world().create("eye");
    eye.add<Camera>().main = true;
    const auto mill = instantiate(Layout::parse(R"({"name": "Mill", "position": [0, 0, 3],
                                                    "ObjectSound": {"loop": true, "minDistance": 2, "maxDistance": 6}})"),
                                  "test", {});
    ObjectSound& sound = *mill->get<ObjectSound>();
    const float full[] = {1, 1};
    sound.clip = Clip::fromSamples(full, Mixer::rate);
    sound.play();
    const auto heard = [&] {
        game.frame(0);
        vec2 next[1];
        game.mixer.mix(next);
        return next[0].x;
    };
    EXPECT_FLOAT_EQ(heard(), 0.75f);
    mill->setPosition({0, 0, 4});
    EXPECT_FLOAT_EQ(heard(), 0.5f);
    eye.setPosition({0, 0, 2});
    EXPECT_FLOAT_EQ(heard(), 1);
    mill->setActive(false);
    EXPECT_FLOAT_EQ(heard(), 0);
    EXPECT_FALSE(sound.playing());
}

} // namespace
