// The guild's hall: its crest and its notice, the ways to its members and rankings, and its floors. A tap on a floor
// leads to what goes on there.
#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class GuildFloorHPrefabScript;
class GuildFloorHScroll;

class UIPanelGuildMainScript : public GuidedScreen
{
public:
    void StartGuildMainPanel();
    void StartGuildMainPanelUpdate(); // its settings have changed
    void Show_GuildMember();          // who belongs to it has changed
    void GuildFloorClick(GuildFloorHPrefabScript& floor);

    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelGuildMainScript>);

private:
    void Close() override;

    void MemberListBtnClick();
    void GuildOutBtnClick();
    void RankBtnClick();
    void MasterBtnClick();
    void CouncilBtnClick();
    void GuildInvenPanel();
    void GuideBtnClick();
    void MyGuildHistory();

    void OpenTrade(const Ref<GuildFloorHPrefabScript>& floor);
    void OpenRace(const Ref<GuildFloorHPrefabScript>& floor);
    void OpenBlessing();
    void OpenRaid(const Ref<GuildFloorHPrefabScript>& floor);

    // The notice, which only those change who lead the guild
    void ShowNotice();
    void InputText();
    void UpdateGuild();

    Ref<Object> memberListBtn;                      // beats while somebody asks to be let in
    Ref<Object> masterBtn, councilBtn, infoSendBtn; // for those who lead the guild
    Ref<Label> guildNameLabel, guildMemberLabel;
    Ref<Sprite> guildMarkSprite;
    Ref<InputField> inputInfo;
    Ref<GuildFloorHScroll> guildFloorHScroll;
};

} // namespace quillhaven
