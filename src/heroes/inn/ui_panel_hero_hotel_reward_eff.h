// New heroes step out of their box: a small show that plays while the server still draws them. The screen of the heroes
// follows once its time is over and they are there:
//
//     const auto stage = OpenScreen<UIPanelHeroHotelRewardEff>();
//     stage->StartUIPanelHeroHotelRewardEff(boxType);
//     stage->UIPanelHeroHotelRewardData(heroes, type, price, mileage); // now or later
#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/reward_item.h"
#include "engine/classes.h"
#include "net/pending_answer.h"
#include "ui/ui_panel_interface.h"

namespace engine
{
class Animator;
class Button;
class TextureView;
} // namespace engine

namespace quillhaven
{

class GachaAniScript;

// How heroes were drawn. The player can draw again in the same way.
enum class e_BuyGachaBtnType
{
    NONE,
    GOLD_ONCE,
    GOLD_FIVE,
    CASH_ONCE,
    CASH_FIVE,
    MILEAGE, // or given: not again
    EVENT_ONCE,
    EVENT_FIVE,
};

class UIPanelHeroHotelRewardEff : public HVUIPanelInterface
{
public:
    std::function<void(bool)> OkCallbackBool; // once the player has seen them
    std::function<void(int)> OkCallbackInt;   // with the mileage won

    void StartUIPanelHeroHotelRewardEff(int boxType); // 1 is the gold box
    void UIPanelHeroHotelRewardData(std::vector<s_RewardItemData>, e_BuyGachaBtnType, const std::string& moreBtnLabel,
                                    int gachaMileage);
    Sequence Summon(Pending<std::vector<s_RewardItemData>> heroes); // who come for nothing
    bool IsPlaying() const { return stage.lasts(); }                // or waits for the heroes

    void PanelClose();
    void AndroidBackBtnClick() override; // what was paid for is seen
    void SystemCloseCall() override { PanelClose(); }

    void on_create() override;
    void on_hidden() override { drawn.reset(); }

    static void describe(Class<UIPanelHeroHotelRewardEff>);

private:
    struct Drawn
    {
        std::vector<s_RewardItemData> itemDataList;
        e_BuyGachaBtnType rewardType;
        std::string moreBtnLabel; // the price of drawing again
        std::set<int> newKinds;   // of heroes whom the player had never met
    };

    void SkipBtnClick();
    void SetBackground(const std::string& picture);
    void GachaBoxOpen(bool isSkipped);
    Sequence WaitLoadBackground();
    void StartHeroHotelRewardPanel();

    Ref<GachaAniScript> gachaAni;
    Ref<Animator> charPositionAni, birdMoveAni;
    Ref<TextureView> mainBackTexture;
    Ref<Button> skipBtn;

    std::optional<Drawn> drawn; // until they are shown
    int gachaMileage = 0;
    bool isGoldBox = false;
    double stageEnd = 0; // in game time
    Running stage, Co_BoxOpen;
};

} // namespace quillhaven
