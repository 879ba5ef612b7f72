// How characters of older scenes are moved: by the size of their model and the whole name of what they do, such as
// "_None_Walk".
#pragma once

#include "town/people/char_ani_controller.h"

namespace quillhaven
{

struct s_FieldAniData;

class FieldAniController_Back : public CharAniController
{
public:
    // A model without a size only turns.
    void FieldAniStart(int modelSize, const std::string& aniName, int rotation, bool loop, float speed);
    void ConvCharAniStart(int size, const std::string& aniName) { FieldAniStart(size, aniName, 0, false, 1); }
    void FieldAniMoveStart(const s_FieldAniData&, bool run); // to the row's place
};

} // namespace quillhaven
