// What was taken in the town fades away.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class TransObjectScript : public Component
{
public:
    void TransPlay(bool active); // false: only some of its parts are hidden, and it stays

    static void describe(Class<TransObjectScript>);

private:
    std::vector<Ref<Object>> targetObject, hideObject; // what fades, and what goes at once
    double acttiveTime = 2;                            // seconds until it is gone
};

// Its object stays when the scene changes.
class Undestory : public Component
{
public:
    void on_create() override { object().survive(); }
};

} // namespace quillhaven
