// A thing by its picture and its name. Held, it says more.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class DGItemInfoTextureScript : public Component
{
public:
    void SetItem(const std::string& name, const std::string& icon);
    void SetItem(int material);

    static void describe(Class<DGItemInfoTextureScript>);

private:
    Ref<TextureView> m_itemTexture;
    Ref<Label> m_itemLabel;
};

} // namespace quillhaven
