// What a building hands out flies to the HUD, one icon after the other.
#include "core/analytics.h"
#include "data/game_data_manager.h"
#include "engine/camera.h"
#include "production/storehouse/inventory.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_cards.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

constexpr int bonusColor = 1; // of a reward that happiness or a buff adds

// A place in the middle of the screen.
Ref<Object> ScreenStart()
{
    constexpr double longest = 5;
    Object& start = world().create("TempObj");
    start.layer = UiManager::Instance()->GetUiRoot2D()->layer;
    if (const auto camera = cameraOfLayer(start.layer))
        start.setWorldPosition(camera->object().worldPosition());
    start.destroyAfter(longest);
    return start;
}

} // namespace

void FieldUnitObject::Credit(const s_RewardItemData& reward)
{
    const auto user = UserDataManager::Instance();
    switch (reward.reward_kind)
    {
    case Gold:
        user->AddGold(reward.reward_amount, false, false, GoldFrom::Town);
        return;
    case Cash:
        user->AddCash(reward.reward_amount, false);
        return;
    case Exp:
        return user->AddExp(reward.reward_amount, false);
    case Mater:
        return InsertMaterialInven(reward.reward_value, reward.reward_amount, false);
    case SocialPoint:
        return user->AddSocialPoint(reward.reward_amount, false);
    case HappyPoint:
        return user->AddHappyPoint(reward.reward_amount, false);
    case Pop:
        return user->AddPopulationLimit(reward.reward_amount);
    case MaxPop:
        return user->AddPublicPopulationLimit(reward.reward_amount);
    case PiggyBankMeat:
        return user->AddPiggyBankPoint(reward.reward_amount);
    default:
        return; // who hands it out has credited it
    }
}

void FieldUnitObject::DropItem(const s_Material& done, const DropPlan& plan)
{
    constexpr int popSound = 88, doubledText = 407, learntText = 408;
    constexpr double first = 0.3;
    const int pieces = done.product_material;
    const int learnt = done.product_bonus_mtrl_amount - done.is_bouns * pieces - done.is_event_hero_bouns;

    std::vector<Drop> drops{{{Mater, done.product_id, pieces}}};
    const auto add = [&](bool isGiven, const s_RewardItemData& reward, const std::string& text = {}) {
        if (isGiven)
            drops.push_back({reward, text, drops.size() == 1 ? first : dropitemDelay});
    };
    add(done.product_xp > 0, {Exp, 0, done.product_xp});
    add(done.product_bonus_exp > 0, {Exp, 0, done.product_bonus_exp});
    add(done.is_bouns, {Mater, done.product_id, pieces}, Text(doubledText));
    add(done.is_mastery_mtrladd, {Mater, done.product_id, learnt}, Text(learntText, learnt));
    add(done.is_event_hero_bouns, {Mater, done.product_id, 1});

    HVSoundManager::Instance()->StartSound(popSound);
    start(DropOneByOne(std::move(drops), plan));
}

Sequence FieldUnitObject::DropOneByOne(std::vector<Drop> drops, DropPlan plan)
{
    if (plan.startDelay > 0)
        co_await seconds(plan.startDelay);
    for (const Drop& drop : drops)
    {
        if (drop.pause > 0)
            co_await seconds(drop.pause);
        const auto end = plan.rewardPosList.find(drop.reward.reward_kind);
        const Ref<Object> from = plan.startTarget ? plan.startTarget : plan.uiTarget ? ScreenStart() : object();
        if (!drop.text.empty())
            UiTextHudDepth(from, drop.text, overScreens);
        FlyReward(from, drop.reward, plan.uiTarget, end == plan.rewardPosList.end() ? vec3(0) : end->second);
    }
}

void FieldUnitObject::FieldUnitDropItem(const std::vector<s_RewardItemData>& rewards, const DropPlan& plan)
{
    constexpr double longer = 0.3;
    std::vector<Drop> drops;
    for (const s_RewardItemData& reward : rewards)
    {
        Credit(reward);
        const double pause = dropitemDelay + (reward.rewardColor == bonusColor ? longer : 0);
        drops.push_back({reward, {}, drops.empty() ? 0 : pause});
    }
    start(DropOneByOne(std::move(drops), plan));
}

void FieldUnitObject::BordDropItem(const FieldSellproductData_DB& order)
{
    constexpr double pause = 1.5, shortPause = 0.8;
    const auto user = UserDataManager::Instance();
    const Ref<Object> bank = UiManager::Instance()->GetUiMainScript()->gPiggyBankBtn;
    const int meat = bank && bank->active() ? user->gPiggyBankData.dragonBank : 0;
    s_RewardItemData happiness{Exp, 0, order.happy_reward_xp};
    happiness.rewardColor = bonusColor;

    std::vector<Drop> drops{{{Gold, 0, order.reward_gold}}};
    const auto add = [&](bool isGiven, const s_RewardItemData& reward, double before) {
        if (isGiven)
            drops.push_back({reward, {}, before});
    };
    add(order.reward_xp > 0, {Exp, 0, order.reward_xp}, pause);
    add(order.orderAnimalFood > 0, {Mater, order.orderAnimalFood, AnimalFoodOf(order)}, pause);
    add(order.happy_reward_xp > 0, happiness, shortPause);
    add(meat > 0, {PiggyBankMeat, 0, meat}, shortPause);

    for (const Drop& drop : drops)
        Credit(drop.reward);
    SendAnalyticsCustomEventGetCurrency(Gold, "드래곤 주문", order.index, 0, order.reward_gold);
    DropPlan plan{.uiTarget = true};
    if (meat > 0)
        plan.rewardPosList[PiggyBankMeat] = bank->worldPosition();
    start(DropOneByOne(std::move(drops), std::move(plan)));
}

void FieldUnitObject::AdDropItem()
{
    constexpr int dragonShop = 2;
    OrderBoards& boards = My<OrderBoards>();
    SendAnalyticsCustomEventGetCurrency(Cash, "동영상 보상", dragonShop, 0, boards.dragonShopAdValue);
    CashDropItem(boards.dragonShopAdValue, ScreenStart());
    boards.dragonShopAdCount = std::max(boards.dragonShopAdCount - 1, 0);
    if (boards.dragonShopAdCount == 0)
        boards.dragonShopAdValue = 0;
}

void FieldUnitObject::CashDropItem(int cash, const Ref<Object>& startTarget)
{
    FieldUnitDropItem({{Cash, 0, cash}}, {.startTarget = startTarget, .uiTarget = true});
}

void FieldUnitObject::WhaleShopRewardPopStart(const std::vector<s_RewardItemData>& rewards)
{
    constexpr vec3 place{0, 0, -3500};
    const auto screen = OpenScreen<UIPanelDGRewardScriptV2>();
    if (!screen)
        return;
    screen->object().setPosition(place);
    screen->StartUIWhaleShopReward(rewards);
}

} // namespace quillhaven
