// Buttons for what is hard to bring about by playing.
#pragma once

#include "devtools/developer_page.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class UIPanelPXDevScript : public HVUIPanelInterface
{
public:
    void TestBtnClick();       // the guild's race begins anew,
    void TestBtnClick_Two();   // and ends
    void TestBtnClick_Three(); // it rains,
    void TestBtnClick_Four();  // and is dry again, for two pieces of something
    void TestBtnClick_Six();   // places in the town wait for no others
    void TestBtnClick_Quest(); // quests come on by one
    void TestBtnClick_Exp();
    void CaClick(); // a game of tail catch
    void TestToastBtn();
    void TestMission(); // other missions of the day
    void TestReviwe();
    void TestCareInit(); // friends can be cared for again
    void TestGuildDonationStart();
    void TestGuildDonationClose();

    void on_start() override;
    void on_update() override;

    static void describe(Class<UIPanelPXDevScript>);

private:
    template <int area>
    void TestAreaClick(); // only that one on the map of the world

    Ref<Label> systemTime_Label, localTime_Label, PassTime_Label; // of the opening, and since then
    double startTime = 0;
    int passingTime = -1;
};

} // namespace quillhaven
