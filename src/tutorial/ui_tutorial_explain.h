// Explains the screen below it: one place after the other lights up and is told about, until a tap leads on. The table
// "ui_guide" has the guides.
//
//     OpenGuide(aboutTheCastle);
#pragma once

#include <functional>

#include "engine/classes.h"
#include "tutorial/tutorial_tables.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuideMaskScript;
class GuideShade;

class UITutorialExplain : public HVUIPanelInterface
{
public:
    std::function<void()> closeCallback; // once; set before or after the start

    void StartUITutorialExplain(int index, int option2); // `option2`: over a screen that is dark itself
    void SkipAllUITutorialExplain();                     // shows all that is still to come
    void TutorialExplainExit();                          // a tap: goes on, and closes after the last place
    void AndroidBackBtnClick() override { TutorialExplainExit(); }
    void SystemCloseCall() override;

    void on_shown() override { DisableUITutorialExplain(); }
    void on_hidden() override { DisableUITutorialExplain(); }
    static void describe(Class<UITutorialExplain>);

private:
    void DisableUITutorialExplain(); // as before the start
    Sequence CoShowGuideMasks();
    Sequence CoExplainNothing();
    void SetGuideMask(const s_UiTutorialInfo&);
    void StartFinger(size_t step);
    void ShowEnd();
    void Close() override;

    Ref<GuideShade> m_backObject, back2;
    std::vector<Ref<GuideMaskScript>> m_maskRoot; // a long guide takes the first ones again
    Ref<Object> skipBtn;

    s_UiTutorial m_curTutorial;
    size_t m_nCreateIndex = 0; // places that it has shown
    bool m_isStepEnd = false;  // a tap leads to the next step
    bool m_isEnd = false;      // a tap closes
    Running showing;
};

void OpenGuide(int index); // for the buttons of screens: a lesson must not be talked over

} // namespace quillhaven
