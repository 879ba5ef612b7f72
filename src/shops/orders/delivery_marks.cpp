#include "shops/orders/delivery_marks.h"

#include <algorithm>
#include <array>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "production/storehouse/material_stock.h"
#include "shops/orders/board_rules.h"
#include "shops/orders/order_boards.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr size_t elephants = 3;

struct Board
{
    bool isReady = false;                     // something can be delivered
    const s_helpFriendInfo* helper = nullptr; // a friend has delivered, the player's thanks are due
};

bool IsHeld(const s_Order_material_info& line)
{
    return MaterialInvenCountByIndex(line.product_index) >= line.product_qty;
}

bool CanDeliverOne(const std::vector<s_Order_material_info>& lines)
{
    return std::any_of(lines.begin(), lines.end(),
                       [](const auto& line) { return line.product_reward_state == 0 && IsHeld(line); });
}

bool IsElephantThere(size_t elephant)
{
    return GetElephantShippingRate(int(elephant)) <= 0;
}

std::array<Board, elephants> ElephantBoards()
{
    std::array<Board, elephants> boards;
    for (const auto& [unit, order] : FieldUnitManager::Instance()->elephantshop_DB)
        boards.at(order.elephantKind).isReady |=
            IsElephantThere(order.elephantKind) && CanDeliverOne(order.mtrlInfoList);
    for (const s_helpFriendInfo& helper : My<OrderBoards>().elephantHelpFriendInfoList)
    {
        const size_t elephant = size_t(helper.helpFriendShopNum - firstElephantBoard);
        if (elephant < elephants && IsElephantThere(elephant))
            boards[elephant].helper = &helper; // the latest
    }
    return boards;
}

Board WhaleBoard()
{
    OrderBoards& boards = My<OrderBoards>();
    boards.whaleDeliveryWaitTimeSpan = boards.whaleDeliveryWaitTimeDate - GameTimeManager::Instance()->g_ServerTime;
    if (boards.whaleDeliveryWaitTimeSpan > Duration())
        return {};
    const auto& helpers = boards.whaleHelpFriendInfoList;
    return {.isReady = boards.whaleShopNum > 0 &&
                       CanDeliverOne(FieldUnitManager::Instance()->_whaleShopProduct_DB.order_material_info),
            .helper = !helpers.empty() && helpers[0].helpFriendShopNum > 0 ? &helpers[0] : nullptr};
}

// The dragon takes nothing but a whole order.
Board DragonBoard()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const auto& orders = FieldUnitManager::Instance()->_fieldSellproductList_DB;
    return {.isReady = std::any_of(orders.begin(), orders.end(), [now](const auto& slot) {
                const auto& [number, order] = slot;
                const auto& lines = order.order_material_info;
                return order.noticeCompletTime <= now && !lines.empty() &&
                       std::all_of(lines.begin(), lines.end(), IsHeld);
            })};
}

void ShowOverBoard(const Ref<FieldUnitObject>& unit, const Board& board)
{
    if (!unit)
        return;
    if (board.helper)
        unit->ShowFriendHelpIcon(board.helper->helpFriendUserId, board.helper->helpFriendPhoto);
    else if (board.isReady)
        unit->ShowReadySellIcon();
    else
        unit->DeleteBalloonVisible();
}

void ShowOnHud(const Ref<Object>& mark, bool isShown)
{
    if (mark)
        mark->setActive(isShown);
}

} // namespace

void NoticeItemCheck()
{
    if (IsFriendTown())
        return;
    const auto elephantBoards = ElephantBoards();
    const Board whale = WhaleBoard(), dragon = DragonBoard();
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
    {
        ShowOnHud(hud->noticeIconCheck, dragon.isReady);
        ShowOnHud(hud->noticeWhaleShopCheck, whale.isReady);
        ShowOnHud(hud->noticeElephantShopCheck, std::ranges::any_of(elephantBoards, &Board::isReady));
    }
    const auto town = GameDataManager::Instance();
    ShowOverBoard(town->whaleFieldUnit, whale);
    ShowOverBoard(town->elephantFieldUnit1, elephantBoards[0]);
    ShowOverBoard(town->elephantFieldUnit2, elephantBoards[1]);
    ShowOverBoard(town->elephantFieldUnit3, elephantBoards[2]);
    ShowOverBoard(town->dragonFieldUnit, dragon);
    MagicAcademyCheck();
    CraftingCheck();
}

void MagicAcademyCheck()
{
    FieldUnitManager::Instance()->ShowMagicAcademyUnitIcon(MagicAcademyMaterialCheck());
}

} // namespace quillhaven
