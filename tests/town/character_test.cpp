// What characters carry and do, in the town and behind their counters.
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/layers.h"
#include "engine/runtime.h"
#include "town/people/building_in_ani_controller.h"
#include "town/people/character_script.h"
#include "town/people/figures.h"
#include "town/units/unit_templates.h"

namespace
{

using namespace quillhaven;

struct Character : testing::Test
{
    Character()
    {
        // Must be set before the person is instantiated, as its layout is made by this function.
        // It is a global, so the destructor takes it back for the tests that follow.
        layoutMaker = makeUnitTemplate;
        person = instantiate("FieldObject/Character/Character/Person", nullptr);
        script = person->get<CharacterScript>();
    }
    ~Character() override { layoutMaker = nullptr; }

    // What it holds for all to see: "right, left".
    std::string held() const
    {
        std::string names;
        // Children of weapon1 come before those of weapon2, which fixes the order of names in the
        // expected texts.
        for (const auto& hand : {script->weapon1, script->weapon2})
            for (const auto& weapon : hand->children())
                if (weapon->active())
                    names += weapon->name + ' ';
        return names;
    }

    std::string clip() const { return person->get<Animator>()->current(); }

    // Small frames, so that clips change over as they do in play and aren't skipped in one leap.
    void pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            game.frame(0.05);
    }

    Runtime game{{.contentFolder = "content"}};
    Ref<Object> person;
    Ref<CharacterScript> script;
};

TEST_F(Character, TakesItsOwnWeaponsOrOthersForAWhile)
{
    // The first name goes to the hand that is listed second, which is why "pail", "hammer" is held
    // as "hammer pail ".
    script->SetDefultWeapon("pail", "hammer");
    EXPECT_EQ(held(), "");
    script->EnableWeapon(true);
    EXPECT_EQ(held(), "hammer pail ");
    // "0" leaves a hand empty, just as "" does below. The person's own weapons are remembered
    // meanwhile, and EnableWeapon brings them back.
    script->ChangeWeapon("0", "axe");
    EXPECT_EQ(held(), "axe ");
    script->ChangeWeapon("basket", "");
    EXPECT_EQ(held(), "basket ");
    script->EnableWeapon(true);
    EXPECT_EQ(held(), "hammer pail ");
}

TEST_F(Character, CastsAShadowAndFlashesWhereItActs)
{
    ASSERT_TRUE(person->child("Shadow"));
    script->EnableShadow(false);
    EXPECT_FALSE(person->child("Shadow")->active());

    Object& targets = world().create("Targets");
    script->EffSetting("Eff_CompLight", "Eff_DownDust", targets, "UI");
    const size_t before = person->childCount();
    // As long as Targets has no child, the effect is hung on the person itself.
    script->EffStart();
    EXPECT_EQ(person->childCount(), before + 1);
    const Object& target = world().create("Target", targets);
    // Now there is a target, and the effect goes there, on the layer that was named in EffSetting.
    script->EffStart();
    ASSERT_EQ(target.childCount(), 1u);
    EXPECT_EQ(target.child(size_t(0))->layer, uiLayer);
}

TEST_F(Character, GoesOnWithItsWorkAfterAGreeting)
{
    BuildingInAniController& keeper = person->add<BuildingInAniController>();
    keeper.idleAni = "Work";
    // With false the clip plays once and gives way to idleAni within two seconds. With true it is
    // still playing after five.
    keeper.BuildingInAniStart("Hello", false);
    pass(1);
    EXPECT_EQ(clip(), "Hello");
    pass(1);
    EXPECT_EQ(clip(), "Work");
    keeper.BuildingInAniStart("Hello", true);
    pass(5);
    EXPECT_EQ(clip(), "Hello");

    script->modelSize = 0; // nothing that can do so
    // The call is ignored without a model, so the clip from before plays on.
    keeper.BuildingInAniStart("Work", true);
    EXPECT_EQ(clip(), "Hello");
}

} // namespace
