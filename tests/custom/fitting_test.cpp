// What the player has on before the mirror, and what the server is asked for then.
#include "custom/closet/fitting.h"

#include "custom/custom_tables.h"
#include "custom/hv_char_customize_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

constexpr int mansHead = 131, mansBody = 132, womansHead = 133, womansBody = 134, sunny = 7, dark = 10;
constexpr int beeHat = 11, shiningCoat = 13, cap = 18, scarf = 19, dungarees = 21, beekeepersHat = 1011;

// The server's numbers of what the player has, by its kind.
const std::map<int, int> owned{{16, 1},     {mansHead, 2}, {mansBody, 3}, {sunny, 4},      {dark, 5},
                               {beeHat, 6}, {cap, 7},      {17, 8},       {womansHead, 9}, {womansBody, 10}};

class FittingTest : public InTown
{
protected:
    FittingTest()
    {
        std::vector<s_CharCustomData> all;
        s_UserCharCustomData worn{PlayerCharacter, 1, {}};
        for (const auto& [kind, key] : owned)
        {
            s_CharCustomData costume = customAllData.find(kind);
            costume.customServerKey = key;
            costume.customUse = key <= 4;
            all.push_back(costume);
            if (costume.customUse == 1)
                worn.userCustomDataIndexList.push_back(costume);
        }
        const auto wardrobe = HVCharCustomizeManager::Instance();
        wardrobe->defaultFemale = {womansHead, womansBody, sunny};
        fitting.Begin(all, worn);
        fitting.GoTo(Fitting::Closet);
    }

    s_CharCustomData mine(int kind) const
    {
        const auto& all = fitting.userCustomInvenList;
        return *std::ranges::find(all, kind, &s_CharCustomData::customIndex);
    }

    std::vector<int> shown() const
    {
        std::vector<int> kinds;
        for (const int type : {HeadCostume, BodyCostume, SkinCostume})
            kinds.push_back(fitting.TriedOn(type).customIndex);
        return kinds;
    }

    Fitting fitting;
};

using Kinds = std::vector<int>;

TEST_F(FittingTest, FollowsWhatThePlayerDoes)
{
    struct Case
    {
        const char* what;
        std::function<void()> act;
        Kinds shown;
        bool hasChanges;
    };
    const s_PackageData knight{.index = 1, .packageProduct = {{.reward_value = beeHat}, {.reward_value = 13}}};
    const Case cases[] = {
        {"a cap", [&] { EXPECT_TRUE(fitting.Choose(mine(cap))); }, {cap, mansBody, sunny}, true},
        {"the same cap", [&] { EXPECT_FALSE(fitting.Choose(mine(cap))); }, {cap, mansBody, sunny}, true},
        {"another hat", [&] { fitting.Choose(mine(beeHat)); }, {beeHat, mansBody, sunny}, true},
        {"what is worn", [&] { fitting.Choose(mine(mansHead)); }, {mansHead, mansBody, sunny}, false},
        {"a skin", [&] { fitting.Choose(mine(dark)); }, {mansHead, mansBody, dark}, true},
        {"a woman", [&] { fitting.ShowGender(2); }, {womansHead, womansBody, dark}, true},
        {"a man again", [&] { fitting.ShowGender(1); }, {mansHead, mansBody, dark}, true},
        {"the shop", [&] { fitting.GoTo(Fitting::Shop); }, {mansHead, mansBody, dark}, false},
        {"what is worn, in the shop",
         [&] { fitting.Choose(customAllData.find(mansHead)); },
         {mansHead, mansBody, dark},
         true},
        {"not that", [&] { fitting.TakeOff(HeadCostume); }, {mansHead, mansBody, dark}, false},
        {"a coat there", [&] { fitting.Choose(customAllData.find(shiningCoat)); }, {mansHead, 13, dark}, true},
        {"off with it", [&] { fitting.TakeOff(BodyCostume); }, {mansHead, mansBody, dark}, false},
        {"a package", [&] { fitting.ChoosePackage(knight); }, {beeHat, 13, dark}, true},
        {"a woman there", [&] { fitting.ShowGender(2); }, {scarf, dungarees, dark}, true},
        {"and what nobody can take off", [&] { fitting.TakeOff(HeadCostume); }, {scarf, dungarees, dark}, true},
    };
    for (const Case& each : cases)
    {
        each.act();
        EXPECT_EQ(shown(), each.shown) << each.what;
        EXPECT_EQ(fitting.HasChanges(), each.hasChanges) << each.what;
    }
}

TEST_F(FittingTest, AsksTheServerForIt)
{
    fitting.Choose(mine(cap));
    EXPECT_EQ(fitting.ToWear(), (Kinds{7, 3, 4, 1}));
    fitting.ShowGender(2);
    EXPECT_EQ(fitting.ToWear(), (Kinds{9, 10, 4, 8}));

    fitting.ShowGender(1);
    fitting.Choose(mine(dark));
    fitting.GoTo(Fitting::Shop);
    fitting.Choose(customAllData.find(beeHat));
    const Fitting::Order hat = fitting.ToBuy();
    EXPECT_EQ(hat.worn, (Kinds{2, 3, 4}));
    EXPECT_EQ(hat.bought, (Kinds{beeHat, 0, dark}));
    EXPECT_EQ(std::pair(hat.sex, hat.points), std::pair(0, 5));
    EXPECT_EQ(fitting.Basket().size(), 1u); // skins cost nothing

    fitting.ShowGender(2);
    const Fitting::Order woman = fitting.ToBuy();
    EXPECT_EQ(woman.bought, (Kinds{scarf, dungarees, dark}));
    EXPECT_EQ(woman.sex, 2);
    EXPECT_EQ(fitting.ToBecome(2).bought, (Kinds{womansHead, womansBody, sunny})) << "all that they begin with";
}

TEST_F(FittingTest, KnowsWhatTheyWouldHaveTwice)
{
    const auto outfit = [](int head, int body) {
        return s_PackageData{.index = 1, .packageProduct = {{.reward_value = head}, {.reward_value = body}}};
    };
    fitting.GoTo(Fitting::Shop);
    fitting.Choose(customAllData.find(cap));
    EXPECT_TRUE(fitting.HasSomeOfBasket());
    fitting.Choose(customAllData.find(beekeepersHat));
    EXPECT_FALSE(fitting.HasSomeOfBasket());
    fitting.ChoosePackage(outfit(beeHat, shiningCoat));
    EXPECT_TRUE(fitting.HasSomeOfBasket()) << "the hat";
    fitting.ChoosePackage(outfit(beekeepersHat, shiningCoat));
    EXPECT_FALSE(fitting.HasSomeOfBasket());
}

TEST_F(FittingTest, SellsWhatNobodyWears)
{
    fitting.Choose(mine(cap));
    fitting.sellMode = true;
    EXPECT_EQ(fitting.Offered().size(), 2u); // neither what is worn nor what can't be sold
    for (int key = 100; key < 104; ++key)
        EXPECT_TRUE(fitting.MarkToSell({.customServerKey = key}));
    EXPECT_FALSE(fitting.MarkToSell(mine(cap)));
    EXPECT_TRUE(fitting.MarkToSell({.customServerKey = 101})); // no more
    EXPECT_TRUE(fitting.MarkToSell(mine(cap)));
    EXPECT_TRUE(fitting.IsMarked(mine(cap)));
    EXPECT_EQ(fitting.Sell(), (Kinds{100, 102, 103, 7}));
    EXPECT_EQ(shown(), (Kinds{mansHead, mansBody, sunny}));
    EXPECT_FALSE(fitting.HasChanges());
}

} // namespace
