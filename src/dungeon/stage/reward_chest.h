// The chest of a stage that has succeeded. It drops in and shakes until the player touches it. Then it opens in light,
// and the rewards are shown. It stays shut until there is room for all that it holds. The better the party has done,
// the richer it looks.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"
#include "net/pending_answer.h"
#include "user/records/dungeon_stage.h"

namespace quillhaven
{

class RewardChest : public Component
{
public:
    std::function<void()> RewardBoxExitCallback; // its rewards were shown

    void StartRewardBoxAni(int board, const s_UserDungeonStageData&); // with the rates of its rewards
    void BoxClick();

    void on_destroy() override { LetTouchesIn(); }

    static void describe(Class<RewardChest>);

protected:
    virtual void ShowCount(size_t /*rewards*/) {}

private:
    using Rewards = std::vector<s_RewardItemData>;

    Rewards RewardsWithin() const; // with their full amounts
    Ref<Object> ChestOfRank() const;
    Sequence Wait();
    bool HasRoomForGoods() const; // or tells the player, as the next
    bool HasRoomForHeroes() const;
    void Open();
    static Sequence ShowRewards(Ref<RewardChest>, PendingAnswer given, int board, s_UserDungeonStageData);
    Sequence EndStage();
    static void LeaveToPost(const Ref<RewardChest>&);
    void Close();
    void LetTouchesIn();

    Ref<Object> boxPositionObj, rewardBox;
    int boardIndex = 0;
    s_UserDungeonStageData userData;
    bool isOpening = false;
};

} // namespace quillhaven
