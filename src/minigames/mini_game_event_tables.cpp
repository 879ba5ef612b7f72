#include "minigames/mini_game_event_tables.h"
#include "data/table_reading.h"

#include "minigames/mini_game_balance.h"
#include "production/storehouse/material_tables.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

// Steps count from 0.
void readStepRewards(const Json& cell, std::map<int, std::vector<s_RewardItemData>>& steps)
{
    for (int step = 0; const Json& rewards : listOf(cell))
        readAt({"item", size_t(step + 1)}, [&] { realRewards(rewards, steps[step++]); });
}

void readRankRewards(const Json& cell, RankGroups& groups)
{
    readCell(cell, groups);
    for (auto& group : groups)
        std::erase_if(group.rewardList, [](const auto& line) { return line.reward_kind == e_RewardType::None; });
}

// The prizes after the last step come at this distance.
void readRepeatPoint(const Json& cell, int& points)
{
    readCell(cell, points);
    if (points < 1)
        throw TableFault("has to be above 0");
}

// [model, its animations..., [x, y], [turned]]; without the last two it stands where it always does.
void readTicketModel(const Json& group, std::initializer_list<std::string*> texts, vec3& position, vec3& rotation)
{
    size_t cell = 0;
    for (std::string* text : texts)
        readCell(listOf(group).at(cell++), *text);
    if (group.size() < cell + 2)
        return;
    flatPoint(group[cell], position);
    readCell(group[cell + 1], rotation);
}

void readTicketChar(const Json& row, s_MiniGameEventData& event)
{
    readTicketModel(row.at(39),
                    {&event.ticketChar, &event.ticketCharHello, &event.ticketCharIdle, &event.ticketCharAction},
                    event.ticketCharPos, event.ticketCharRot);
}

void readTicketFrame(const Json& row, s_MiniGameEventData& event)
{
    readTicketModel(row.at(40), {&event.ticketFrame, &event.ticketFrameIdle, &event.ticketFrameAction},
                    event.ticketFramePos, event.ticketFrameRot);
}

} // namespace

void s_MiniGameEventData::columns(Columns<s_MiniGameEventData>& c)
{
    using R = s_MiniGameEventData;
    c.fields<&R::index, &R::start, &R::end, &R::type, &R::ticket_count, &R::title, &R::back_img, &R::enterBtnPos,
             &R::back_img_ticket_make, &R::shortcut_main, &R::shortcut_manage, &R::shortcut_make, &R::upgrade_icon,
             &R::ranking_icon, &R::conv_reapetReward, &R::conv_ticket, &R::conv_alarm, &R::conv_start, &R::make_name>();
    c.keys<&R::ticket_index>(materialAllData);
    c.fields<&R::make_button, &R::make_complete, &R::start_tuto, &R::end_tuto>();
    for (const char* step : {"step_point_1", "step_point_2", "step_point_3", "step_point_4", "step_point_5"})
        c.field(step, &R::stepPointList, [](const Json& cell, auto& points) { readCell(cell, points.emplace_back()); });
    c.field<&R::repeatPoint>(readRepeatPoint);
    c.field<&R::rewardItemData>(readStepRewards);
    c.field<&R::repeatRewardItemList>(realRewards);
    c.field<&R::rankRewardList>(readRankRewards);
    c.keys<&R::itemIndexList>(gMiniGameItemDic);
    c.fields<&R::startDesc, &R::startBG, &R::startEff, &R::rankTitleList, &R::level>();
    c.row("ticketChar", readTicketChar);
    c.row("ticketFrame", readTicketFrame);
    c.at(41).fields<&R::folder, &R::Detailed_Index>();
    c.pictures<&R::back_img, &R::back_img_ticket_make, &R::shortcut_main, &R::shortcut_manage, &R::shortcut_make,
               &R::upgrade_icon, &R::ranking_icon>();
}
Table<s_MiniGameEventData> miniGameEventData({"MinigameEvent", &s_MiniGameEventData::index, Repeated::LastWins});

void s_MiniGameBuyTicket::columns(Columns<s_MiniGameBuyTicket>& c)
{
    c.row("itemData", [](const Json& row, s_MiniGameBuyTicket& offer) { readCell(row, offer.itemData); });
    c.at(3).field<&s_MiniGameBuyTicket::itemPrice>();
}

void s_MiniGameBuyTicketData::columns(Columns<s_MiniGameBuyTicketData>& c)
{
    using R = s_MiniGameBuyTicketData;
    c.field<&R::index>();
    c.keys<&R::minigameIndex>(miniGameEventData);
    c.field<&R::itemList>();
}
Table<s_MiniGameBuyTicketData> MiniGameTicketBuyListTable({"EventTicket", &s_MiniGameBuyTicketData::index,
                                                           Repeated::LastWins});

void s_MiniGameResultLabel::columns(Columns<s_MiniGameResultLabel>& c)
{
    c.keys<&s_MiniGameResultLabel::languageNum>(LocalizationManager::localizationData);
}

void s_MiniGameResultUI::columns(Columns<s_MiniGameResultUI>& c)
{
    c.field<&s_MiniGameResultUI::type>();
    c.rest<&s_MiniGameResultUI::resultLabelList>();
}
Table<s_MiniGameResultUI> gResultUIDataList({"minigame_result_ui", &s_MiniGameResultUI::type});

void s_MiniGameItem::columns(Columns<s_MiniGameItem>& c)
{
    using R = s_MiniGameItem;
    c.at(1);
    c.fields<&R::itemName, &R::itemTex, &R::itemDes, &R::itemPrice, &R::itemEnum, &R::itemKind, &R::itemKindValue>();
    c.pictures<&R::itemTex>();
}
Table<s_MiniGameItem, eMiniItem> gMiniGameItemDic({"minigame_item", &s_MiniGameItem::itemEnum, Repeated::Malformed});

} // namespace quillhaven
