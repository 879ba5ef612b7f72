/*
 * Lights the bush sprites of a block in time with the town light's g_FogBoxPower while the block
 * is selected.
 */
#include "town/ground/field_bush_object.h"

#include "engine/field/field_sprite.h"
#include "engine/runtime.h"

namespace quillhaven
{

void FieldBushObject::ChangeShader(bool isLit)
{
    glow.stop();
    // Glow leaves its last share in the materials when it is stopped, so they are put back here.
    Light(0);
    if (isLit)
        restart(glow, Glow());
}

Sequence FieldBushObject::Glow()
{
    constexpr float brightest = 0.5f;
    for (;;)
    {
        Light(brightest * townLight().number("g_FogBoxPower"));
        co_await nextFrame();
    }
}

void FieldBushObject::Light(float share)
{
    for (const auto& part : object().getBelow<FieldSprite>())
        if (part->object().name.starts_with("bush"))
            part->material.numbers["_Selected"] = share;
}

} // namespace quillhaven
