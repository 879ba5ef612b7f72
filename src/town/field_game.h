// The town's scene: loads the town, then lets it live.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class CFieldGame : public Component
{
public:
    void on_start() override;
    void on_update() override;
};

} // namespace quillhaven
