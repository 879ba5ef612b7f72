#include "buildings/ui_tree_reward.h"

#include "buildings/three_day_tree.h"
#include "buildings/ui_building_time.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "rewards/reward_flights.h"
#include "town/fighters/field_event_manager.h"
#include "town/views/unit_taps.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

// --- A gift

const LayoutClasses treeGiftClass{classOf<TreeGift>};

void TreeGift::describe(Class<TreeGift> c)
{
    using T = TreeGift;
    c.fields<&T::gemSprite, &T::dayLabel, &T::gemsLabel, &T::nextObj, &T::takenObj>();
}

void TreeGift::SetGift(int place, int taken)
{
    constexpr int day = 66520;
    dayLabel->text = Text(day, place + 1);
    gemsLabel->text = std::to_string(GameDataManager::Instance()->threeDayEventReward.at(size_t(place)));
    nextObj->setActive(place == taken);
    takenObj->setActive(place < taken);
}

// --- All of them

const GameScreen<UITreeReward> treeRewardScreen{e_UiPanel_TreeReward, "UIPanelTreeReward"};

const UnitTaps treeTaps{{FIELD_DECO_3DAY, [](const FieldUnitPtr& tree) {
                             constexpr int grown = 3;
                             if (tree->level >= grown)
                                 UIBuildingTime::StartUnitInfo(tree);
                             else
                                 OpenScreen<UITreeReward>()->UITreeRewardStart(false);
                         }}};

void UITreeReward::describe(Class<UITreeReward> c)
{
    using T = UITreeReward;
    c.fields<&T::gifts, &T::hintLabel, &T::takeBtn, &T::restObj, &T::restTimeLabel>();
    c.click("takeBtn", &T::TakeBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UITreeReward::UITreeRewardStart(bool justPlanted)
{
    isNew = justPlanted;
    Refresh();
}

void UITreeReward::Refresh()
{
    constexpr int plantIt = 66521, hasTakenRoot = 66522, isReady = 66523, rests = 66524, isGrown = 66525;
    const auto& [tree, left, end, taken] = FieldEventManager::Instance()->threeDayEventData;
    for (int place = 0; place < int(gifts.size()); ++place)
        gifts[size_t(place)]->SetGift(place, taken);

    const bool isWhole = taken >= threeDayGifts, isResting = tree && !isWhole && !HasCome(end);
    hintLabel->text = Text(isWhole              ? isGrown
                           : !tree              ? plantIt
                           : isResting          ? rests
                           : isNew && taken < 1 ? hasTakenRoot
                                                : isReady);
    takeBtn->object().setActive(tree && !isWhole && !isResting);
    restObj->setActive(isResting);
    if (!isResting)
        return;
    restTimeLabel->onEnd = {callOf(this, &UITreeReward::Refresh)};
    restTimeLabel->CountTo(end);
}

void UITreeReward::TakeBtnClick()
{
    PlayClick();
    start(TakeGift(size_t(FieldEventManager::Instance()->threeDayEventData.step)));
}

Sequence UITreeReward::TakeGift(size_t place)
{
    const s_RewardItemData gems = co_await DBSend_ThreeEventReward(int(place) + 1);
    if (gems.reward_amount > 0) // else it was asked for too early
        FlyReward(gifts.at(place)->gemSprite->object(), gems, true, GetBezierCurveEndWorldPosition(gems.reward_kind));
}

} // namespace quillhaven
