/*
 * Turns a map of letters into the rows of a town's units. Cells are read row by row; the first
 * cell of a unit yields the unit and marks its whole footprint as covered, so that its other
 * letters add nothing. Kinds and materials come from the game's tables, and crops get a time of
 * completion reckoned from the founding. firstTown() reads its plan from a file and hands it to
 * drawnTown().
 */
#include "server/town/first_town.h"

#include <set>

#include "server/game_tables.h"
#include "server/town/slots.h"

namespace quillhaven
{

namespace
{

// Rows are copied, so the result doesn't depend on the table. Of rows with the same number the
// first stays, because emplace() doesn't overwrite.
std::map<int, Json> byNumber(const Json& rows, const char* key)
{
    std::map<int, Json> found;
    for (const Json& row : rows)
        found.emplace(row.at(key), row);
    return found;
}

class TownPlan
{
public:
    TownPlan(const Folder& tables, const Json& plan, Instant founded)
        : plan_(plan), kinds_(byNumber(tableRows(tables, "fieldunitdata.json", "fieldunit"), "unit_index")),
          materials_(byNumber(tableRows(tables, "material.json"), "material_index")), founded_(founded)
    {}

    // Works once for each object, since the units are moved out at the end. The scan goes from low
    // rows and columns to high ones, hence the cell it meets first is the corner from which add()
    // covers the footprint.
    Json units()
    {
        for (int row = 0; row < int(plan_.at("map").size()); ++row)
            for (int column = 0; letterAt(column, row) != noLetter; ++column)
                if (letterAt(column, row) != ground && !covered_.contains({column, row}))
                    add(column, row);
        return std::move(units_);
    }

private:
    static constexpr char ground = '.', noLetter = 0;

    // Rows may differ in length. Outside the map this gives noLetter, which ends a row in units()
    // and keeps roads and walls at the edge from joining anything there.
    char letterAt(int column, int row) const
    {
        const Json& map = plan_.at("map");
        if (row < 0 || row >= int(map.size()) || column < 0)
            return noLetter;
        const std::string& line = map[size_t(row)].get_ref<const std::string&>();
        return column < int(line.size()) ? line[size_t(column)] : noLetter;
    }

    // A unit is [guid, kind, level, 0, x, height, z, quarter turns or look, time of its completion, time saved, slots,
    // products, hero, time of the lab's completion, mastery, merged].
    void add(int column, int row)
    {
        const Json& letter = plan_.at("letters").at(std::string(1, letterAt(column, row)));
        const Json& kind = kinds_.at(letter.at("unit"));
        for (int z = 0; z < kind.at("build_size_z").get<int>(); ++z)
            for (int x = 0; x < kind.at("build_size_x").get<int>(); ++x)
                covered_.emplace(column + x, row + z);
        const int x = plan_.at("firstColumn").get<int>() + column, z = plan_.at("firstRow").get<int>() + row;
        units_.push_back({units_.size() + 1, letter.at("unit"), 1, 0, x, 0, z, lookOf(kind, column, row), "", 0,
                          slotsOfNew(kind), products(letter), 0, "", 0, 0});
    }

    // A road shows which neighbours it joins, and a wall those that come after it.
    int lookOf(const Json& kind, int column, int row) const
    {
        constexpr int road = 8, wall = 21;
        const auto joins = [&, own = letterAt(column, row)](int x, int z) {
            return letterAt(column + x, row + z) == own;
        };
        const int type = kind.at("unit_type");
        if (type == wall)
            return 1 + joins(0, 1) + 2 * joins(1, 0);
        if (type != road)
            return 0;
        // Gives 0 for no neighbour, 1 for the next alone, 2 for both and 3 for the last alone, so
        // looks run from 1 to 16. A road that joins the row after it and the column before it gets
        // 1 + 4 * 1 + 3 = 8.
        const auto alongLine = [](bool next, bool last) { return next ? 1 + last : 3 * last; };
        return 1 + 4 * alongLine(joins(0, 1), joins(0, -1)) + alongLine(joins(1, 0), joins(-1, 0));
    }

    // A product is [material, time of its completion, time saved, amount, experience, slot, bonuses].
    Json products(const Json& letter) const
    {
        if (!letter.contains("crop"))
            return Json::array();
        const Json& crop = materials_.at(letter.at("crop"));
        // With 0.5 left and 120 seconds to grow, the crop is ripe 60 seconds after the founding;
        // without a share it is ripe at the founding.
        const double left = letter.value("left", 0.) * crop.at("farmProductTime").get<double>();
        return Json::array({{letter.at("crop"), toText(founded_ + Duration::ofSeconds(left)), 0,
                             crop.at("farmHarvestAmount"), crop.at("material_xp"), 1, 0, 0, 0}});
    }

    const Json& plan_;
    const std::map<int, Json> kinds_, materials_;
    const Instant founded_;
    std::set<std::pair<int, int>> covered_;
    Json units_ = Json::array();
};

} // namespace

Json drawnTown(const Folder& tables, const Json& plan, Instant founded)
{
    return TownPlan(tables, plan, founded).units();
}

Json firstTown(const Folder& tables, Instant founded)
{
    constexpr auto file = "server/first_town.json";
    return drawnTown(tables, parseJson(tables.read(file).value_or(""), file).value_or(Json()), founded);
}

} // namespace quillhaven
