// Brings a group of widgets before all others of its panel, and back again.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/ref.h"

namespace engine
{
class Object;
class Panel;
} // namespace engine

namespace quillhaven
{

class UIDynamicDepthInPanel
{
public:
    UIDynamicDepthInPanel(Ref<Panel>, int /*highestDepth*/) {}

    void SetDepthToHighest(Ref<Object> /*group*/, int /*extraDepth*/, bool /*findHighest*/) {}
};

} // namespace quillhaven
