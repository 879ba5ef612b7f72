// After ten full boards the player opens one of an elephant's chests, and sees what was in the others.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class ElephantShopRewardBoxAniScript : public Component
{
public:
    s_RewardItemData rewardItemData;

    void StartRewardBoxAni(const s_RewardItemData&);
    void ElephantShopBoxOpen(); // shows what was in it

    static void describe(Class<ElephantShopRewardBoxAniScript>);

private:
    void BoxClick();
    Sequence Appear();
    Sequence Open();

    Running showing;
    Ref<Object> rewardBox, elephantMtrl;
    Ref<TextureView> itemTexture;
    Ref<Label> mtrlLabel;
};

class ElephantRewardPop : public Component
{
public:
    void StartElephantRewardPop(int shopNum, int elephant);
    void Choose(ElephantShopRewardBoxAniScript&);
    void ExitBtnClick();

    static void describe(Class<ElephantRewardPop>);

private:
    Sequence Present();
    void TakeReward();

    int shopNum = 0;
    Running presenting;
    Ref<ElephantShopRewardBoxAniScript> chosen;
    std::vector<Ref<ElephantShopRewardBoxAniScript>> rewardBoxAni;
    Ref<Label> topLabel, bottonLabel, confirmLabel;
    Ref<Object> confirmObj; // the reward, until the player has taken it
    Ref<TextureView> confirmTexture;
};

} // namespace quillhaven
