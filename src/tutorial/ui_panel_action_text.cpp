#include "tutorial/ui_panel_action_text.h"
#include "ui/screen_list.h"

#include "core/resolution_manager.h"
#include "custom/costumes.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/world.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "town/scenes/input_tables.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelActionText> actionTextScreen{e_UiPanel_ActionText, "UIPanelActionText"};

void UIPanelActionText::describe(Class<UIPanelActionText> c)
{
    using T = UIPanelActionText;
    c.fields<&T::modelPosition, &T::textGroup, &T::charName>();
    c.field("charMent", &T::charMentLabel);
    c.click("panelBlockBox", &T::BlockObjClick);
}

void UIPanelActionText::on_create()
{
    const auto edges = ResolutionManager::Instance();
    edges->SetResPos(*modelPosition, false, false);
    edges->SetResYPos(*textGroup, false);
    if (const auto shade = object().child("Shade"))
        edges->SetResYPos(*shade, false);
}

void UIPanelActionText::StartUIPanelActionText(int charIndex, const std::string& charMent)
{
    constexpr double pause = 0.5;
    constexpr int ofPlayer = 9000;
    const s_HeroData& speaker = GetCharAllDataByCharIndex(charIndex);
    closesFrom = Time::game + pause;
    const auto figure = ShowFigure(modelPosition, GetCharacterPrefabByCharIndex(charIndex));
    if (figure && charIndex == ofPlayer)
        HVCharCustomizeManager::Instance()->CustomCharFieldAniActionStart(figure, {.actionIndex = s_FieldAniData::again,
                                                                                   .actionValue1 = "None_Ohgod",
                                                                                   .leftPrefab = "0",
                                                                                   .rightPrefab = "0",
                                                                                   .centerPrefab = "0"});
    charName->text = speaker.name;
    charMentLabel->text = charMent;
}

void UIPanelActionText::BlockObjClick()
{
    if (Time::game >= closesFrom)
        PanelExit();
}

void UIPanelActionText::PanelExit()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (const auto tell = std::exchange(PanelCloseCallback, nullptr))
        tell();
}

} // namespace quillhaven
