// A box at a raid's end.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "guild/raid/guild_raids.h"

namespace quillhaven
{

class UIPanelGuildRaid;

class GuildRaidRewardBox : public Component
{
public:
    Ref<Object> MtrlTrf; // the picture of what it holds
    bool IsOpened = false;
    int BoxIdx = 0;

    void SetRaidUI(UIPanelGuildRaid&) {} // is told of a tap
    void Init() {}
    void SetRewardBox(const sGuildRaidRewardBoxData&) {}
    void OpenBox() {}
};

} // namespace quillhaven
