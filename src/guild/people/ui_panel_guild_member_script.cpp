/*
 * Shows the guild's members with those who ask to be let in, and lets whoever leads the guild
 * change places or expel. The screen loads the guild's own data first and then starts the scroll,
 * which loads the member list, sorts it in place inside HVGuildManager and fills its rows from
 * there. A tap on a member's row goes up to the scroll, which keeps a copy of that member and
 * moves its one bubble beside the row. The bubble's buttons send nothing themselves: each opens a
 * question, and the request leaves from the callback when the question is answered with ok.
 */
#include "guild/people/ui_panel_guild_member_script.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/guild_requests.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "social/friends/profile_pictures.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The z at which the questions about grade, expulsion and visit are placed, so that they share one
// depth relative to the list.
constexpr float overList = -1000;

bool IsSelf(const s_GuildMListData& member)
{
    return member.userid == UserDataManager::Instance()->UserGuid();
}

bool HasGrade(const s_GuildMListData& member, GuildGrade grade)
{
    return member.usergrade == int(grade);
}

bool AsksToJoin(const s_GuildMListData& member)
{
    return HasGrade(member, GuildGrade::Asks);
}

// The master, the sub-master, the others.
int Rank(const s_GuildMListData& member)
{
    // Plain members get 3 whatever number the enum gives them; other grades keep their own number.
    // The order thus relies on the grades of the master and the sub-master being below 3.
    return HasGrade(member, GuildGrade::Member) ? 3 : member.usergrade;
}

bool IsAhead(const s_GuildMListData& one, const s_GuildMListData& other)
{
    // The smaller pair comes first, and the level is negated so that higher levels lead within a
    // rank. Two plain members of level 40 and 25 compare as (3, -40) and (3, -25), so level 40
    // stands first. Equal pairs give false both ways, as a sort needs.
    return std::pair(Rank(one), -one.userlevel) < std::pair(Rank(other), -other.userlevel);
}

std::string PlaceName(GuildGrade grade)
{
    return HVGuildManager::Instance()->GetPositionNameByUserTypeIndex(int(grade));
}

std::string FromTo(GuildGrade from, GuildGrade to)
{
    return Text(178) + PlaceName(from) + Text(179) + PlaceName(to) + Text(180);
}

} // namespace

const GameScreen<UIPanelGuildMemberScript> guildMemberScreen{e_UiPanel_GuildMemberList, "UIPanelGuildMember"};
const GameScreen<UIPanelGuildMemberChangeScript> guildMemberChangeScreen{e_UiPanel_GuildMemberChange,
                                                                         "UIPanelGuildMemberChange"};
const LayoutClasses guildMemberClasses{classOf<GuildMemberVItem>, classOf<GuildMemberVScroll>,
                                       classOf<GuildMemberScroll>};

// --- Somebody

void GuildMemberVItem::describe(Class<GuildMemberVItem> c)
{
    using T = GuildMemberVItem;
    c.fields<&T::photoTexture, &T::gradeSprite, &T::newSprite, &T::memberGroup, &T::askerGroup, &T::nameLabel,
             &T::gradeLabel, &T::levelLabel, &T::dateLabel, &T::missionLabel, &T::tradeLabel, &T::donationLabel,
             &T::approveBtn, &T::rejectBtn>();
    c.click("approveBtn", &T::Button_Approve).click("rejectBtn", &T::Button_Reject);
}

// Fills the row for a member or an asker. Each mark, group and button is set both ways, on or off,
// so nothing stays from a record the row showed before.
void GuildMemberVItem::itemSet(const s_GuildMListData& member)
{
    constexpr int asks = 114, lastSeen = 458;
    const bool asksToJoin = AsksToJoin(member);
    // The row keeps its own copy, because the taps and the two buttons act on it later, when the
    // manager's list may have changed.
    guildMListData = member;
    photoTexture->texture = FaceOf(member.userid);
    nameLabel->text = member.username;
    levelLabel->text = LevelText(member.userlevel);
    gradeLabel->text = asksToJoin ? Text(asks) : GradeTitle(member.usergrade);
    gradeSprite->spriteName = GradeMark(member.usergrade);
    newSprite->setActive(member.userNew == 1);
    memberGroup->setActive(!asksToJoin);
    askerGroup->setActive(asksToJoin);
    dateLabel->text = Text(lastSeen) + " " + member.connectDay;
    missionLabel->text = toText(member.missionClearCount);
    tradeLabel->text = toText(member.tradeHelpCount);
    donationLabel->text = toText(member.donationCount);
    const bool isLed = HVGuildManager::Instance()->userGuildData.IsLed();
    approveBtn->setEnabled(isLed);
    rejectBtn->setEnabled(isLed);
}

void GuildMemberVItem::on_click()
{
    // Askers get no bubble; they are answered through the approve and reject buttons of their row.
    if (!AsksToJoin(guildMListData))
        object().getAbove<GuildMemberVScroll>()->MemberItemClick(*this);
}

void GuildMemberVItem::Button_Approve()
{
    PlayClick();
    // The name is left with the socket manager before the request goes out, so it is already there
    // when the approval takes effect.
    SocketIOManager::Instance()->guildJoinMemberName = guildMListData.username;
    DBSend_ConfirmJoinGuild(guildMListData.userid, true);
}

void GuildMemberVItem::Button_Reject()
{
    PlayClick();
    DBSend_ConfirmJoinGuild(guildMListData.userid, false);
}

// --- All of them

void GuildMemberVScroll::describe(Class<GuildMemberVScroll> c)
{
    using T = GuildMemberVScroll;
    c.base<VKScroll>();
    c.fields<&T::toolTip, &T::toolTipBack, &T::loadingGObj, &T::gradeDownBtn, &T::gradeUpBtn, &T::dropBtn,
             &T::visitBtn>();
}

void GuildMemberVScroll::on_create()
{
    // The bubble belongs to the scroll and not to a row, so its buttons are wired once here and
    // act on whoever was clicked last.
    gradeDownBtn->onClick = {callOf(this, &GuildMemberVScroll::AppointBtnClick)};
    gradeUpBtn->onClick = {callOf(this, &GuildMemberVScroll::PromotionBtnClick)};
    dropBtn->onClick = {callOf(this, &GuildMemberVScroll::DropBtnClick)};
    visitBtn->onClick = {callOf(this, &GuildMemberVScroll::VisitBtnClick)};
}

void GuildMemberVScroll::StartGuildMemberPanel()
{
    HideToolTip();
    // The rows read guildMListData by index, so they are taken away before the new list is asked
    // for and sorted.
    ShowRows(0);
    loadingGObj->setActive(true);
    restart(loading, Load());
}

Sequence GuildMemberVScroll::Load()
{
    co_await DBSend_GuildMList();
    auto& members = HVGuildManager::Instance()->guildMListData;
    loadingGObj->setActive(false);
    // ComesFirst is virtual, so the kind of scroll decides the order. The sort is stable: people
    // equal in rank and level stay as the answer listed them. It reorders the manager's own list,
    // which other readers see too.
    std::ranges::stable_sort(members, [this](const auto& one, const auto& other) { return ComesFirst(one, other); });
    ShowRows(int(members.size()));
}

bool GuildMemberVScroll::ComesFirst(const s_GuildMListData& one, const s_GuildMListData& other) const
{
    // If just one of the two asks to join, that one goes first; otherwise rank and level decide.
    return AsksToJoin(one) != AsksToJoin(other) ? AsksToJoin(one) : IsAhead(one, other);
}

bool GuildMemberScroll::ComesFirst(const s_GuildMListData& one, const s_GuildMListData& other) const
{
    // The mirror of the base class: if just one of the two asks, the other goes first, which puts
    // the members ahead.
    return AsksToJoin(one) != AsksToJoin(other) ? AsksToJoin(other) : IsAhead(one, other);
}

void GuildMemberVScroll::itemCustom(Object& row, int realIndex)
{
    // The index runs from 0 downwards, so -3 shows the fourth record. An index outside the list
    // makes at() throw.
    row.get<GuildMemberVItem>()->itemSet(HVGuildManager::Instance()->guildMListData.at(size_t(-realIndex)));
}

void GuildMemberVScroll::HideToolTip()
{
    // 0 stands for no open bubble, so the next tap on the same member opens it again instead of
    // closing it.
    toolTipMember = 0;
    toolTip->setActive(false);
}

void GuildMemberVScroll::MemberItemClick(const GuildMemberVItem& row)
{
    PlayClick();
    // A copy, because the row may show somebody else by the time a button of the bubble is
    // pressed.
    clicked = row.Shown();
    if (toolTipMember == clicked.userid)
        return HideToolTip();
    toolTipMember = clicked.userid;
    toolTip->setActive(true);
    // Only the height follows the row; x and z stay as they are. The row's world position is first
    // turned into the space of the bubble's parent.
    const vec3 place = toolTip->parent()->toLocal(row.object().worldPosition());
    toolTip->setPosition({toolTip->position().x, place.y, toolTip->position().z});

    const auto guild = HVGuildManager::Instance();
    const bool isLed = guild->userGuildData.IsLed(), isMaster = HasGrade(clicked, GuildGrade::Master),
               isPlain = HasGrade(clicked, GuildGrade::Member), isAlone = guild->userGuildData.guildMember <= 1;
    gradeUpBtn->object().setActive(isLed && isPlain);
    gradeDownBtn->object().setActive(isLed && !isPlain);
    // A sub-master can be put down by whoever sees the button. A master can only step down
    // themselves, and not while guildMember is 1 or less, since nobody would be left to take over.
    gradeDownBtn->setEnabled(!isMaster || (IsSelf(clicked) && !isAlone));
    dropBtn->object().setActive(isLed);
    toolTipBack->width = isLed ? 700 : 252; // as wide as its buttons
    dropBtn->setEnabled(!IsSelf(clicked) && !isMaster);
    visitBtn->setEnabled(!IsSelf(clicked));
}

// There is one master and one sub-master: who takes the place of one leaves their own to them.
void GuildMemberVScroll::AppointBtnClick()
{
    const auto& members = HVGuildManager::Instance()->guildMListData;
    // Looks for a sub-master in the loaded list. If a master steps down and there is one, the text
    // names the sub-master's place; in the other cases it simply tells from which place to which.
    const bool hasDeputy =
        std::ranges::find(members, int(GuildGrade::SubMaster), &s_GuildMListData::usergrade) != members.end();
    const auto grade = GuildGrade(clicked.usergrade);
    AskForGrade(int(GuildGrade::Member), grade == GuildGrade::Master && hasDeputy
                                             ? Text(176) + PlaceName(GuildGrade::SubMaster) + Text(177)
                                             : FromTo(grade, GuildGrade::Member));
}

void GuildMemberVScroll::PromotionBtnClick()
{
    const auto& members = HVGuildManager::Instance()->guildMListData;
    // Promotion leads to sub-master and no further. If that place is taken, the text names the
    // member's place, where its present holder goes.
    const bool isTaken =
        std::ranges::find(members, int(GuildGrade::SubMaster), &s_GuildMListData::usergrade) != members.end();
    AskForGrade(int(GuildGrade::SubMaster), isTaken ? Text(181) + PlaceName(GuildGrade::Member) + Text(177)
                                                    : FromTo(GuildGrade::Member, GuildGrade::SubMaster));
}

void GuildMemberVScroll::AskForGrade(int grade, const std::string& consequence)
{
    PlayClick();
    const auto question = OpenScreen<UIPanelGuildMemberChangeScript>();
    question->object().setPosition({0, 0, overList});
    question->StartUIPanelGuildMemberChange(grade, consequence);
    // Set after the start, which clears it. The id and the grade are captured by value, so the
    // answer still concerns this member if another row is clicked meanwhile.
    question->OkbtnClickCallBack = [member = clicked.userid, grade] { DBSend_SetGuildMenberGrade(member, grade); };
}

void GuildMemberVScroll::DropBtnClick()
{
    PlayClick();
    const auto question = OpenScreen<UIPanelGuildJoinPopupScript>();
    question->object().setPosition({0, 0, overList});
    question->StartUIPanelGuildMemberOutPopup(clicked.username);
    question->OkbtnClickCallBack = [member = clicked.userid] { DBSend_KickOutGuildMenber(member); };
}

void GuildMemberVScroll::VisitBtnClick()
{
    PlayClick();
    const auto question = OpenScreen<UIPanelGuildJoinPopupScript>();
    question->object().setPosition({0, 0, overList});
    question->StartUIPanelGuildMemberVisitPopup(clicked.username);
    // The whole record is captured, not just the id, because VisitMemberHome takes the record.
    question->OkbtnClickCallBack = [member = clicked] { HVGuildManager::Instance()->VisitMemberHome(member); };
}

// --- The screen

void UIPanelGuildMemberScript::describe(Class<UIPanelGuildMemberScript> c)
{
    using T = UIPanelGuildMemberScript;
    c.fields<&T::guildMemberLabel, &T::guildMemberVScroll>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildMemberScript::StartGuildMemberPanel()
{
    UpdateGuildMemberPanel();
}

void UIPanelGuildMemberScript::UpdateGuildMemberPanel()
{
    restart(reloading, Reload());
}

Sequence UIPanelGuildMemberScript::Reload()
{
    // The guild's data has to come first: the count in the label, the buttons of the rows and the
    // bubble all read userGuildData.
    co_await DBSend_GetUserGuildData(GuildDataFor::Members);
    guildMemberLabel->text = MemberCountText(HVGuildManager::Instance()->userGuildData);
    guildMemberVScroll->StartGuildMemberPanel();
}

// --- The question

void UIPanelGuildMemberChangeScript::describe(Class<UIPanelGuildMemberChangeScript> c)
{
    using T = UIPanelGuildMemberChangeScript;
    c.fields<&T::titleLabel, &T::textLabel, &T::subTextLabel>();
    c.click("okBtn", &T::Ok).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildMemberChangeScript::StartUIPanelGuildMemberChange(int grade, const std::string& consequence)
{
    constexpr int title = 170, isSure = 175;
    // Drops the answer meant for an earlier question, so ok cannot repeat it for another member.
    OkbtnClickCallBack = nullptr;
    titleLabel->text = Text(title);
    textLabel->text = PlaceName(GuildGrade(grade)) + Text(isSure);
    subTextLabel->text = consequence;
}

void UIPanelGuildMemberChangeScript::Ok()
{
    // The callback is copied before the screen closes, so it no longer depends on the screen when
    // it runs. The check matters because calling an empty std::function throws.
    const auto answered = OkbtnClickCallBack;
    ExitBtnClick();
    if (answered)
        answered();
}

} // namespace quillhaven
