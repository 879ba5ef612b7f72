// What each member has done in a race or a raid, and the way to what its ranks bring.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/ranks/rank_requests.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

struct MemberScore
{
    std::string name;
    int grade = 0, level = 0, points = 0;
    std::string deeds, more; // in words
};

class GuildScoreItem : public Component
{
public:
    void SetItem(const MemberScore&);

    static void describe(Class<GuildScoreItem>);

private:
    Ref<Label> gMemberNameLabel, gMemberGradeLabel, gMemberLVLabel, gMemberScoreLabel, gMemberMissionLabel,
        gMemberGiveUpLabel;
    Ref<Sprite> gMasterSprite;
};

class GuildScoreScroll : public VKScroll
{
public:
    void ShowScores(std::vector<MemberScore>);

    static void describe(Class<GuildScoreScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<MemberScore> scores;
};

class MemberScoreScreen : public HVUIPanelInterface
{
public:
    static void describe(Class<MemberScoreScreen>);

protected:
    void Begin(RankedGame); // without anybody yet
    void SetData(std::vector<MemberScore>);

private:
    void RankItemBtnClick();

    RankedGame game = RankedGame::Race;
    bool gIsCanRankItemBtnClick = false; // only once the members are there
    Ref<GuildScoreScroll> gWrapContent;
};

} // namespace quillhaven
