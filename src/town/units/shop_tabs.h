// How the building shop sorts what it sells: by the `unit_att_type` of its offers.
#pragma once

namespace quillhaven
{

enum ShopTab
{
    Farming = 1,
    Barns,
    Kitchens,
    Gathering,
    Crafts,
    Houses,
    PublicBuildings,
    Labs,
    Roads,
    Trees,
    Walls,
    Flowers,
    OtherDecorations, // a link leads to all decorations
    Parks,
    AllDecorations, // a link leads to the visitors
    SocialDecorations,
    SeasonBuildings,
    MergeHouses,
    AllHouses,
};

constexpr bool IsDecoration(int tab)
{
    return (Roads <= tab && tab <= Flowers) || tab == Parks || tab == SocialDecorations || tab == SeasonBuildings;
}

// Whether a tab shows offers of that kind: some show those of others, too.
constexpr bool Gathers(int tab, int kind)
{
    if (tab == AllHouses)
        return kind == Houses || kind == MergeHouses;
    return tab == AllDecorations ? IsDecoration(kind) : tab == kind;
}

constexpr bool IsForCastleLevel(int tab)
{
    return tab == PublicBuildings || tab == Labs;
}

struct FieldUnitShopData_DB;
bool IsListed(const FieldUnitShopData_DB&); // some are never for sale, others only in their season
bool HasAll(const FieldUnitShopData_DB&);   // the player, of all that there can ever be

} // namespace quillhaven
