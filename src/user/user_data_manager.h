// The signed-in player's state: who plays, what they own and how far they have come. The server's answers fill it.
// Features read it, and change it through its operations once the server has agreed.
//
// Its sources go by subject: user_data_manager_currency.cpp has what stands below under "Currencies". Those that must
// know a feature stand in its folder, as quests/levels/user_data_manager_level.cpp does. What features keep of the
// player stands in parts of their own, see core/session.h.
#pragma once

#include <functional>
#include <map>
#include <optional>

#include "core/singletons.h"
#include "user/records/level_rewards.h"
#include "user/records/small_records.h"
#include "user/records/user_data.h"

namespace quillhaven
{

class UIMain;

enum class GoldFrom // as missions count it
{
    Anywhere,
    Town,
    Sales,
    Rewards,
    Places,  // with a story
    Refunds, // of what bought nothing: none counts it
};

class UserDataManager : public NamedManager<UserDataManager>
{
public:
    static constexpr const char* objectName = "0_UserDataManager";
    void FirstUse() { InitUserData(); }
    void on_start() override;
    void on_update() override;

    void InitUserData(); // as it is before the server has told anything
    void InitSlotData();

    // --- Who plays

    s_UserData cur_UserData;
    int64_t& UserGuid() { return cur_UserData.user_guid; }
    int& UserLevel() { return cur_UserData.level; }
    int64_t& UserExp() { return cur_UserData.exp; }
    std::string& NickName() { return cur_UserData.nickname; }
    int& ProfileIndex() { return cur_UserData.profileIndex; } // 20: a photo of their own
    int& CurrentMap() { return cur_UserData.current_map; }
    int& Have_map_count() { return cur_UserData.have_map_count; }
    int& Have_HeroSlot() { return cur_UserData.have_Hero_slot_count; }
    int& Have_WeaponSlot() { return cur_UserData.have_Weapon_slot_count; }
    int& Have_PowerItemSlot() { return cur_UserData.have_PowerItem_slot_count; }
    int& UseHeroPanelType() { return cur_UserData.useHeroPanelType; }

    Instant CreateCharDate, LastAccessDate;
    int GetDurationTimeFromCreateCharDate() const; // minutes, at least 1; 0 before the server has told the date
    bool IsNicknameChangeable = true;              // once for free
    bool IsProfilePhotoFirstTime = false;
    int uInfoCallCount = 0;  // sign-ins that the server has counted
    int reviewLinkState = 0; // 1: has been to the store's review page

    // The key of this session, without which the server answers nothing. It outlives the run.
    std::string Session_Key() const;
    void SetSession_Key(std::string_view);

    // Requests that bring rewards carry a value which the server expects to differ each time, see net/check_value.h.
    std::string cvc_mst;
    int cvc_sub = 0;
    void CVC_make();
    std::string GetData();
    int GetCVC();

    // --- The account of this device

    s_LUD qh_LUD;
    bool SaveLocalUserData();
    bool LoadLocalUserData(); // false: the device has no account
    bool DeleteLocalUserData();

    static std::string EncryptString(std::string_view text, std::string_view password);
    static std::optional<std::string> DecryptString(std::string_view text, std::string_view password);

    // --- Currencies and points. `update` shows the new amount at once; without it the HUD counts up when the reward's
    // icon has flown there.

    int64_t GetGold() const { return cur_UserData.gold; }
    int64_t GetCash() const { return cur_UserData.cash; }
    int64_t GetCube() const { return cur_UserData.cube; }
    int64_t GetSocialPoint() const { return cur_UserData.socialPoint; }
    int64_t GetHappyPoint() const { return cur_UserData.happyPoint; }
    int GetHappyPercent() const { return cur_UserData.happyPercent; }
    int64_t GetCustomMileage() const { return cur_UserData.customMileage; }
    int64_t GetGachaMileage() const { return cur_UserData.gachaMileage; }
    int64_t GetMiniGameChip() const { return cur_UserData.miniGameChip; }

    // Both refuse to spend what the player lacks, with a popup; whoever spends then stops.
    bool SpendGold(int64_t price) { return AddGold(-price); }
    bool SpendCash(int64_t price) { return AddCash(-price); }

    // With `change` the value replaces the amount.
    bool AddGold(int64_t value, bool update = true, bool change = false, GoldFrom = GoldFrom::Anywhere);
    bool AddCash(int64_t value, bool update = true, bool change = false);
    void SetGold(int64_t value, bool update);
    void SetCash(int64_t value, bool update) { AddCash(value, update, true); }

    void AddCube(int64_t value, bool update);
    void AddSocialPoint(int64_t value, bool update = true, bool change = false);
    void SetSocialPoint(int64_t value, bool update) { AddSocialPoint(value, update, true); }
    void AddHappyPoint(int64_t value, bool update = true, bool change = false); // in the own town only
    void ResetHappyPoint();
    void ComputeHappyPercent();
    int GetHappyExp(int exp) const; // what a happy town adds to a delivery's experience

    // Here the value replaces the amount without `addValue`.
    void AddCustomMileage(int64_t value, bool update = true, bool addValue = true);
    void AddGachaMileage(int64_t value, bool update = true, bool addValue = true);
    void AddMiniGameChip(int64_t value, bool update = true, bool addValue = true);
    void SetCustomMileage(int64_t value, bool update) { AddCustomMileage(value, update, false); }
    void SetGachaMileage(int64_t value, bool update) { AddGachaMileage(value, update, false); }
    void SetMiniGameChip(int64_t value, bool update) { AddMiniGameChip(value, update, false); }
    bool IsGachaMileageFull() const { return GetGachaMileage() >= maxGachaMileage; }

    int64_t maxGachaMileage = 100;
    int64_t guildCreateGold = 1000;

    std::map<eCouponItem, s_couponData> couponItemDic; // one for each kind in the table of coupons
    void AddCoupon(eCouponItem, int amount, bool change);
    s_couponData GetAvailableCoupon(eCouponItem) const; // NONE when the player has none
    s_couponData GetTimeCoupon(eCouponItem work) const; // for that, else one for any work

    sPiggyBankData gPiggyBankData;
    void AddPiggyBankPoint(int points);

    // --- The HUD

    Ref<UIMain> FindMainUILabel(); // none outside the town
    void UiUpdate(bool isPassMoneyExp);

    // An open screen that shows amounts of its own hears of them here; one at a time.
    std::function<void(int64_t)> GoldLabelCallBack, CashLabelCallBack, SpLabelCallBack, CustomMileageLabelCallBack,
        GachaMileageLabelCallBack, MiniGameChipLabelCallBack;
    std::function<void()> GoldUiItemMoveEndCallBack, CashUiItemMoveEndCallBack, SpUiItemMoveEndCallBack;

    // --- Level and experience. The game raises the level at once and lets the server confirm it.

    int64_t GetExp() const { return cur_UserData.exp; }
    int GetExpMax() const { return GetExpMaxLevel(cur_UserData.level); }
    int GetExpMaxLevel(int level) const;
    void AddExp(int64_t value, bool update = true, bool change = false);
    void ComputeLevelupAll_2nd();
    void StopLevelCheck() { Co_DelayLevelCheck.stop(); }
    void CallBackComputeLevelUp(int level, int64_t exp); // what the server says
    void ComputeLevelupAll();                            // with the level-up screen
    void RecomputeUserData();                            // as the town loads
    bool levelupChkStart = false;

    int& UserLevelupMid() { return cur_UserData.userLevelupMid; } // rewards taken on the way to the next level
    int& UserMidMaxExp() { return cur_UserData.userMidMaxExp; }   // where the next one waits; 0: none
    void UpdateMidMaxExp();
    void ComputeMiddleReward();

    void ShowLevelUp_Value(int level, int64_t exp, int maxExp);
    void UpdateLevel();
    void UpdateExp();

    void AddExpSetLevel(int level); // for developers
    void AddExpCheat(int64_t value, bool update, bool change);

    // --- Population: the people of the town, and how many its buildings let live there

    int64_t& Base_Population() { return cur_UserData.base_population; }
    int64_t GetPopulationLimit() const { return cur_UserData.populationLimit; } // the people
    void SetPopulationLimit(int64_t people) { cur_UserData.populationLimit = people; }
    void AddPopulationLimit(int64_t people);
    int64_t GetPublicPopulationLimit() const { return cur_UserData.publicPopulationLimit; }
    void AddPublicPopulationLimit(int64_t room) { cur_UserData.publicPopulationLimit += room; }
    int64_t GetCastlePopulationLimit() const { return cur_UserData.castlePopulationLimit; }
    void SetCastlePopulationLimit(int64_t room) { cur_UserData.castlePopulationLimit = room; }
    int64_t GetTotalPopulationLimit() const { return GetPublicPopulationLimit() + GetCastlePopulationLimit(); }
    void ClearPopulationSet();

    // --- Goals on the way up, see quests/levels/level_goals.h

    void SetCompletedLevelUpContent();
    void CheckLevelUpContentReward(); // marks the HUD when a reward waits
    bool IsShowLevelUpContentRewardUI() const;
    bool IsShowLevelRewardUI() const { return cur_UserData.level >= 5 && IsShowLevelUpContentRewardUI(); }
    bool CheckCompletedLevelUpContentStep(int step) const;
    bool CheckRewardedLevelUpContent(int index) const;
    bool CheckRewardedLevelUpContentStep(int step) const;
    s_LevelUpContentReward GetLevelUpContentReward(int index) const;
    std::vector<s_LevelUpContentReward> GetLevelUpContentRewardList(int step) const;
    s_LevelUpContentStepReward GetLevelUpContentStepReward(int step) const;
    void AddRewardedLevelupContent(int index);
    void AddRewardedLevelupContentStep(int step);
    void GiveLevelUpContentReward(int index, const std::vector<s_RewardItemData>& heroes);
    void GiveLevelUpContentStepReward(int step, const std::vector<s_RewardItemData>& heroes);
    void ShowLevelUpContentRewardPopup(const std::vector<s_RewardItemData>& rewards,
                                       const std::vector<s_RewardItemData>& heroes, int step);
    void ClearLevelUpContentInfoForRestart();

    // --- What the player has agreed to

    bool GameTerms() const;
    bool PersnalTerms() const;
    bool PushTerms() const; // unless they said no
    bool NightPushTerms() const;
    void SetGameTerms(bool);
    void SetPersnalTerms(bool);
    void SetPushTerms(bool);
    void SetNightPushTerms(bool);
    void SavePassGameTerms(); // where no agreement is asked for

    // --- First purchases, see shops/buy_history.h

    bool CheckFirstBuyGoods(int index) const;
    int TimesBought(int index) const;
    bool CheckConditionalPeriodBuyGoods(int index, int subIndex) const;

    // --- Invitations: friends enter the player's code

    void ClearInviteData();
    std::string GetInviteCode() const;
    bool Is_MyInviteCode(std::string_view code) const;
    static bool Is_OkInviteCode(std::string_view code);
    bool Can_InviteReward() const;
    void StartInviteInfo();

    // --- Who may not write into the guest book

    bool IsBlock_FriendId(int64_t user) const;
    bool DeleteBlockID(int64_t user);

    // --- The day

    Instant DailyLastDay; // of the last daily bonus
    int LastDailyBonusIndex = 0, LastNewbieDailyBonusRewardCount = 0;
    bool IsShowNewbieDailyBonus() const
    {
        return LastNewbieDailyBonusRewardCount >= 1 && LastNewbieDailyBonusRewardCount <= 4;
    }
    bool ShowFBInterState = false, DoNotShowFBInterState = false; // a reward for linking a social account
    int FBInterRewardAmount = 0, FBInterRewardState = 0;

    // --- The lists of heroes and of their items that have changed

    bool& IsChangeUserHeroList() { return cur_UserData.isChangeUserHeorList; }
    bool& IsChangeUserBHeroList() { return cur_UserData.isChangeUserBHeorList; }
    bool& IsChangeUserWeaponList() { return cur_UserData.isChangeUserWeaponList; }
    bool& IsChangeUserPowerItemList() { return cur_UserData.isChangeUserPowerItemList; }
    bool& IsChangeUserReinHeroList() { return cur_UserData.isChangeUserReinHeroList; }
    bool& IsChangeUserReinHeroBList() { return cur_UserData.isChangeUserReinHeroBList; }
    bool& IsChangeUserGradeList() { return cur_UserData.isChangeUserGradeList; }
    bool& IsChangeUserMixList() { return cur_UserData.isChangeUserMixList; }
    bool& IsChangeUserMixBList() { return cur_UserData.isChangeUserMixBList; }

private:
    void ReportGoldGain(int64_t value, GoldFrom); // quests count it
    void CountDeliveries();
    bool IsTopLevel() const;
    bool IsLevelFull() const;
    void RaiseLevel();
    Sequence DelayLevelCheck();

    Running Co_DelayLevelCheck;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::UserDataManager>();
