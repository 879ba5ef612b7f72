// Pictures made from others.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/canvas.h"

namespace engine
{
class Sprite;
}

namespace quillhaven
{

TexturePtr CreateCircularTexture(const Texture& sourceTex); // the round middle; around it nothing
TexturePtr CopyTexture(const TexturePtr& source);           // of the same pixels
TexturePtr ScaleTexture(const Texture& source, int targetWidth, int targetHeight);
// From a file of any size: it takes a few frames. None, with a report, where it is no picture.
void LoadPicture(const std::string& file, int longestSide, std::function<void(const TexturePtr&)> loaded);
TexturePtr UISpriteToTex2D(const Sprite& source); // none when there is no such picture

// Lays the second over the first, from this pixel on.
TexturePtr AddTexture(const TexturePtr& background, const Texture& forground, int startX, int startY);

} // namespace quillhaven
