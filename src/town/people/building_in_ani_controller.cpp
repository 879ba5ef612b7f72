#include "town/people/building_in_ani_controller.h"

#include "town/people/character_script.h"

namespace quillhaven
{

const LayoutClasses buildingInAniControllerClass{classOf<BuildingInAniController>};

void BuildingInAniController::BuildingInAniStart(const std::string& aniName, bool loop)
{
    back.stop();
    const auto model = object().get<CharacterScript>();
    const double length = model && model->modelSize > 0 ? PlayClip(object(), aniName) : 0;
    if (length > 0 && !loop)
        back = later(length, [this] { BuildingInAniStart(idleAni, true); });
}

} // namespace quillhaven
