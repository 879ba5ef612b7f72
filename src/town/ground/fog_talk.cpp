/*
 * Runs the balloon that offers to clear an area and the message shown at the woods.
 * TalkBalloonOpen sets up the buttons for one kind of offer. The buy buttons then call
 * DoFogUnlock, which needs no area because FieldFogData remembers the one touched last.
 */
#include "town/ground/fog_talk.h"

#include "engine/text.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/map_tables.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelTalkBalloonScript> talkBalloonScreen{e_UiPanel_TalkBalloon, "UIPanelTalkBalloonFog"};
const LayoutClasses talkFogClass{classOf<UITalkFog>};

// The offer

void UIPanelTalkBalloonScript::describe(Class<UIPanelTalkBalloonScript> c)
{
    using T = UIPanelTalkBalloonScript;
    // TalkBalloonOpen uses these without checking them, so the layout has to supply each button
    // and label it touches.
    c.fields<&T::goldBtn, &T::cashBtn, &T::upgreadBtn, &T::goldBtnLabel, &T::cashBtnLabel, &T::contLabel,
             &T::contLabel2>();
    c.click("goldBtn", &T::UIBuy_Gold).lesson("PopupOk").click("cashBtn", &T::UIBuy_Cash);
    c.click("upgreadBtn", &T::UIUpgrade_Castle).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelTalkBalloonScript::TalkBalloonOpen(int type, const FieldFogArea_DB& area)
{
    constexpr int opensAtLevel = 91;
    // Hidden for every offer; the two lines below show one button at most. With LevelTooLow the
    // gold button goes, the upgrade button comes, and the label names the level the area requires.
    cashBtn->setActive(false);
    goldBtn->setActive(type == ForGold);
    upgreadBtn->setActive(type == LevelTooLow);
    if (type == ForGold)
        goldBtnLabel->text = toText(area.gold);
    if (type == LevelTooLow)
        contLabel2->text = Text(opensAtLevel, area.req_level);
    if (type == ForGold || type == LevelTooLow)
        contLabel2->object().setActive(type == LevelTooLow);
}

void UIPanelTalkBalloonScript::UIBuy_Gold()
{
    PlayClick();
    FieldMapManager::Instance()->fieldFogData.DoFogUnlock(false);
    SystemCloseCall();
}

void UIPanelTalkBalloonScript::UIBuy_Cash()
{
    PlayClick();
    // True lets the unlock buy what is missing, where the gold button passes false.
    FieldMapManager::Instance()->fieldFogData.DoFogUnlock(true);
    ExitBtnClick();
}

void UIPanelTalkBalloonScript::UIUpgrade_Castle()
{
    PlayClick();
    ExitBtnClick();
}

// The message

void UITalkFog::describe(Class<UITalkFog> c)
{
    c.click("exitBtn", &UITalkFog::UITalkFogExit);
}

void UITalkFog::UITalkFogExit()
{
    // Only hidden, so the same object can be shown again. The selection is dropped with it.
    object().setActive(false);
    FieldInputManager::Instance()->Clean_SelectObject();
}

} // namespace quillhaven
