/*
 * Lets a layout fill a material by way of a shared one.
 */
#include "engine/material.h"
#include "engine/json.h"

namespace engine
{

void read(const Layout& value, Material& material, const Place& place)
{
    std::shared_ptr<const Material> found;
    read(value, found, place);
    // A copy, so later changes leave the shared one alone; with none found, the material stays as
    // it was.
    if (found)
        material = *found;
}

void Material::describe(Class<Material> c)
{
    c.fields<&Material::colors, &Material::numbers, &Material::textures>();
}

} // namespace engine
