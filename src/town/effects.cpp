/*
 * Creates an effect by its resource name, puts it at a place in the world and has it destroyed
 * after the given seconds.
 */
#include "town/effects.h"

#include "core/game_res_manager.h"

namespace quillhaven
{

void PlayEffect(const std::string& name, vec3 place, double longest)
{
    const auto effect =
        instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, name), nullptr);
    if (!effect)
        return;
    effect->setWorldPosition(place);
    effect->destroyAfter(longest);
}

} // namespace quillhaven
