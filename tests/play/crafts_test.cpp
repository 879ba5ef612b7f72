// Mills and bakeries: a hero runs them, one product follows the other, and nothing is paid or taken twice.
#include <cstdlib>

#include "heroes/user_heroes.h"
#include "production/material_stock.h"
#include "production/third/craft_recipe_row.h"
#include "production/third/craft_slot_box.h"
#include "production/third/ui_panel_third_production.h"
#include "server/heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;
using enum e_CraftSlot;

constexpr int wheat = 1, flour = 201, wheatForFlour = 2;

class Crafts : public InTown
{
protected:
    static constexpr int millKind = 12, millerKind = 3;

    Crafts()
    {
        furnish();
        enter();
    }

    // A player with a mill, and with a miller
    void furnish()
    {
        const int64_t me = UserDataManager::Instance()->UserGuid();
        player.reset();
        server.change(me, [](Account& account) {
            const int64_t guid = account.town.nextGuid++;
            account.town.units[guid] = {.guid = guid, .kind = millKind, .x = 20, .z = 45, .slots = 2};
            account.part<Heroes>().add(millerKind, 3);
            account.materials[wheat] = 30;
            account.level = 5;
        });
    }

    void enter()
    {
        InTown::enter();
        mill = town()->FieldUnitByIndex(millKind);
        openMill();
    }

    void openMill()
    {
        FieldInputManager::Instance()->OpenProducer(mill);
        player->wait(0.5);
    }

    // CRAFTS=/tmp ./test Crafts keeps pictures there.
    void show(const std::string& name)
    {
        if (const char* folder = std::getenv("CRAFTS"))
            player->game.picture()->savePng(folder + ("/" + name + ".png"));
    }

    static Ref<Object> screen() { return UiManager::Instance()->GetUiPanelArr(e_UiPanel_ThirdProduction); }
    static vec2 placeOf(const Object& shown)
    {
        return cameraOfLayer(shown.layer)->worldToScreen(shown.worldPosition());
    }
    static vec2 placeOf(int slot)
    {
        const auto boxes = screen()->getBelow<CraftSlotBox>(true);
        return placeOf(*boxes[size_t(slot)]->itemTexture);
    }

    void employ()
    {
        tap("heroBtn");
        tap("★★★");
        tap("UIPanelPopupV3HeroSelect/body/okBtn");
    }

    void brew(int recipe, int slot)
    {
        const vec2 row = placeOf(screen()->getBelow<CraftRecipeRow>()[size_t(recipe)]->tkDreg->object());
        sweep(*player, {row, (row + placeOf(slot)) / 2.f, placeOf(slot), placeOf(slot)});
    }

    void touch(int slot) { sweep(*player, {placeOf(slot)}); }

    void buySlot()
    {
        tap("slotAdd/completeButton");
        tap("slotAdd/completeButton");
    }

    std::vector<e_CraftSlot> slots() const
    {
        std::vector<e_CraftSlot> states;
        for (int slot = 0; slot < craftSlots; ++slot)
            states.push_back(CraftSlotOf(*mill, slot));
        return states;
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
    static int held(int material) { return MaterialInvenCountByIndex(material); }

    FieldUnitPtr mill;
};

TEST_F(Crafts, FollowOneAnotherUnderAMillerWhoStays)
{
    const int grain = held(wheat);
    employ();
    show("miller");
    brew(0, 0);
    show("first");
    brew(0, 1);
    EXPECT_EQ(slots(), (std::vector{Working, Waiting, Locked, Locked, Locked}));
    EXPECT_EQ(held(wheat), grain - 2 * wheatForFlour);
    show("queue");

    const int64_t before = cash();
    touch(0);
    show("offer");
    tap("cashCheckBtn");
    tap("cashCompleteBtn");
    player->wait(2);
    show("finished");
    EXPECT_LT(cash(), before);
    EXPECT_EQ(held(flour), 1);
    EXPECT_EQ(slots(), (std::vector{Empty, Working, Locked, Locked, Locked}));

    brew(0, 0);
    setUtcNow(utcNow() + 700s);
    player->wait(2);
    show("done");
    EXPECT_EQ(slots(), (std::vector{Finished, Finished, Locked, Locked, Locked}));
    sweep(*player, {placeOf(0), placeOf(1)});
    EXPECT_EQ(held(flour), 3);
    EXPECT_EQ(slots(), (std::vector{Empty, Empty, Locked, Locked, Locked}));

    buySlot();
    show("bought");
    EXPECT_EQ(slots(), (std::vector{Empty, Empty, Empty, Locked, Locked}));
    brew(0, 2);
    const int64_t left = cash();
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    show("restarted");
    EXPECT_EQ(GetUserHeroDataByUserIndex(mill->cur_hero_user_index).heroIndex, millerKind);
    EXPECT_EQ(slots(), (std::vector{Working, Empty, Empty, Locked, Locked}));
    EXPECT_EQ(held(flour), 3);
    EXPECT_EQ(held(wheat), grain - 4 * wheatForFlour);
    EXPECT_EQ(cash(), left);
    touch(0);
    tap("cashCheckBtn");
    tap("cashCompleteBtn");
    player->wait(1);
    EXPECT_EQ(held(flour), 4);
}

} // namespace
