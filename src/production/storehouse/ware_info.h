// How full the storehouse is: slides in at the screen's edge while goods fly there.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

void ShowStock(Slider&); // against the room there is; red once nothing more goes in

class WareInfo : public HVUIPanelInterface
{
public:
    Ref<Object> iconPos; // where materials fly to

    void SetWareInfo(); // hidden, in its place
    void WareCountSet();
    void WareIconLevelSet(int look); // as the storehouse looks
    void WareInfoShow();
    void WareInsertItem(); // something has arrived

    void ExitBtnClick() override { Close(); }

    static void describe(Class<WareInfo>);

private:
    void RiseOverScreens();
    Sequence WareInfoHide(); // once nothing is under way any more

    Ref<Object> wareInfoMenu; // slides
    Ref<Label> wareCount;
    Ref<Slider> wareCountSlider;
    Ref<TextureView> buildTexture;
    Running hiding;
};

} // namespace quillhaven
