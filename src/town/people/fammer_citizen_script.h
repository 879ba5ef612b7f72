// The little farmer of a sown field: picks, sows or looks at the sky, and never does the same twice in a row.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class FammerCitizenScript : public Component
{
public:
    void StartNpcAni(); // something else than before

    static void describe(Class<FammerCitizenScript>);

private:
    int phase = 0; // what it does, from 1; 0: nothing yet
};

// Another one, who only picks.
class FammerMoveScript : public Component
{
public:
    void on_create() override;

    static void describe(Class<FammerMoveScript>) {}
};

} // namespace quillhaven
