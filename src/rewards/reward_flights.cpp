#include "rewards/reward_flights.h"

#include "data/resource_paths.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "heroes/hero_requests.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/ware_info.h"
#include "rewards/field_drop_item_prefab.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

constexpr double betweenFlights = 0.3;

Ref<Object> FindBelow(const Object& top, std::string_view path)
{
    if (const auto found = top.child(path))
        return found;
    for (const auto& child : top.ownedChildren())
        if (const auto found = FindBelow(*child, path))
            return found;
    return {};
}

const char* PlaceOnHud(e_RewardType kind)
{
    switch (kind)
    {
    case Cash:
        return "Ruby/Sprite_Cash";
    case Exp:
        return "Exp";
    case SocialPoint:
        return "SocialPoint/Sprite_Sp";
    case Building:
    case TownSkin:
    case Heart:
        return "MenuOpen/Build";
    case MaxPop:
    case Pop:
        return "Population";
    case HappyPoint:
        return "Happiness";
    case CastellanCostume:
        return "Customize_Button";
    case Summon:
        return "mailbox";
    case MiniGameClover:
    case MiniGameItem:
    case SeasonEventItem:
    case SeasonEventRankPoint:
        return "Event";
    default:
        return "Gold/Sprite_Gold";
    }
}

void UpdateRewardItemLocalData(const s_RewardItemData& reward)
{
    const auto user = UserDataManager::Instance();
    switch (reward.reward_kind)
    {
    case Gold:
        user->AddGold(reward.reward_amount, false, false, GoldFrom::Rewards);
        return;
    case Cash:
        user->AddCash(reward.reward_amount, false);
        return;
    case Exp:
        return user->AddExp(reward.reward_amount, false);
    case Character:
    case GradedCharacter:
        DBSend_GetMyHero(true);
        return;
    default:
        return AddInvenItem(reward, {.IsNetLock = true});
    }
}

void GetItemCurveSingleEnd(const s_RewardItemData& reward)
{
    if (reward.reward_kind != Mater) // which tells the storehouse itself
        DropCurveSingleEnd(reward);
}

Ref<FieldDropItemPrefab> AddFlight()
{
    return AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
        ->get<FieldDropItemPrefab>();
}

Sequence CoPackageItemInsert(std::vector<s_RewardItemData> rewards)
{
    for (const s_RewardItemData& reward : rewards)
    {
        const auto mailbox = UiManager::Instance()->GetUiMainScript()->mailboxGObj;
        if (!mailbox)
            co_return;
        const auto flight = AddFlight();
        flight->StartDropItemPrefabEndPosition(GetHudRoot(), reward, true, mailbox->worldPosition(), true, true);
        flight->ItemBezierCurveSingleEndCallBack = [mailbox](const s_RewardItemData&) { ItemScaleEff(*mailbox); };
        co_await seconds(betweenFlights);
    }
}

} // namespace

Ref<Object> HudCounter(e_RewardType kind)
{
    const auto screens = UiManager::Instance();
    if (kind == Mater)
    {
        const auto ware = screens->GetWareInfo();
        return ware ? ware->iconPos : nullptr;
    }
    if (kind == Medal)
    {
        const auto missions = ScreenOf<UIPanelGuildCoworkScript>(screens->GetUIPanelGameObject(e_UiPanel_GuildCowork));
        return missions ? missions->gamePointIconObj : nullptr;
    }
    const auto hud = screens->GetUiMain();
    const auto place = hud ? FindBelow(*hud, PlaceOnHud(kind)) : nullptr;
    const bool isBar = kind == MaxPop || kind == Pop || kind == HappyPoint;
    return place && isBar ? place->child(2) : place; // beside the bar stands its picture
}

bool FliesToHud(e_RewardType kind)
{
    return !IsHero(kind) && kind != RouletteStar && HudCounter(kind);
}

vec3 GetBezierCurveEndWorldPosition(e_RewardType kind)
{
    const auto counter = HudCounter(kind);
    return counter ? counter->worldPosition() : vec3(0);
}

void GetItemEffect(const Ref<Object>& startObj, const s_RewardItemData& reward)
{
    GetItemEffect(startObj, reward, true, GetBezierCurveEndWorldPosition(reward.reward_kind));
}

void GetItemEffect(const Ref<Object>& startObj, const s_RewardItemData& reward, bool isUiTarget, vec3 endPos)
{
    FlyReward(startObj, reward, isUiTarget, endPos);
    UpdateRewardItemLocalData(reward);
}

Ref<FieldDropItemPrefab> FlyReward(const Ref<Object>& startObj, const s_RewardItemData& reward, bool isUiTarget,
                                   vec3 endPos)
{
    const auto flight = AddFlight();
    flight->StartDropItemPrefab(startObj, reward, isUiTarget, endPos);
    flight->ItemBezierCurveSingleEndCallBack = GetItemCurveSingleEnd;
    return flight;
}

void DropCurveSingleEnd(const s_RewardItemData& reward)
{
    const auto user = UserDataManager::Instance();
    const auto hud = user->FindMainUILabel();
    if (!hud)
        return;
    switch (reward.reward_kind)
    {
    case Gold:
        return hud->GoldLabelUpdate();
    case Cash:
        return hud->CashLabelUpdate();
    case Exp:
        return hud->ExpLabelUpdate();
    case SocialPoint:
        return hud->SpLabelUpdate();
    case MaxPop:
    case Pop:
        return hud->SetPopulation();
    case HappyPoint:
        return hud->SetHappyPoint();
    case PiggyBankMeat:
        return hud->LeftIconSort();
    case SeasonEventItem:
        return UiManager::Instance()->GetUiMainScript()->UIPanelSeasonEventShortcutUpdate();
    default:
        user->UiUpdate(false);
        return UpdateFieldHUD();
    }
}

bool AreRewardsFlying()
{
    const auto flies = [](e_FieldBalloonGroup group) {
        const auto flights = GetFieldHudGroup(group);
        return flights && flights->childCount() > 0;
    };
    return flies(e_FieldBalloonGroup::FieldItemDropHUD) || flies(e_FieldBalloonGroup::RewarItemEventDropHUD);
}

void PackageItemInsert(const std::vector<s_RewardItemData>& rewards)
{
    UiManager::Instance()->start(CoPackageItemInsert(rewards));
}

void TimeAttackItemInsert(const std::vector<s_RewardItemData>& rewards)
{
    const auto storehouse = HudCounter(Mater);
    if (storehouse && !rewards.empty())
        AddFlight()->StartDropItemPrefabEndPosition(GetHudRoot(), rewards.front(), true, storehouse->worldPosition(),
                                                    true, false);
}

} // namespace quillhaven
