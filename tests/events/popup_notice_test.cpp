#include "events/gifts/popup_notice.h"

#include "data/game_data_manager.h"
#include "engine/json.h"
#include "shops/buy_history.h"
#include "shops/package_tables.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

TEST_F(PassingTime, NoticesComeAndGo)
{
    gAllPackageDataList.loadText(
        R"([{"index": 1, "package_type": 3, "Tap_Type": 1, "package_product": [], "buy_count": 1}])");
    const auto notice = [](int index, int asked, Instant start, Instant end, int package = 0, int minLevel = 1) {
        return Json{index, asked,         1,           0,       0, package, "", "", "", "", minLevel,
                    20,    toText(start), toText(end), package, 0};
    };
    const Json notices{notice(4, 0, in(-10), in(600), 1), notice(3, 0, in(5), in(600)), notice(2, 1, in(-10), in(12)),
                       notice(1, 1, in(-10), in(600)), notice(5, 0, in(-10), in(600), 0, 11)};
    ASSERT_TRUE(gPopupNoticeDataList.loadText(notices.dump()));
    const auto shown = [&] {
        std::vector<int> indices;
        for (const sNoticePopupData& one : My<PopupNotices>().gPopupNoticeShowDataList)
            indices.push_back(one.index);
        return indices;
    };

    user->UserLevel() = 10;
    My<PopupNotices>().gPopupNoticeDBIndexList = {2};
    CheckPopupNotice(false);
    EXPECT_EQ(shown(), (std::vector{2, 4}));
    pass(7);
    EXPECT_EQ(shown(), (std::vector{2, 3, 4}));
    My<BuyHistory>().cashStoreFirstIndexAllData[1] = {.itemBuyCount = 1};
    pass(7);
    EXPECT_EQ(shown(), std::vector{3});
    user->UserLevel() = 11;
    CheckPopupNotice(false);
    EXPECT_EQ(shown(), (std::vector{3, 5}));
}

} // namespace
