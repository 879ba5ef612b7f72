/*
 * Lets four sliders steer the first actionCam of the world: on_create ties each to a setter, and
 * the camera is looked up anew at every change, so without one at that moment nothing is moved.
 */
#include "devtools/overlays/camera_tuning.h"

#include "devtools/consoles/console.h"
#include "devtools/developer_page.h"
#include "engine/world.h"
#include "town/scenes/action_cam.h"

namespace quillhaven
{

namespace
{

// The slider leads through so much around the middle.
void Tune(const Ref<Slider>& slider, float middle, float range, void (actionCam::*move)(float))
{
    // Value 0.5 gives the middle; for the distance, with 1.4 and 2, value 0 gives 0.4 and value 1
    // gives 2.4.
    slider->onChange = {[slider, middle, range, move] {
        if (const auto camera = world().first<actionCam>())
            (camera.get()->*move)(middle + (slider->value() - 0.5f) * range);
    }};
}

} // namespace

const DeveloperTools cameraTool{{"Move the camera", [] { SwitchTool("CameraTuning"); }}};
const LayoutClasses cameraTuningClass{classOf<CameraTuning>};

void CameraTuning::describe(Class<CameraTuning> c)
{
    using T = CameraTuning;
    c.fields<&T::distance, &T::rotation, &T::sideways, &T::height>();
}

void CameraTuning::on_create()
{
    Tune(distance, 1.4f, 2, &actionCam::SetCamZoom);
    Tune(rotation, 315, 180, &actionCam::SetCamRotate);
    Tune(sideways, 0, 40, &actionCam::SetLookObjLeftRight);
    Tune(height, 0, 20, &actionCam::SetLookObjUpDown);
}

} // namespace quillhaven
