// People talk to the player, who listens, answers and is given things.
#include "tests/play/in_town.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

class Conversation : public InTown
{
protected:
    Ref<UIConv> begin(int line)
    {
        const auto talk = OpenScreen<UIConv>(e_UiPanel_Conv);
        talk->StartOpenConv(line, CONV_NIGHT_ACTION_NONE);
        talk->UIConvEndCallBack = [this](int) { ++ended; };
        return talk;
    }
    bool isOpen() const { return bool(FindOpenScreen<UIConv>(e_UiPanel_Conv)); }

    int ended = 0;
};

TEST_F(Conversation, LeadsFromLineToLine)
{
    begin(1);
    player->waitToSee("Tansy");
    for (int taps = 0; isOpen() && taps < 20; ++taps)
        tap("UIPanelConv/touchArea");
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(Conversation, EndsWithALineThatIsMissing)
{
    begin(98);
    EXPECT_EQ(ended, 0);
    player->wait(0.1);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(isOpen());
}

} // namespace
