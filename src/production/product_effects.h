// A product's picture falls into a screen, or onto the building that begins to make it, and is gone.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class FieldUnitObject;

class ProductFall : public Component
{
public:
    void StartProductFall(const std::string& icon, float offset, float scale, int depth);
    void StartProductFallPos(const std::string& icon, vec3 from, float scale, int depth);
    void StartProductFieldUnitFall(const std::string& icon, const FieldUnitObject&);
    void EndProductFall() { object().destroy(); }

    static void FallOn(const FieldUnitObject&, const std::string& icon); // makes one

    static void describe(Class<ProductFall>);

private:
    void Fall(const std::string& icon, float offset, float scale, float depth);

    Ref<TextureView> mItemImg;
};

} // namespace quillhaven
