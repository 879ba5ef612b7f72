// The floors of the guild's hall, side by side.
#pragma once

#include "guild/guild_records.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class GuildFloorHPrefabScript;
class UIPanelGuildMainScript;

class GuildFloorHScroll : public VKScroll
{
public:
    void StartCoworkRaceScroll(UIPanelGuildMainScript&); // the hall, which is told of taps
    void ResetScrollPos();
    void ClickFloor(GuildFloorHPrefabScript& floor);

    static void describe(Class<GuildFloorHScroll>);

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<s_UserGuildFloorData> userGuildFloorDataList; // the open ones
    Ref<UIPanelGuildMainScript> guildMainScript;
};

} // namespace quillhaven
