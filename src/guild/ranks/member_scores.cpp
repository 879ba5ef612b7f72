#include "guild/ranks/member_scores.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/ranks/ui_panel_rank_item_popup.h"
#include "ui/open_screen.h"

namespace quillhaven
{

const LayoutClasses guildScoreClasses{classOf<GuildScoreItem>, classOf<GuildScoreScroll>};

// --- A member

void GuildScoreItem::describe(Class<GuildScoreItem> c)
{
    using T = GuildScoreItem;
    c.fields<&T::gMemberNameLabel, &T::gMemberGradeLabel, &T::gMemberLVLabel, &T::gMemberScoreLabel,
             &T::gMemberMissionLabel, &T::gMemberGiveUpLabel, &T::gMasterSprite>();
}

void GuildScoreItem::SetItem(const MemberScore& member)
{
    gMemberNameLabel->text = member.name;
    gMemberGradeLabel->text = GradeTitle(member.grade);
    gMasterSprite->spriteName = GradeMark(member.grade);
    gMemberLVLabel->text = "LV." + toText(member.level);
    gMemberScoreLabel->text = toText(member.points);
    gMemberMissionLabel->text = member.deeds;
    gMemberGiveUpLabel->text = member.more;
}

void GuildScoreScroll::ShowScores(std::vector<MemberScore> members)
{
    scores = std::move(members);
    ShowRows(int(scores.size()));
}

void GuildScoreScroll::itemCustom(Object& row, int realIndex)
{
    row.get<GuildScoreItem>()->SetItem(scores.at(size_t(-realIndex)));
}

// --- The screen

void MemberScoreScreen::describe(Class<MemberScoreScreen> c)
{
    using T = MemberScoreScreen;
    c.fields<&T::gWrapContent>();
    c.click("gExitBtn", &T::ExitBtnClick).click("gRankItemBtn", &T::RankItemBtnClick);
}

void MemberScoreScreen::Begin(RankedGame about)
{
    game = about;
    gIsCanRankItemBtnClick = false;
    gWrapContent->ShowScores({});
}

void MemberScoreScreen::SetData(std::vector<MemberScore> members)
{
    gWrapContent->ShowScores(std::move(members));
    gIsCanRankItemBtnClick = true;
}

void MemberScoreScreen::RankItemBtnClick()
{
    if (gIsCanRankItemBtnClick)
        OpenScreen<UIPanelRankItemPopup>()->StartUI(game);
}

} // namespace quillhaven
