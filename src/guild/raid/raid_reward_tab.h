// The boxes that the last raid has brought. Each takes a key.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/guild_raids.h"

namespace quillhaven
{

class GuildRaidRewardBox;

class RaidRewardTab : public Component
{
public:
    void Begin(); // asks what there is
    void ShowBoxes();
    void OpenBox(GuildRaidRewardBox&);
    void ShowFind(const s_RewardItemData&); // in the box that was opened; the player has it already

    static void describe(Class<RaidRewardTab>);

private:
    void ShowKeys();
    void RewardOkBtnClick();

    std::vector<Ref<GuildRaidRewardBox>> gRaidRewardBoxList;
    Ref<GuildRaidRewardBox> gOpenRewardBox;
    s_RewardItemData gRewardItemData;
    Ref<Object> gRewardExistCheckObj; // there are no boxes
    Ref<Object> gRewardEmphasisObj, gRewardItemObj, gRewardEffObj;
    Ref<Label> gRemainKeyLabel, gRewardLabel;
    Ref<TextureView> gRewardTex;
};

} // namespace quillhaven
