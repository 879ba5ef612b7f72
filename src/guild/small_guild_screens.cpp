#include "guild/small_guild_screens.h"

#include "guild/guild_tables.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildEtcScript> guildEtcScreen{e_UiPanel_GuildEtc, "UIPanelGuildEtc"};
const GameScreen<UIPanelGuildFloorScript> guildFloorScreen{e_UiPanel_GuildFloor, "UIPanelGuildFloor"};
const LayoutClasses smallGuildScreens{classOf<UIPanelGuildDealScript>, classOf<UIPanelGuildListScript>};

void UIPanelGuildEtcScript::describe(Class<UIPanelGuildEtcScript> c)
{
    using T = UIPanelGuildEtcScript;
    c.fields<&T::titleLabel, &T::textLabel>();
    c.click("okBtn", &T::Ok).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildEtcScript::StartUIPanelGuildEtcScript(const std::string& title, const std::string& text)
{
    titleLabel->text = title;
    textLabel->text = text;
}

void UIPanelGuildEtcScript::Ok()
{
    if (OkbtnClickCallBack)
        OkbtnClickCallBack();
    ExitBtnClick();
}

void UIPanelGuildFloorScript::describe(Class<UIPanelGuildFloorScript> c)
{
    using T = UIPanelGuildFloorScript;
    c.fields<&T::titleLabel, &T::nowTextLabel>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildFloorScript::StartUIPanelGuildFloor(int floorIndex)
{
    const s_GuildFloorData& floor = guildFloorAllDataList.find(floorIndex);
    titleLabel->text = floor.floorName;
    nowTextLabel->text = floor.floorDesc;
}

void UIPanelGuildDealScript::describe(Class<UIPanelGuildDealScript> c)
{
    c.click("exitBtn", &UIPanelGuildDealScript::ExitBtnClick);
}

void UIPanelGuildDealScript::ExitBtnClick()
{
    PlayClick();
    object().setActive(false);
}

} // namespace quillhaven
