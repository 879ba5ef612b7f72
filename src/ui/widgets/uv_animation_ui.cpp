/*
 * Scrolls a picture sideways by choosing each frame which part of its texture is drawn, while the
 * widget itself stays put.
 */
#include "ui/widgets/uv_animation_ui.h"

#include <cmath>

#include "engine/world.h"

namespace quillhaven
{

const LayoutClasses uvAnimationClass{classOf<UvAnimation_UI>};

void UvAnimation_UI::describe(Class<UvAnimation_UI> c)
{
    c.fields<&UvAnimation_UI::xSpeedA, &UvAnimation_UI::window>();
}

void UvAnimation_UI::on_update()
{
    // At the default window of 0.5 the offset wraps at 0.5; a window of 1 would make the divisor 0
    // and the offset NaN.
    if (isRunning && window < 1)
        offset = std::fmod(offset + xSpeedA * float(Time::frame), 1 - window);
    object().get<TextureView>()->part = {{offset, 0}, {offset + window, 1}};
}

} // namespace quillhaven
