#include "guild/ranks/ui_panel_rank_item_popup.h"

#include "net/reward_answers.h"
#include "social/mail/post_reward_item.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelRankItemPopup> guildRankItemPopup{
    e_UiPanel_GuildRankItemPopup, "UIPanelRankItempopup", {.z = -3000}};
const LayoutClasses guildRankItemClass{classOf<GuildRankItem>};

void GuildRankItem::describe(Class<GuildRankItem> c)
{
    c.fields<&GuildRankItem::goods>();
}

void UIPanelRankItemPopup::describe(Class<UIPanelRankItemPopup> c)
{
    using T = UIPanelRankItemPopup;
    c.fields<&T::gExplainLabel, &T::gGuildRankItemPopupList>();
    c.click("gExitBtn", &T::ExitBtnClick);
}

void UIPanelRankItemPopup::StartUI(RankedGame game)
{
    constexpr int aboutRace = 2030, aboutRaid = 2031;
    gExplainLabel->text = Text(game == RankedGame::Race ? aboutRace : aboutRaid);
    CallBackStartUI({});
    start(LoadRanks(game));
}

Sequence UIPanelRankItemPopup::LoadRanks(RankedGame game)
{
    const Answer answer = co_await DBSend_GuildRankItemPopup(game);
    std::vector<std::vector<s_RewardItemData>> ranks;
    for (const Answer& rank : answer["data"][1])
        ranks.push_back(RewardsIn(rank[1]));
    CallBackStartUI(ranks);
}

void UIPanelRankItemPopup::CallBackStartUI(const std::vector<std::vector<s_RewardItemData>>& ranks)
{
    for (size_t rank = 0; rank < gGuildRankItemPopupList.size(); ++rank)
        ShowGoods(gGuildRankItemPopupList[rank]->goods,
                  rank < ranks.size() ? ranks[rank] : std::vector<s_RewardItemData>());
}

} // namespace quillhaven
