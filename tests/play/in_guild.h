// A player of level 12 who belongs to a guild, whose house stands in the town. Time stands still until it is passed:
// what the members do depends on the minute.
#pragma once

#include "guild/hv_guild_manager.h"
#include "server/guild/hall.h"
#include "tests/play/in_town.h"

class InGuild : public InTown
{
protected:
    explicit InGuild(int guild = earlyBirds, engine::Instant now = noon())
        : InTown(
              [&](quillhaven::Account& account) {
                  account.level = 12;
                  account.gold = 50'000;
                  account.cash = 1'000;
                  account.town.units[9000] = {.guid = 9000, .kind = guildHouse, .x = 13, .z = 45};
                  if (guild != 0)
                      joinGuild(account, *quillhaven::findStandingGuild(guild, engine::Folder("content/tables")));
              },
              now)
    {}

    static engine::Instant noon() { return engine::readInstant("270301120000"); }

    static constexpr int guildHouse = 610;
    static constexpr int earlyBirds = 1, slateClub = 4, fullHouse = 6, oldOaks = 7; // see server/guilds.json

    static engine::Ref<quillhaven::HVGuildManager> guild() { return quillhaven::HVGuildManager::Instance(); }

    void pass(engine::Duration time) // for game and server
    {
        quillhaven::setUtcNow(quillhaven::utcNow() + time);
        player->wait(1);
    }
};
