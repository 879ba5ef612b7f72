// Lists that fill themselves, with rows as another hand adds them.
#include <algorithm>

#include "server/ad_gifts.h"
#include "server/coupons.h"
#include "server/rewards.h"
#include "server/sign_in.h"
#include "server/statuses.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

struct Wheel
{
    static constexpr auto part = "testWheel";
    int64_t stars = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Wheel, stars)
};

constexpr auto star = e_RewardType(990);
constexpr auto wheelVideo = e_AdRewardType(990);
constexpr int notRead = 10;

void addStars(Account& player, int, int64_t amount)
{
    player.part<Wheel>().stars += amount;
}

Reply payStars(const Request& request)
{
    const int64_t amount = request.data[2].AsInt();
    credit(request.player, star, 0, amount);
    return amount > 0 ? Reply{} : refused();
}

Reply tellStars(const Request& request)
{
    return {.data = Json::array({request.player.part<Wheel>().stars})};
}

Json starsAtSignIn(Account& player, const Folder&)
{
    return player.part<Wheel>().stars;
}

const Credits wheelCredits{{star, addStars}};
const AdGifts wheelGifts{{wheelVideo, payStars}};
const Statuses wheelStatuses{{StatusKind::Unused, tellStars}};
const ToldAtSignIn wheelTold{{notRead, starsAtSignIn}};

using ListsTest = ServerTest;

TEST_F(ListsTest, AFeatureIsHeardWithoutBeingNamed)
{
    const std::string player = beNew();
    EXPECT_EQ(signIn(player).at(notRead), 0);
    ask("adreward", {"7", "990", "3"});
    EXPECT_EQ(reply.at("retcd"), Reply::Good);
    EXPECT_EQ(signIn(player).at(notRead), 3);
    EXPECT_EQ(ask("checkstatus", {"7", "8"}), Json({{8, {3}}}));
    const Json all = ask("checkstatus", {"7", "0", ""});
    EXPECT_EQ(std::ranges::count(all, Json({8, {3}})), 1);

    for (const char* video : {"990", "991"})
    {
        ask("adreward", {"7", video, "0"});
        EXPECT_EQ(reply.at("retcd"), Reply::Refused) << video;
    }
}

TEST_F(ListsTest, NoTwoFeaturesClaimTheSamePlace)
{
    std::set<decltype(SignInValue::place)> places;
    for (const SignInValue& told : ToldAtSignIn::all())
        EXPECT_TRUE(places.insert(told.place).second) << testing::PrintToString(told.place);
    std::set<StatusKind> kinds;
    for (const Status& status : Statuses::all())
        EXPECT_TRUE(kinds.insert(status.kind).second) << int(status.kind);
}

TEST(Coupons, BringGoodsToWhomTheyAreFor)
{
    constexpr int resident = 0, dragon = 47, whale = 77, elephant = 302;
    const struct
    {
        int coupon, board;
        bool isTaken;
    } cases[] = {
        {Coupons::ForGoods, dragon, true},       {Coupons::ForGoods, resident, true},
        {Coupons::ForElephants, elephant, true}, {Coupons::ForElephants, whale, false},
        {Coupons::ForWhale, whale, true},        {Coupons::ForWhale, dragon, false},
        {Coupons::ForResidents, resident, true}, {Coupons::ForResidents, elephant, false},
        {Coupons::ForAnyWork, resident, false},
    };
    for (const auto& [coupon, board, isTaken] : cases)
    {
        Coupons coupons{.held = {{coupon, 1}}};
        EXPECT_EQ(coupons.takeForGoods(coupon, board), isTaken) << coupon << " at " << board;
        EXPECT_FALSE(coupons.takeForGoods(coupon, board)) << "there was but one";
    }
}

} // namespace
