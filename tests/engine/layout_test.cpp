#include <gtest/gtest.h>

#include "engine/guide.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "engine/ui/button.h"

namespace
{

using namespace engine;

struct Price
{
    std::string item;
    int gold = 0;

    static void describe(Class<Price> c) { c.fields<&Price::item, &Price::gold>(); }
};

enum class Roof
{
    Cloth,
    Straw
};

struct Stall : Component
{
    std::vector<Price> prices;
    Ref<Button> buy;
    Ref<Object> sign;
    std::vector<Ref<Object>> goods;
    float width = 3;
    Roof roof = Roof::Cloth;
    bool sold = false;
    int goldAtCreation = -1;

    void Buy() { sold = true; }
    void SetWidth(int value) { width = float(value); }
    void on_create() override { goldAtCreation = prices.empty() ? 0 : prices[0].gold; }

    static void describe(Class<Stall> c)
    {
        c.field<&Stall::prices>();
        c.field<&Stall::buy>("Counter/Buy");
        c.field<&Stall::sign>();
        c.field<&Stall::goods>("Goods");
        c.fields<&Stall::width, &Stall::roof>();
        c.click("Counter/Buy", &Stall::Buy);
        c.methods<&Stall::Buy, &Stall::SetWidth>();
    }
};

struct Watchman : Component
{
    bool seesLamp = false;

    void on_create() override { seesLamp = bool(world().find("Lamp")); }
};

struct Apprentice : Component
{
    int apples = 1, sold = 0, rests = 0;

    bool Sell() { return apples > 0 && (--apples, ++sold); }
    void Rest() { ++rests; }
    std::string Lesson() const { return "Sell" + std::to_string(sold); }

    static void describe(Class<Apprentice> c)
    {
        c.click("Apple", &Apprentice::Sell).lesson(&Apprentice::Lesson);
        c.click("Bench", &Apprentice::Rest).lesson();
        c.click("Stool", &Apprentice::Rest);
    }
};

const LayoutClasses marketClasses{classOf<Stall>, classOf<Watchman>, classOf<Apprentice>};

class LayoutTest : public testing::Test
{
protected:
    LayoutTest() { takeReports(); }

    Ref<Stall> make(const char* text)
    {
        const auto made = instantiate(Layout::parse(text), "stall", {});
        return made->get<Stall>();
    }

    Runtime game{{.scenes = {}, .contentFolder = "tests/engine/content"}};
};

TEST_F(LayoutTest, SetsFieldsAndBindsBeforeTheComponentWakes)
{
    const auto stall = make(R"({
        "name": "Stall", "position": [1, 2, 3],
        "Stall": {"prices": [{"item": "wheat", "gold": 12}], "sign": "Counter/#1", "roof": "Straw"},
        "children": [
            {"name": "Counter", "children": [{"name": "Buy", "Button": {}}, {"name": "Board"}]},
            {"name": "Goods", "children": [{"name": "a"}, {"name": "b"}]}
        ]})");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
    EXPECT_EQ(stall->goldAtCreation, 12);
    EXPECT_EQ(stall->sign->name, "Board");
    EXPECT_EQ(stall->roof, Roof::Straw);
    EXPECT_EQ(stall->goods.size(), 2u);
    EXPECT_EQ(stall->object().position(), vec3(1, 2, 3));
    EXPECT_TRUE(stall->buy->object().get<TouchArea>());
    stall->buy->onClick.at(0)();
    EXPECT_TRUE(stall->sold);
    EXPECT_TRUE(emptyReferences(*stall).empty());
}

TEST_F(LayoutTest, WidgetsMayStandInGroups)
{
    const auto stall = make(R"({"name": "Stall", "Stall": {}, "children": [
        {"name": "Neighbour", "Stall": {}, "children": [{"name": "sign"}, {"name": "Goods", "children": [{}]}]},
        {"name": "Front", "children": [
            {"name": "Goods", "children": [{"name": "a"}, {"name": "b"}]},
            {"name": "Shelf", "children": [{"name": "Counter", "children": [{"name": "Buy", "Button": {}}]}]}]}]})");
    ASSERT_TRUE(stall->buy);
    callAll(*stall->buy, stall->buy->onClick);
    EXPECT_TRUE(stall->sold);
    ASSERT_EQ(stall->goods.size(), 2u);
    EXPECT_EQ(stall->goods[1]->name, "b");
    EXPECT_FALSE(stall->sign) << "that one is the neighbour's";
}

TEST_F(LayoutTest, BindsButtonsToMethodsByName)
{
    const auto stall = make(R"({"name": "Stall", "Stall": {}, "children": [
        {"name": "Close", "Button": {"onClick": ["..:Buy"]}}, {"name": "Odd", "Button": {"onClick": ["..:Fly", 3]}}]})");
    stall->object().child("Close")->get<Button>()->on_click();
    EXPECT_TRUE(stall->sold);
    stall->object().child("Odd")->get<Button>()->on_click();
    EXPECT_EQ(takeReports().size(), 2u);
}

TEST_F(LayoutTest, CallsMethodsByName)
{
    const auto stall = make(R"({"name": "Stall", "Stall": {}})");
    EXPECT_TRUE(stall->object().call("SetWidth", 7));
    EXPECT_EQ(stall->width, 7);
    EXPECT_FALSE(stall->object().call("SetWidth", std::string("seven")));
    EXPECT_FALSE(stall->object().call("Fly"));
    EXPECT_EQ(emptyReferences(*stall), (std::vector<std::string>{"buy", "sign", "goods", "Counter/Buy"}));
}

TEST_F(LayoutTest, WhatIsNoButtonCanBeClicked)
{
    const auto stall = make(R"({"name": "Stall", "Stall": {}, "children": [
        {"name": "Counter", "children": [{"name": "Buy"}]}]})");
    const auto counter = stall->object().child("Counter/Buy");
    EXPECT_TRUE(counter->get<TouchArea>());
    counter->get<TouchListener>()->on_click();
    EXPECT_TRUE(stall->sold);
}

TEST_F(LayoutTest, AGuideAllowsClicksAndHearsOfThem)
{
    const auto shop = instantiate(Layout::parse(R"({"name": "Shop", "Apprentice": {}, "children": [
        {"name": "Apple"}, {"name": "Bench"}, {"name": "Stool"}]})"),
                                  "shop", {});
    const auto apprentice = shop->get<Apprentice>();
    const auto click = [&](const char* place) { shop->child(place)->get<TouchListener>()->on_click(); };
    std::string awaited = "Sell0";
    std::vector<std::string> heard;
    guide().allows = [&](const std::string& action) { return action == awaited; };
    guide().hears = [&](const std::string& action) { heard.push_back(action); };

    for (const char* place : {"Bench", "Stool", "Apple", "Apple"})
        click(place);
    EXPECT_EQ(apprentice->rests, 1) << "only the stool is free";
    EXPECT_EQ(apprentice->sold, 1) << "the second apple would be another lesson";
    awaited = "Sell1";
    click("Apple");
    EXPECT_EQ(heard, std::vector<std::string>{"Sell0"}) << "there was no apple left to sell";
}

TEST_F(LayoutTest, TellsWhereALayoutIsWrongAndGoesOnWithTheRest)
{
    const struct
    {
        const char *layout, *report;
    } cases[] = {
        {R"({"name": "S", "Stall": {"width": "wide"}})", "stall: S/Stall/width: expected a number, found \"wide\""},
        {R"({"name": "S", "Stall": {"prices": [{"gold": []}]}})",
         "stall: S/Stall/prices/0/gold: expected a number, found []"},
        {R"({"name": "S", "Stall": {"prices": 5}})", "stall: S/Stall/prices: expected a list, found 5"},
        {R"({"name": "S", "Stall": {"roof": "Tile"}})",
         "stall: S/Stall/roof: expected one of Cloth Straw, found \"Tile\""},
        {R"({"name": "S", "Stall": {"roof": 7}})", "stall: S/Stall/roof: expected one of Cloth Straw, found 7"},
        {R"({"name": "S", "Stall": {"prices": [{"gold": 1e30}]}})",
         "stall: S/Stall/prices/0/gold: expected a smaller number, found 1e+30"},
        {R"({"name": "S", "Stall": {"depth": 5}})", "stall: S/Stall/depth: expected a field of Stall, found 5"},
        {R"({"name": "S", "Stall": {"buy": "Gone"}})",
         "stall: S/Stall/buy: expected the path of an object from here, found \"Gone\""},
        {R"({"name": "S", "Stall": {}, "Ghost": {}})", "stall: S: there is no class Ghost"},
        {R"({"name": "S", "Stall": {}, "position": [1, "x", 2]})",
         "stall: S/position: expected 3 numbers, found [1,\"x\",2]"},
        {R"({"name": "S", "Stall": {}, "wind": 3})", "stall: S/wind: expected a property of an object, found 3"},
        {R"({"name": "S", "Stall": {}, "children": 3})", "stall: S/children: expected a list of objects, found 3"},
        {R"({"name": "S", "Stall": {}, "children": [4]})",
         "stall: S/0: expected an object with its components and children, found 4"},
    };
    for (const auto& [layout, report] : cases)
    {
        EXPECT_TRUE(instantiate(Layout::parse(layout), "stall", {})) << layout;
        EXPECT_EQ(takeReports(), std::vector<std::string>{report});
    }
}

TEST_F(LayoutTest, OneTemplateIsLaidOverAnother)
{
    const auto corner = instantiate("corner_stall", {});
    ASSERT_TRUE(corner);
    EXPECT_EQ(corner->name, "Corner");
    EXPECT_EQ(corner->get<Stall>()->width, 9);
    EXPECT_EQ(corner->get<Stall>()->prices.size(), 1u); // from the stall below
    EXPECT_EQ(corner->childCount(), 2u);
    EXPECT_EQ(corner->child("Counter")->position(), vec3(5, 0, 0));
    EXPECT_EQ(make(R"({"template": "corner_stall"})")->width, 9);
}

TEST_F(LayoutTest, AnAddedChildStandsWhereItsParentDoes)
{
    Object& street = world().create("street");
    street.setPosition({3, 0, 0});
    street.layer = 16;
    const auto lamp = addChild(street, "lamp");
    EXPECT_EQ(lamp->worldPosition(), vec3(3, 0, 0));
    EXPECT_EQ(lamp->scale(), vec3(1));
    EXPECT_EQ(lamp->child(0)->layer, 16);
    street.destroy();
    EXPECT_FALSE(addChild(street, "lamp"));
}

TEST_F(LayoutTest, MissingAndBrokenTemplatesGiveNone)
{
    EXPECT_FALSE(instantiate("nowhere", {}));
    EXPECT_EQ(takeReports(), std::vector<std::string>{"there is no template nowhere"});
    EXPECT_FALSE(instantiate("broken", {}));
    const auto reports = takeReports();
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_NE(reports[0].find("broken.json"), std::string::npos);
    EXPECT_NE(reports[0].find("line 3, column"), std::string::npos);
    EXPECT_TRUE(instantiate("endless", {})); // it contains itself
    EXPECT_EQ(takeReports().size(), 1u);
    EXPECT_FALSE(instantiate("deep", {}));
    EXPECT_EQ(takeReports()[0], "tests/engine/content/layouts/deep.json: expected no more than 200 levels");
}

TEST_F(LayoutTest, TheObjectsOfASceneFindOneAnotherAsTheyWake)
{
    buildScene("watch");
    EXPECT_TRUE(world().first<Watchman>()->seesLamp);
    EXPECT_FALSE(world().find("Lamp")->parent());
}

} // namespace
