#include "guild/guild_npc_position_group_script.h"

#include "engine/random.h"
#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "town/people/char_ani_controller.h"

namespace quillhaven
{

const LayoutClasses guildNpcClass{classOf<GuildNpcPositionGroupScript>};

void GuildNpcPositionGroupScript::describe(Class<GuildNpcPositionGroupScript> c)
{
    using T = GuildNpcPositionGroupScript;
    c.fields<&T::leftPosition, &T::rightPosition, &T::moveSpeed, &T::aniList, &T::aniWalk>();
}

void GuildNpcPositionGroupScript::NpcAniStart(int character)
{
    if (shown != character || !figure)
    {
        shown = character;
        figure = ShowFigure(Ref<Object>(object()), GetCharacterPrefabByCharIndex(character));
        instantiate("Prefabs/Q_UI_Prefabs/UI_Guild/FloorShade", object());
        object().setPosition({randomFloat(leftPosition, rightPosition), object().position().y, object().position().z});
    }
    living.stop();
    if (figure)
        living = start(Live());
}

Sequence GuildNpcPositionGroupScript::Live()
{
    figure->setAngles({0, 180, 0});
    co_await seconds(0.5);
    for (;;)
    {
        const bool walks = randomInt(0, 2) == 1;
        if (walks)
            co_await Walk();
        else
            co_await Gesture();
        const double rest = walks ? 1 : 3;
        co_await seconds(rest);
    }
}

Sequence GuildNpcPositionGroupScript::Walk()
{
    const vec3 from = object().position();
    const float goal = randomFloat(leftPosition, rightPosition);
    const double time = std::abs(goal - from.x) / moveSpeed;
    figure->setAngles({0, goal > from.x ? 90 : 270, 0});
    Do(aniWalk);
    PositionTween::begin(object(), time, {goal, from.y, from.z});
    co_await seconds(time);
    figure->setAngles({0, 180, 0});
    Do("Idle01");
}

Sequence GuildNpcPositionGroupScript::Gesture()
{
    const std::string gesture = anyOf(aniList);
    const double time = PlayClip(*figure, gesture);
    co_await seconds(time);
    Do("Idle01");
}

void GuildNpcPositionGroupScript::Do(const std::string& clip)
{
    PlayClip(*figure, clip);
}

} // namespace quillhaven
