/*
 * Lists guilds to join, searches them by name and leads to the screens for founding a guild and
 * for a guild's history. The full list and a search both leave their result in HVGuildManager's
 * guildSearchData, so one coroutine waits for either and shows it. Each row copies its guild and
 * handles joining itself: it checks the waiting time and the level, asks the player, sends the
 * request and then has the scroll reset its rows.
 */
#include "guild/people/ui_panel_guild_search_script.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "guild/people/ui_panel_guild_history_popup.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "guild/people/ui_panel_guild_make_script.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildSearchScript> guildSearchScreen{e_UiPanel_GuildSearch, "UIPanelGuildSearch"};
const LayoutClasses guildSearchClasses{classOf<GuildSearchPrefabScript>, classOf<GuildSearchScroll>};

// --- A guild

void GuildSearchPrefabScript::describe(Class<GuildSearchPrefabScript> c)
{
    using T = GuildSearchPrefabScript;
    c.fields<&T::nameLabel, &T::noticeLabel, &T::masterNickNameLabel, &T::memberCount, &T::joinLvLabel,
             &T::joinLabelTop, &T::joinBtnLabel, &T::markSprite, &T::joinBtn>();
    c.click("joinBtn", &T::JoinBtnClick).click("gHistoryBtn", &T::GuildHistory);
}

void GuildSearchPrefabScript::StartGuildRankPrefab(const s_GuildListData& guild)
{
    constexpr int byApproval = 1219, isOpen = 894, isFull = 87000, ask = 114, join = 1092, hasAsked = 115;
    guildData = guild;
    const auto state = JoinState(guild.joinCheck);
    nameLabel->text = guild.name;
    noticeLabel->text = guild.introNotice;
    masterNickNameLabel->text = guild.guildMSTNickName + "  Lv " + toText(guild.guildMSTLevel);
    memberCount->text = formatText("{0}/{1}", guild.nowMember, guild.totalMember);
    joinLvLabel->text = "Lv " + toText(guild.joinLevel);
    markSprite->spriteName = GuildMarkSprite(guild.guildMarkNum);
    // A guild the player has already asked falls under the approval text here; the button below
    // tells the two apart.
    joinLabelTop->text = Text(state == JoinState::Open ? isOpen : state == JoinState::Closed ? isFull : byApproval);
    // A closed guild falls through to the text for asking, but the next line disables its button.
    // Only open guilds and those that decide by approval can be pressed.
    joinBtnLabel->text = Text(state == JoinState::Open ? join : state == JoinState::Asked ? hasAsked : ask);
    joinBtn->setEnabled(state == JoinState::Open || state == JoinState::ByApproval);
}

void GuildSearchPrefabScript::JoinBtnClick()
{
    const auto guild = HVGuildManager::Instance();
    PlayClick();
    // Comes before the check because that reads rejoin_RestTime.
    guild->ComputeRejoinTime();
    // Both must hold: whoever has a guildOutCnt of 0 passes, whatever the remaining time says.
    if (guild->userGuildOutData.guildOutCnt > 0 && guild->userGuildOutData.rejoin_RestTime > Duration())
        return guild->OpenGuildPopUp(HasToWait);
    // The exact level is enough: with a joinLevel of 20, level 20 goes on and 19 gets the popup.
    if (UserDataManager::Instance()->UserLevel() < guildData.joinLevel)
        return guild->OpenGuildPopUp(LevelTooLow);
    const auto question = OpenScreen<UIPanelGuildJoinPopupScript>();
    question->StartUIPanelGuildPopup(guildData, UIPanelGuildJoinPopupScript::Join, 0);
    question->OkbtnClickCallBack = callOf(this, &GuildSearchPrefabScript::JoinOkBtnClick);
}

Sequence GuildSearchPrefabScript::AskToJoin()
{
    co_await DBSend_ReqJoinGuild(guildData);
    // Waits for the answer first, and then resets the rows of the whole list rather than this one
    // alone.
    object().getAbove<GuildSearchScroll>()->ResetChildItems();
}

void GuildSearchPrefabScript::GuildHistory()
{
    PlayClick();
    OpenScreen<UIPanelGuildHistoryPopUp>()->StartUI(int(guildData.id));
}

void GuildSearchScroll::itemCustom(Object& row, int realIndex)
{
    const auto& guilds = HVGuildManager::Instance()->guildSearchData;
    // The index runs from 0 downwards, so -2 shows the third guild found.
    row.get<GuildSearchPrefabScript>()->StartGuildRankPrefab(guilds.at(size_t(-realIndex)));
}

// --- All of them

void UIPanelGuildSearchScript::describe(Class<UIPanelGuildSearchScript> c)
{
    using T = UIPanelGuildSearchScript;
    c.fields<&T::wrapContent, &T::searchErrObj, &T::searchBtn, &T::input>();
    c.click("exitBtn", &T::ExitBtnClick)
        .click("searchBtn", &T::SearchBtnClick)
        .click("guildMakeBtn", &T::MakeGuildBtnClick);
}

void UIPanelGuildSearchScript::StartUIPanelGuildRank()
{
    input->onChange = {callOf(this, &UIPanelGuildSearchScript::InputText)};
    input->onSubmit = {callOf(this, &UIPanelGuildSearchScript::SearchBtnClick)};
    input->hint = Text(42104);
    input->setValue("");
    searchErrObj->setActive(false);
    // Stays off until ShowFound has its answer and turns it on again.
    searchBtn->setEnabled(false);
    wrapContent->ShowRows(0);
    start(ShowFound(DBSend_GuildListData()));
}

// Takes the request already under way by value, so it stays with the coroutine during the wait.
Sequence UIPanelGuildSearchScript::ShowFound(PendingAnswer guilds)
{
    co_await guilds;
    const size_t found = HVGuildManager::Instance()->guildSearchData.size();
    searchErrObj->setActive(found == 0);
    wrapContent->ShowRows(int(found));
    searchBtn->setEnabled(true);
}

void UIPanelGuildSearchScript::InputText()
{
    // Puts the checked text back on each change, so a search reads what the check has let through.
    input->setValue(CheckInputTextWithSpace(input->value()));
}

void UIPanelGuildSearchScript::SearchBtnClick()
{
    constexpr size_t shortest = 3;
    PlayClick();
    searchBtn->setEnabled(false);
    // Two characters bring the popup and the full list instead of a search; three are searched
    // for. An empty field counts as too short as well, which is also a way back to the full list.
    const bool isLongEnough = textLength(input->value()) >= shortest;
    if (!isLongEnough)
        HVGuildManager::Instance()->OpenGuildPopUp(NameTooShort);
    start(ShowFound(isLongEnough ? DBSend_SearchGuildData(input->value()) : DBSend_GuildListData()));
}

void UIPanelGuildSearchScript::MakeGuildBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelGuildMakeScript>()->StartUIPanelGuildMake();
}

} // namespace quillhaven
