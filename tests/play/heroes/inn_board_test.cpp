// The inn from within: heroes who look for work.
#include "devtools/developer_page.h"
#include "heroes/inn/inn_hiring.h"
#include "heroes/user_heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class InnBoard : public InTown
{
};

TEST_F(InnBoard, OffersHeroesAndOthersForCash)
{
    InnVisitors& board = My<InnVisitors>();
    changeAccount([](Account& account) { account.gold = account.cash = 100'000; });
    enter();
    const auto user = UserDataManager::Instance();
    UnopenedScreens::find<&DeveloperTool::name>("The old inn")->open();
    player->wait(1);
    show("inn");
    const std::vector<int> first = board.userInnCharData.hero_index;
    ASSERT_EQ(first.size(), 3u);
    tap("renewBtn");
    EXPECT_EQ(user->GetCash(), 99'990);
    for (const int kind : board.userInnCharData.hero_index)
        EXPECT_EQ(std::ranges::count(first, kind), 0);

    const size_t before = My<HeroList>().userHeroAllData.size();
    tap("heroBuyButton");
    tap("OK");
    player->wait(2);
    EXPECT_EQ(My<HeroList>().userHeroAllData.size(), before + 1);
    EXPECT_EQ(board.userInnCharData.hero_buy_state.front(), 1);
}

} // namespace
