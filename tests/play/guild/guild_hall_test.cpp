#include "engine/files.h"
#include "engine/layout.h"
#include "guild/guild_requests.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/small_guild_screens.h"
#include "guild/ui_panel_guild_main_script.h"
#include "tests/play/in_guild.h"
#include "town/views/unit_taps.h"

using namespace quillhaven;

namespace
{

using GuildHall = InGuild;

TEST_F(GuildHall, IsKnownFromTheTownOn)
{
    const s_UserGuildData& known = guild()->userGuildData;
    EXPECT_EQ(known.guildIndex, earlyBirds);
    EXPECT_EQ(known.guildName, "The Early Birds");
    EXPECT_EQ(known.guildMember, 13);
    EXPECT_EQ(known.userFloorData.size(), 4u);
    EXPECT_FALSE(known.IsLed());
    const s_UserGuildFloorData race = guild()->FloorOf(GuildFloor::Race);
    EXPECT_LE(readInstant(race.nowPlayStartTime), utcNow());
    EXPECT_FALSE(guild()->IsFloorSettling(race));

    DBSend_OutGuild();
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    enter();
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    EXPECT_EQ(guild()->userGuildOutData.guildOutCnt, 1);
}

TEST_F(GuildHall, OpensWithItsFloors)
{
    AnswerTap(town()->GetUnitOfType(FIELD_GUILD));
    player->waitToSee("The Early Birds");
    player->wait(2);
    show("guild_hall");
    for (const char* floor : {"Swap counter", "Marathon", "Wishing chapel", "Raid gate"})
        EXPECT_TRUE(player->sees(floor)) << floor;
}

TEST_F(GuildHall, ClosesBehindWhoeverBelongsToItNoLonger)
{
    AnswerTap(town()->GetUnitOfType(FIELD_GUILD));
    player->wait(2);
    tap("Swap counter");
    server.change(me, [](Account& account) { leaveGuild(account, Folder("content/tables")); });
    DBSend_GetUserGuildData(GuildDataFor::Town);
    player->wait(1);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
}

// Nothing leads to these yet.
TEST_F(GuildHall, HasDoorsThatAreStillShut)
{
    const auto front = UiManager::Instance()->GetUiRoot2D();
    bool isAnswered = false;
    const auto message = OpenScreen<UIPanelGuildEtcScript>();
    message->StartUIPanelGuildEtcScript("Tonight", "Soup");
    message->OkbtnClickCallBack = [&] { isAnswered = true; };
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Soup"));
    tap("okBtn");
    EXPECT_TRUE(isAnswered);
    OpenScreen<UIPanelGuildFloorScript>()->StartUIPanelGuildFloor(int(GuildFloor::Blessing));
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Wishing chapel"));
    closeAll();

    for (const std::string name : {"UIPanelGuildDealScript", "UIPanelGuildListScript"})
    {
        const auto screen = instantiate(*parseLayout("{\"" + name + R"(": {}, "Panel": {"depth": 3000}, "children": [
                {"name": "exitBtn", "template": "Prefabs/Q_UI_Prefabs/ButtonClose"}]})",
                                                     name),
                                        name, front);
        player->wait(0.2);
        tap("exitBtn");
        EXPECT_FALSE(screen->active()) << name;
    }

    const auto showAs = [&](const std::string& path, const std::string& was, const std::string& is) {
        std::string layout = Folder("content/layouts").read(path + ".json").value();
        layout.replace(layout.find(was), was.size(), is);
        return instantiate(*parseLayout(layout, path), path, front);
    };
    const auto members =
        showAs("Prefabs/UI_Panel_Prefabs/guild/UIPanelGuildMember", "GuildMemberVScroll", "GuildMemberScroll");
    members->getBelow<GuildMemberScroll>().at(0)->StartGuildMemberPanel();
    player->wait(1);
    EXPECT_TRUE(player->sees("Ambrose"));
    members->destroy();
    showAs("Prefabs/Q_UI_Prefabs/UI_Guild/CoworkSwimmingPrefab", "CoworkRaceItem", "CoworkRaceItemDev");
    player->wait(0.5);
    EXPECT_TRUE(player->sees("test"));
}

} // namespace
