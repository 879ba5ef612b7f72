/*
 * The council of a guild: four tabs for join requests, the log, floors and members, all drawn with
 * one kind of row. ToggleClick sets nowToggleIndex and loads the tab's data; ItemListEdit then
 * sets the number of rows, and the scroll asks ShowRow to fill each of them. A row remembers its
 * kind, which decides what its two buttons do. Requests and log lines are kept in the panel, while
 * floors and members are read from HVGuildManager. The second panel offers the places a member can
 * be given and asks for confirmation before sending.
 */
#include "guild/people/ui_panel_guild_master_script.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/goods/goods_requests.h"
#include "guild/guild_requests.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/ranks/rank_requests.h"
#include "net/db_send_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The z of the popups opened from here, which keeps them in front of the council.
constexpr float overCouncil = -1000;
// The order matters: button i of the grade panel gives grade i of this list.
constexpr std::array gradesToGive{GuildGrade::Master, GuildGrade::SubMaster, GuildGrade::Member};

// [24/01/31 23:59:59]
std::string LogTime(const std::string& time)
{
    // Reads the time as unbroken pairs of digits: in 240131235959, place 0 gives 24 and place 3
    // starts at character 6 and gives 23.
    const auto two = [&](size_t place) { return subText(time, place * 2, 2); };
    return "[" + two(0) + "/" + two(1) + "/" + two(2) + " " + two(3) + ":" + two(4) + ":" + two(5) + "] ";
}

int MostFloors(int guildLevel)
{
    const auto& levels = GameGuildData().guildNowlevelData;
    // Row 0 belongs to level 1. Levels outside the table take the nearest row: with five rows,
    // level 0 reads the first and level 9 the last. The empty table is caught first because clamp
    // needs an upper bound that isn't below the lower one.
    return levels.empty() ? 0 : levels[size_t(std::clamp(guildLevel, 1, int(levels.size())) - 1)].oepnFloorMax;
}

// 0: none does
int LevelForFloors(int count)
{
    const auto& levels = GameGuildData().guildNowlevelData;
    // Looks for the first row with exactly this count. If the rows allow 1, 1, 2 and 3 floors, a
    // count of 2 is found at index 2, which is level 3.
    const auto found = std::ranges::find(levels, count, &s_GuildNowlevelData::oepnFloorMax);
    return found != levels.end() ? int(found - levels.begin()) + 1 : 0;
}

} // namespace

const GameScreen<UIPanelGuildMasterScript> guildMasterScreen{e_UiPanel_GuildMaster, "UIPanelGuildMaster"};
const GameScreen<UIPanelGuildMemberGradeScript> guildMemberGradeScreen{e_UiPanel_GuildMemberGrade,
                                                                       "UIPanelGuildMemberGrade"};
const LayoutClasses guildMasterClasses{classOf<GuildMasterListPrefabScript>, classOf<GuildMasterScroll>};

// --- A row

void GuildMasterListPrefabScript::describe(Class<GuildMasterListPrefabScript> c)
{
    using T = GuildMasterListPrefabScript;
    c.fields<&T::nameLabel, &T::aboutLabel, &T::goldLabel, &T::okBtnLabel, &T::cancleLabel, &T::markSprite, &T::goldObj,
             &T::okBtn, &T::cancleBtn>();
    c.click("okBtn", &T::OkBtnClick).click("cancleBtn", &T::CancleBtnClick);
}

void GuildMasterListPrefabScript::Show(Kind shown, const std::string& name, const std::string& about,
                                       const std::string& picture)
{
    // Kept for the click handlers, which have no other way to tell what the row stands for.
    kind = shown;
    nameLabel->text = name;
    aboutLabel->text = about;
    markSprite->spriteName = picture;
    goldObj->setActive(kind == Request);
}

void GuildMasterListPrefabScript::ShowButtons(int ok, int cancel)
{
    // A text number of 0 hides its button, so a row states its buttons and their captions in one
    // call.
    okBtn->object().setActive(ok != 0);
    cancleBtn->object().setActive(cancel != 0);
    // Rows are filled again with other data, and ShowMember may have disabled the cancel button
    // for the last one.
    okBtn->setEnabled(true);
    cancleBtn->setEnabled(true);
    okBtnLabel->text = ok != 0 ? Text(ok) : "";
    cancleLabel->text = cancel != 0 ? Text(cancel) : "";
}

void GuildMasterListPrefabScript::ShowRequest(const s_GuildListData& asker)
{
    constexpr int accept = 110, reject = 111;
    // The whole record is kept, because the buttons need the id and the name later.
    listData = asker;
    Show(Request, asker.name, LevelText(asker.level), "guild_members");
    goldLabel->text = toText(asker.gold);
    ShowButtons(accept, reject);
}

void GuildMasterListPrefabScript::ShowLog(const s_GuildMasterUILogListData& line)
{
    Show(Log, line.text, LogTime(line.logTime), "");
    ShowButtons(0, 0);
}

// One more opens with the guild's level.
void GuildMasterListPrefabScript::ShowFloor(const s_UserGuildFloorData& floor)
{
    constexpr int level = 104, mayOpen = 108, needsLevel = 106, open = 42101;
    const auto guild = HVGuildManager::Instance();
    const auto& floors = guild->userGuildData.userFloorData;
    // A floor counts as opened from level 1; level 0 means it is still closed.
    const int opened = int(std::ranges::count_if(floors, [](const auto& each) { return each.floorLevel > 0; }));
    // Compares totals and not the order of floors. With two opened and three allowed, every closed
    // floor may be opened; with three opened none may, and the row names the level that allows
    // four.
    const bool isOpen = floor.floorLevel > 0, isNext = opened < MostFloors(guild->userGuildData.guildLevel);
    const s_GuildFloorData& row = guildFloorAllDataList.find(floor.floorIndex);
    floorIndex = floor.floorIndex;
    Show(Floor, row.floorName,
         isOpen   ? Text(level, floor.floorLevel)
         : isNext ? Text(mayOpen)
                  : Text(needsLevel, LevelForFloors(opened + 1)),
         row.floorIcon);
    // The button appears on a closed floor while the guild's level leaves room for one more.
    ShowButtons(!isOpen && isNext ? open : 0, 0);
}

void GuildMasterListPrefabScript::ShowMember(const s_GuildListData& member)
{
    constexpr int place = 112, expel = 113, daysAway = 109, longAway = 3;
    const bool isSelf = member.id == UserDataManager::Instance()->UserGuid();
    // Two days away are passed over, and from three on the number is added to the line.
    const std::string away = member.afterDay >= longAway ? "  " + Text(daysAway, member.afterDay) : "";
    listData = member;
    Show(Member, formatText("{0}. {1}", member.rank, member.name),
         LevelText(member.level) + "  ★" + toText(member.guildPoint) + away, RankedGradeMark(member.grade));
    ShowButtons(place, expel);
    // Has to follow ShowButtons, which enables both buttons. Nobody can expel themselves or the
    // master from here.
    cancleBtn->setEnabled(!isSelf && member.grade != int(GuildGrade::Master));
}

void GuildMasterListPrefabScript::OkBtnClick()
{
    PlayClick();
    if (kind == Request)
    {
        // Stored before the request goes out, so the name is already there when the answer comes.
        SocketIOManager::Instance()->guildJoinMemberName = listData.name;
        DBSend_ConfirmJoinGuild(listData.id, true);
    }
    else if (kind == Floor)
    {
        const auto question = OpenScreen<UIPanelGuildJoinPopupScript>();
        question->object().setPosition({0, 0, overCouncil});
        question->StartUIPanelGuildFloorOpenPopup(floorIndex);
        // Set after the start method, which clears the callback.
        question->OkbtnClickCallBack = callOf(this, &GuildMasterListPrefabScript::OpenFloor);
    }
    else
    {
        // Just members are left for this branch, since log rows show no buttons.
        const auto places = OpenScreen<UIPanelGuildMemberGradeScript>();
        places->object().setPosition({0, 0, overCouncil});
        places->StartUIPanelGuildMemberGradeScript(listData);
    }
}

void GuildMasterListPrefabScript::OpenFloor()
{
    const auto council = object().getAbove<UIPanelGuildMasterScript>();
    // The council runs the sequence and not the row, because it is the council's list that must be
    // drawn again at the end.
    council->start(council->OpenFloor(floorIndex));
}

void GuildMasterListPrefabScript::CancleBtnClick()
{
    PlayClick();
    // Rejecting a request is sent at once, while expelling a member asks first.
    if (kind == Request)
        return DBSend_ConfirmJoinGuild(listData.id, false);
    const auto question = OpenScreen<UIPanelGuildJoinPopupScript>();
    question->object().setPosition({0, 0, overCouncil});
    question->StartUIPanelGuildMemberOutPopup(listData.name);
    // Takes a copy of the id, so the answer still concerns this member if the row has since been
    // filled with another.
    question->OkbtnClickCallBack = [member = listData.id] { DBSend_KickOutGuildMenber(member); };
}

void GuildMasterScroll::itemCustom(Object& row, int realIndex)
{
    // The scroll counts downwards from 0: a realIndex of -2 means place 2 of the list.
    object().getAbove<UIPanelGuildMasterScript>()->ShowRow(*row.get<GuildMasterListPrefabScript>(), size_t(-realIndex));
}

// --- The tabs

void UIPanelGuildMasterScript::describe(Class<UIPanelGuildMasterScript> c)
{
    using T = UIPanelGuildMasterScript;
    c.fields<&T::toggleGroup, &T::itemGroup, &T::emptyHint>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildMasterScript::on_create()
{
    // Passes each toggle its own number, which is also its index in toggleGroup, so the layout
    // must list the toggles in the order of the tabs.
    for (int tab = Requests; tab <= Members; ++tab)
        toggleGroup.at(size_t(tab))->onChange = {callOf(this, &UIPanelGuildMasterScript::ToggleClick, tab)};
}

void UIPanelGuildMasterScript::StartGuildMasterUI()
{
    // No tab has this number, so the requests are loaded again even if their toggle was still on
    // from the last visit.
    nowToggleIndex = -1;
    toggleGroup[Requests]->setValue(true);
    // Covers a toggle that was on already and reports no change. If setValue did call the handler,
    // this second call finds the tab current and returns.
    ToggleClick(Requests);
}

void UIPanelGuildMasterScript::ToggleClick(int tab)
{
    // A toggle also reports when it goes off, and that must not load anything.
    if (!toggleGroup[size_t(tab)]->value() || tab == nowToggleIndex)
        return;
    PlayClick();
    nowToggleIndex = tab;
    // ShowRow picks its list by nowToggleIndex, so the rows of the old tab have to go before they
    // are filled from the new one. The hint is hidden too, as nothing is known to be empty yet.
    itemGroup->ShowRows(0);
    emptyHint->setActive(false);
    if (tab == Requests)
        start(LoadRequests());
    else if (tab == Log)
        start(LoadLog());
    else if (tab == Members)
        start(LoadMembers());
    else
        ItemListEdit(Floors);
}

Sequence UIPanelGuildMasterScript::LoadRequests()
{
    const Answer answer = co_await DBSend_ReqJoinGuildList();
    // Cleared after the wait, so that the answer replaces the list instead of adding to it.
    guildListAllData.clear();
    for (const Answer& row : answer["data"])
        guildListAllData.push_back({.id = row[0].AsInt(),
                                    .level = Number(row[3]),
                                    .gold = Number(row[4]),
                                    .name = row[2].AsText(),
                                    .socialId = row[1].AsText()});
    ItemListEdit(Requests);
}

Sequence UIPanelGuildMasterScript::LoadLog()
{
    const Answer answer = co_await DBSend_GuildLog();
    guildListLogAllData.clear();
    for (const Answer& row : answer["data"])
        guildListLogAllData.push_back({row[1].AsText(), row[2].AsText()});
    ItemListEdit(Log);
}

Sequence UIPanelGuildMasterScript::LoadMembers()
{
    // Replaces the manager's list, from which the grade panel also reads how many members there
    // are.
    HVGuildManager::Instance()->guildUserRankAllData = co_await DBSend_GuildMemberRank(false);
    ItemListEdit(Members);
}

Sequence UIPanelGuildMasterScript::OpenFloor(int floor)
{
    co_await DBSend_LevelupGuildFloor(floor);
    // Fetched after the first answer, because the rows and the count of opened floors come from
    // the manager's guild data and would otherwise show the old levels.
    co_await DBSend_GetUserGuildData(GuildDataFor::Floor);
    ItemListEdit(Floors);
}

void UIPanelGuildMasterScript::ItemListEdit(int tab)
{
    const auto guild = HVGuildManager::Instance();
    // Stands in the order of the tab numbers, as tab is the index into it.
    const std::array counts{guildListAllData.size(), guildListLogAllData.size(),
                            guild->userGuildData.userFloorData.size(), guild->guildUserRankAllData.size()};
    // An answer may arrive after the player has moved on. Its data is kept, but the rows on show
    // belong to another tab and are left alone.
    if (tab != nowToggleIndex)
        return;
    itemGroup->ShowRows(int(counts.at(size_t(tab))));
    emptyHint->setActive(counts.at(size_t(tab)) == 0);
}

void UIPanelGuildMasterScript::ShowRow(GuildMasterListPrefabScript& row, size_t place) const
{
    const auto guild = HVGuildManager::Instance();
    // Uses the same lists that ItemListEdit counted, so place stays within them as long as a list
    // that changes is followed by ItemListEdit.
    if (nowToggleIndex == Requests)
        row.ShowRequest(guildListAllData.at(place));
    else if (nowToggleIndex == Log)
        row.ShowLog(guildListLogAllData.at(place));
    else if (nowToggleIndex == Floors)
        row.ShowFloor(guild->userGuildData.userFloorData.at(place));
    else
        row.ShowMember(guild->guildUserRankAllData.at(place));
}

void UIPanelGuildMasterScript::GuildJoinListDelete(int64_t asker)
{
    // An id that isn't in the list removes nothing. The rows are drawn again just when the
    // requests are on show.
    std::erase_if(guildListAllData, [=](const s_GuildListData& each) { return each.id == asker; });
    ItemListEdit(Requests);
}

void UIPanelGuildMasterScript::MembersHaveChanged()
{
    // Closes the council when the player's guild data no longer passes IsLed. On other tabs
    // nothing is loaded, since choosing the members tab fetches them anyway.
    if (!HVGuildManager::Instance()->userGuildData.IsLed())
        Close();
    else if (nowToggleIndex == Members)
        start(LoadMembers());
}

// --- Places

void UIPanelGuildMemberGradeScript::describe(Class<UIPanelGuildMemberGradeScript> c)
{
    using T = UIPanelGuildMemberGradeScript;
    c.fields<&T::gradeButton, &T::nameLabel>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildMemberGradeScript::on_create()
{
    // Bound once by position, so the layout must hold its buttons as master, sub-master, member.
    for (size_t i = 0; i < gradesToGive.size(); ++i)
        gradeButton.at(i)->onClick = {callOf(this, &UIPanelGuildMemberGradeScript::GradeBtn, int(gradesToGive[i]))};
}

// Nobody gives a place that is as high as their own, but the master may hand theirs on.
void UIPanelGuildMemberGradeScript::StartUIPanelGuildMemberGradeScript(const s_GuildListData& member)
{
    const auto guild = HVGuildManager::Instance();
    const bool isMaster = guild->userGuildData.userGrade == int(GuildGrade::Master);
    userData = member;
    nameLabel->text = member.name;
    // The place a member already has is disabled, and so are all places in a guild of one. For a
    // player who isn't master, a plain member can be made sub-master, while the master's button
    // and every button for the present master stay off.
    for (size_t i = 0; i < gradesToGive.size(); ++i)
        gradeButton[i]->setEnabled(
            guild->guildUserRankAllData.size() > 1 && member.grade != int(gradesToGive[i]) &&
            (isMaster || (gradesToGive[i] != GuildGrade::Master && member.grade != int(GuildGrade::Master))));
}

void UIPanelGuildMemberGradeScript::GradeBtn(int grade)
{
    PlayClick();
    const auto question = OpenScreen<UIPanelGuildMemberChangeScript>();
    question->object().setPosition({0, 0, overCouncil});
    question->StartUIPanelGuildMemberChange(grade, userData.name);
    // Copies the id and the grade, so the request doesn't depend on this panel, which closes right
    // below. Nothing is sent until the question is answered.
    question->OkbtnClickCallBack = [member = userData.id, grade] { DBSend_SetGuildMenberGrade(member, grade); };
    Close();
}

} // namespace quillhaven
