// A day and a night in the town, played without a break: nothing piles up, and game and server agree at the end.
#include <malloc.h>

#include "engine/ui/above.h"
#include "engine/ui/button.h"
#include "production/ui_product_drag.h"
#include "tests/play/in_guild.h"
#include "tests/play/visits.h"
#include "ui/ui_main.h"

using namespace quillhaven;

namespace
{

class LongDay : public InGuild
{
protected:
    // What is there, and what a frame has to do: components that count, and sequences.
    struct Weight
    {
        size_t bytes = mallinfo2().uordblks, objects = 0, atWork = sequences().count();
    };

    static Weight weigh()
    {
        Weight weight;
        const auto add = [&weight](const Object& node, const auto& again) -> void {
            ++weight.objects;
            weight.atWork += size_t(std::ranges::count_if(node.components(), &Component::counts));
            for (const auto& child : node.children())
                again(*child, again);
        };
        for (const auto& root : world().roots())
            add(*root, add);
        return weight;
    }

    void harvestAndSow()
    {
        const FieldUnitPtr field = town()->GetProductUnitListByIndex(39).front();
        const auto place = [&] {
            return mainCamera()->worldToScreen(field->cur_Prefab->child(size_t(0))->worldPosition());
        };
        lookAt({field->pos_x, field->pos_z});
        player->wait(0.5);
        sweep(*player, {place()});
        player->wait(1);
        sweep(*player, {place(), place() + vec2(1, 0)});
        player->wait(1);
        sweep(*player, {place()});
        player->wait(1);
        sweep(*player,
              {pixelOf(*UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0))), place()});
        player->wait(1);
        closeAll();
    }

    void openAllDoors()
    {
        std::vector<Ref<Button>> doors;
        for (const auto& button : UiManager::Instance()->GetUiMain()->getBelow<Button>())
            if (button->counts() && button->enabled() && shownAlpha(button->object()) > 0.9f)
                doors.push_back(button);
        for (const auto& door : doors)
            if (door && door->counts())
            {
                player->tap(door->object());
                player->wait(1);
                listen();
                closeAll();
                player->wait(0.5);
            }
    }

    void touchAllHouses()
    {
        std::set<int> kinds;
        const std::vector units(town()->_fieldUnitList.begin(), town()->_fieldUnitList.end());
        for (const FieldUnitPtr& unit : units)
            if (kinds.insert(unit->unit_index).second)
            {
                FieldInputManager::Instance()->OpenUnit(unit);
                player->wait(0.5);
                closeAll();
            }
    }

    void enterGuild()
    {
        for (const char* floor : {"Swap counter", "Marathon", "Wishing chapel", "Raid gate"})
        {
            guild()->OpenGuildMainUI();
            player->wait(1);
            tap(floor);
            player->wait(1);
            closeAll();
        }
    }

    void playHour(int hour) // of a round
    {
        harvestAndSow();
        if (hour == 0)
            openAllDoors();
        if (hour == 1)
            touchAllHouses();
        if (hour == 2)
        {
            visitTown(*player, quilla);
            comeHome(*player);
        }
        if (hour == 3)
            enterGuild();
        closeAll();
        pass(1h);
    }
};

// The first round brings everything there is.
TEST_F(LongDay, LeavesNothingBehind)
{
    constexpr int hours = 24, round = 4;
    Weight first;
    for (int hour = 0; hour < hours; ++hour)
    {
        SCOPED_TRACE("hour " + std::to_string(hour));
        playHour(hour % round);
        if (hour + 1 == 2 * round)
            first = weigh();
    }
    const Weight last = weigh();
    EXPECT_LE(last.bytes, first.bytes + first.bytes / 20); // 0 where another allocator is at work
    EXPECT_LT(last.objects, first.objects + first.objects / 20);
    EXPECT_LT(last.atWork, first.atWork + first.atWork / 20);
    expectAgreement();
}

} // namespace
