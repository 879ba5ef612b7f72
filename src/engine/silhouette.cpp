/*
 * Makes a white copy of a texture that keeps only its alpha, and remembers it while the texture
 * lives.
 */
#include "engine/silhouette.h"

#include <map>

namespace engine
{

TexturePtr silhouetteOf(const TexturePtr& texture)
{
    struct Silhouette
    {
        std::weak_ptr<Texture> of;
        TexturePtr shape;
    };
    static std::map<Texture*, Silhouette> made;
    // Dead entries go first: a new texture may lie at a dead one's address and would get its
    // shape.
    std::erase_if(made, [](const auto& entry) { return entry.second.of.expired(); });
    auto& [of, shape] = made[texture.get()];
    if (!shape)
    {
        of = texture;
        shape = std::make_shared<Texture>(texture->width(), texture->height());
        for (size_t i = 0; i < shape->bytes().size(); ++i)
            shape->bytes()[i] = i % 4 == 3 ? texture->bytes()[i] : 255;
    }
    return shape;
}

} // namespace engine
