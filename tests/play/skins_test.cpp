// The player dresses the town.
#include "buildings/castle_skins.h"
#include "buildings/town_skin_manager.h"
#include "buildings/ui_building.h"
#include "buildings/ui_castle_upgrade.h"
#include "quests/level_requests.h"
#include "tests/play/in_town.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

constexpr int cottage = 20, bakery = 13;
constexpr int snow = 1, roses = 3, festival = 4;

class Skins : public InTown
{
protected:
    Skins()
    {
        DBSend_Get_UserTestLevelUp(e_ServerPHPType::User, 8);
        player->wait(1);
        enter();
    }

    void openLooks(const char* group)
    {
        player->tap("MenuOpen/Build");
        player->wait(0.7);
        tap("Visitors and looks");
        tap("skinToggle");
        tap(group);
    }

    // The wealth, its happiness, and what the cottages wear.
    using State = std::array<int64_t, 4>;
    static State state()
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash(), user->GetHappyPoint(),
                town()->FieldUnitByIndex(cottage)->cur_skin_index};
    }

    void waitForChange()
    {
        player->wait(1);
        setUtcNow(utcNow() + 3s); // by which the gauge goes
        player->waitUntil([] { return !TownSkinManager::Instance()->isChangeCastleSkin; });
        player->wait(3);
    }
};

TEST_F(Skins, CottagesWearWhatIsBoughtUntilItIsTakenOff)
{
    const State bare = state();
    openLooks("Snow");
    tap("Cottage in the snow");
    tap("Buttons/ok");
    waitForChange();
    const State dressed{bare[0], bare[1] - 30, bare[2] + 3, snow};
    EXPECT_EQ(state(), dressed);
    enter();
    EXPECT_EQ(state(), dressed);

    openLooks("Snow");
    tap("Take off");
    waitForChange();
    const State undressed{bare[0], bare[1] - 30, bare[2], 0};
    EXPECT_EQ(state(), undressed);
    enter();
    EXPECT_EQ(state(), undressed);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Skins, TheCastleWearsALookForItsTime)
{
    const auto worn = [] {
        const auto skin = town()->GetUnitOfType(FIELD_CASTLE)->CastleSkinData;
        return skin ? skin->index : 0;
    };
    const auto openWardrobe = [&] {
        OpenScreen<UICastleUpgrade>(e_UiPanel_CastleUpgrade)
            ->StartUICastleUpgrade(town()->GetUnitOfType(FIELD_CASTLE), false, -1);
        player->wait(1);
        tap("castleSkinBtn");
        player->wait(1);
    };
    const int64_t cash = UserDataManager::Instance()->GetCash();
    openWardrobe();
    tap("To the shop");
    player->wait(1);
    tap("Winter castle");
    tap("okBtn");
    player->wait(1);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash - 80);
    tap("Put on");
    closeAll();
    waitForChange();
    EXPECT_EQ(worn(), 61);
    enter();
    EXPECT_EQ(worn(), 61);
    EXPECT_TRUE(town()->GetUnitOfType(FIELD_STORAGE)->CastleSkinData);

    openWardrobe();
    tap("Take off");
    waitForChange();
    enter();
    EXPECT_EQ(worn(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
