// How players look, and what their clothes earn.
#include "custom/hv_char_customize_manager.h"

#include "custom/custom_tables.h"
#include "engine/animation/animator.h"
#include "engine/layers.h"
#include "server/wardrobe.h"
#include "tests/play/in_town.h"
#include "town/people/citizen_controller.h"
#include "town/people/figures.h"
#include "town/scenes/input_tables.h"

namespace
{

using namespace quillhaven;

// The last three are kinds of clothing: strawHat and vest are looked up in customAllData, and
// strawHat and knightsCoat are added to a Wardrobe. twin goes where a character index is expected.
constexpr int twin = 1113, strawHat = 11, knightsCoat = 13, vest = 20;

class Dressed : public InTown
{
protected:
    static Ref<HVCharCustomizeManager> wardrobe() { return HVCharCustomizeManager::Instance(); }

    // The figure must have a child "Head" with a FigurePart, since neither look-up is checked. The
    // picture's text names the head and, after the plus sign, its colour.
    static std::string headOf(const Object& figure) { return figure.child("Head")->get<FigurePart>()->picture; }
};

TEST_F(Dressed, TheirFiguresFollowTheirClothes)
{
    // Each call builds a new figure, so it shows the clothes known at that moment and not how an
    // older figure was updated.
    const auto copy = [](int who) { return instantiate(wardrobe()->GetCopyCustomChar(who), nullptr); };
    EXPECT_EQ(headOf(*copy(PlayerCharacter)), "head_lad+f6c28c head");
    // Asking uses up the answer: the first call tells of a change, the second finds nothing new.
    // After SetUserCharCustomData below it is true once more.
    EXPECT_TRUE(wardrobe()->FieldCharPartsChange(twin));
    EXPECT_FALSE(wardrobe()->FieldCharPartsChange(twin));

    // This is a copy, so the manager's own data stays as it is until the list is handed back
    // through SetUserCharCustomData.
    s_UserCharCustomData other = wardrobe()->userCharCustomData;
    other.userCustomDataIndexList = {customAllData.find(strawHat), customAllData.find(vest), customAllData.find(9)};
    wardrobe()->SetUserCharCustomData(other);
    // The hat by itself leaves the colour at f6c28c, as the next test shows, so c48e64 comes with
    // one of the other two pieces.
    EXPECT_EQ(headOf(*copy(PlayerCharacter)), "head_straw_hat+c48e64 head");
    EXPECT_EQ(headOf(*copy(twin)), "head_straw_hat+c48e64 head");
    EXPECT_TRUE(wardrobe()->FieldCharPartsChange(twin));

    EXPECT_FALSE(wardrobe()->CharCustomCheck(OtherPlayerCharacter));
    wardrobe()->SetFriendCustomData({OtherPlayerCharacter, 1, other.userCustomDataIndexList});
    // The check succeeds as soon as the data is set, while the texture is still null. It is there
    // after the wait, so code that needs it must allow for a few frames without it.
    EXPECT_TRUE(wardrobe()->friendTexture == nullptr && wardrobe()->CharCustomCheck(OtherPlayerCharacter));
    player->wait(0.1);
    EXPECT_TRUE(wardrobe()->friendTexture);
    wardrobe()->SetFriendCustomData({OtherPlayerCharacter, 0, {}}); // the next one has none
    EXPECT_FALSE(wardrobe()->CharCustomCheck(OtherPlayerCharacter));
}

TEST_F(Dressed, AFigureInAScreenTriesThingsOnAndHoldsThem)
{
    Object& frame = world().create("Frame", UiManager::Instance()->GetUiRoot2D());
    frame.layer = uiLayer;
    const auto figure = wardrobe()->GetCopyCustomCharSetParent(frame, PlayerCharacter);
    const auto dressed = figure->get<CustomCharScript>();
    EXPECT_EQ(figure->child("Head")->layer, uiLayer);
    const auto casts = [](const auto& part) { return part->name.starts_with("Hero_Shadow") && part->active(); };
    EXPECT_TRUE(std::ranges::none_of(figure->children(), casts)) << "there is no ground";
    dressed->SetCustomParts(customAllData.find(strawHat));
    EXPECT_EQ(headOf(*figure), "head_straw_hat+f6c28c head");
    dressed->SetCustomParts(customAllData.find(17)); // nothing to wear
    EXPECT_EQ(headOf(*figure), "head_straw_hat+f6c28c head");

    s_FieldAniData row{.actionIndex = s_FieldAniData::again, .actionValue1 = "None_Dance"};
    // With "0" in each of the three places the weapon check still passes. The basket is then set
    // for the centre alone, which is why bodyCenter gets exactly one child.
    row.leftPrefab = row.rightPrefab = row.centerPrefab = "0";
    EXPECT_TRUE(wardrobe()->CustomCharFieldAniWeaponCheck(figure, row));
    row.centerPrefab = "basket";
    wardrobe()->CustomCharFieldAniActionStart(figure, row);
    EXPECT_EQ(figure->get<Animator>()->current(), "Dance");
    EXPECT_EQ(dressed->bodyCenter->childCount(), 1u);
    dressed->SetCustomParts(customAllData.find(vest)); // it is put down
    player->wait(0.1);
    EXPECT_EQ(dressed->bodyCenter->childCount(), 0u);
    EXPECT_EQ(figure->get<Animator>()->current(), "Idle01");
}

TEST_F(Dressed, ClothesEarnByTheHourUntilTheirFigureIsTouched)
{
    changeAccount([](Account& account) {
        account.level = 5; // from which on people are in the streets
        Wardrobe& clothes = account.part<Wardrobe>();
        // Without these two kinds in the wardrobe, what they might earn can't blur the sums
        // checked at the end.
        std::erase_if(clothes.items,
                      [](const auto& item) { return item.second.kind == 131 || item.second.kind == 132; });
        // Moving earnsSince into the past stands in for waiting: the hat has earned for 90
        // minutes, the coat for three days.
        for (const auto& [kind, since] : {std::pair<int, Duration>(strawHat, 90min), {knightsCoat, 72h}})
            clothes.items[clothes.add(kind, true)].earnsSince = toText(utcNow() - since);
    });
    enter();
    const auto people = CitizenManager::Instance();
    // Both amounts are taken after entering and before the touch, so the differences below are
    // what the touch brought.
    const int64_t before = gold(), gems = UserDataManager::Instance()->GetCash();
    people->SetVisibleMyNpc(true);
    player->wait(0.1);
    const auto figures = people->GetCitizenGroup()->getBelow<CitizenController>();
    const auto me = std::ranges::find(figures, int(PlayerCharacter), [](const auto& each) { return each->CharIndex; });
    ASSERT_NE(me, figures.end());
    EXPECT_EQ(headOf((*me)->object()), "head_straw_hat+f6c28c head");
    (*me)->TouchOnCitizen();
    player->wait(3);
    EXPECT_EQ(gold(), before + 45);
    // At 12 a day the coat's 72 hours would come to 36, so the 12 shows that earnings stop growing
    // after a day.
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), gems + 12); // of a day, no more
    EXPECT_TRUE(wardrobe()->GetCustomReward().empty());
    expectAgreement();
}

} // namespace
