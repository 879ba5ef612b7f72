#include "shops/orders/delivery_row.h"

#include "core/analytics.h"
#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/hv_guild_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "social/friends/profile_pictures.h"
#include "social/market/ui_market_item_buy_popup.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr Color ink{83 / 255.f, 36 / 255.f, 13 / 255.f, 1}, alarm{1, 26 / 255.f, 0, 1}, white{1, 1, 1, 1};

std::vector<s_Order_material_info>* LinesOf(int shopNum, HelpKind help)
{
    const auto town = FieldUnitManager::Instance();
    if (help == HelpKind::Whale)
        return &town->_whaleShopProduct_DB.order_material_info;
    const auto order = town->elephantshop_DB.find(shopNum);
    return order != town->elephantshop_DB.end() ? &order->second.mtrlInfoList : nullptr;
}

} // namespace

const s_DeliveryKind& DeliveryKindOf(HelpKind help)
{
    static constexpr s_DeliveryKind elephant{HelpKind::Elephant, eMissionKind::ELEPHANT_ITEM_CARRY_COUNT, "코끼리 보상",
                                             eCouponItem::ELEPHANT_MTRL, -65};
    static constexpr s_DeliveryKind whale{HelpKind::Whale, eMissionKind::WHALE_ITEM_CARRY_COUNT, "고래 상점 보상",
                                          eCouponItem::WHALE_MTRL, -33};
    return help == HelpKind::Whale ? whale : elephant;
}

// --- How it looks

FieldUnitPtr DeliveryRow::Board() const
{
    return FieldUnitManager::Instance()->FieldUnitByIndex(ShopNum());
}

const std::vector<s_Order_material_info>& DeliveryRow::Lines() const
{
    static const std::vector<s_Order_material_info> none;
    const auto* lines = LinesOf(ShopNum(), help);
    return lines ? *lines : none;
}

void DeliveryRow::Keep(const s_Order_material_info& order, int index)
{
    materialInfo = order;
    rowIndex = index;
    stamp = StampOf(ShopNum());
    mtrlCount->object().setActive(false);
    helpUserTexture->object().setActive(false);
}

void DeliveryRow::ShowIcon(const std::string& icon)
{
    mtrlTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, icon);
}

void DeliveryRow::ShowHelp()
{
    friendHelpMark->setActive(materialInfo.product_friend_help_state == 1 && materialInfo.product_reward_state != 1);
    if (materialInfo.product_friend_help_state == 2)
        SetHelpPhoto();
}

// What a happy town adds stands behind it in blue.
std::string DeliveryRow::ExpText() const
{
    const int exp = materialInfo.product_reward_xp, extra = materialInfo.product_happy_reward_xp;
    return extra > 0 ? formatText("{0}[00CACAFF]+{1}[-]", exp, extra) : toText(exp);
}

void DeliveryRow::SetHelpPhoto()
{
    const auto user = UserDataManager::Instance();
    const int64_t helper = materialInfo.product_friend_userid, me = user->UserGuid();
    const bool isMe = helper == 0 || helper == me;
    helpUserTexture->texture = isMe ? GetProfileTexture(user->ProfileIndex(), me) : FaceOf(helper);
    helpUserTexture->object().setActive(true);
}

void DeliveryRow::MtrlAmountSet()
{
    mtrlCount->object().setActive(ShowsCount());
    if (!ShowsCount())
        return;
    cashCountValue = materialInfo.product_qty - MaterialInvenCountByIndex(materialInfo.product_index);
    ShowStock(*mtrlSaveCount, *mtrlCount, Kind().countHeight);
}

void DeliveryRow::ShowStock(Label& held, Label& wanted, float height) const
{
    const int count = MaterialInvenCountByIndex(materialInfo.product_index);
    const bool isEnough = count >= materialInfo.product_qty;
    held.effectColor = isEnough ? ink : white;
    held.color = isEnough ? white : alarm;
    held.text = toText(count);
    wanted.text = "/" + toText(materialInfo.product_qty);
    wanted.object().setPosition(vec3((held.printedSize().x - wanted.printedSize().x) / 2, height, 0));
}

// --- What becomes of it

template <class Edit>
void DeliveryRow::Change(Edit edit)
{
    if (auto* lines = LinesOf(ShopNum(), help); lines && size_t(rowIndex) < lines->size())
    {
        edit((*lines)[size_t(rowIndex)]);
        materialInfo = (*lines)[size_t(rowIndex)];
    }
}

void DeliveryRow::MtrlBuyOrderOk()
{
    DBSend_GetNpcShopRewardOne(*this, {.mtrlBuy = 1, .fGuid = Board()->guid});
}

void DeliveryRow::ShopItemFriendHelpOk()
{
    Change([](s_Order_material_info& order) { order.product_friend_help_state = 1; });
    ShowHelp();
    SocketIOManager::Instance()->ChatSendDataSet(eChatType(help), HelpText(), HelpLine());
}

void DeliveryRow::ShopItemRewardOk(const s_Order_material_info& answer)
{
    constexpr int delivered = 0;
    if (answer.product_reward_result_value != delivered)
        return FriendHasDelivered(answer);
    const bool wasForVideo = IsForVideo();
    Change([&](s_Order_material_info& order) {
        order.product_reward_state = 1;
        order.product_reward_social_point = answer.product_reward_social_point;
        order.product_happy_reward_xp = answer.product_happy_reward_xp;
        order.review_conv_num = answer.review_conv_num;
    });
    ShowDelivered();
    friendHelpMark->setActive(false);
    Leave(answer);
    if (materialInfo.product_friend_help_state == 1)
        EndHelp();
    if (answer.product_coupon_use == 0 && !wasForVideo)
        DeleteMaterialInven(materialInfo.product_index, materialInfo.product_qty);
    MtrlAmountSet();
    DropRewards(wasForVideo);
    if (IsOwnTown())
        QuestManager::Instance()->QuestStateChange(Kind().carried, 0, 1);
    HVGuildManager::Instance()->UpdateMyMissionUI(int(Kind().carried));
    GoOn(answer);
}

// Nobody else need come. In a friend's town the player was the one who came.
void DeliveryRow::EndHelp()
{
    int64_t asker = UserDataManager::Instance()->UserGuid();
    if (IsFriendTown())
    {
        asker = StateManager::Instance()->visitfriendData.friendUserId;
        Change([](s_Order_material_info& order) { order.product_friend_help_state = 2; });
        SetHelpPhoto();
        if (const auto board = PartOf<FieldUnitObject>(Board()))
            board->DeleteBalloonVisible();
    }
    WithdrawHelp(help, asker, materialInfo, HelpLine());
}

void DeliveryRow::DropRewards(bool wasForVideo)
{
    using enum e_RewardType;
    constexpr int bonus = 1;
    const s_Order_material_info& order = materialInfo;
    s_RewardItemData happiness{Exp, 0, order.product_happy_reward_xp};
    happiness.rewardColor = bonus;
    std::vector<s_RewardItemData> rewards{
        {Gold, 0, order.product_reward_gold},
        {Exp, 0, order.product_reward_xp},
        happiness,
        {Mater, order.product_reward_animal_food, order.product_reward_animal_food > 0},
        {SocialPoint, 0, order.product_reward_social_point}};
    if (wasForVideo)
        rewards = {{Cash, 0, std::exchange(FieldUnitManager::Instance()->elephantShopAd, {}).cashReward}};
    std::erase_if(rewards, [](const s_RewardItemData& reward) { return reward.reward_amount <= 0; });
    const auto board = PartOf<FieldUnitObject>(Board());
    if (rewards.empty() || !board)
        return;
    DropPlan plan{.startTarget = object(), .uiTarget = true};
    for (const s_RewardItemData& reward : rewards)
        if (const Ref<Object> counter = Counter(reward.reward_kind))
            plan.rewardPosList[reward.reward_kind] = counter->worldPosition();
    if (rewards.front().reward_kind == Gold)
        SendAnalyticsCustomEventGetCurrency(Gold, Kind().goldReason, order.product_index, 0, order.product_reward_gold);
    if (help == HelpKind::Whale && order.product_reward_gold > 0)
        QuestManager::Instance()->QuestStateChange(eMissionKind::WHALE_REWARD_GOLD, 0, order.product_reward_gold);
    board->FieldUnitDropItem(rewards, plan);
}

void DeliveryRow::FriendHasDelivered(const s_Order_material_info& answer)
{
    Change([&](s_Order_material_info& order) {
        order.product_reward_state = 1;
        order.product_friend_help_state = 2;
        order.product_friend_userid = answer.product_friend_userid;
        order.product_friend_photo = answer.product_friend_photo;
    });
    const auto popup = OpenScreen<UIMarketItemBuyPopup>(e_UiPanel_MarketItemBuyPopup);
    popup->UIWhaleShopHelpRewardPopupStart(answer);
    popup->OkBtnClickCallback = callOf(this, &DeliveryRow::ThankHelper);
}

void DeliveryRow::ThankHelper()
{
    ShowDelivered();
    ShowHelp();
    MtrlAmountSet();
    HelperIsThanked();
}

} // namespace quillhaven
