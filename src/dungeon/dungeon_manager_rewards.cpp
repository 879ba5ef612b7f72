#include "data/resource_paths.h"
#include "dungeon/dungeon_manager.h"
#include "town/input/field_drop_item_prefab.h"
#include "ui/field_hud.h"
#include "ui/reward_flights.h"
#include "ui/reward_icons.h"
#include "ui/reward_item_ui_event.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/ui_panel_dg_reward_script_v2.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

void DropCurveAllEnd(const s_RewardItemData&)
{
    UserDataManager::Instance()->UiUpdate(false);
}

void FlyAsCoin(const Ref<TextureView>& from, vec3 end, const s_RewardItemData& reward, bool toMailbox)
{
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefabEndPosition(from->object(), reward, true, end, true, toMailbox);
    flight->ItemBezierCurveAllEndCallBack = DropCurveAllEnd;
}

void FlyAsIcon(const Ref<TextureView>& from, vec3 end, const s_RewardItemData& reward)
{
    const auto icon = AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab);
    icon->get<RewardItemUiEvent>()->StartRewardItemUiEvent(IconTextureSetByRewardDate(from, reward), end, reward);
}

Ref<Object> Destination(e_RewardType kind, bool toMailbox)
{
    const auto counter = HudCounter(kind);
    return counter && toMailbox ? UiManager::Instance()->GetUiMainScript()->mailboxGObj : counter;
}

Sequence FlyRewards(Ref<TextureView> from, std::vector<s_RewardItemData> rewards, bool toMailbox)
{
    for (const s_RewardItemData& reward : rewards)
    {
        const e_RewardType kind = reward.reward_kind;
        const auto destination = Destination(kind, toMailbox);
        if (IsHero(kind) || kind == RouletteStar || !destination || !from)
            co_return;
        const vec3 end = destination->worldPosition();
        if (kind == Gold || kind == Cash || kind == Exp)
            FlyAsCoin(from, end, reward, toMailbox);
        else
            FlyAsIcon(from, end, reward);
        co_await seconds(0.3);
    }
}

} // namespace

void DungeonManager::StartRewardItemUiEvent(e_DGRewardPopupType source, Ref<TextureView> from,
                                            const std::vector<s_RewardItemData>& rewards)
{
    restart(rewardFlights, FlyRewards(from, rewards, source == e_DGRewardPopupType::NEWBIE_DAILY_BONUS));
}

} // namespace quillhaven
