// Rewards for levels: one for everybody, and more for those who have bought the pass. Each pass covers some levels.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "events/passes/pass_reward_slot.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PassList;
struct sLevelPassData;
struct sLevelPassRewardData;
enum class eLevelPassRewardType;

class LevelPassRow : public Component
{
public:
    void ShowLevel(const sLevelPassRewardData&);

    static void describe(Class<LevelPassRow>);

private:
    void Take(eLevelPassRewardType, Ref<Object> from);

    int level = 0;
    Ref<Label> levelLabel;
    Ref<Object> reachedMark;
    Ref<PassRewardSlot> freeSlot, paidSlot;
};

class UIPanelLevelPass : public HVUIPanelInterface
{
public:
    void StartUIPanelLevelPass();
    void CallBackBuyPackage(int package); // it was bought

    void PickReward(int level, eLevelPassRewardType, Ref<Object> from);

    void on_create() override;

    static void describe(Class<UIPanelLevelPass>);

private:
    void Close() override;
    void TabClick();
    void Refresh();
    void BuyBtnClick();
    const sLevelPassData* Shown() const;
    void ShowPrice(int package);

    std::vector<const sLevelPassData*> passes; // that the player's level shows
    std::vector<const sLevelPassRewardData*> rows;

    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<Object>> tabMarks;
    Ref<TextureView> passTexture;
    Ref<Label> descLabel, priceLabel;
    Ref<Object> buyBtn, boughtMark;
    Ref<PassList> rewardScroll;
};

} // namespace quillhaven
