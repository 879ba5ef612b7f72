/*
 * Checks that popups pile up: a new one covers the one before, and closing it brings that one back
 * with its question still open. The test mixes taps with direct calls of the handlers.
 */
#include "ui/popups/popup_man.h"

#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"

namespace
{

using namespace quillhaven;

class PopupStack : public Screens
{
protected:
    PopupStack() { setTexts({{11, "Another"}, {24, "Sure?"}, {89, "Yes"}, {517, "No"}}); }

    bool isAsking() { return player.sees("Message"); }

    Ref<PopupMan> popups = PopupMan::Instance();
};

TEST_F(PopupStack, BringsTheOlderOneBack)
{
    popups->CreateWindow(POP_TWO_BTN, POP_RT_TEST, "Title", "Message");
    EXPECT_TRUE(player.sees("Title") && isAsking());
    // With POP_RT_TEST a yes doesn't end the matter but asks once more, with text 24, while the
    // first popup waits below.
    player.tap("Popup_Two/Yes");
    EXPECT_EQ(popups->GetPopUpListCount(), 1);
    EXPECT_TRUE(player.sees("Sure?"));
    popups->Btn_Click_No();
    EXPECT_FALSE(player.sees("Sure?"));
    EXPECT_TRUE(isAsking());

    popups->CreateWindow(POP_ONE_BTN, POP_RT_NORMAL, "News", "It rains");
    popups->Btn_Click_No(); // isn't there
    player.tap("Popup_One/OK");
    EXPECT_FALSE(player.sees("It rains"));
    EXPECT_TRUE(isAsking());
    player.tap("Popup_Two/No");
    EXPECT_FALSE(isAsking());
}

} // namespace
