#include "guild/raid/race/guild_cowork_award.h"

#include <algorithm>

#include "custom/hv_char_customize_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_requests.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "town/scenes/input_tables.h"

namespace quillhaven
{

const LayoutClasses raceAwardClass{classOf<GuildCoworkAward>};

void GuildCoworkAward::describe(Class<GuildCoworkAward> c)
{
    using T = GuildCoworkAward;
    c.fields<&T::guildLeagueTitle, &T::places, &T::shadowGroup>();
}

void GuildCoworkAward::SetCoworkAwardRank()
{
    if (!HVGuildManager::Instance()->IsGuildMissionCalculating(true))
        restart(loading, Load());
}

Sequence GuildCoworkAward::Load()
{
    co_await DBSend_GuildMissionReward();
    UpdateCoworkAwardRank();
}

void GuildCoworkAward::UpdateCoworkAwardRank()
{
    constexpr int player = 1003; // as they are dressed
    const int league = HVGuildManager::Instance()->coworkMissionData.League();
    const size_t place = std::min(size_t(league - 1), places.size() - 1);
    guildLeagueTitle->text = guildLeagueAllData.find(league).gl_Name;
    for (size_t i = 0; i < places.size(); ++i)
    {
        shadowGroup.at(i)->setActive(i == place);
        if (i != place)
            ShowFigure(places[i], nullptr);
    }
    const auto figure = ShowFigure(places[place], GetCharacterPrefabByCharIndex(player));
    if (figure)
        HVCharCustomizeManager::Instance()->CustomCharFieldAniActionStart(figure, {.actionRotation = 180,
                                                                                   .actionIndex = s_FieldAniData::again,
                                                                                   .actionValue1 = "None_Hello",
                                                                                   .leftPrefab = "0",
                                                                                   .rightPrefab = "0",
                                                                                   .centerPrefab = "0"});
}

} // namespace quillhaven
