// Small tables that serve many features.
#include <gtest/gtest.h>

#include "data/shared_tables.h"

#include "core/game_util_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/picture_maker.h"
#include "engine/ui/label.h"
#include "tests/play/player.h"
#include "town/people/figures.h"
#include "ui/loading_images.h"
#include "ui/typed_text.h"
#include "ui/word_filter_tables.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class SharedTables : public testing::Test
{
protected:
    // The player is a member and so exists before this body runs. Each test gets a new fixture and
    // with it a new player.
    SharedTables() { pictureMaker = drawFigure; } // people stand in some pictures

    Player player{{}};
};

TEST_F(SharedTables, LoadingPicturesSuitTheOccasionAndChange)
{
    Label& tip = world().create("Tip").add<Label>();
    // The texture doesn't tell which picture it is, so the name is read from lastImgName, which
    // the call has just set or kept.
    const auto shown = [&](int type, bool another) {
        EXPECT_TRUE(GetLoadingImgTexture2D(type, another, tip));
        return GameDataManager::Instance()->lastImgName + ": " + tip.text;
    };
    UserDataManager::Instance()->UserLevel() = 5;
    // The cells after a picture's name are its occasion, the lowest and highest level, and its
    // tip. At level 5 harbour (from 6) and heroes (up to 4) drop out, which leaves one picture for
    // each occasion.
    loadingImgData.loadText(R"([10, "town", "Welcome", [["fields", 1, 1, 10, "Sow"], ["bakery", 2, 1, 10, "Bake"],
        ["harbour", 1, 6, 10, "Sail"], ["heroes", 2, 1, 4, "Rest"]]])");
    EXPECT_EQ(shown(1, false), "fields: Sow");
    EXPECT_EQ(shown(2, false), "fields: Sow") << "the last one stays until it is to change";
    EXPECT_EQ(shown(2, true), "bakery: Bake");
    // bakery is the one picture that suits occasion 2, and it was shown last, so the table's
    // default steps in.
    EXPECT_EQ(shown(2, true), "town: Welcome") << "never the same again";
    EXPECT_EQ(GameDataManager::Instance()->loadingImgType, 2);

    loadingImgData.loadText(R"([10, "town", "Welcome", []])");
    // With no pictures in the list the name passed in is used, but the tip is still the table's
    // "Welcome" and not "Ours".
    GetLoadingImgTexture2D(1, true, tip, "fields", "Ours");
    EXPECT_EQ(GameDataManager::Instance()->lastImgName + tip.text, "fieldsWelcome");
}

TEST_F(SharedTables, EveryLoadingPictureIsThere)
{
    Label& tip = world().create("Tip").add<Label>();
    for (const s_SubLoadingImgData& image : std::vector(loadingImgData.first().imgList))
    {
        // Passing false keeps the last picture, so setting its name first loads exactly this one
        // and leaves nothing to chance.
        GameDataManager::Instance()->lastImgName = image.imgName;
        EXPECT_TRUE(GetLoadingImgTexture2D(1, false, tip)) << image.imgName;
    }
}

TEST_F(SharedTables, ForbiddenWordsAreFoundInAnyLetters)
{
    chatForbiddenWords.loadText(R"([["RatBag"]])");
    // Each of the six letters becomes a star, and the sign after the word stays.
    EXPECT_EQ(WordFilteringChat("You ratBAG!"), "You ******!");
    namingForbiddenWords.clear();
    Thread_GetWordFilterTableForNickName();
    // The flag is still down right after the call, because the words are loaded in the background.
    // Names can be judged only once it is set.
    EXPECT_FALSE(StateManager::Instance()->isLoadNickNameWord);
    player.waitUntil([] { return StateManager::Instance()->isLoadNickNameWord; });
    // False means refused. The forbidden word is found inside a longer name.
    EXPECT_FALSE(WordFilteringNickName("TheAdmin"));
    EXPECT_TRUE(WordFilteringNickName("Hazel"));
    Thread_GetWordFilterTableForChat();
    player.waitUntil([] { return GameUtilManager::Instance()->IsLoadedChatFilter; });
}

TEST_F(SharedTables, OneRowOfAKindCounts)
{
    // Both rows have the same type and type2, so the later one replaces the earlier, in the
    // message as well as in the option's text for group 4.
    localPushTableData.loadText(R"({"localpush": [
        {"type": 8, "type2": 4, "push_conv": "Built", "value": 1.5, "option_text": "Houses", "group": 4},
        {"type": 8, "type2": 4, "push_conv": "Done", "value": 2, "option_text": "Buildings", "group": 4}]})");
    EXPECT_EQ(localPushTableData.find(BUILDING).pushMsg, "Done");
    EXPECT_EQ(LocalPushOptionTextTable(), (std::map<int, std::string>{{4, "Buildings"}}));

    auto& coupons = UserDataManager::Instance()->couponItemDic;
    GetCouponData();
    EXPECT_EQ(coupons.size(), 9);
    EXPECT_EQ(coupons[eCouponItem::BUILD_TIME].couponName, "Builder's hourglass");
    // The table describes the coupons but doesn't say how many the player owns, so the amount
    // stays 0.
    EXPECT_EQ(coupons[eCouponItem::BUILD_TIME].couponAmount, 0);
}

TEST_F(SharedTables, ReviewsAreWrittenWhereTheGameCameFrom)
{
    reviewLinkDataDicInType.loadText(R"([[1, [[1, "https://one"], [2, "https://two"]]], [2, [[1, "https://one"]]]])");
    // The link listed under 2 is the one that fits here. The second entry has a link under 1 alone
    // and the third doesn't exist, and both give no link, not a wrong one.
    EXPECT_EQ(GetReviewLink(1), "https://two");
    EXPECT_EQ(GetReviewLink(2), std::nullopt);
    EXPECT_EQ(GetReviewLink(3), std::nullopt);
}

TEST_F(SharedTables, TheFirstEmoticonsStandApart)
{
    // The first four are kept out of chatEmoticonList, whose own first row is the one that follows
    // them.
    EXPECT_EQ(chatEmoticonMainList.size(), 4);
    EXPECT_EQ(chatEmoticonList.rows().front()->chatEmoticonName, "coin");
}

} // namespace
