// What the player's clerk calls out.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMarketMapMent : public HVUIPanelInterface
{
public:
    void StartUIPanelMarketMapMent(int line); // the present one, see marketMapMentAllData; 0: none yet
    void ArrowBtnLeftClick() { Turn(-1); }
    void ArrowBtnRightClick() { Turn(1); }
    void OkBtnClick();

    static void describe(Class<UIPanelMarketMapMent>);

private:
    void SelectMentIndex(int line);
    void Turn(int way);

    int mentSelectIndex = 1;
    Ref<Label> textLabel, textTotalNumLabel;
};

} // namespace quillhaven
