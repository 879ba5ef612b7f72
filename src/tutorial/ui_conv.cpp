#include "tutorial/ui_conv.h"

#include "core/state_manager.h"
#include "engine/text.h"
#include "tutorial/field_conv_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void UIConv::describe(Class<UIConv> c)
{
    using T = UIConv;
    c.field("talkUiObj", &T::talkUiObj);
    c.field("characterName", &T::characterName).field("talkText", &T::talkText);
    c.click("touchArea", &T::NextConvSearch);
}

void UIConv::StartOpenConv(int num, CONV_NIGHT_ACTION)
{
    UIConvEndCallBack = nullptr;
    startContNum = num;
    OpenConv(num);
}

void UIConv::StartOpenConvCastleStory(int num, const std::string&, int)
{
    StartOpenConv(num, CONV_NIGHT_ACTION_NONE);
}

void UIConv::OpenConv(int num)
{
    ConDataNum = num;
    const auto* line = FieldConvManager::Instance()->ConvDataByNum(num);
    talkUiObj->setActive(line);
    if (!line)
        return CloseConvPanel();
    StateManager::Instance()->activeFullUI = true;
    characterName->text = line->character_name;
    talkText->text = line->contents;
}

void UIConv::NextConvSearch()
{
    if (const auto* line = FieldConvManager::Instance()->ConvDataByNum(ConDataNum))
        OpenConv(line->jumpto);
}

void UIConv::CloseConvPanel()
{
    restart(Co_DelayConvCheck, DelayConvCheck());
}

// Who starts a conversation sets the callback next: it doesn't end before.
Sequence UIConv::DelayConvCheck()
{
    co_await nextFrame();
    End();
}

void UIConv::End()
{
    const auto ended = std::exchange(UIConvEndCallBack, nullptr);
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (ended)
        ended(returnValue);
    const auto tutorial = TutorialManager::Instance();
    if (tutorial->TutorialState())
        tutorial->TutorialNextStep(toText(startContNum));
}

} // namespace quillhaven
