// Sound that comes from an object: the farther the main camera, the softer.
#pragma once

#include "engine/classes.h"
#include "engine/sound.h"

namespace engine
{

class ObjectSound : public Component, public AudioSource
{
public:
    ObjectSound();

    using Component::start; // of sequences

    void on_shown() override { follow(); }
    void on_late_update() override { follow(); }
    void on_hidden() override { stop(); }

    static void describe(Class<ObjectSound>);

private:
    void follow();
};

} // namespace engine
