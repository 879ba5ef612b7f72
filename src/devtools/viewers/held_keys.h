// Which of some keys are down.
#pragma once

#include <string>

#include "engine/key_names.h"
#include "engine/ui/keys.h"

namespace quillhaven
{

class HeldKeys
{
public:
    explicit HeldKeys(std::string keys) : keys(std::move(keys)) {}

    // Release is asked first, so a key that goes down and up within one frame isn't left held.
    // Without a call in each frame, a release could be missed and the key would stay held.
    void Follow() // in every frame
    {
        for (const char key : keys)
            if (engine::keyReleased(key))
                std::erase(held, key);
            else if (engine::keyPressed(key) && !IsHeld(key))
                held += key;
    }
    bool IsHeld(char key) const { return held.find(key) != std::string::npos; }

private:
    std::string keys, held;
};

} // namespace quillhaven
