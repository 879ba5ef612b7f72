// A box at a raid's end.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "guild/raid/guild_raids.h"

namespace quillhaven
{

class UIPanelGuildRaid;

class GuildRaidRewardBox : public Touchable
{
public:
    bool IsOpened = false;
    int BoxIdx = 0;

    void SetRaidUI(UIPanelGuildRaid&); // is told of a tap
    void SetRewardBox(const sGuildRaidRewardBoxData&);
    void OpenBox();

    void on_click() override;

    static void describe(Class<GuildRaidRewardBox>);

private:
    void Show(bool isOpen);

    Ref<UIPanelGuildRaid> raidUI;
    Ref<TextureView> gRewardTex;
    Ref<Label> gRewardLabel;
    Ref<Object> gBoxObj, gRewardObj;
};

} // namespace quillhaven
