/*
 * One popup that puts several questions: joining, leaving, sending a member away, visiting, and
 * opening, raising or donating to a floor. Each start method picks its text numbers and goes
 * through Ask, which resets the popup. The caller then sets OkbtnClickCallBack, and PopupOk runs
 * it after closing. With no callback the popup is a plain notice.
 */
#include "guild/people/ui_panel_guild_join_popup_script.h"

#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildJoinPopupScript> guildJoinScreen{e_UiPanel_GuildJoin, "UIPanelGuildJoinPopup"};

void UIPanelGuildJoinPopupScript::describe(Class<UIPanelGuildJoinPopupScript> c)
{
    using T = UIPanelGuildJoinPopupScript;
    c.fields<&T::titleLabel, &T::centerLabel, &T::guildNameLabel, &T::bottomLabel, &T::guildMarkSprite>();
    c.click("button", &T::PopupOk).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildJoinPopupScript::Ask(int title, int text, const std::string& about, const std::string& picture)
{
    // Drops the answer of the question before, so that an old action can't run under a new text.
    // This is why callers set the callback after the start method and not ahead of it.
    OkbtnClickCallBack = nullptr;
    titleLabel->text = Text(title);
    centerLabel->text = Text(text);
    guildNameLabel->text = about;
    guildMarkSprite->spriteName = picture;
    // Emptied for every question; StartUIPanelGuildPopup fills it again afterwards where there is
    // more to tell.
    bottomLabel->text = "";
}

void UIPanelGuildJoinPopupScript::StartUIPanelGuildPopup(const s_GuildListData& guild, int question, int grade)
{
    constexpr int joins = 150, mayJoin = 151, leaves = 152, mayLeave = 153, hasJoined = 1414, byApproval = 1220;
    // Joined shares its title with Join and differs in the text below it. A question that is
    // neither Leave nor Joined is worded as Join.
    Ask(question == Leave ? leaves : joins,
        question == Leave    ? mayLeave
        : question == Joined ? hasJoined
                             : mayJoin,
        guild.name, GuildMarkSprite(guild.guildMarkNum));
    // Warns that the guild isn't open to all comers. A Joined notice skips this, as the matter is
    // settled by then.
    if (question == Join && guild.joinCheck != int(JoinState::Open))
        bottomLabel->text = Text(byApproval);
    // The grade is used for Leave alone; for the other questions its value makes no difference.
    if (question == Leave)
        TellPriceOfLeaving(grade);
}

// Whoever has left before waits longer each time.
void UIPanelGuildJoinPopupScript::TellPriceOfLeaving(int grade)
{
    constexpr int masterGoes = 1217, minutes = 1429, seconds = 1430, allStays = 1432;
    const s_GuildOutData& past = HVGuildManager::Instance()->userGuildOutData;
    std::string told = Text(allStays);
    // From 60 on the wait is split: 125 gives 2 and 5, and 60 gives 1 and 0. 59 is told as it is,
    // and zero or less adds no line.
    if (past.nextJoinTime > 0)
        told += "\n" + (past.nextJoinTime > 59 ? Text(minutes, past.nextJoinTime / 60, past.nextJoinTime % 60)
                                               : Text(seconds, past.nextJoinTime));
    // Added below the wait, if there is one, when the player who leaves is the master.
    if (grade == int(GuildGrade::Master))
        told += "\n" + Text(masterGoes);
    bottomLabel->text = told;
}

void UIPanelGuildJoinPopupScript::StartUIPanelJoinOKPopup()
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    // Builds a list record with just the mark and the name, the fields that the popup reads for
    // Joined.
    StartUIPanelGuildPopup({.guildMarkNum = guild.guildMark, .name = guild.guildName}, Joined, guild.userGrade);
}

void UIPanelGuildJoinPopupScript::StartUIPanelGuildMemberOutPopup(const std::string& memberName)
{
    Ask(154, 155, memberName);
}

void UIPanelGuildJoinPopupScript::StartUIPanelGuildMemberVisitPopup(const std::string& memberName)
{
    constexpr int visit = 42100, mayVisit = 1099;
    Ask(visit, mayVisit, memberName);
}

void UIPanelGuildJoinPopupScript::AskAboutFloor(int text, int floorIndex)
{
    constexpr int floors = 156;
    // The floor's table row supplies both the name and the picture, so callers pass no more than
    // the text number and the index.
    const s_GuildFloorData& floor = guildFloorAllDataList.find(floorIndex);
    Ask(floors, text, floor.floorName, floor.floorIcon);
}

void UIPanelGuildJoinPopupScript::StartUIPanelGuildFloorOpenPopup(int floorIndex)
{
    AskAboutFloor(157, floorIndex);
}

void UIPanelGuildJoinPopupScript::StartUIPanelGuildFloorUpgreadPopup(int floorIndex)
{
    AskAboutFloor(158, floorIndex);
}

void UIPanelGuildJoinPopupScript::StartUIPanelGuildFloorDonationPopup(int floorIndex)
{
    AskAboutFloor(159, floorIndex);
}

void UIPanelGuildJoinPopupScript::PopupOk()
{
    // Copied before Close, and the copy is what runs. The action may open this popup again, and
    // Ask would then clear the member while it was still being called.
    const auto answered = OkbtnClickCallBack;
    PlayClick();
    Close();
    if (answered)
        answered();
}

} // namespace quillhaven
