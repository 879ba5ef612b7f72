// Lists in which the player chooses heroes, products and maps.
#include "adventures/lists/potal_scroll.h"
#include "data/game_data_manager.h"
#include "dungeon/wd_scroll.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "heroes/user_heroes.h"
#include "production/queues/popup_v3_hero_scroll.h"
#include "production/queues/ui_popup_v3_hero_scroll.h"
#include "production/workshops/product_scroll.h"
#include "tests/play/in_town.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class Lists : public InTown
{
protected:
    // A window with one row, which has the parts that the list fills.
    template <class List>
    Ref<List> add(const std::string& name, const std::string& row)
    {
        const std::string layout = R"({"Panel": {"clips": true, "clipSize": [400, 400]},
            "ScrollView": {"movement": "Vertical"}, "children": [{"name": "list", ")" +
                                   name + R"(": {}, "children": [{"children": )" + row + "}]}]}";
        const auto window = instantiate(Layout::parse(layout), "test", UiManager::Instance()->GetUiRoot2D());
        return window->child("list")->template get<List>();
    }
};

// A new player has heroes for two of its pages.
TEST_F(Lists, TheBookOfHeroesCallsFromTheStart)
{
    player->wait(2);
    EXPECT_TRUE(town()->GetUnitOfType(FIELD_COLLECT)->ItemBalloonBack_Prefab);
}

TEST_F(Lists, TheBookOfHeroesCallsAlsoOnceItIsBuilt)
{
    constexpr int book = 84;
    changeAccount([](Account& account) {
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == book)
                unit.built = toText(utcNow() + std::chrono::minutes(1));
    });
    enter();
    player->wait(2);
    const FieldUnitPtr site = town()->GetUnitOfType(FIELD_COLLECT);
    EXPECT_FALSE(site->ItemBalloonBack_Prefab);
    setUtcNow(utcNow() + std::chrono::minutes(1));
    player->waitUntil([&] { return site->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
    site->CompleteBuilding(false);
    player->wait(2);
    EXPECT_TRUE(site->ItemBalloonBack_Prefab);
}

TEST_F(Lists, OfferTheAblestHeroesForAWorkshop)
{
    enum Kind
    {
        Guard = 1,
        Farmer = 3,
    };
    const auto mill = std::make_shared<FieldUnit>();
    mill->unit_index = 12;
    My<HeroList>().userHeroAllData.clear();
    const auto open = [&] {
        OpenScreen<UIPopupV3HeroScroll>()->V3HeroScrollStart(mill);
        player->wait(0.5);
    };
    My<HeroList>().userHeroAllData.clear();
    open();
    EXPECT_TRUE(player->sees("None of your heroes knows this work yet."));
    closeAll();
    AddHeroUserHeroList(Guard, 100, false, 1);
    AddHeroUserHeroList(Farmer, 101, false, 2);
    AddHeroUserHeroList(Farmer, 102, false, 3);
    UseDungeonHeroListByUserIndex(101, HERO_IN_LAB);
    open();
    std::vector<int> grades;
    for (const auto& card : FindOpenPanel(e_UiPanel_PopupV3HeroScroll)->getBelow<V3HeroItem>())
        grades.push_back(card->userHeroData.grade);
    EXPECT_EQ(grades, (std::vector{3, 2}));
    EXPECT_TRUE(player->sees("In the lab"));
    tap("exitBtn");
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
}

TEST_F(Lists, ShowProductsAndMaps)
{
    const auto products =
        add<ProductScroll>("ProductScroll", R"([{"name": "Name", "Label": {}}, {"name": "Texture", "Sprite": {}},
                             {"name": "Button", "children": [{"Label": {}}]}])");
    products->StartProductScroll(*town()->FieldUnitByIndex(42));
    EXPECT_TRUE(player->sees("Egg"));

    mysteryMapAllDataList = {{.title = "Old gold mine", .mapkind = 1}, {.title = "Quiet cave"}};
    add<WdScroll>("WdScroll", R"([{"name": "Label", "Label": {}}, {"name": "ContSprite", "Sprite": {}}])")
        ->StartWdScroll();
    EXPECT_TRUE(player->sees("Quiet cave"));
    EXPECT_FALSE(player->sees("Old gold mine"));
    mysteryMapAllDataList.clear();
}

TEST_F(Lists, ShowHiddenPlacesTwoSideBySide)
{
    const std::string cell =
        R"({"PotalItem": {}, "children": [{"name": "mapName", "Label": {}}, {"name": "mapKind", "Sprite": {}},
        {"name": "mapRankBackImg", "Sprite": {}}, {"name": "mapIcon", "Sprite": {}}, {"name": "mapRank", "children": [{}, {}, {}]}]})";
    mysteryMapAllDataList = {{.mysteryIndex = 1, .title = "Quiet cave", .grade = 1, .mapkind = 1},
                             {.mysteryIndex = 2, .title = "Old mine", .grade = 3, .mapkind = 2}};
    auto& held = GameDataManager::Instance()->mapAllInvenData;
    held = {{1, 2}, {2, 1}};
    const auto maps = add<PotalScroll>("PotalScroll", "[" + cell + ", " + cell + "]");
    maps->StartPotalScroll();
    const auto first = maps->object().child(size_t(0));
    EXPECT_EQ(first->child(size_t(1))->child("mapName")->get<Label>()->text, "Old mine");
    maps->MapSort();
    EXPECT_EQ(held.front().map_Inven_Index, 2);
    const auto best = first->child(size_t(0));
    EXPECT_EQ(best->child("mapName")->get<Label>()->text, "Old mine");
    EXPECT_EQ(best->child("mapKind")->get<Sprite>()->spriteName, "icon_cash");
    EXPECT_TRUE(best->child("mapRank")->child(size_t(2))->activeSelf());
    held.clear();
    maps->StartPotalScroll();
    EXPECT_FALSE(first->activeSelf());
    mysteryMapAllDataList.clear();
}

} // namespace
