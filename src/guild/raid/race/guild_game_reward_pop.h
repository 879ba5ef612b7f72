// The boxes of the last race. A tap opens one while the player has keys left.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/cowork/guild_missions.h"

namespace quillhaven
{

class GuildGameRewardPop;
class UIPanelGuildCoworkScript;

class GuildGameRewardBoxAniScript : public Component
{
public:
    void StartRewardBoxAni(GuildGameRewardPop&, const s_CoworkGameRewardData&);
    bool IsOpening() const { return opanState && rewardBox->active(); }

    static void describe(Class<GuildGameRewardBoxAniScript>);

private:
    void BoxClick();
    void Show(bool isOpen);
    void StayClosed();
    Sequence Open();

    Ref<GuildGameRewardPop> rewardPop;
    s_CoworkGameRewardData gameRewardItemData;
    bool opanState = false; // it is open, or being opened

    Ref<Object> rewardBox, boxAniObj; // closed, and what was in it
    Ref<Label> mtrlLabel;
    Ref<TextureView> itemTexture;
};

class GuildGameRewardPop : public Component
{
public:
    void StartRewardPop(UIPanelGuildCoworkScript&);
    void UpdateRewardInfo();
    void Burst(const Object& box); // it opens
    void ShowWon(const Object& box, const s_RewardItemData&);
    bool IsOpening() const; // a box, one at a time

    static void describe(Class<GuildGameRewardPop>);

private:
    Sequence Load();
    void UpdateRewardBoxGroup();

    Ref<UIPanelGuildCoworkScript> guildCoworkScript;
    std::vector<Ref<GuildGameRewardBoxAniScript>> rewardBoxAni;
    Ref<Label> rewardCountLabel;
    Ref<Object> rewardNoneLabel, effBoom;
    Ref<Object> selectRewardGroup; // around the box that was opened last
    Running loading;
};

} // namespace quillhaven
