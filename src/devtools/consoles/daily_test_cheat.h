// What the server tells of today's gifts, and buttons that bring the next day.
#pragma once

#include "devtools/developer_page.h"

namespace quillhaven
{

class DailyTestCheat : public HVUIPanelInterface
{
public:
    void newbieDailyInfo();
    void newbieDailyReward();
    void newbieDailyCheat();
    void dailyBonusInfo();
    void dailyBonusReward();
    void dailyBonusCheat();

    static void describe(Class<DailyTestCheat>);
};

} // namespace quillhaven
