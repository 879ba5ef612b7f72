// The neighbours at home.
#include "server/neighbours.h"

#include <cstdlib>
#include <set>

#include "social/friends/profile_pictures.h"
#include "tests/play/visits.h"
#include "town/people/figures.h"
#include "town/units/field_unit_manager.h"

namespace
{

using namespace quillhaven;

// PICTURES=/tmp ./test Neighbours keeps there how they live.
void showTown(Player& player, const std::string& owner)
{
    if (const char* folder = std::getenv("PICTURES"))
        player.game.picture()->savePng(folder + ("/" + owner + ".png"));
}

TEST_F(Road, LeadsToEveryNeighbour)
{
    const Folder tables("content/tables");
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    std::set<std::multiset<std::array<int, 3>>> towns;
    for (const Neighbour& host : neighbours(tables))
    {
        SCOPED_TRACE(host.name.eng);
        visitTown(*player, host.guid);
        showTown(*player, host.name.eng);
        std::multiset<std::array<int, 3>> stands;
        for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
            stands.insert({unit->unit_index, unit->pos_x, unit->pos_z});
        EXPECT_TRUE(towns.insert(stands).second) << "looks like another town";
        EXPECT_TRUE(drawFigure("UI/IconCharTb_Texture", GetProfileInfo(int(host.guid)).icon_name)) << "has no face";
        EXPECT_EQ(takeReports(), std::vector<std::string>{});
    }
}

} // namespace
