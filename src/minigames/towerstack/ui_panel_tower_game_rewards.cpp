#include "core/analytics.h"
#include "data/resource_paths.h"
#include "minigames/towerstack/tower_floors.h"
#include "minigames/towerstack/tower_game_requests.h"
#include "minigames/towerstack/tower_game_reward_item.h"
#include "minigames/towerstack/tower_game_texts.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "rewards/field_drop_item_prefab.h"
#include "ui/field_hud.h"
#include "ui/money_labels.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void UIPanelTowerGame::ShowRewards()
{
    constexpr float REWARD_ITEM_Y_OFFSET = 127, besideRow = 347;
    const s_UserTowerGameData& tower = Tower();
    const int slots = int(rewardItemParent.size()), first = (tower.floorLevel - 1) * slots;
    for (int row = 0; row < slots; ++row)
    {
        const int slot = first + row, floor = (slot + 1) * floorsOfReward;
        const bool isCollected = slot < tower.rewardServerIndex, isReady = !isCollected && slot < SlotsReached();
        TowerGameRewardItem& item = *rewardItemParent[size_t(row)];
        item.object().setActive(size_t(slot) < tower.rewardItemList.size());
        if (item.object().activeSelf())
            item.StartTowerGameRewardItem(tower.rewardItemList[size_t(slot)], floor,
                                          isCollected ? TowerGameRewardItem::Collected
                                          : isReady   ? TowerGameRewardItem::Ready
                                                      : TowerGameRewardItem::Locked);
        if (isReady)
            getRewardBtn->setPosition({besideRow, float(row) * REWARD_ITEM_Y_OFFSET, 0});

        const auto& icon = rewardIconParent[size_t(row)];
        icon->child("Check_Sprite")->setActive(isCollected);
        icon->child("Floor")->get<Label>()->text = FloorText(floor);
    }
    getRewardBtn->setActive(RewardCheck());
}

bool UIPanelTowerGame::GetRewardBtnClick()
{
    const auto user = UserDataManager::Instance();
    PlayClick();
    ResetQuestions();
    if (!RewardCheck())
        return false;
    std::vector<int> slots;
    for (int slot = SlotsReached(); slot > Tower().rewardServerIndex; --slot)
        slots.push_back(slot);
    DBSend_TowerGameReward(slots);
    Tower().rewardServerIndex = SlotsReached();

    // The amounts grow as the rewards land.
    user->GoldLabelCallBack = user->CashLabelCallBack = nullptr;
    shownGold = user->GetGold();
    shownCash = user->GetCash();
    for (int row = 0; const auto& item : rewardItemParent)
    {
        if (item->rewardGetType() == TowerGameRewardItem::Ready)
        {
            const s_RewardItemData& reward = item->itemData();
            SendAnalyticsCustomEventGetCurrency(reward.reward_kind, "미니게임 보상", Tower().floorLevel, row,
                                                reward.reward_amount);
            item->GetRewardItem();
            ItemDropMove(*item);
        }
        ++row;
    }
    getRewardBtn->setActive(false);
    HideMessage();
    ResetDay();
    return true;
}

void UIPanelTowerGame::ItemDropMove(const TowerGameRewardItem& item)
{
    const e_RewardType kind = item.itemData().reward_kind;
    const vec3 end = kind == e_RewardType::Cash   ? cashIcon->worldPosition()
                     : kind == e_RewardType::Gold ? goldIcon->worldPosition()
                                                  : vec3(0);
    const auto icon = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab);
    icon->setAngles(object().angles());
    const auto flight = icon->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefabEndPosition(item.Icon(), item.itemData(), true, end, false, false);
    flight->ItemBezierCurveSingleEndCallBack = callOf(this, &UIPanelTowerGame::RewardItemMoveEnd);
}

void UIPanelTowerGame::RewardItemMoveEnd()
{
    constexpr double countsUp = 0.5;
    const auto user = UserDataManager::Instance();
    LabelStepUpdate(goldLabel, std::exchange(shownGold, user->GetGold()), user->GetGold());
    LabelStepUpdate(cashLabel, std::exchange(shownCash, user->GetCash()), user->GetCash());
    followingMoney.stop();
    followingMoney = later(countsUp, [this] { ShowMoneyOn(goldLabel, cashLabel); });
}

} // namespace quillhaven
