// Which game this is and where its content comes from. Shown to whoever presses here more than ten times.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

using namespace engine;

class UIPanelOptionSys : public Touchable
{
public:
    void InitCnt();

    void on_press(bool pressed) override;

    static void describe(Class<UIPanelOptionSys>);

private:
    Ref<Object> sysGroup;
    Ref<Label> sysInfo1, sysInfo2;
    int openCnt = 0; // presses since the settings were opened
};

} // namespace quillhaven
