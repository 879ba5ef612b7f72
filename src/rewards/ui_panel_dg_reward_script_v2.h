// Shows the player what they have won, one reward after the other, and sends it off to the HUD. Most features hand out
// their rewards here:
//
//     OpenScreen<UIPanelDGRewardScriptV2>()->StartAnimalDungeonReward(reward);
#pragma once

#include <functional>
#include <vector>

#include "data/reward_item.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"
#include "user/records/dungeon_stage.h"

namespace engine
{
class AlphaTween;
class ScaleTween;
} // namespace engine

namespace quillhaven
{

enum class EventType;
class DGRewardItemInfo;
class RewardChoice;
struct s_EventStep_RewardData;
enum class e_UITooltipType;

enum class e_DGRewardPopupType // where the rewards come from
{
    DUNGEON,
    DUNGEON_DAILY,
    HEROCOLLECT,
    SEASONEVENT,
    ANIMALDUNGEON,
    FBINTERWORKING,
    WHALESHOP,
    MINIGAME,
    EVENT_REWARD_BUILD,
    LEVELUPCONTENTREWARD,
    TOWNSKIN_REWARD,
    NEWBIE_DAILY_BONUS,
    SELECTIVE_REWARD_HERO,
    CTNT,
    GUILD_RAID_CLEAR,
    GUILD_PARTICIPATE_REWARD,
};

class UIPanelDGRewardScriptV2 : public HVUIPanelInterface
{
public:
    using DelegateMethod = std::function<void()>;
    using Rewards = std::vector<s_RewardItemData>;

    DelegateMethod PanelCloseCallback; // called once

    // These put the rewards into the player's hands.
    void StartUIPanelDGReward(int boardIndex, const s_UserDungeonStageData&);
    void StartUIPanelDGDailyReward(const s_RewardItemData&);
    void StartAnimalDungeonReward(const s_RewardItemData&);
    void StartUIWhaleShopReward(const Rewards&);
    void StartEventStepReward(EventType, const Rewards&);
    void StartGuildRaidClearReward(const Rewards&);
    void StartGuildRaidParticipateReward(const Rewards&);

    // These only show them: whoever calls has done the rest.
    void StartUIPanelHeroCollectReward(const s_RewardItemData&);
    void StartSeasonEventReward(int step);
    void StartFBInterReward(const s_RewardItemData&);
    void StartLevelUpContentReward(const Rewards&);
    void StartNewbieDailyBonusReward(const s_RewardItemData&); // it is in the mailbox
    void StartCtntReward(const Rewards&);

    // These let the player take one of several: a building, a look for the town or a hero. There is no way round it.
    // `chosen` is the box that was taken before they thought better of it, from 1 on.
    void StartUIPanelEventEndReward(const s_EventStep_RewardData&, int chosen);
    void StartUIPanelTownSkinReward(const s_EventStep_RewardData&, int chosen);
    void StartUIPanelSelectiveHeroReward(const s_EventStep_RewardData&, int chosen);
    void SelectEventRewardItem(int selBoxIndex);

    void BackGroudClick(); // closes, once everything was shown
    void ExitBtnClick() override { BackGroudClick(); }

    void on_create() override;
    void on_hidden() override;

    static void describe(Class<UIPanelDGRewardScriptV2>);

private:
    using Slots = std::vector<Ref<DGRewardItemInfo>>;

    void Open(e_DGRewardPopupType, int title, const Rewards&, int heroBonus = 0);
    void OfferChoice(e_DGRewardPopupType, const s_EventStep_RewardData&, int chosen);
    void ShowChoice(bool);
    Slots Arrange(int heroBonus);
    e_UITooltipType TooltipOf(const s_RewardItemData&) const;
    Sequence Reveal(Slots);
    void PlayBurst();
    void StopBeckoning(); // the button, for a press

    static void TakeIntoInventory(const Rewards&); // the server has given them already
    void TellAnalytics(std::string_view reason, int index) const;

    // Of an expedition, see dungeon/stage/stage_rewards.cpp
    static s_RewardItemData RewardAtRate(s_RewardItemData, const std::string& rate, int heroBonus);
    bool IsBossStage() const;
    Sequence SettleStage();
    void CountStage() const;
    void LeaveDungeon();

    void ExitPanelBoxOpen();
    void FlyAndClose();
    void ClosePanel();
    void Forget();

    Ref<Sprite> bgSprite;
    Ref<AlphaTween> bgAlpha, bgEffectAlpha;
    Ref<Label> titleLabel;
    Ref<Object> topGroup, bottomGroup;
    Ref<Button> bottomBtn;
    Ref<ScaleTween> bottomTweenScale;
    Ref<TextureView> itemTexture; // where the icons set out
    Ref<Object> itemGroupFour, itemGroupFive, itemGroupSix;
    Ref<RewardChoice> EventRewardGroup;

    e_DGRewardPopupType uiType = e_DGRewardPopupType::SEASONEVENT;
    Rewards itemDataList;
    bool exitBtnEnable = true;
    Running steps; // of showing the rewards, or of closing
    Ref<Object> rewardEffectObject;

    // Of an expedition
    int boardIndex = 0; // 0: the rewards come from none
    s_UserDungeonStageData userStage;
};

} // namespace quillhaven
