#include "guild/raid/guild_raid_enter_char_pos.h"

#include "heroes/hero_widgets.h"
#include "town/people/char_ani_controller.h"
#include "ui/widgets/widget_effects.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

const LayoutClasses guildRaidEnterCharPosClass{classOf<GuildRaidEnterCharPos>};

void GuildRaidEnterCharPos::describe(Class<GuildRaidEnterCharPos> c)
{
    c.fields<&GuildRaidEnterCharPos::guideObj, &GuildRaidEnterCharPos::modelPosition>();
    c.click("prefabBtn", &GuildRaidEnterCharPos::CharClick);
}

void GuildRaidEnterCharPos::CharClick()
{
    if (onClick && CharUniqueIdx != 0)
        onClick(CharUniqueIdx);
}

void GuildRaidEnterCharPos::SetChar(const s_UserHeroData& hero)
{
    CharUniqueIdx = hero.index;
    guideObj->setActive(false);
    if (const auto figure = ShowHeroFigure(modelPosition, hero.heroIndex))
        ControllerOf(*figure).CharConvAniStart(hero.heroIndex, "None", "Comp", false);
    ItemScaleEff(object());
}

void GuildRaidEnterCharPos::Clear()
{
    CharUniqueIdx = 0;
    guideObj->setActive(true);
    modelPosition->destroyChildren();
}

} // namespace quillhaven
