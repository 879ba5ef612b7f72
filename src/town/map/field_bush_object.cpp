/*
 * Sets the highlight strength of those sprites below the object whose names start with "bush", and
 * leaves the others alone.
 */
#include "town/map/field_bush_object.h"

#include "engine/field/field_sprite.h"

namespace quillhaven
{

void FieldBushObject::ChangeShader(bool isLit)
{
    for (const auto& part : object().getBelow<FieldSprite>())
        if (part->object().name.starts_with("bush"))
            part->material.numbers["_Selected"] = isLit ? 0.5f : 0;
}

} // namespace quillhaven
