// The buildings of a group that the town's heroes look after.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelCastleTownInfoSubScript : public HVUIPanelInterface
{
public:
    void StartUIPanelCastleTownInfoSubScript(int groupIndex); // 1 to 6
    void ExitBtnClick() override { Close(); }

    static void describe(Class<UIPanelCastleTownInfoSubScript>);

private:
    Ref<Label> titleLabel;
    Ref<Object> itemGroup;
    Ref<ScrollView> scrollView;
};

} // namespace quillhaven
