// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "engine/classes.h"
#include "guild/raid/race/cowork_race_scroll.h"
#include "guild/raid/race/guild_cowork_award.h"
#include "guild/raid/race/guild_cowork_item_base.h"
#include "guild/raid/race/guild_game_reward_pop.h"
#include "guild/raid/race/guild_game_reward_pop_confirm.h"

namespace quillhaven
{

const LayoutClasses raceClassesToCome{classOf<CoworkRaceScroll>, classOf<GuildCoworkAward>,
                                      classOf<GuildCoworkItemBase>, classOf<GuildGameRewardPop>,
                                      classOf<GuildGameRewardPopConfirm>};

} // namespace quillhaven
