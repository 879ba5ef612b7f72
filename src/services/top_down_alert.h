// Tells how many points the reward service has just credited, and leaves by itself.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class TopDownAlert : public HVUIPanelInterface
{
public:
    void ShowRBPoint(int points);

    void ExitBtnClick() override { Close(); }

    void on_create() override;

    static void describe(Class<TopDownAlert>);

private:
    Sequence Show();

    Ref<Object> monNotiGroup;
    Ref<Label> rb_point_label;
    Running showing;
};

} // namespace quillhaven
