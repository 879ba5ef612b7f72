// The player on the podium of their league.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class GuildCoworkAward : public Component
{
public:
    void SetCoworkAwardRank();

    static void describe(Class<GuildCoworkAward>);

private:
    Sequence Load();
    void UpdateCoworkAwardRank();

    Ref<Label> guildLeagueTitle;
    std::vector<Ref<Object>> places, shadowGroup; // by league
    Running loading;
};

} // namespace quillhaven
