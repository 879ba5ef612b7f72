// The book of the heroes that the player has met: a shelf with a book for each theme, and the one that is open. A page
// whose heroes have all been met has a reward.
#pragma once

#include <vector>

#include "engine/ui/label.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class PageFlipScript;
class ThemaBookScript;

class UIPanelCollectScript : public GuidedScreen
{
public:
    void StartBookCase(); // opens with the shelf
    void BackBookCase();
    void StartThemaBookOpen(int theme, int firstPage, int focusBox); // pages count from 0, boxes from 1

    void TakeReward(int page) { start(CollectServerCallBack(page)); }

    void AndroidBackBtnClick() override;
    void on_hidden() override;

    static void describe(Class<UIPanelCollectScript>);

private:
    void Close() override;
    void ShowCase();
    Sequence CollectServerCallBack(int page);

    Ref<Label> mainTitleLabel;
    Ref<Object> themaBookCase, themaBook;
    std::vector<Ref<ThemaBookScript>> themaBookGroup; // by theme, from 1 on
    Ref<PageFlipScript> themaBookMain;

    Ref<Object> rewardEff; // behind all that a page brings
};

} // namespace quillhaven
