// The race as lanes of a pool: all swim at once, the better guilds faster, and cheer or cry at the end.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/cowork/guild_missions.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class UIPanelGuildCoworkScript;

class CoworkRaceItem : public Component
{
public:
    void itemSet(const s_GuildMissionRankData&);

    void on_update() override;

    static void describe(Class<CoworkRaceItem>);

private:
    enum Action
    {
        Swims = 1,
        Cheers,
        Cries,
    };
    void MakeRacePlayer();
    void MakeRaceFinishAction(Action);

    s_GuildMissionRankData missionRankData;
    Ref<Sprite> guildMark, medalSprite;
    Ref<Label> guildName, medalLabel, rankPointLabel;
    Ref<Object> swimpoolObj, modelGroupObj, modelObj, waterFXObj, swimmer;
};

// For developers: one that swims all by itself.
class CoworkRaceItemDev : public CoworkRaceItem
{
public:
    void on_start() override;

    static void describe(Class<CoworkRaceItemDev> c) { c.base<CoworkRaceItem>(); }
};

class CoworkRaceScroll : public VKScroll
{
public:
    void StartCoworkRaceScroll(UIPanelGuildCoworkScript&);

    static void describe(Class<CoworkRaceScroll> c) { c.base<VKScroll>(); }

private:
    Sequence Load();
    void OpenCoworkRaceScroll();
    void ShowOwn();
    void itemCustom(Object& row, int realIndex) override;

    Ref<UIPanelGuildCoworkScript> guildCoworkScript;
    Running loading;
};

} // namespace quillhaven
