#include "ui/widgets/sliding_toast.h"

#include "core/state_manager.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace quillhaven;

class Toast : public TouchScreen
{
protected:
    void wait(double time) { player.wait(time); }
    float height() const { return toast->object().position().y; }

    Ref<SlidingToast> toast = add(R"({"active": false})")->add<SlidingToast>();
};

TEST_F(Toast, ComesRestsAndLeaves)
{
    toast->StartToast();
    EXPECT_EQ(height(), 200);
    wait(0.4);
    EXPECT_EQ(height(), 0);
    wait(3);
    toast->StartToast(); // something new: all over again
    wait(4.5);
    EXPECT_EQ(height(), 0);
    wait(1.5);
    EXPECT_FALSE(toast->object().activeSelf());
}

TEST_F(Toast, WaitsWhileTheTownIsCovered)
{
    Hold covered = StateManager::Instance()->CoverTown();
    toast->StartToast();
    wait(20);
    EXPECT_EQ(height(), 200);
    covered = nullptr;
    wait(1);
    EXPECT_EQ(height(), 0);
    toast->StopToast();
    wait(0.5);
    EXPECT_FALSE(toast->object().activeSelf());
}

} // namespace
