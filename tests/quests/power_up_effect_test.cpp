#include "quests/power_up_effect.h"

#include "tests/ui/screens.h"

namespace
{

using namespace quillhaven;

class PowerUp : public Screens
{
protected:
    void begin(double delay = 0)
    {
        const PowerUpWay way{.glow = start, .star = start, .target = target, .delay = delay};
        owner->start(PowerUpEffect(effect, way, [this] { ++arrivals; }));
    }
    bool isFlying() const { return effect.eff_state > 0; }

    Ref<Object> start = add(R"({"name": "Start", "position": [-800, 0, 0]})");
    Ref<Object> target = add(R"({"name": "Target", "position": [800, 0, 0]})");
    Ref<Component> owner = add(R"({"name": "Owner", "TouchArea": {}})")->get<Component>();
    s_EffectCtrlData effect;
    int arrivals = 0;
};

TEST_F(PowerUp, ArrivesOnceHoweverLongItTakes)
{
    begin(0.5);
    player.wait(0.4);
    EXPECT_FALSE(effect.eff_play->active()); // it waits
    player.wait(1.2);
    EXPECT_TRUE(isFlying());
    EXPECT_EQ(arrivals, 0);
    player.wait(0.6);
    EXPECT_FALSE(isFlying());
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(target->childCount(), 1); // the burst
    player.wait(2);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(start->childCount() + target->childCount(), 0);
}

TEST_F(PowerUp, LeavesNothingBehindWhenItsOwnerIsHidden)
{
    begin();
    player.wait(0.3);
    EXPECT_TRUE(isFlying());
    owner->object().setActive(false);
    EXPECT_FALSE(isFlying());
    player.wait(2);
    EXPECT_EQ(arrivals, 0);
    EXPECT_EQ(start->childCount() + target->childCount(), 0);
}

} // namespace
