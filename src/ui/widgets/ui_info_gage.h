// Fills its sprite once a second, over and over: something is under way.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class UIInfoGage : public Component
{
public:
    void InitGage() { Fill(0); }

    void on_start() override { InitGage(); }
    void on_update() override;

private:
    void Fill(float);

    float cur_fillAmount = 0;
};

} // namespace quillhaven
