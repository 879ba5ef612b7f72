/*
 * Gathers the numbers of all lines of talk into one list and lets a developer step through it. The
 * position counts from 1, so each access takes one off, and an empty list has to be caught
 * wherever a line is read.
 */
#include "devtools/consoles/ui_conv_test.h"

#include "data/game_data_manager.h"
#include "devtools/developer_page.h"
#include "engine/text.h"
#include "tutorial/field_conv_manager.h"
#include "tutorial/ui_conv.h"

namespace quillhaven
{

const GameScreen<UIConvTest> convTestScreen{e_UiPanel_ConvTest, "UIPanelConvTest"};
const DeveloperTools convTestTool{{"Listen to a talk", [] { OpenScreen<UIConvTest>()->ConvTestStart(); }}};

void UIConvTest::describe(Class<UIConvTest> c)
{
    using T = UIConvTest;
    c.field<&T::convNumLabel>("number");
    c.click("minusBtn", &T::ConvNumMinus).click("plusBtn", &T::ConvNumPlus);
    c.click("okBtn", &T::ConvTestStartOk).click("closeBtn", &T::PopupExit);
}

void UIConvTest::ConvTestStart()
{
    lines.clear();
    // Areas without a file are passed over. The list is emptied first, or opening the screen again
    // would add every line twice.
    for (const s_ConvArea& area : GameDataManager::Instance()->convAreaList)
        if (const auto file = FieldConvManager::Instance()->FileWith(area.startConvAreaIndex))
            for (const FieldConvData_DB& line : *file)
                lines.push_back(line.conv_num);
    ShowLine();
}

void UIConvTest::ShowLine()
{
    // With no lines, 1 <= 0 fails and the label stays blank instead of reading before any entry.
    convNumLabel->text = convNum <= lines.size() ? toText(lines[convNum - 1]) : "";
}

void UIConvTest::ConvNumMinus()
{
    if (convNum > 1)
        --convNum;
    ShowLine();
}

void UIConvTest::ConvNumPlus()
{
    if (convNum < lines.size())
        ++convNum;
    ShowLine();
}

void UIConvTest::ConvTestStartOk()
{
    PopupExit();
    if (convNum <= lines.size())
        OpenTalk(lines[convNum - 1]);
}

} // namespace quillhaven
