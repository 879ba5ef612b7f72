// Which build this is, where it gets its things from, and how busy it is.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class InputDevInfo : public Component
{
public:
    void on_start() override;
    void on_update() override;

    static void describe(Class<InputDevInfo>);

private:
    Ref<Label> ver_Label, sever_Label, bundle_Label, cdn_Label;
    Ref<Label> call_Label, zoom_Label; // while the town is played

    int shownCalls = -1;
    float shownZoom = -1;
};

} // namespace quillhaven
