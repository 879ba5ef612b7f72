/*
 * Drives a tool panel with two modes. The table of guides is read first; then the test side plays
 * a row by its number, while the tool side opens places, fills them from a row and copies them
 * back as columns. Edits go to curItemScript, the selected place: on_start ties the choice lists
 * and input fields to it, SelectGuideItem changes it, and ShowControls and ShowInfo redraw from
 * it. ShowItems keeps the number of open places in range and replaces the selection when the
 * selected place closes.
 */
#include "devtools/guidetool/text_tutorial_guide_test_script.h"

#include <algorithm>

#include "devtools/viewers/fresh_content.h"
#include "engine/services.h"
#include "engine/text.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/ui_tutorial_explain.h"

namespace quillhaven
{

namespace
{

// In the order of pivots below: the place chosen in the list indexes pivots directly, so both have
// to change together.
const std::vector<std::string> sides{"왼쪽 정렬", "가운데 정렬", "오른쪽 정렬"};
// Entry i stands for guide type i + 1; on_start and ShowControls convert between the two.
const std::vector<std::string> guideTypes{"GuideType1", "GuideType2", "GuideType3", "GuideType4"};
// The place of an entry is the value kept in resolutionState, so one inserted in the middle would
// shift those after it.
const std::vector<std::string> resolutions{"NONE", "XY", "X", "Y"};
constexpr Pivot pivots[] = {Pivot::Left, Pivot::Center, Pivot::Right};

// A field has one line.
std::string Replaced(std::string text, const std::string& former, const std::string& now)
{
    // The search goes on behind the inserted text, so a replacement that contains the former text
    // isn't replaced again. former mustn't be empty, as that is found at every position.
    for (size_t at = 0; (at = text.find(former, at)) != text.npos; at += now.size())
        text.replace(at, former.size(), now);
    return text;
}

} // namespace

const DeveloperScreen<TextTutorialGuideTestScript> guideTool{"Guides", "UIPanelGuideTool"};

void TextTutorialGuideTestScript::describe(Class<TextTutorialGuideTestScript> c)
{
    using T = TextTutorialGuideTestScript;
    c.field<&T::toolItemList>("itemParent", 6);
    c.fields<&T::UIObj, &T::infoObj>();
    c.field<&T::infoBg>("infoObj/infoBg").field<&T::infoLabel>("infoObj/infoLabel");
    c.field<&T::LoadJsonBtn>("UIObj/LoadJsonBtn").field<&T::Buttons>("UIObj/Buttons");
    c.field<&T::TestGroup>("UIObj/TestGroup").field<&T::m_indexLabel>("UIObj/TestGroup/m_indexLabel");
    c.field<&T::ToolGroup>("UIObj/ToolGroup").field<&T::toolInput>("UIObj/ToolGroup/toolInput");
    c.field<&T::imageInput>("UIObj/ToolGroup/imageInput").field<&T::spacingY>("UIObj/ToolGroup/spacingY");
    c.field<&T::curGuideType>("UIObj/ToolGroup/curGuideType");
    c.field<&T::curResolutionType>("UIObj/ToolGroup/curResolutionType");
    c.field<&T::curTextAlignment>("UIObj/ToolGroup/curTextAlignment");
    c.field<&T::textInputObj>("UIObj/textInputObj").field<&T::textInput>("UIObj/textInputObj/textInput");
    c.field<&T::copyObj>("UIObj/copyObj").field<&T::copyLabel>("UIObj/copyObj/copyLabel");

    c.click("UIObj/LoadJsonBtn", &T::LoadJson).click("UIObj/closeBtn", &T::ExitBtnClick);
    c.click("UIObj/Buttons/TestBtn", &T::TestClick).click("UIObj/Buttons/ToolBtn", &T::ToolClick);
    c.click("UIObj/TestGroup/playBtn", &T::StartTextTutorial)
        .click("UIObj/TestGroup/stopBtn", &T::EndTextTutorial)
        .click("UIObj/copyObj", &T::CopyCompButtonClick);
    c.click("UIObj/ToolGroup/loadBtn", &T::LoadTextGuide).click("UIObj/ToolGroup/copyBtn", &T::CopyTextGuideInfo);
    c.click("UIObj/ToolGroup/plusBtn", &T::ItemPlus).click("UIObj/ToolGroup/minusBtn", &T::ItemMinus);
    c.click("UIObj/ToolGroup/resetBtn", &T::ResetItems).click("UIObj/ToolGroup/infoBtn", &T::ShowInfoBtnClick);
    c.click("UIObj/ToolGroup/textBtn", &T::InputTextButtonClick);
}

void TextTutorialGuideTestScript::on_start()
{
    using T = TextTutorialGuideTestScript;
    for (const auto& hidden : {Buttons, TestGroup, ToolGroup, infoObj, copyObj, textInputObj})
        hidden->setActive(false);
    // No place is open yet, so the selection stays empty until ToolClick opens the first one.
    ShowItems(0);
    textInput->onSubmit = {callOf(this, &T::TextInputSubmit)};
    imageInput->onSubmit = {callOf(this, &T::ImageNameSummit)};
    spacingY->onSubmit = {callOf(this, &T::SpacingYSummint)};
    curTextAlignment->onChosen = [this](size_t side) { curItemScript->textLabel->setPivot(pivots[side]); };
    curResolutionType->onChosen = [this](size_t type) { curItemScript->resolutionState = int(type); };
    // Another type may bring or remove the image, so the controls are filled again from the item.
    curGuideType->onChosen = [this](size_t type) {
        curItemScript->ChangeTypeBtnClick(int(type) + 1);
        ShowControls();
    };
}

void TextTutorialGuideTestScript::on_update()
{
    // IsShiftHeld answers from keys, which are brought up to date here.
    keys.Follow();
    // The places and the info box have paths outside UIObj, so they stay when it is switched off.
    if (keyPressed(f1Key))
        UIObj->setActive(!UIObj->activeSelf());
}

// --- The table, and what is done with it

void TextTutorialGuideTestScript::LoadJson()
{
    // Hidden before the reading starts, so that a second press can't start another.
    LoadJsonBtn->setActive(false);
    start(ReadGuides());
}

Sequence TextTutorialGuideTestScript::ReadGuides()
{
    // A local of the coroutine, so it stays alive while the reading is awaited. The mode buttons
    // appear only after that.
    const std::vector<AnyTable*> guides{&uiTutorialAllData};
    co_await ReadAnew(guides);
    Buttons->setActive(true);
}

void TextTutorialGuideTestScript::TestClick()
{
    // Closing all places also empties the selection, and the info box goes with it.
    ShowItems(0);
    TestGroup->setActive(true);
    ToolGroup->setActive(false);
}

void TextTutorialGuideTestScript::ToolClick()
{
    // A guide begun on the test side would otherwise go on over the places.
    EndTextTutorial();
    TestGroup->setActive(false);
    ToolGroup->setActive(true);
    ResetItems();
}

void TextTutorialGuideTestScript::StartTextTutorial()
{
    // Input that isn't a number starts nothing.
    if (const auto row = parseNumber<int>(m_indexLabel->value()))
        OpenScreen<UITutorialExplain>()->StartUITutorialExplain(*row, 0);
}

void TextTutorialGuideTestScript::EndTextTutorial()
{
    HVFingerManager::Instance()->DeleteAllFinger();
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_TutoExplain);
}

void TextTutorialGuideTestScript::LoadTextGuide()
{
    const auto number = parseNumber<int>(toolInput->value());
    const s_UiTutorial* row = number ? uiTutorialAllData.search(*number) : nullptr;
    // An unknown number leaves the open places as they are.
    if (!row)
        return;
    const auto& places = row->ui_guide_tutorial;
    // A row without places still opens one. With a list of six, a row of eight fills the first six
    // and the rest is dropped.
    ShowItems(std::max(int(places.size()), 1));
    for (size_t i = 0; i < std::min(places.size(), toolItemList.size()); ++i)
        toolItemList[i]->SetTutorialInfo(places[i]);
    // Selected after the filling, because ShowItems may already have shown the controls with the
    // values from before.
    SelectGuideItem(toolItemList.front());
}

void TextTutorialGuideTestScript::CopyTextGuideInfo()
{
    // Joins the columns of the open places in list order with tabs between them: two places of
    // three columns each give one line of six.
    std::string row;
    for (int i = 0; i < openCount; ++i)
        for (const std::string& column : toolItemList[size_t(i)]->Row())
            row += (row.empty() ? "" : "\t") + column;
    services().clipboard->setText(row);
    copyLabel->text = row;
    copyObj->setActive(true);
}

// --- The places

void TextTutorialGuideTestScript::ShowItems(int count)
{
    // Callers needn't mind the ends of the list: with six places, plus at six asks for seven and
    // gets six.
    openCount = std::clamp(count, 0, int(toolItemList.size()));
    for (size_t i = 0; i < toolItemList.size(); ++i)
        toolItemList[i]->object().setActive(i < size_t(openCount));
    // A selection that is still open is kept. Otherwise the first place takes over, or nothing
    // when none is open.
    if (!curItemScript || !curItemScript->object().active())
        SelectGuideItem(openCount > 0 ? toolItemList.front() : nullptr);
}

void TextTutorialGuideTestScript::ResetItems()
{
    ShowItems(1);
    SelectGuideItem(toolItemList.front());
}

// An empty item is allowed: it deselects all places and hides the info box. curItemScript is set
// first, since ShowControls and ShowInfo read it.
void TextTutorialGuideTestScript::SelectGuideItem(const Ref<GuideToolItemScript>& item)
{
    curItemScript = item;
    for (const auto& other : toolItemList)
        other->SetSelectSprites(other == item);
    if (item)
        ShowControls();
    ShowInfo();
}

void TextTutorialGuideTestScript::ShowInfoBtnClick()
{
    isInfoWanted = !isInfoWanted;
    ShowInfo();
}

void TextTutorialGuideTestScript::ShowInfo()
{
    constexpr int border = 30;
    infoObj->setActive(isInfoWanted && curItemScript);
    if (!curItemScript)
        return;
    // The text goes in before the size is read, as the background follows the new width: 170 gives
    // 200.
    infoLabel->text = curItemScript->Info();
    infoBg->width = int(infoLabel->size().x) + border;
}

// --- The selected one

void TextTutorialGuideTestScript::ShowControls()
{
    const GuideToolItemScript& item = *curItemScript;
    const auto side = std::ranges::find(pivots, item.textLabel->pivot());
    const bool hasImage =
        item.guideType == GuideToolItemScript::ArrowAndImage || item.guideType == GuideToolItemScript::Image;
    // Type 3 becomes place 2. A number outside the names, such as type 0 with place -1, falls back
    // to the first entry.
    const auto placeOf = [](int number, const auto& names) {
        return number >= 0 && number < int(names.size()) ? size_t(number) : 0;
    };
    curTextAlignment->ShowChoices(sides, side == std::end(pivots) ? 0 : size_t(side - pivots));
    curGuideType->ShowChoices(guideTypes, placeOf(item.guideType - 1, guideTypes));
    curResolutionType->ShowChoices(resolutions, placeOf(item.resolutionState, resolutions));
    imageInput->object().setActive(hasImage);
    imageInput->setValue(hasImage ? item.imageName : "");
    spacingY->setValue(toText(item.textLabel->spacingY));
}

void TextTutorialGuideTestScript::InputTextButtonClick()
{
    textInputObj->setActive(true);
    // Each line break is shown as a backslash and an n; TextInputSubmit turns them back, including
    // those typed by hand.
    textInput->setValue(Replaced(curItemScript->textLabel->text, "\n", "\\n"));
    textInput->select();
}

void TextTutorialGuideTestScript::TextInputSubmit()
{
    curItemScript->textLabel->overflow = Overflow::Grow;
    curItemScript->textLabel->text = Replaced(textInput->value(), "\\n", "\n");
    textInputObj->setActive(false);
    SelectGuideItem(curItemScript);
}

void TextTutorialGuideTestScript::ImageNameSummit()
{
    constexpr size_t shortest = 5;
    // A name that is too short doesn't reach the item; the field itself shows the hint.
    if (textLength(imageInput->value()) < shortest)
        imageInput->setValue("이미지파일명 5글자 이상");
    else
        curItemScript->SetImage(imageInput->value());
}

void TextTutorialGuideTestScript::SpacingYSummint()
{
    std::string digits = spacingY->value();
    // Only digits count: "12px" gives 12, and a field without digits gives 0. The field then shows
    // the number that was applied.
    std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
    const int spacing = parseNumber<int>(digits).value_or(0);
    spacingY->setValue(toText(spacing));
    curItemScript->SetSpacing(spacing);
    ShowInfo();
}

} // namespace quillhaven
