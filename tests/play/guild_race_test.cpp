#include "engine/layout.h"
#include "engine/ui/panel.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/race/guild_cowork_award.h"
#include "guild/raid/race/guild_cowork_item_base.h"
#include "tests/play/in_guild.h"

using namespace quillhaven;

namespace
{

using GuildRaceView = InGuild;

TEST_F(GuildRaceView, Looks)
{
    const auto view = addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/Q_UI_Prefabs/GrowingWindow");
    view->get<Panel>()->depth = 5000;
    view->child("body")->get<Panel>()->depth = 5001;
    for (auto& c : view->child("body")->children())
    {
        c->get<Sprite>()->width = 1880;
        c->get<Sprite>()->height = 860;
    }
    for (int kind = 1; kind <= 3; ++kind)
    {
        const auto race = addChild(view->child("body"), "Prefabs/UI_Panel_Prefabs/Guild_Race_" + std::to_string(kind));
        guild()->coworkMissionRankList.clear();
        const std::vector<std::vector<int>> costumes{
            {1021, 1022, 8}, {1131, 1132, 7}, {1011, 1012, 9}, {}, {}, {}, {}, {}};
        const char* names[] = {"The Early Birds", "Mud and Merriment", "Lanterns of the Quay", "Ink and Anvil",
                               "Fullhouse",       "The Old Oaks",      "Buttons and Bees",     "The Wobbly Wheel"};
        for (int i = 0; i < 8; ++i)
            guild()->coworkMissionRankList.push_back({.gm_GuildIndex = i + 1,
                                                      .gm_GuildName = names[i],
                                                      .gm_GuildMark = i % 7 + 1,
                                                      .gm_UserCostumList = costumes[size_t(i)],
                                                      .gm_GuildPoint = i == 7 ? 0 : 900 - i * 100,
                                                      .gm_ListOrder = i + 1,
                                                      .gm_ServerRank = i + 1});
        race->get<GuildCoworkItemBase>()->CheckItemSet();
        player->wait(0.5);
        show("race_" + std::to_string(kind) + "a");
        player->wait(10);
        show("race_" + std::to_string(kind) + "b");
        race->destroy();
    }
    const auto podium = addChild(view->child("body"), "Prefabs/Q_UI_Prefabs/UI_Guild/RacePodium");
    podium->get<GuildCoworkAward>()->SetCoworkAwardRank();
    player->wait(2);
    show("race_podium");
}

} // namespace
