/*
 * Adds the time of each frame to the fill amount and begins again at 0 once it passes 1.
 */
#include "ui/widgets/ui_info_gage.h"

#include "engine/world.h"

namespace quillhaven
{

const LayoutClasses infoGageClass{classOf<UIInfoGage>};

void UIInfoGage::on_update()
{
    const float grown = cur_fillAmount + float(Time::frame);
    Fill(grown > 1 ? 0 : grown);
}

void UIInfoGage::Fill(float amount)
{
    cur_fillAmount = amount;
    object().get<Sprite>()->fillAmount = amount;
}

} // namespace quillhaven
