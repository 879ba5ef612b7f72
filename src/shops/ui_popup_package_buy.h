// Shows what was bought, or earned against the clock: one thing after the other. Whoever closes it sees where that
// goes: into the mailbox or the storehouse, and whoever comes with a subscription walks into the town.
#pragma once

#include "data/packages.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace engine
{
class AlphaTween;
}

namespace quillhaven
{

class DGRewardItemInfo;

class UIPopupPackageBuy : public HVUIPanelInterface
{
public:
    void StartPackageBuyReward(const std::vector<s_RewardItemData>&, const std::string& title, int freeCash);
    void StartFixedChargeReward(const std::vector<s_RewardItemData>&, const std::string& title,
                                const s_FixedChargeData&);
    void StartNoAds(const s_NoAdsPackageData&);
    void StartTimeAttackMissionReward(const std::vector<s_RewardItemData>&, int freeCash);

    void ExitBtnClick() override; // once all of it has been seen

    static void describe(Class<UIPopupPackageBuy>);

private:
    enum Kind
    {
        Package,
        FixedCharge,
        NoAds,
        TimeAttack,
    };
    struct Look
    {
        std::string title, description; // which only subscriptions have
        int button = 0;                 // its text
        bool hasBurst = true;
    };

    void Show(Kind, std::vector<s_RewardItemData>, const Look&);
    Sequence CoRewardAni();
    void HandOn();
    void FlyFromNoAds();

    Kind kind = Package;
    std::vector<s_RewardItemData> rewardItemList;
    s_FixedChargeData gFixedChargeData;
    s_NoAdsPackageData gNoAdsPackageData;
    bool exitBtnEnable = false;
    Running showing;
    Ref<Object> rewardEff;

    Ref<Button> bottomBtn;
    Ref<Label> bottomLabel, titleLabel, gFixedChargeDescLabel;
    Ref<Object> postMentObj, gFixedChargeDescObj;
    std::vector<Ref<DGRewardItemInfo>> packageItemList;
    Ref<AlphaTween> bgAlpha, bgEffectAlpha;
};

} // namespace quillhaven
