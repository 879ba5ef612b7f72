/*
 * Lists the field's classes in one place, as classOf functions, for whoever reads layouts; a class
 * left out here is missing from that list.
 */
#include "engine/field/field_classes.h"

#include "engine/field/cell_patches.h"
#include "engine/field/field_sprite.h"
#include "engine/field/ground.h"
#include "engine/field/hit_box.h"
#include "engine/field/road_surface.h"
#include "engine/json.h"

namespace engine
{

ClassList fieldClasses()
{
    return {classOf<CellPatches>, classOf<FieldSprite>, classOf<Footprint>,
            classOf<Ground>,      classOf<HitBox>,      classOf<RoadSurface>};
}

} // namespace engine
