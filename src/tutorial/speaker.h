// Who speaks to the player from the edge of a screen: a large picture that breathes, nods and jumps for joy.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class Speaker : public Component
{
public:
    std::string look = "Prefabs/Q_UI_Prefabs/SpeakerPicture"; // ends at the waist: for a screen's lower edge

    // In place of who was here; `aside`: so far to the right.
    void Come(const std::string& picture, float scale = 1, float aside = 0);
    void Leave();
    void Act(std::string clip, bool again = false); // "Hello"; then they stand as before

    static void describe(Class<Speaker>);

private:
    Sequence CoAct(std::string clip, bool again);

    Ref<Object> figure;
    Running act;
};

} // namespace quillhaven
