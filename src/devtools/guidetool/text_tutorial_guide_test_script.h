// Lays out the guides over screens: a row of "ui_guide" is played as players see it, or its places are moved about with
// the mouse and copied as the columns of a new row. F1 hides the tool, so that nothing covers the screen below.
#pragma once

#include "devtools/developer_page.h"
#include "devtools/guidetool/guide_tool_item_script.h"
#include "devtools/viewers/held_keys.h"
#include "engine/ui/input_field.h"
#include "ui/widgets/choice_list.h"

namespace quillhaven
{

class TextTutorialGuideTestScript : public HVUIPanelInterface
{
public:
    void SelectGuideItem(const Ref<GuideToolItemScript>&);
    void ShowInfo(); // of the selected one
    bool IsShiftHeld() const { return keys.IsHeld(shiftKey); }

    void on_start() override;
    void on_update() override;
    static void describe(Class<TextTutorialGuideTestScript>);

private:
    // The table, and what is done with it
    void LoadJson();
    Sequence ReadGuides();
    void TestClick();
    void ToolClick();
    void StartTextTutorial();
    void EndTextTutorial();
    void LoadTextGuide();
    void CopyTextGuideInfo();
    void CopyCompButtonClick() { copyObj->setActive(false); }

    // The places
    void ShowItems(int count);
    void ItemPlus() { ShowItems(openCount + 1); }
    void ItemMinus() { ShowItems(std::max(openCount - 1, 1)); }
    void ResetItems();
    void ShowInfoBtnClick();

    // The selected one
    void ShowControls();
    void InputTextButtonClick();
    void TextInputSubmit();
    void ImageNameSummit();
    void SpacingYSummint();

    std::vector<Ref<GuideToolItemScript>> toolItemList;
    Ref<GuideToolItemScript> curItemScript;
    int openCount = 1;
    bool isInfoWanted = true;
    HeldKeys keys{std::string(1, shiftKey)};

    Ref<Object> UIObj, LoadJsonBtn, Buttons, TestGroup, ToolGroup, infoObj, copyObj, textInputObj;
    Ref<Sprite> infoBg;
    Ref<Label> infoLabel, copyLabel;
    Ref<InputField> m_indexLabel, toolInput, textInput, imageInput, spacingY;
    Ref<ChoiceList> curTextAlignment, curGuideType, curResolutionType;
};

} // namespace quillhaven
