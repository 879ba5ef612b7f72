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
    c.field("index", &R::index);
    c.field("start", &R::start);
    c.field("end", &R::end);
    c.field("type", &R::type);
    c.field("ticket_count", &R::ticket_count);
    c.field("title", &R::title);
    c.field("back_img", &R::back_img);
    c.field("enterBtnPos", &R::enterBtnPos);
    c.field("back_img_ticket_make", &R::back_img_ticket_make);
    c.field("shortcut_main", &R::shortcut_main);
    c.field("shortcut_manage", &R::shortcut_manage);
    c.field("shortcut_make", &R::shortcut_make);
    c.field("upgrade_icon", &R::upgrade_icon);
    c.field("ranking_icon", &R::ranking_icon);
    c.field("conv_reapetReward", &R::conv_reapetReward);
    c.field("conv_ticket", &R::conv_ticket);
    c.field("conv_alarm", &R::conv_alarm);
    c.field("conv_start", &R::conv_start);
    c.field("make_name", &R::make_name);
    c.field("ticket_index", &R::ticket_index).leadsTo(materialAllData, &R::ticket_index);
    c.field("make_button", &R::make_button);
    c.field("make_complete", &R::make_complete);
    c.field("start_tuto", &R::start_tuto);
    c.field("end_tuto", &R::end_tuto);
    for (const char* step : {"step_point_1", "step_point_2", "step_point_3", "step_point_4", "step_point_5"})
        c.field(step, &R::stepPointList, [](const Json& cell, auto& points) { readCell(cell, points.emplace_back()); });
    c.field("repeatPoint", &R::repeatPoint);
    c.field("rewardItemData", &R::rewardItemData, readStepRewards);
    c.field("repeatRewardItemList", &R::repeatRewardItemList, realRewards);
    c.field("rankRewardList", &R::rankRewardList, readRankRewards);
    c.field("itemIndexList", &R::itemIndexList).leadsTo(gMiniGameItemDic, &R::itemIndexList);
    c.field("startDesc", &R::startDesc);
    c.field("startBG", &R::startBG);
    c.field("startEff", &R::startEff);
    c.field("rankTitleList", &R::rankTitleList);
    c.field("level", &R::level);
    c.row("ticketChar", readTicketChar);
    c.row("ticketFrame", readTicketFrame);
    c.at(41).field("folder", &R::folder);
    c.field("Detailed_Index", &R::Detailed_Index);
}
Table<s_MiniGameEventData> miniGameEventData({"MinigameEvent", &s_MiniGameEventData::index, Repeated::LastWins});

void s_MiniGameBuyTicket::columns(Columns<s_MiniGameBuyTicket>& c)
{
    c.row("itemData", [](const Json& row, s_MiniGameBuyTicket& offer) { readCell(row, offer.itemData); });
    c.at(3).field("itemPrice", &s_MiniGameBuyTicket::itemPrice);
}

void s_MiniGameBuyTicketData::columns(Columns<s_MiniGameBuyTicketData>& c)
{
    using R = s_MiniGameBuyTicketData;
    c.field("index", &R::index);
    c.field("minigameIndex", &R::minigameIndex).leadsTo(miniGameEventData, &R::minigameIndex);
    c.field("itemList", &R::itemList);
}
Table<s_MiniGameBuyTicketData> MiniGameTicketBuyListTable({"EventTicket", &s_MiniGameBuyTicketData::index,
                                                           Repeated::LastWins});

void s_MiniGameResultLabel::columns(Columns<s_MiniGameResultLabel>& c)
{
    c.field("languageNum", &s_MiniGameResultLabel::languageNum)
        .leadsTo(LocalizationManager::localizationData, &s_MiniGameResultLabel::languageNum);
}

void s_MiniGameResultUI::columns(Columns<s_MiniGameResultUI>& c)
{
    c.field("type", &s_MiniGameResultUI::type);
    c.rest("resultLabelList", &s_MiniGameResultUI::resultLabelList);
}
Table<s_MiniGameResultUI> gResultUIDataList({"minigame_result_ui", &s_MiniGameResultUI::type});

void s_MiniGameItem::columns(Columns<s_MiniGameItem>& c)
{
    using R = s_MiniGameItem;
    c.at(1);
    c.field("itemName", &R::itemName);
    c.field("itemTex", &R::itemTex);
    c.field("itemDes", &R::itemDes);
    c.field("itemPrice", &R::itemPrice);
    c.field("itemEnum", &R::itemEnum);
    c.field("itemKind", &R::itemKind);
    c.field("itemKindValue", &R::itemKindValue);
}
Table<s_MiniGameItem, eMiniItem> gMiniGameItemDic({"minigame_item", &s_MiniGameItem::itemEnum, Repeated::Malformed});

} // namespace quillhaven
