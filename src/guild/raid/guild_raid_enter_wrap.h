// The heroes who may go to a stage of the raid, side by side: a finger that rests on one is told what that hero can do.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/raid_party.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/long_press_tool_tip.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class GuildRaidEnterCharacter : public Component
{
public:
    int heroIndex = 0; // of the player's hero
    std::function<void(int hero)> onChosen;

    void SetItem(const s_UserHeroData&, int raidTime);

    void on_create() override;

    static void describe(Class<GuildRaidEnterCharacter>);

private:
    void ItemClick();
    void ShowRest(const s_UserHeroData&);

    Ref<TextureView> charTexture;
    Ref<Sprite> heroRareBGSprite, heroRareEffSprite, timeSprite;
    Ref<Object> checkMarkGroup, gradeMarkGroup, coolTimeGroup;
    Ref<Label> heroPointLabel, heroTimeSkillLabel;
    Ref<Countdown> coolTimeLabel;
};

class GuildRaidEnterWrap : public VKScroll
{
public:
    std::function<void(int hero)> onChosen;
    LongPressToolTip::ActiveToolTip onHeld;

    void SetHeroList(const UserHeroes&, int raidTime);

    static void describe(Class<GuildRaidEnterWrap>);

private:
    void itemCustom(Object& card, int place) override;

    std::vector<int> heroes;
    int raidTime = 0;
};

} // namespace quillhaven
