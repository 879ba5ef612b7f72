/*
 * Pages through the rows of marketMapMentAllData and sets the chosen one as the clerk's line. The
 * start and both arrows end in SelectMentIndex, which keeps the number and shows its text. The ok
 * button sends that number, notes it in the player's own data and closes.
 */
#include "social/market/ui_panel_market_map_ment.h"

#include <algorithm>

#include "engine/text.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"
#include "social/market/market_tables.h"
#include "social/market/social_market_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelMarketMapMent> marketMapMentScreen{
    e_UiPanel_MarketMapMent, "UIPanelMarketMapMent", {.z = -4500}};

void UIPanelMarketMapMent::describe(Class<UIPanelMarketMapMent> c)
{
    using T = UIPanelMarketMapMent;
    c.fields<&T::textLabel, &T::textTotalNumLabel>();
    c.click("arrowBtnLeft", &T::ArrowBtnLeftClick).click("arrowBtnRight", &T::ArrowBtnRightClick);
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelMarketMapMent::StartUIPanelMarketMapMent(int line)
{
    // Lines count from 1, so a clerk without one opens on the first.
    SelectMentIndex(std::max(line, 1));
}

void UIPanelMarketMapMent::SelectMentIndex(int line)
{
    mentSelectIndex = line;
    // A number without a row leaves the text as it was.
    if (const s_MarketMapMentData* row = marketMapMentAllData.search(line))
        textLabel->text = row->content;
    textTotalNumLabel->text = formatText("{0}/{1}", line, int(marketMapMentAllData.rows().size()));
}

void UIPanelMarketMapMent::Turn(int way)
{
    const int count = int(marketMapMentAllData.rows().size()), next = mentSelectIndex + way;
    PlayClick();
    // Goes round at both ends: with 5 rows, 5 + 1 gives 1 and 1 - 1 gives 5.
    SelectMentIndex(next < 1 ? count : next > count ? 1 : next);
}

void UIPanelMarketMapMent::OkBtnClick()
{
    DBSend_SetMarketMapNpcMent(mentSelectIndex, TheMarket()->lastOpenMapIndex);
    // Set without waiting for an answer, so that the stall's line button opens this screen on the
    // new line.
    My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData.mentIndex = mentSelectIndex;
    ExitBtnClick();
}

} // namespace quillhaven
