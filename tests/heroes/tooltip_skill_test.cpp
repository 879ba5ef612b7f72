/*
 * Shows the skill tooltip for heroes made up here and reads its labels, arrows and place from the
 * world. The tooltip is one shared object that each SetToolTipSkill call fills again, so a later
 * call must also clear what an earlier one has shown. Heroes come in two ways: as table data
 * together with a grade, or by the index of a hero the player owns.
 */
#include "heroes/tooltip_skill.h"

#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class HeroToolTip : public Screens
{
protected:
    HeroToolTip()
    {
        setTexts({{297, "Works for {0}"}});
        heroJobAllData.loadText(R"([[1, "Guard", [], 1], [4, "Farmer", [], 2]])");
        // The pairs are a skill's grades, and the second number goes into text 297. At grade 2
        // that makes 10 for Arms and 8 for Feet.
        skillAllData.loadText(R"([[1, "Arms", 0, [[0, 5], [0, 10]], "Strong arms", "skill_arms"],
                                  [2, "Feet", 0, [[0, 4], [0, 8]], "Quick feet", "skill_feet"]])");
        guard = {.index = 1,
                 .name = "Bran",
                 .job = 1,
                 .jobGroup = 1,
                 .grade = 0,
                 .rare = 3,
                 .gradeStartPointList = {20, 80},
                 .skillList = {1, 2}};
    }

    // Searches the whole world by name, so it is empty for a part that isn't there.
    Ref<Object> part(const std::string& name) const { return engine::world().find(name); }

    std::string power() const { return part("attackLabel")->get<Label>()->text; }

    s_HeroData guard;
    Ref<Object> target = addArea("Icon", {100, 50}), parent = add(R"({"name": "Screen", "Panel": {"depth": 7}})");
    Ref<TooltipSkill> tooltip = GetTooltipSkill();
};

TEST_F(HeroToolTip, StandsOnTheSideThatIsAskedFor)
{
    // The icon stands at (100, 50) and the distance is 120: above it is y 170, below -70, left x
    // -20, right 220. The arrow sits on the side facing the icon, and type 4 lies right on it
    // without an arrow.
    const struct
    {
        int type;
        vec2 at;
        const char* arrow;
    } cases[] = {{0, {100, 170}, "bottomArrow"},
                 {1, {100, -70}, "topArrow"},
                 {2, {-20, 50}, "rightArrow"},
                 {3, {220, 50}, "leftArrow"},
                 {4, {100, 50}, ""}};
    for (const auto& [type, at, arrow] : cases)
    {
        SCOPED_TRACE(type);
        tooltip->SetToolTipSkill(guard, {}, {target, parent, type, 120}, false, 1);
        EXPECT_LT(glm::distance(vec2(tooltip->object().position()), at), 0.1);
        EXPECT_EQ(tooltip->object().parent(), parent);
        for (const char* any : {"bottomArrow", "topArrow", "rightArrow", "leftArrow"})
            EXPECT_EQ(bool(part(any)), std::string(any) == arrow) << any;
    }
}

TEST_F(HeroToolTip, TellsWhatAHeroOfAGradeCanDo)
{
    tooltip->SetToolTipSkill(guard, {}, {target, parent}, true, 2);
    for (const char* text : {"Bran", "Guard", "Strong arms", "Works for 10", "Quick feet", "Works for 8"})
        EXPECT_TRUE(player.sees(text)) << text;
    // It is the first entry of gradeStartPointList, 20, and not the 80 of the grade asked for.
    EXPECT_EQ(power(), "[3e1306]20[-]"); // as the hero comes
    EXPECT_FALSE(part("Skill3"));

    // Skills have two grades here, so 9 finds no numbers, but the skill's name must still appear.
    // The flag is false this time, which takes the hero's name away.
    tooltip->SetToolTipSkill(guard, {}, {target, parent}, false, 9); // a grade that no skill knows
    EXPECT_TRUE(player.sees("Strong arms"));
    EXPECT_FALSE(player.sees("Bran"));

    // Outside job group 1 the guard has no attack value to show.
    guard.jobGroup = 2;
    tooltip->SetToolTipSkill(guard, {}, {target, parent}, false, 1);
    EXPECT_FALSE(part("attackObj"));
}

TEST_F(HeroToolTip, AnOwnHeroHasItsOwnSkillsAndPower)
{
    // The table row has no skills, so what the tooltip lists comes from the hero's own_skillList:
    // Feet alone, at grade 2.
    charAllDataTable.loadText(R"([{"index": 1, "name": "Bran", "job": 1, "jobGroup": 1}])");
    s_UserHeroData hero{.index = 40, .heroIndex = 1, .grade = 2, .point = 90, .own_skillList = {2}};
    const auto powerOnBoard = [&](int board, int withWeapons) {
        hero.point_tot = withWeapons;
        // The list holds a copy, so it is set again after each change to hero.
        My<HeroList>().userHeroAllData = {hero};
        tooltip->SetToolTipSkill(40, {target, parent}, false, board);
        EXPECT_TRUE(player.sees("Works for 8"));
        EXPECT_FALSE(player.sees("Strong arms"));
        return power();
    };
    // Without a board the plain points count, with one the total including weapons. A total of 0
    // falls back to the plain points.
    EXPECT_EQ(powerOnBoard(TooltipSkill::noBoard, 120), "[3e1306]90[-]");
    EXPECT_EQ(powerOnBoard(3, 120), "[3e1306]120[-]");
    EXPECT_EQ(powerOnBoard(3, 0), "[3e1306]90[-]");
    // point_tot is still 0 from the last call, so the plain 90 is shown here as well.
    tooltip->SetRaidToolTipSkill(40, {target, parent}, false);
    EXPECT_EQ(power(), "[3e1306]90[-]");
}

TEST_F(HeroToolTip, StaysOnTheScreen)
{
    // One corner is at the upper left and one at the lower right. At -900 a tooltip 100 further
    // left would be centred at -1000, outside the screen's edge at -960.
    for (const vec2 corner : {vec2(-900, 500), vec2(900, -500)})
    {
        target->setPosition({corner, 0});
        tooltip->SetToolTipSkill(guard, {}, {target, parent, 2, 100}, true, 1);
        for (const vec3 at : part("bgSprite")->get<Sprite>()->worldCorners())
        {
            const vec3 place = root->toLocal(at);
            // The screen reaches 960 to each side and 540 up and down; one unit is left for
            // rounding.
            EXPECT_LE(std::abs(place.x), 961);
            EXPECT_LE(std::abs(place.y), 541);
        }
    }
}

} // namespace
