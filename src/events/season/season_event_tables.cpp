/*
 * Tells the table reader which column fills which field of the event rows, and defines the tables
 * that hold them. The columns functions also name the other tables that a row's keys belong to.
 * Some tables pass a function that filters the rows after loading, which is how one asset serves
 * two tables split by event type, and how the calendar loses events that are over.
 * GetGlobalRankRewardData then picks the rank table that fits a type.
 */
#include "events/season/season_event_tables.h"
#include "data/table_reading.h"

#include <algorithm>
#include <tuple>

#include "core/game_time_manager.h"
#include "heroes/hero_tables.h"
#include "minigames/mini_game_event_tables.h"
#include "production/storehouse/material_tables.h"
#include "town/people/visitor_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

namespace
{

using Product = s_SeasonEvent_ProductInfo;

// The keys of another table that the entries of a map have.
template <class R, class Entry, class Key>
auto keysIn(std::map<int, Entry> R::*entries, Key key)
{
    // Captures by value because the returned function outlives this call and its parameters.
    // std::invoke lets key be a member pointer or a callable such as std::identity: products with
    // mtrl_index 5 and 9 give {5, 9}.
    return [=](const R& row) {
        std::vector<int> keys;
        for (const auto& [number, entry] : row.*entries)
            keys.push_back(std::invoke(key, entry));
        return keys;
    };
}

} // namespace

void s_SeasonEventRankRewardData::columns(Columns<s_SeasonEventRankRewardData>& c)
{
    c.field<&s_SeasonEventRankRewardData::minRank>();
    c.rest<&s_SeasonEventRankRewardData::rewardList>();
}

void s_SeasonEventData::columns(Columns<s_SeasonEventData>& c)
{
    using R = s_SeasonEventData;
    c.fields<&R::index, &R::start, &R::end, &R::type, &R::dungeon>();
    c.keys<&R::fieldCharacter>(vipInfoDataList);
    c.field<&R::dungeonMtrlData>();
    c.leadsTo(materialAllData, keysIn(&R::dungeonMtrlData, std::identity()));
    // Two columns fill the two halves of the same products: this one sets bulding_index in each
    // entry of productData, and the mtrl_index column below sets the other member. Each half is
    // then linked to the table that its keys come from.
    c.field("bulding_index", &R::productData, forEach(&Product::bulding_index));
    c.leadsTo(_fieldUnit_DB, keysIn(&R::productData, &Product::bulding_index));
    c.field("mtrl_index", &R::productData, forEach(&Product::mtrl_index));
    c.leadsTo(materialAllData, keysIn(&R::productData, &Product::mtrl_index));
    c.fields<&R::rewardData, &R::descDungeonHUD, &R::rankRewardDataList, &R::level>();
    c.keys<&R::buffHeroList>(charAllDataTable);
}
Table<s_SeasonEventData> seasonEventData({"SeasonEvent", &s_SeasonEventData::index, Repeated::Malformed});

// Units in the town

void s_SeasonEvent_FieldUnitInfo::columns(Columns<s_SeasonEvent_FieldUnitInfo>& c)
{
    using R = s_SeasonEvent_FieldUnitInfo;
    c.keys<&R::unit_index>(_fieldUnit_DB);
    c.fields<&R::position, &R::lookData>();
}

void s_SeasonEvent_UnitInfo::columns(Columns<s_SeasonEvent_UnitInfo>& c)
{
    using R = s_SeasonEvent_UnitInfo;
    c.fields<&R::index, &R::fieldUnitInfoList>();
    // One cell holds a list with three values for three fields. Columns count from 0, and a read
    // without at() takes the next one, so at(2) is repeated to stay on the same cell; event_type
    // then follows in column 3.
    c.at(2).field("event_unit", &R::event_unit_index, ListItem{0});
    c.at(2).field("event_unit", &R::event_unit_position, ListItem{1});
    c.at(2).field("event_unit", &R::stageTypeIndex, ListItem{2});
    c.field<&R::event_type>();
}

namespace
{

// The types of events that share an asset, each with a table of its own.
template <EventType type, class Row>
void keepType(std::vector<Row>& rows)
{
    // The cast allows for rows that keep event_type as a plain int, as s_SeasonEvent_UnitInfo
    // does.
    std::erase_if(rows, [](const Row& row) { return EventType(row.event_type) != type; });
}

void keepSeasonEvents(std::vector<s_SeasonEvent_UnitInfo>& rows)
{
    // Drops only the mini-games' rows, so a row whose event_type is 0 stays in, which
    // keepType<EventType::Season> would remove.
    std::erase_if(rows, [](const auto& row) { return EventType(row.event_type) == EventType::MiniGame; });
}

} // namespace

// Both tables read the same asset with opposite filters, so a row that passes one is dropped by
// the other.
Table<s_SeasonEvent_UnitInfo> seasonEventUnitData(
    {"SeasonEvent_building", &s_SeasonEvent_UnitInfo::index, Repeated::Malformed, {}, keepSeasonEvents});
Table<s_SeasonEvent_UnitInfo> miniGameEventUnitData(
    {"SeasonEvent_building", &s_SeasonEvent_UnitInfo::index, Repeated::Malformed, {}, keepType<EventType::MiniGame>});

// Screens

void s_SeasonEvent_StepRewardItemInfo::columns(Columns<s_SeasonEvent_StepRewardItemInfo>& c)
{
    using R = s_SeasonEvent_StepRewardItemInfo;
    c.fields<&R::imageName, &R::itemName, &R::stepCount>();
}

namespace
{

using Image = s_SeasonEvent_StepImageInfo;
const auto imageNames = forEach(&Image::imageName);
const auto imagePositions = forEach([](const Json& cell, Image& image) { flatPoint(cell, image.position); });

// The cell is a pair of lists, descriptions first and textures second. Both go into the same
// reward entries that the image and position columns fill.
void readTooltips(const Json& cell, std::map<int, Image>& rewards)
{
    forEach (&Image::tooltipDesc)(listOf(cell).at(0), rewards);
    forEach (&Image::tooltipTexture)(cell.at(1), rewards);
}

// Steps without an end picture are empty lists.
void readEndPictures(const Json& cell, std::map<int, Image>& pictures)
{
    for (int step = 0; const Json& picture : listOf(cell))
    {
        // Counts before the empty check, so that an empty list still uses up its step: if the
        // first list is empty and the second is filled, only pictures[2] is made. With no entry
        // for step 1, SeasonEventStep finds an empty imageName and adds no end picture.
        ++step;
        if (listOf(picture).empty())
            continue;
        readCell(picture[0], pictures[step].imageName);
        flatPoint(picture.at(1), pictures[step].position);
    }
}

} // namespace

void s_SeasonEvent_UIInfo::columns(Columns<s_SeasonEvent_UIInfo>& c)
{
    using R = s_SeasonEvent_UIInfo;
    // Appends one text per cell, so the order of the three help columns is the order in
    // helpTextList.
    const auto oneMore = [](const Json& cell, std::vector<std::string>& texts) {
        readCell(cell, texts.emplace_back());
    };

    c.fields<&R::index, &R::title, &R::back_main, &R::back_help>();
    // Names and positions of the same images sit in two columns, 4 and 5. The outer forEach goes
    // through the steps, the inner one through the images of a step. Since at() moves the reading
    // place, at(6) is needed afterwards to go on with the rewards.
    c.at(5).field("stepInfo_position", &R::stepInfo, forEach(imagePositions));
    c.at(4).field("stepInfo_image", &R::stepInfo, forEach(imageNames));
    c.at(6).field("rewardInfo_image", &R::rewardInfo, imageNames);
    // Takes column 7, right after at(6). The reads that follow run on without gaps up to help_3 in
    // column 14, so a field put in between shifts all of them.
    c.field("rewardInfo_position", &R::rewardInfo, imagePositions);
    c.fields<&R::shortcut_mainUI, &R::shortcut_dg, &R::hud_help, &R::hud_mtrl>();
    c.field("help_1", &R::helpTextList, oneMore);
    c.field("help_2", &R::helpTextList, oneMore);
    c.field("help_3", &R::helpTextList, oneMore);
    // Same pairing as stepInfo, with the names in column 15 and the positions in 16; at(17) then
    // carries on behind both.
    c.at(16).field("achieveStepInfo_position", &R::achieveStepInfo, forEach(imagePositions));
    c.at(15).field("achieveStepInfo_image", &R::achieveStepInfo, forEach(imageNames));
    c.at(17).field("rewardInfo_tooltip", &R::rewardInfo, readTooltips);
    c.fields<&R::shortcut_mainObj, &R::stepItemInfo>();
    c.field<&R::stepEndInfo>(readEndPictures);
    c.fields<&R::rankTitle, &R::rankPointImg, &R::mentData, &R::productTitleData>();
    c.field<&R::stepTitlePositionList>(forEach(flatPoint));
    c.field<&R::checkBoxPositionList>(forEach(flatPoint));
    // Five fields share the list in column 27. Without the repeated at(27), the second read would
    // move on to column 28, which belongs to mainDeco.
    c.at(27).field("start", &R::startDesc, ListItem{0});
    c.at(27).field("start", &R::startBG, ListItem{1});
    c.at(27).field("start", &R::startEff, ListItem{2});
    c.at(27).field("start", &R::startConvNum, ListItem{3});
    c.at(27).field("start", &R::mtrlPopupDesc, ListItem{4});
    c.fields<&R::mainDeco, &R::dungeonDeco, &R::productDeco, &R::charHelpDeco, &R::folder>();
    c.pictures<&R::back_main, &R::shortcut_mainUI, &R::shortcut_dg, &R::hud_help, &R::hud_mtrl, &R::shortcut_mainObj,
               &R::rankPointImg, &R::startBG>();
}
Table<s_SeasonEvent_UIInfo> eventUIData({"SeasonEvent_UI", &s_SeasonEvent_UIInfo::index, Repeated::Malformed});

void FestivalGreeting::columns(Columns<FestivalGreeting>& c)
{
    c.fields<&FestivalGreeting::season, &FestivalGreeting::text, &FestivalGreeting::talk>();
}
Table<FestivalGreeting> festivalReturns({"SeasonEvent_return", &FestivalGreeting::season});

// The calendar

void s_EventScheduleData::columns(Columns<s_EventScheduleData>& c)
{
    using R = s_EventScheduleData;
    c.fields<&R::event_index, &R::start, &R::end, &R::event_type, &R::eventTitle, &R::back_fold, &R::back_detail,
             &R::help_1>();
    // The calls alternate because each help text is followed by its own position column, and the
    // order of calls is the order of columns.
    c.field<&R::help_1_pos>(flatPoint);
    c.field<&R::help_2>();
    c.field<&R::help_2_pos>(flatPoint);
    c.field<&R::help_3>();
    c.field<&R::help_3_pos>(flatPoint);
    c.fields<&R::level, &R::folder>();
    c.leadsTo(seasonEventData, [](const R& event) { return event.IndexOf(EventType::Season); });
    c.leadsTo(miniGameEventData, [](const R& event) { return event.IndexOf(EventType::MiniGame); });
    c.pictures<&R::back_fold, &R::back_detail>();
}

namespace
{

void keepWhatIsToCome(std::vector<s_EventScheduleData>& events)
{
    const auto clock = GameTimeManager::Instance();
    // An event with exactly 0 seconds left stays; only a negative remainder removes it. Events of
    // type Always are kept whatever their end says.
    std::erase_if(events, [&](const s_EventScheduleData& event) {
        return event.event_type != EventType::Always && clock->RemainSeccondFromSystemDateTime(event.end) < 0;
    });
    // False sorts before true, so Always events come last and the others go by start, then by end.
    // Starts of day 5, Always and day 3 become day 3, day 5, Always. Being stable, the sort leaves
    // full ties in table order.
    std::ranges::stable_sort(events, {}, [](const s_EventScheduleData& event) {
        return std::tuple(event.event_type == EventType::Always, event.start, event.end);
    });
}

} // namespace

Table<s_EventScheduleData> eventScheduleList({.asset = "EventSchedule", .onLoaded = keepWhatIsToCome});

// The ranks of the world

void s_SeasonEventGlobalRankRewardInfo::columns(Columns<s_SeasonEventGlobalRankRewardInfo>& c)
{
    using R = s_SeasonEventGlobalRankRewardInfo;
    c.fields<&R::minRank, &R::maxRank, &R::rewardItemList>();
}

void s_SeasonEventGlobalRankRewardData::columns(Columns<s_SeasonEventGlobalRankRewardData>& c)
{
    using R = s_SeasonEventGlobalRankRewardData;
    c.fields<&R::event_index, &R::event_type, &R::title, &R::icon_img, &R::conv_index, &R::rankRewardList,
             &R::folder>();
}

// For a repeated event_index the last row counts here, unlike the event tables above, which treat
// a repeat as malformed.
Table<s_SeasonEventGlobalRankRewardData>
    SeasonEventGlobalRankRewardTable({"globalranking",
                                      &s_SeasonEventGlobalRankRewardData::event_index,
                                      Repeated::LastWins,
                                      {},
                                      keepType<EventType::Season>});
Table<s_SeasonEventGlobalRankRewardData> MiniGameGlobalRankRewardTable({"globalranking",
                                                                        &s_SeasonEventGlobalRankRewardData::event_index,
                                                                        Repeated::LastWins,
                                                                        {},
                                                                        keepType<EventType::MiniGame>});

// The type is needed beside the index because each type has its own table, so the same index can
// stand for a different event in each. A type without ranks, such as Always, gets the table's
// none() row.
const s_SeasonEventGlobalRankRewardData& GetGlobalRankRewardData(EventType type, int eventIndex)
{
    switch (type)
    {
    case EventType::Season:
        return SeasonEventGlobalRankRewardTable.find(eventIndex);
    case EventType::MiniGame:
        return MiniGameGlobalRankRewardTable.find(eventIndex);
    default:
        return SeasonEventGlobalRankRewardTable.none();
    }
}

} // namespace quillhaven
