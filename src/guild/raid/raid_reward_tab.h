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
    void OpenBox(GuildRaidRewardBox&);

    static void describe(Class<RaidRewardTab>);

private:
    Sequence CallBackStartRewardTab();
    Sequence CallBackRewardBoxClick();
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
