/*
 * Binds the columns of the event assets to the fields of their rows and defines the tables that
 * hold them. Where a field refers to another table, leadsTo names that table and the keys. Two
 * assets, SeasonEvent_building and globalranking, feed two tables each, and a filter on the rows
 * decides by event type which table keeps them. The calendar is filtered by the clock and sorted
 * as well. GetGlobalRankRewardData chooses between the two rank tables by type.
 */
#include "events/season_event_tables.h"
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
    // Captures both pointers by value, so the function may outlive this call. Entries with the
    // keys 7, 9 and 7 give {7, 9, 7}: repeated keys stay in. std::invoke takes a pointer to a
    // member as well as a function such as std::identity.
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
    c.field("minRank", &s_SeasonEventRankRewardData::minRank);
    c.rest("rewardList", &s_SeasonEventRankRewardData::rewardList);
}

void s_SeasonEventData::columns(Columns<s_SeasonEventData>& c)
{
    using R = s_SeasonEventData;
    c.field("index", &R::index);
    c.field("start", &R::start);
    c.field("end", &R::end);
    c.field("type", &R::type);
    c.field("dungeon", &R::dungeon);
    c.field("fieldCharacter", &R::fieldCharacter).leadsTo(vipInfoDataList, &R::fieldCharacter);
    c.field("dungeonMtrlData", &R::dungeonMtrlData);
    // Here the entries are the material numbers themselves, so std::identity hands them on
    // unchanged; the products below need a member picked out.
    c.leadsTo(materialAllData, keysIn(&R::dungeonMtrlData, std::identity()));
    // This column and mtrl_index fill the same productData, one member each. The two lists
    // therefore have to run in the same order, or a product would be joined to the wrong building.
    c.field("bulding_index", &R::productData, forEach(&Product::bulding_index));
    c.leadsTo(_fieldUnit_DB, keysIn(&R::productData, &Product::bulding_index));
    c.field("mtrl_index", &R::productData, forEach(&Product::mtrl_index));
    c.leadsTo(materialAllData, keysIn(&R::productData, &Product::mtrl_index));
    c.field("rewardData", &R::rewardData);
    c.field("descDungeonHUD", &R::descDungeonHUD);
    c.field("rankRewardDataList", &R::rankRewardDataList);
    c.field("level", &R::level);
    c.field("buffHeroList", &R::buffHeroList).leadsTo(charAllDataTable, &R::buffHeroList);
}
Table<s_SeasonEventData> seasonEventData({"SeasonEvent", &s_SeasonEventData::index, Repeated::Malformed});

// Units in the town

void s_SeasonEvent_FieldUnitInfo::columns(Columns<s_SeasonEvent_FieldUnitInfo>& c)
{
    using R = s_SeasonEvent_FieldUnitInfo;
    c.field("unit_index", &R::unit_index).leadsTo(_fieldUnit_DB, &R::unit_index);
    c.field("position", &R::position);
    c.field("lookData", &R::lookData);
}

void s_SeasonEvent_UnitInfo::columns(Columns<s_SeasonEvent_UnitInfo>& c)
{
    using R = s_SeasonEvent_UnitInfo;
    c.field("index", &R::index);
    c.field("fieldUnitInfoList", &R::fieldUnitInfoList);
    // One cell holds a list of three values, and each field takes its own by place. The column is
    // therefore named three times, with ListItem 0, 1 and 2.
    c.at(2).field("event_unit", &R::event_unit_index, ListItem{0});
    c.at(2).field("event_unit", &R::event_unit_position, ListItem{1});
    c.at(2).field("event_unit", &R::stageTypeIndex, ListItem{2});
    c.field("event_type", &R::event_type);
}

namespace
{

// The types of events that share an asset, each with a table of its own.
template <EventType type, class Row>
void keepType(std::vector<Row>& rows)
{
    // The cast lets one filter serve rows whatever way they store their type, as long as it
    // converts to EventType.
    std::erase_if(rows, [](const Row& row) { return EventType(row.event_type) != type; });
}

// Drops the mini-games instead of keeping one type, so rows of any other type stay with the
// seasons. keepType<EventType::Season> would lose them.
void keepSeasonEvents(std::vector<s_SeasonEvent_UnitInfo>& rows)
{
    std::erase_if(rows, [](const auto& row) { return EventType(row.event_type) == EventType::MiniGame; });
}

} // namespace

// Both tables read the same asset. A row lands in exactly one of them, since this filter removes
// the MiniGame rows and the other keeps nothing else.
Table<s_SeasonEvent_UnitInfo> seasonEventUnitData(
    {"SeasonEvent_building", &s_SeasonEvent_UnitInfo::index, Repeated::Malformed, {}, keepSeasonEvents});
Table<s_SeasonEvent_UnitInfo> miniGameEventUnitData(
    {"SeasonEvent_building", &s_SeasonEvent_UnitInfo::index, Repeated::Malformed, {}, keepType<EventType::MiniGame>});

// Screens

void s_SeasonEvent_StepRewardItemInfo::columns(Columns<s_SeasonEvent_StepRewardItemInfo>& c)
{
    using R = s_SeasonEvent_StepRewardItemInfo;
    c.field("imageName", &R::imageName);
    c.field("itemName", &R::itemName);
    c.field("stepCount", &R::stepCount);
}

namespace
{

using Image = s_SeasonEvent_StepImageInfo;
// Names and positions come in separate columns. Each of these two readers sets one member of an
// Image and leaves the other alone, so both can fill the same entries in either order.
const auto imageNames = forEach(&Image::imageName);
const auto imagePositions = forEach([](const Json& cell, Image& image) { flatPoint(cell, image.position); });

// The cell is a pair of lists, first the descriptions and then the textures. Both go into the
// rewards that the image and position columns fill, so nothing may clear the map between them.
void readTooltips(const Json& cell, std::map<int, Image>& rewards)
{
    forEach (&Image::tooltipDesc)(listOf(cell).at(0), rewards);
    forEach (&Image::tooltipTexture)(cell.at(1), rewards);
}

// Steps without an end picture are empty lists.
void readEndPictures(const Json& cell, std::map<int, Image>& pictures)
{
    // Counted up before the test for an empty picture, so that skipped steps keep their number:
    // with an empty first list and a filled second one, only entry 2 is made. Counting after the
    // continue would move that picture to step 1.
    for (int step = 0; const Json& picture : listOf(cell))
    {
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
    // Each call adds a text at the end instead of replacing one. The three help columns share it,
    // and so become successive pages in helpTextList.
    const auto oneMore = [](const Json& cell, std::vector<std::string>& texts) {
        readCell(cell, texts.emplace_back());
    };

    c.field("index", &R::index);
    c.field("title", &R::title);
    c.field("back_main", &R::back_main);
    c.field("back_help", &R::back_help);
    // The outer forEach goes through the steps, the inner reader through the images of a step:
    // [[a, b], [c]] gives the first step two images and the second step one. The image column
    // below must be nested the same way for names and positions to meet.
    c.at(5).field("stepInfo_position", &R::stepInfo, forEach(imagePositions));
    c.at(4).field("stepInfo_image", &R::stepInfo, forEach(imageNames));
    // Three columns fill rewardInfo: this one the image names, the next the positions, and
    // rewardInfo_tooltip further down the descriptions and textures.
    c.at(6).field("rewardInfo_image", &R::rewardInfo, imageNames);
    c.field("rewardInfo_position", &R::rewardInfo, imagePositions);
    c.field("shortcut_mainUI", &R::shortcut_mainUI);
    c.field("shortcut_dg", &R::shortcut_dg);
    c.field("hud_help", &R::hud_help);
    c.field("hud_mtrl", &R::hud_mtrl);
    c.field("help_1", &R::helpTextList, oneMore);
    c.field("help_2", &R::helpTextList, oneMore);
    c.field("help_3", &R::helpTextList, oneMore);
    c.at(16).field("achieveStepInfo_position", &R::achieveStepInfo, forEach(imagePositions));
    c.at(15).field("achieveStepInfo_image", &R::achieveStepInfo, forEach(imageNames));
    c.at(17).field("rewardInfo_tooltip", &R::rewardInfo, readTooltips);
    c.field("shortcut_mainObj", &R::shortcut_mainObj);
    c.field("stepItemInfo", &R::stepItemInfo);
    c.field("stepEndInfo", &R::stepEndInfo, readEndPictures);
    c.field("rankTitle", &R::rankTitle);
    c.field("rankPointImg", &R::rankPointImg);
    c.field("mentData", &R::mentData);
    c.field("productTitleData", &R::productTitleData);
    c.field("stepTitlePositionList", &R::stepTitlePositionList, forEach(flatPoint));
    c.field("checkBoxPositionList", &R::checkBoxPositionList, forEach(flatPoint));
    // Another list in a single cell, spread over five fields by place, 0 to 4. A change in its
    // order in the asset has to be followed here.
    c.at(27).field("start", &R::startDesc, ListItem{0});
    c.at(27).field("start", &R::startBG, ListItem{1});
    c.at(27).field("start", &R::startEff, ListItem{2});
    c.at(27).field("start", &R::startConvNum, ListItem{3});
    c.at(27).field("start", &R::mtrlPopupDesc, ListItem{4});
    c.field("mainDeco", &R::mainDeco);
    c.field("dungeonDeco", &R::dungeonDeco);
    c.field("productDeco", &R::productDeco);
    c.field("charHelpDeco", &R::charHelpDeco);
    c.field("folder", &R::folder);
}
Table<s_SeasonEvent_UIInfo> eventUIData({"SeasonEvent_UI", &s_SeasonEvent_UIInfo::index, Repeated::Malformed});

// The calendar

void s_EventScheduleData::columns(Columns<s_EventScheduleData>& c)
{
    using R = s_EventScheduleData;
    c.field("event_index", &R::event_index);
    c.field("start", &R::start);
    c.field("end", &R::end);
    c.field("event_type", &R::event_type);
    c.field("eventTitle", &R::eventTitle);
    c.field("back_fold", &R::back_fold);
    c.field("back_detail", &R::back_detail);
    c.field("help_1", &R::help_1);
    c.field("help_1_pos", &R::help_1_pos, flatPoint);
    c.field("help_2", &R::help_2);
    c.field("help_2_pos", &R::help_2_pos, flatPoint);
    c.field("help_3", &R::help_3);
    c.field("help_3_pos", &R::help_3_pos, flatPoint);
    c.field("level", &R::level);
    c.field("folder", &R::folder);
    // Which table an event's number belongs to depends on its type, so both links ask IndexOf with
    // a type instead of naming event_index directly.
    c.leadsTo(seasonEventData, [](const R& event) { return event.IndexOf(EventType::Season); });
    c.leadsTo(miniGameEventData, [](const R& event) { return event.IndexOf(EventType::MiniGame); });
}

namespace
{

// Works by the clock at the time of loading, so the game's time has to be known by then. An event
// that ends later is not removed by this function until the table is loaded again.
void keepWhatIsToCome(std::vector<s_EventScheduleData>& events)
{
    const auto clock = GameTimeManager::Instance();
    std::erase_if(events, [&](const s_EventScheduleData& event) {
        // The end of an Always event is not looked at. For the others, one with 0 seconds left
        // still stays; only a negative rest removes it.
        return event.event_type != EventType::Always && clock->RemainSeccondFromSystemDateTime(event.end) < 0;
    });
    // False sorts before true, so dated events come first and Always events last, each group by
    // start and then by end. Of two events starting on day 5, the one ending on day 7 precedes the
    // one ending on day 9. Full ties keep the order of the asset.
    std::ranges::stable_sort(events, {}, [](const s_EventScheduleData& event) {
        return std::tuple(event.event_type == EventType::Always, event.start, event.end);
    });
}

} // namespace

// No key is named here, unlike in the other tables; what counts is the order that keepWhatIsToCome
// leaves.
Table<s_EventScheduleData> eventScheduleList({.asset = "EventSchedule", .onLoaded = keepWhatIsToCome});

// The ranks of the world

void s_SeasonEventGlobalRankRewardInfo::columns(Columns<s_SeasonEventGlobalRankRewardInfo>& c)
{
    using R = s_SeasonEventGlobalRankRewardInfo;
    c.field("minRank", &R::minRank);
    c.field("maxRank", &R::maxRank);
    c.field("rewardItemList", &R::rewardItemList);
}

void s_SeasonEventGlobalRankRewardData::columns(Columns<s_SeasonEventGlobalRankRewardData>& c)
{
    using R = s_SeasonEventGlobalRankRewardData;
    c.field("event_index", &R::event_index);
    c.field("event_type", &R::event_type);
    c.field("title", &R::title);
    c.field("icon_img", &R::icon_img);
    c.field("conv_index", &R::conv_index);
    c.field("rankRewardList", &R::rankRewardList);
    c.field("folder", &R::folder);
}

// A repeated event_index is accepted in this asset and the last row wins, while seasonEventData
// treats a repeat as malformed.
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

// The index alone is not enough, since the rows are split into one table per type. The result is a
// reference, so a caller has no null to test for; a type without ranks gets the none() entry of
// the season table.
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
