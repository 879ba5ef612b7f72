// Who in the town wants which materials.
#include <array>
#include <limits>
#include <map>

#include "core/game_time_manager.h"
#include "engine/ui/sprite.h"
#include "production/storehouse/material_stock.h"
#include "quests/mission_kinds.h"
#include "quests/quest_manager.h"
#include "shops/orders/order_boards.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using Wanted = std::map<int, int>; // how much of each material

constexpr int elephants = 3;
enum Buyer
{
    Dragon,
    Elephant, // the first of them
    Whale = Elephant + elephants,
    DailyMission,
    SeasonPass,
    buyers,
};

// Gathered once for all rows of a list.
struct WantedMaterials
{
    std::array<Wanted, buyers> wanted;
    long gatheredAt = -1; // in which frame
};

constexpr int anyNumber = std::numeric_limits<int>::max(); // missions count what is made, not what there is

void WantLines(Wanted& wanted, const std::vector<s_Order_material_info>& lines)
{
    for (const s_Order_material_info& line : lines)
        if (line.product_reward_state == 0)
            wanted[line.product_index] = std::max(wanted[line.product_index], line.product_qty);
}

template <class Mission>
void WantMission(Wanted& wanted, const Mission& mission, bool isOpen)
{
    const bool isUnderWay = isOpen && mission.mission_amount_complete < mission.mission_amount;
    if (isUnderWay && eMissionKind(mission.mission_kind) == eMissionKind::HARVESTING_SPECIAL_COUNT)
        wanted[mission.mission_value] = anyNumber;
}

bool IsShown(const Ref<Object>& button)
{
    return button && button->activeSelf();
}

// In rows of three, about their parent's middle.
void LineUpBuyers(const std::vector<Ref<Object>>& marks)
{
    constexpr float distance = 65, secondRow = -58, low = -80, high = -60;
    constexpr size_t inRow = 3;
    if (marks.empty())
        return;
    for (size_t i = 0; i < marks.size(); ++i)
    {
        const float x = distance * float(i);
        marks[i]->setPosition(i < inRow ? vec3(x, 0, 0) : vec3(x - 162, secondRow, 0));
    }
    const float middle = distance / 2 * float(std::min(marks.size(), inRow) - 1);
    marks.front()->parent()->setPosition({-middle, marks.size() > inRow ? high : low, 0});
}

const std::array<Wanted, buyers>& GatherWanted()
{
    auto& [wanted, gatheredAt] = My<WantedMaterials>();
    if (std::exchange(gatheredAt, Time::frames) == Time::frames)
        return wanted;
    const auto units = FieldUnitManager::Instance();
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    wanted = {};
    for (const auto& [slot, order] : units->_fieldSellproductList_DB)
        if (order.noticeCompletTime <= now)
            WantLines(wanted[Dragon], order.order_material_info);
    for (const auto& [board, order] : units->elephantshop_DB)
        WantLines(wanted.at(size_t(Elephant + order.elephantKind)), order.mtrlInfoList);
    OrderBoards& boards = My<OrderBoards>();
    boards.whaleDeliveryWaitTimeSpan = boards.whaleDeliveryWaitTimeDate - now;
    if (boards.whaleShopNum > 0 && boards.whaleDeliveryWaitTimeSpan <= Duration())
        WantLines(wanted[Whale], units->_whaleShopProduct_DB.order_material_info);

    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    const auto quests = QuestManager::Instance();
    if (hud && IsShown(hud->todayMission))
        for (const s_TodayMission& mission : quests->todayMissionData.mission_list)
            WantMission(wanted[DailyMission], mission, mission.mission_reward_state == 0);
    if (hud && IsShown(hud->battlePass))
        for (const auto* missions :
             {&quests->battlePassData.normal_mission_list, &quests->battlePassData.season_mission_list})
            for (const s_BattlePassMission& mission : *missions)
                WantMission(wanted[SeasonPass], mission, mission.mission_time_str == "0");
    return wanted;
}

} // namespace

void SocialShopManager::SocialMarketNeedMtrlChk(int material, const std::vector<Ref<Object>>& marks)
{
    const auto& wanted = GatherWanted();
    const int held = MaterialInvenCountByIndex(material);
    const auto wants = [&](int buyer) {
        const auto line = wanted[size_t(buyer)].find(material);
        return line != wanted[size_t(buyer)].end() && line->second > held;
    };
    const auto &dragon = marks.at(0), &elephant = marks.at(1), &whale = marks.at(2), &daily = marks.at(3),
               &pass = marks.at(4);
    std::vector<Ref<Object>> shown;
    const auto show = [&](const Ref<Object>& mark, bool isShown) {
        mark->setActive(isShown);
        if (isShown)
            shown.push_back(mark);
    };
    show(dragon, wants(Dragon));
    int kind = 0;
    while (kind < elephants && !wants(Elephant + kind))
        ++kind;
    show(elephant, kind < elephants);
    if (kind < elephants)
        elephant->get<Sprite>()->spriteName = "friend_elephant" + std::to_string(kind + 1);
    show(whale, wants(Whale));
    show(pass, wants(SeasonPass));
    show(daily, wants(DailyMission));
    LineUpBuyers(shown);
}

} // namespace quillhaven
