#include "town/people/hv_sub_char_position.h"

namespace quillhaven
{

const LayoutClasses subCharPositionClass{classOf<HVSubCharPosition>};

void HVSubCharPosition::describe(Class<HVSubCharPosition> c)
{
    c.field<&HVSubCharPosition::subCharPosition>();
}

void HVSubCharPosition::AddChar(Object& model, float scale)
{
    model.setParent(subCharPosition);
    model.setPosition(vec3(0));
    model.setAngles(vec3(0));
    model.setScale(vec3(scale == 0 ? 1 : scale));
    model.setLayers(object().layer);
}

} // namespace quillhaven
