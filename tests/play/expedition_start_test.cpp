// Heroes are chosen for a stage and set out. PICTURES=/tmp ./test ExpeditionStart keeps pictures of it.
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/ui_panel_dungeon_start_script.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "server/heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class ExpeditionStart : public InTown
{
protected:
    static constexpr int board = 1, slot = 0;

    ExpeditionStart()
    {
        const int64_t me = UserDataManager::Instance()->UserGuid();
        player.reset();
        server.change(me, [](Account& account) {
            account.level = 12;
            auto& heroes = account.part<Heroes>();
            heroes = {};
            for (const int kind : {1, 2, 2, 1, 3, 1, 2})
                heroes.add(kind, 1, true);
        });
        enter();
        const auto dungeons = DungeonManager::Instance();
        dungeons->AddUserDungeonBoardData({.boardIndex = board});
        dungeons->AddUserDungeonStageData(
            board, {.slotIndex = slot,
                    .stageIndex = 103,
                    .stagePlayTime = 900,
                    .rewardItemList = {{.reward_kind = e_RewardType::Exp, .reward_amount = 20},
                                       {.reward_kind = e_RewardType::Mater, .reward_value = 31, .reward_amount = 2},
                                       {.reward_kind = e_RewardType::Mater, .reward_value = 301, .reward_amount = 1}}});
        UserDataManager::Instance()->SetServerHealthGageDefult(20, 20, 0);
        dungeons->DungeonStartUIStart(board, slot, 0);
        player->wait(1);
    }

    void show(const std::string& name)
    {
        if (const char* folder = std::getenv("PICTURES"))
            player->game.picture()->savePng(std::string(folder) + "/expedition-" + name + ".png");
    }

    static int stamina() { return UserDataManager::Instance()->GetUserHealthGage()[0]; }
};

TEST_F(ExpeditionStart, Look)
{
    show("1-empty");
    server.faults.play({.members = {{"data", {board, slot, "991231000000", 1, 0, 0, 0}}}}, "enterstage");
    tap("Choose for me");
    player->wait(2);
    show("2-chosen");
    player->tap("intoBtn");
    player->wait(0.5);
    show("3-spent");
    for (int i = 0; i < 16; ++i)
    {
        player->wait(0.4);
        show("4-run-" + std::to_string(10 + i));
    }
    for (const auto& text : takeReports())
        std::cout << text << '\n';
}

} // namespace
