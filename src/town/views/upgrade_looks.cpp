/*
 * Two components that, once shown, wait upgrade_start_time and then start their part of an
 * upgrade's look: one sets the animator's "Run" flag, the other plays dust.
 */
#include "town/views/upgrade_looks.h"

#include "engine/animation/animator.h"
#include "engine/text.h"
#include "town/effects.h"

namespace quillhaven
{

void upgrade_ani::on_shown()
{
    later(upgrade_start_time, [this] { object().get<Animator>()->setFlag("Run", true); });
}

const LayoutClasses upgradeLookClasses{classOf<upgrade_ani>, classOf<upgrade_dust>};

void upgrade_ani::describe(Class<upgrade_ani> c)
{
    c.field<&upgrade_ani::upgrade_start_time>();
}

void upgrade_dust::on_shown()
{
    // The size fills both places: 2 gives "Eff_UpgradeDust2X2". Sizes outside 1 to 4 take the
    // nearest.
    const std::string dust = formatText("Eff_UpgradeDust{0}X{0}", std::clamp(upgrade_size, 1, 4));
    // dust is captured by copy, as the local is gone when the delay ends.
    later(upgrade_start_time, [this, dust] { PlayEffect(dust, object().worldPosition()); });
}

void upgrade_dust::describe(Class<upgrade_dust> c)
{
    c.fields<&upgrade_dust::upgrade_start_time, &upgrade_dust::upgrade_size>();
}

} // namespace quillhaven
