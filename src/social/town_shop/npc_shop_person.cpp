#include "social/town_shop/npc_shop_person.h"

#include "engine/random.h"
#include "engine/ui/tween.h"
#include "heroes/hero_widgets.h"
#include "town/people/building_in_ani_controller.h"
#include "town/people/character_script.h"
#include "town/people/citizen_tables.h"

namespace quillhaven
{

namespace
{

const s_UiNpc& ActOf(NpcShopPerson::Occasion occasion)
{
    constexpr int townShop = 174;
    return UiNpcDataByInteractionKind(townShop, occasion, 0);
}

std::string LineOf(const s_UiNpc& act)
{
    std::vector<std::string> lines{act.content1, act.content2, act.content3};
    std::erase(lines, "");
    return anyOf(lines);
}

} // namespace

const LayoutClasses npcShopPersonClass{classOf<NpcShopPerson>};

void NpcShopPerson::describe(Class<NpcShopPerson> c)
{
    using T = NpcShopPerson;
    c.fields<&T::figure, &T::bubble, &T::ment, &T::snore>();
}

void NpcShopPerson::Come(int character)
{
    Hush();
    model = ShowHeroFigure(figure, character);
    if (model)
        Body().BuildingInAniStart(IdleClip(), true);
}

void NpcShopPerson::Leave()
{
    Hush();
    Nap(false);
    if (model)
        model->destroy();
    model = nullptr;
}

void NpcShopPerson::React(Occasion occasion, bool speaks)
{
    constexpr double speech = 2, pop = 0.15;
    if (!model || isNapping || acting.lasts())
        return;
    const s_UiNpc& act = ActOf(occasion);
    model->get<CharacterScript>()->ChangeWeapon(act.weapon, act.weapon_right);
    Body().idleAni = IdleClip();
    Body().BuildingInAniStart(act.ani, false);
    ment->text = LineOf(act);
    bubble->setActive(speaks);
    bubble->setScale(vec3(0));
    ScaleTween::begin(*bubble, pop, vec3(1));
    acting = later(speech, [this] { bubble->setActive(false); });
}

void NpcShopPerson::Nap(bool naps)
{
    snore->setActive(naps);
    if (std::exchange(isNapping, naps) == naps || !model)
        return;
    Body().idleAni = IdleClip();
    if (!acting.lasts())
        Body().BuildingInAniStart(IdleClip(), true);
}

std::string NpcShopPerson::IdleClip() const
{
    return isNapping ? "Nap" : ActOf(Idle).ani;
}

BuildingInAniController& NpcShopPerson::Body() const
{
    const auto known = model->get<BuildingInAniController>();
    return known ? *known : model->add<BuildingInAniController>();
}

void NpcShopPerson::Hush()
{
    acting.stop();
    bubble->setActive(false);
}

} // namespace quillhaven
