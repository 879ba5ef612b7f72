#include "buildings/upgrades/info_balloon.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_tables.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/tooltip_skill.h"
#include "production/storehouse/material_tables.h"
#include "production/storehouse/mtrl_btn_press.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/ui_item_info_base.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "town/units/field_unit.h"
#include "tutorial/tutorial_manager.h"
#include "ui/widgets/long_press_tool_tip.h"
#include "ui/widgets/ui_limited_single_line_area.h"

namespace
{

using namespace quillhaven;

using Lines = std::vector<std::string>;

class ItemInfo : public Screens
{
protected:
    ItemInfo()
    {
        setTexts({{229, "You have: "},
                  {375, "{0}m"},
                  {704, "the woods"},
                  {726, "a place unknown"},
                  {830, "events"},
                  {849, "Made at: {0}"},
                  {850, "Found at: {0}"}});
        materialAllData.loadText(R"([
            {"material_index": 1, "name": "Wheat", "desc": "For bread.", "building": "39", "unit_index": 401,
             "farmProductTime": 60},
            {"material_index": 2, "name": "Flour", "building": "14"},
            {"material_index": 3, "name": "Medal"},
            {"material_index": 4, "name": "Scale", "dungeon": "12"},
            {"material_index": 5, "name": "Nail", "building": "99"},
            {"material_index": 6, "name": "Dust", "building": "39,14"},
            {"material_index": 7, "name": "Rope", "dungeon": "12,13"},
            {"material_index": 2500, "name": "Berry", "building": "301"},
            {"material_index": 4100, "name": "Egg", "building": "14"}])");
        _fieldUnit_DB.loadText(R"({"fieldunit": [
            {"unit_index": 39, "name": "Field"}, {"unit_index": 301, "name": "Elephant"}, {"unit_index": 401, "name": "Wilds"},
            {"unit_index": 14, "name": "Mill", "product_info": [{"product_index": 2, "product_time": 300}]}]})");
        GameDataManager::Instance()->materialAllInvenData = {{1, 7}};
    }

    Ref<HVItemInfoScript> addIcon(vec2 at)
    {
        const auto icon = add(R"({"name": "Icon", "Panel": {"depth": 50}, "TextureView": {}, "HVItemInfoScript": {}})");
        icon->setPosition({at, 0});
        return icon->get<HVItemInfoScript>();
    }

    static int backHeight()
    {
        const auto tooltip = world().first<HVItemInfoTooltip>();
        return tooltip->object().child("body/infoBackSprite")->get<Sprite>()->height;
    }
};

TEST_F(ItemInfo, AHeldIconTellsWhatItIs)
{
    using enum e_UITooltipType;
    const struct
    {
        int index;
        e_UITooltipType type;
        bool showAmount;
        Lines lines;
        int height;
    } cases[] = {
        {1, ACQUISITION, false, {"Wheat", "Made at: Field", "1m"}, 245},
        {1, ACQUISITION, true, {"Wheat", "Made at: Field", "1m", "You have: 7"}, 290},
        {1, USAGE, true, {"Wheat", "For bread."}, 210},
        {2, ACQUISITION, false, {"Flour", "Made at: Mill", "5m"}, 245},
        {3, ACQUISITION, true, {"Medal", "Found at: events"}, 210},
        {4, ACQUISITION, true, {"Scale", "Found at: Dragon", "You have: 0"}, 230},
        {5, ACQUISITION, false, {"Nail", "Made at: a place unknown"}, 245},
        {6, ACQUISITION, false, {}, 0}, // made in several places
        {7, ACQUISITION, false, {"Rope", "Found at: Dragon, Woods"}, 210},
        {2500, ACQUISITION, false, {"Berry", "Found at: the woods"}, 245},
        {4100, ACQUISITION, false, {"Egg", "Made at: Mill"}, 245},
        {401, BUILDING, false, {"Wilds"}, 210},
        {15, BUILDING, false, {}, 0},
        {0, ACQUISITION, false, {}, 0},
        {1, EVENT_STEP_REWARD, false, {}, 0},
    };
    dungeonBoardAllDataTable.loadText(
        R"([{"dungeonIndex": 12, "dungeonName": "Dragon", "Dungeon_BoardStageData": [], "dungeonSlotText": []},
            {"dungeonIndex": 13, "dungeonName": "Woods", "Dungeon_BoardStageData": [], "dungeonSlotText": []}])");
    const auto icon = addIcon({0, 0});
    for (const auto& [index, type, showAmount, lines, height] : cases)
    {
        SCOPED_TRACE(toText(index) + " " + toText(int(type)));
        icon->SetItemInfo(index, type, showAmount);
        press({0, 0});
        Lines seen = player.texts();
        EXPECT_EQ(std::set(seen.begin(), seen.end()), std::set(lines.begin(), lines.end()));
        if (height > 0)
        {
            EXPECT_EQ(backHeight(), height);
        }
        release({0, 0});
        EXPECT_EQ(player.texts(), Lines{});
    }
}

TEST_F(ItemInfo, TheTooltipStaysOnTheScreenAndGoesWithItsIcon)
{
    for (const vec2 corner : {vec2(-930, 500), vec2(930, 500), vec2(930, -500)})
    {
        const auto icon = addIcon(corner);
        icon->SetItemInfo(1, e_UITooltipType::ACQUISITION);
        press(corner);
        const auto tooltip = world().first<HVItemInfoTooltip>();
        for (const vec3 at : tooltip->object().child("body/infoBackSprite")->get<Sprite>()->worldCorners())
        {
            const vec3 place = root->toLocal(at);
            EXPECT_LE(std::abs(place.x), 961);
            EXPECT_LE(std::abs(place.y), 541);
        }
        icon->object().setActive(false);
        EXPECT_EQ(player.texts(), Lines{});
        release(corner);
        icon->object().destroy();
    }
}

TEST_F(ItemInfo, AHeldHeroShowsSkills)
{
    const auto icon = addIcon({0, 0});
    for (const int kind : {0, 5})
    {
        s_HeroData hero;
        hero.index = kind;
        icon->SetItemInfo(hero, 1);
        press({0, 0});
        const auto tooltip = world().first<TooltipSkill>();
        EXPECT_EQ(tooltip && tooltip->object().active(), kind != 0);
        release({0, 0});
        EXPECT_FALSE(tooltip && tooltip->object().active());
    }
}

TEST_F(ItemInfo, AClickIsTold)
{
    const auto icon = addIcon({0, 0});
    int clicks = 0;
    icon->onClickEvent = [&] { ++clicks; };
    icon->SetItemInfo(1, e_UITooltipType::EVENT_STEP_REWARD, open(e_UiPanel_DGReward), 2);
    icon->on_click();
    EXPECT_EQ(clicks, 1);
}

TEST_F(ItemInfo, WhoeverHasReadItDoesntClick)
{
    constexpr int wheat = 1, fromSeveralPlaces = 6;
    const auto icon = addIcon({0, 0});
    int clicks = 0;
    icon->onClickEvent = [&] { ++clicks; };
    icon->SetItemInfo(fromSeveralPlaces, e_UITooltipType::ACQUISITION);
    player.hold("Icon", 1);
    EXPECT_EQ(clicks, 1) << "a slow tap, which has shown nothing";
    icon->SetItemInfo(wheat, e_UITooltipType::ACQUISITION);
    player.hold("Icon", 1);
    EXPECT_EQ(clicks, 1);
    player.tap("Icon");
    EXPECT_EQ(clicks, 2);
}

TEST_F(ItemInfo, ALongPressAsksForAHero)
{
    Lines told;
    auto& icon = addArea("Hero", {0, 0})->add<LongPressToolTip>();
    icon.ActiveTooltipCallback = [&](Object& object, int hero, bool shown) {
        told.push_back(object.name + toText(hero) + (shown ? " shown" : " hidden"));
    };
    player.hold("Hero", 1);
    EXPECT_EQ(told, Lines{});
    icon.SetHeroUserIndex(4);
    player.hold("Hero", 1);
    EXPECT_EQ(told, (Lines{"Hero4 shown", "Hero4 hidden"}));
}

TEST_F(ItemInfo, AHeldButtonCountsFasterAndFaster)
{
    std::vector<int> steps;
    addArea("More", {0, 0})->add<MtrlBtnPress>().onStep = [&](int step) { steps.push_back(step); };
    player.tap("More");
    EXPECT_EQ(steps, std::vector{1});
    steps.clear();
    player.hold("More", 2.5);
    EXPECT_NEAR(int(steps.size()), 1 + (2.5 - 0.18) * 60, 4);
    EXPECT_NEAR(std::ranges::count(steps, 2), 30, 4);
    const size_t held = steps.size();
    player.wait(0.5);
    EXPECT_EQ(steps.size(), held);

    TutorialManager::Instance()->tutorialState = true;
    player.tap("More");
    EXPECT_EQ(steps.size(), held);
}

TEST_F(ItemInfo, ARewardShowsItsIconAmountAndTooltip)
{
    using enum e_RewardType;
    const auto row = add(R"({"UIItemInfoBase": {}, "children": [
        {"name": "itemTexture", "TextureView": {}}, {"name": "itemSprite", "Sprite": {}},
        {"name": "itemLabel", "Label": {}}]})");
    const auto item = row->get<UIItemInfoBase>();
    const struct
    {
        s_RewardItemData reward;
        bool tooltip;
        const char* sprite; // none: the texture
        int size;
        bool canBeHeld;
    } cases[] = {
        {{Gold}, true, "category_gold", 86, false}, {{Cash}, false, "category_cash", 86, false},
        {{Mater, 1}, true, nullptr, 86, true},      {{Building, 14}, false, nullptr, 150, false},
        {{Building, 14}, true, nullptr, 150, true}, {{Accessory, 1}, true, nullptr, 86, false},
    };
    for (const auto& [reward, tooltip, sprite, size, canBeHeld] : cases)
    {
        item->SetItemInfo(reward, tooltip);
        EXPECT_EQ(item->ItemSpriteObj()->active(), sprite != nullptr);
        EXPECT_EQ(item->ItemTextureObj()->active(), sprite == nullptr);
        if (sprite)
        {
            EXPECT_EQ(item->itemSprite->spriteName, sprite);
        }
        EXPECT_EQ((sprite ? item->itemSprite->size() : item->itemTexture->size()), vec2(size));
        player.wait(1); // what has just changed takes no second touch
        press({0, 0});
        EXPECT_EQ(player.texts().size() > 0, canBeHeld);
        release({0, 0});
    }

    item->itemSprite->object().destroy();
    item->SetItemInfo({Gold}, true);
    EXPECT_TRUE(item->ItemTextureObj()->active());
    press({0, 0}); // tells nothing of what stood here before
    EXPECT_EQ(player.texts(), Lines{});
    release({0, 0});

    item->SetItemLabelText(12);
    EXPECT_TRUE(player.sees("12"));
    item->SetItemLabelText("x{0} of {1}", Lines{"3", "5"});
    EXPECT_TRUE(player.sees("x3 of 5"));
    item->SetItemLabelText("x{0} of {1}", Lines{"3"});
    EXPECT_FALSE(item->ItemLabelObj()->active());
    EXPECT_EQ(takeReports().size(), 1u);
}

TEST_F(ItemInfo, ALineSharesItsLength)
{
    const auto child = R"({"Sprite": {}, "LimitedSingleLineResizeHelper": {"sprite": "."}})";
    const struct
    {
        UILimitedSingleLineArea::e_Arrangement arrangement;
        int children;
        vec2 size, second;
    } cases[] = {
        {UILimitedSingleLineArea::Horizontal, 4, {150, 90}, {235, -45}},
        {UILimitedSingleLineArea::Horizontal, 2, {200, 90}, {310, -45}},
        {UILimitedSingleLineArea::Horizontal, 10, {100, 90}, {160, -45}}, // never smaller
        {UILimitedSingleLineArea::Vertical, 2, {600, 100}, {300, -160}},
    };
    for (const auto& [arrangement, count, size, second] : cases)
    {
        const auto area = add(R"({"UILimitedSingleLineArea": {"maxWidth": 600, "maxHeight": 90, "margin": 10}})");
        for (int i = 0; i < count; ++i)
            instantiate(Layout::parse(child), "test", area);
        area->get<UILimitedSingleLineArea>()->arrangement = arrangement;
        area->get<UILimitedSingleLineArea>()->ResetPosition();
        EXPECT_EQ(area->child(size_t(1))->get<Sprite>()->size(), size);
        EXPECT_EQ(vec2(area->child(size_t(1))->position()), second);
    }
}

TEST_F(ItemInfo, ABalloonLeadsToTheUpgradeOfItsBuilding)
{
    const auto unit = std::make_shared<FieldUnit>();
    unit->cur_Prefab = add(R"({"position": [0, -700, 0]})"); // the balloon floats above it
    unit->UpgradeArrow = add("{}");
    const auto balloon = addChild(root, "Prefabs/Q_UI_Prefabs/InfoBalloon");
    balloon->get<InfoBalloon>()->SetInfoBalloon(unit);
    player.wait(0.1);
    player.tap("balloonTransform");
    EXPECT_TRUE(isOpen(e_UiPanel_Upgrade));
    EXPECT_FALSE(unit->UpgradeArrow);
}

} // namespace
