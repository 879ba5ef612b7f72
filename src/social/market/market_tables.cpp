/*
 * Lays down how the market's tables are read. For each kind of row, columns ties cells to members,
 * and the Table after it names the source and the member that serves as index. Maps come first,
 * because looks and clerks refer to them by key. The stalls of a map are read by code of their
 * own, as their number differs from row to row.
 */
#include "social/market/market_tables.h"
#include "data/table_reading.h"

#include "engine/text.h"

namespace quillhaven
{

namespace
{

// Besides "shop1", "shop2" and so on, a map has seven members.
void readShops(const Json& row, s_MarketMapData& map)
{
    const auto addShop = [&](const std::string& name) {
        readAt({name}, [&] { readCell(row.at(name), map.shopPositionList.emplace_back()); });
    };
    // The player's own place goes in first and so gets position 0; shop1 follows at 1, in step
    // with the list of stalls.
    addShop("myshop");
    // The seven are the six plain fields and myshop, so a row of 12 members has shop1 to shop5.
    // Another plain column in the table means raising the 7, or a stall is looked up that is not
    // there.
    for (int shop = 1; shop <= int(row.size()) - 7; ++shop)
        addShop("shop" + toText(shop));
}

} // namespace

void s_MarketMapData::columns(Columns<s_MarketMapData>& c)
{
    using R = s_MarketMapData;
    c.fields<&R::index, &R::unit_index, &R::name, &R::back, &R::skin01, &R::skin02>();
    c.row("shops", readShops);
}
Table<s_MarketMapData> marketMapAllData({"marketMap", &s_MarketMapData::index, Repeated::Kept, {"marketMap"}});

void s_MarketMapShopData::columns(Columns<s_MarketMapShopData>& c)
{
    using R = s_MarketMapShopData;
    c.field<&R::index>();
    c.keys<&R::market>(marketMapAllData);
    c.fields<&R::name, &R::prefab, &R::level, &R::slot, &R::gold, &R::cash, &R::adverbonus, &R::time>();
    // The three angles are columns of their own but parts of one member, so each is reached
    // through a function that returns a reference.
    c.field(
        "rotationX", [](auto& shop) -> auto& { return shop.rotation.x; });
    c.field(
        "rotationY", [](auto& shop) -> auto& { return shop.rotation.y; });
    c.field(
        "rotationZ", [](auto& shop) -> auto& { return shop.rotation.z; });
}
Table<s_MarketMapShopData>
    marketMapShopAllData({"marketShop", &s_MarketMapShopData::index, Repeated::Kept, {"marketShop"}});

void s_MarketMapEmployeeData::columns(Columns<s_MarketMapEmployeeData>& c)
{
    using R = s_MarketMapEmployeeData;
    c.fields<&R::index, &R::character_index>();
    c.keys<&R::market>(marketMapAllData);
    c.fields<&R::goldbonus, &R::adverbonus, &R::time, &R::gold, &R::cash, &R::buytype>();
    // One cell fills two members: the part before the underscore goes to anitype, the next one to
    // aniName.
    c.field("ani", &R::anitype, UnderscorePart{0});
    c.field("ani", &R::aniName, UnderscorePart{1});
}
Table<s_MarketMapEmployeeData>
    marketMapEmployeeAllData({"marketEmployee", &s_MarketMapEmployeeData::index, Repeated::Kept, {"marketEmployee"}});

void s_MarketMapMentData::columns(Columns<s_MarketMapMentData>& c)
{
    using R = s_MarketMapMentData;
    c.fields<&R::index, &R::title, &R::content, &R::ani, &R::ani_time>();
}
Table<s_MarketMapMentData>
    marketMapMentAllData({"marketMent", &s_MarketMapMentData::index, Repeated::Kept, {"marketMent"}});
// Has the same columns as marketMapMentAllData but a source of its own, so an index means
// something only together with its table.
Table<s_MarketMapMentData>
    marketMapOkMentAllData({"marketOkMent", &s_MarketMapMentData::index, Repeated::Kept, {"marketOkMent"}});

void s_DragonShopAniData::columns(Columns<s_DragonShopAniData>& c)
{
    using R = s_DragonShopAniData;
    c.fields<&R::index, &R::model, &R::image, &R::order_animation, &R::ready_animation, &R::order_ment,
             &R::ready_ment>();
}
// Unlike the tables above, this one treats a repeated index as malformed.
Table<s_DragonShopAniData>
    dragonAniData({"dragon_ani", &s_DragonShopAniData::index, Repeated::Malformed, {"dragon_ani"}});
// Leaves out the advertisement's row, so that going through the dragons does not meet it.
TablePart<s_DragonShopAniData> dragonShopAniAllData(dragonAniData, [](const s_DragonShopAniData& dragon) {
    return dragon.index != s_DragonShopAniData::ofAdvertisement;
});

const s_DragonShopAniData& dragonShopAdAniData()
{
    // Looks in the whole table, since dragonShopAniAllData does not contain this row.
    return dragonAniData.find(s_DragonShopAniData::ofAdvertisement);
}

} // namespace quillhaven
