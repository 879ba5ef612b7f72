/*
 * Two components that each wait upgrade_start_time after being shown: upgrade_ani then sets its
 * animator's Run flag, upgrade_dust sends up a cloud sized by upgrade_size.
 */
#include "town/input/upgrade_looks.h"

#include "core/game_res_manager.h"
#include "engine/animation/animator.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

void FlyDust(vec3 place, int size)
{
    constexpr double longest = 5;
    // Sizes outside 1 to 4 take the nearest: 6 gives Eff_UpgradeDust4X4.
    const std::string name = formatText("Eff_UpgradeDust{0}X{0}", std::clamp(size, 1, 4));
    const auto dust =
        instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, name), nullptr);
    if (!dust)
        return;
    dust->setWorldPosition(place);
    dust->destroyAfter(longest);
}

} // namespace

void upgrade_ani::on_shown()
{
    later(upgrade_start_time, [this] { object().get<Animator>()->setFlag("Run", true); });
}

void upgrade_ani::describe(Class<upgrade_ani> c)
{
    c.field("upgrade_start_time", &upgrade_ani::upgrade_start_time);
}

void upgrade_dust::on_shown()
{
    // The position is read when the delay ends, so the dust appears where the object is by then.
    later(upgrade_start_time, [this] { FlyDust(object().worldPosition(), upgrade_size); });
}

void upgrade_dust::describe(Class<upgrade_dust> c)
{
    c.field("upgrade_start_time", &upgrade_dust::upgrade_start_time);
    c.field("upgrade_size", &upgrade_dust::upgrade_size);
}

} // namespace quillhaven
