#include "guild/raid/cowork/ui_panel_guild_miss_open_script.h"

#include "engine/layout.h"
#include "guild/hv_guild_manager.h"
#include "heroes/character_models.h"
#include "town/people/char_ani_controller.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildMissOpenScript> guildMissOpenScreen{e_UiPanel_GuildMissionOpen, "UIPanelGuildMissOpen"};

void UIPanelGuildMissOpenScript::describe(Class<UIPanelGuildMissOpenScript> c)
{
    using T = UIPanelGuildMissOpenScript;
    c.fields<&T::heroModelFrame>();
    c.click("guildButton", &T::GuildMakeOpen).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildMissOpenScript::PopupGuildMissionOpen()
{
    heroModelFrame->destroyChildren();
    if (const auto herald = instantiate(GetCharacterPrefabByCharIndex(raceHerald), heroModelFrame))
        ControllerOf(*herald).CharAniStartByCharIndex(raceHerald, "None", "Hello", false, 1);
}

void UIPanelGuildMissOpenScript::GuildMakeOpen()
{
    PlayClick();
    Close();
    HVGuildManager::Instance()->OpenGuildMainUI();
    if (const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_GUILD))
        TutorialManager::Instance()->TutorialUnitClickCheck(*house);
}

} // namespace quillhaven
