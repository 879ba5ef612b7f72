// A building's model, and who works in it.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "town/map/field_unit_type.h"

namespace quillhaven
{

struct s_UserBuffLabWork;

class unit_model_script : public Component
{
public:
    void CreateNpc() {}
    void DeleteNpc() {}
    void PlayZzzEffect(float /*height*/, FIELD_UNIT_TYPE) {}
    void PlayInnEffect(bool) {}
    void PlayNpcLabDial(const s_UserBuffLabWork&, bool /*update*/) {}
};

} // namespace quillhaven
