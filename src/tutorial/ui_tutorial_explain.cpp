#include "tutorial/ui_tutorial_explain.h"

#include "core/lessons.h"
#include "engine/report.h"
#include "engine/ui/panel.h"
#include "engine/ui/refusal.h"
#include "tutorial/guide_mask_script.h"
#include "tutorial/guide_shade.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UITutorialExplain> tutorialExplainScreen{
    e_UiPanel_TutoExplain, "UIPanelTutorialExplain", {.rise = 5100, .z = -4500}};

void UITutorialExplain::describe(Class<UITutorialExplain> c)
{
    using T = UITutorialExplain;
    c.fields<&T::m_backObject, &T::back2, &T::m_maskRoot, &T::skipBtn>();
    c.click("m_backObject", &T::TutorialExplainExit).click("back2", &T::TutorialExplainExit);
    c.click("skipBtn", &T::SkipAllUITutorialExplain);
}

void UITutorialExplain::DisableUITutorialExplain()
{
    showing.stop();
    m_nCreateIndex = 0;
    m_isStepEnd = false;
    m_isEnd = true;
    for (const auto& mask : m_maskRoot)
        mask->EndGuideMask();
    for (const auto& back : {m_backObject, back2})
    {
        back->lit.clear();
        back->object().setActive(false);
    }
    skipBtn->setActive(false);
}

void UITutorialExplain::StartUITutorialExplain(int index, int option2)
{
    DisableUITutorialExplain();
    (option2 != 0 ? back2 : m_backObject)->object().setActive(true);
    m_curTutorial = uiTutorialAllData.find(index);
    HVFingerManager::Instance()->DeleteAllFinger();
    if (!m_curTutorial.ui_guide_tutorial.empty())
        return restart(showing, CoShowGuideMasks());
    report("ui_guide: nothing is explained by ", index);
    restart(showing, CoExplainNothing());
}

// Whoever opened it still sets the callback. During a lesson it stays, and the next tap closes it.
Sequence UITutorialExplain::CoExplainNothing()
{
    co_await nextFrame();
    SystemCloseCall();
}

Sequence UITutorialExplain::CoShowGuideMasks()
{
    const auto& places = m_curTutorial.ui_guide_tutorial;
    const auto& steps = m_curTutorial.ui_guide_step;
    const auto isTapped = [this] { return !m_isStepEnd; };
    m_isEnd = false;
    skipBtn->setActive(steps.size() > 1);
    for (size_t step = 0; step < steps.size(); ++step)
    {
        for (int shown = 0; shown < steps[step] && m_nCreateIndex < places.size(); ++shown)
        {
            SetGuideMask(places[m_nCreateIndex]);
            co_await seconds(m_curTutorial.interval_time);
        }
        if (m_nCreateIndex == places.size())
        {
            if (steps.size() == m_curTutorial.ui_guide_touch_position.size())
                StartFinger(step);
            break;
        }
        StartFinger(step);
        m_isStepEnd = true;
        co_await until(isTapped);
        HVFingerManager::Instance()->DeleteAllFinger();
    }
    ShowEnd();
}

void UITutorialExplain::ShowEnd()
{
    m_isEnd = true;
    m_isStepEnd = false;
    skipBtn->setActive(false);
}

void UITutorialExplain::SetGuideMask(const s_UiTutorialInfo& place)
{
    const auto& mask = m_maskRoot[m_nCreateIndex++ % m_maskRoot.size()];
    mask->StartGuideMask(place);
    for (const auto& back : {m_backObject, back2})
        back->lit.push_back(mask->LitPlace());
}

void UITutorialExplain::StartFinger(size_t step)
{
    constexpr int above = 100;
    const auto& places = m_curTutorial.ui_guide_touch_position;
    const auto finger = step < places.size() ? HVFingerManager::Instance()->TutorialFingerAniMotionClick() : nullptr;
    if (!finger)
        return;
    finger->get<Panel>()->depth = object().get<Panel>()->depth + above;
    finger->setPosition(vec3(places[step], -5000));
}

void UITutorialExplain::SkipAllUITutorialExplain()
{
    if (m_isEnd)
        return;
    PlayClick();
    showing.stop();
    HVFingerManager::Instance()->DeleteAllFinger();
    while (m_nCreateIndex < m_curTutorial.ui_guide_tutorial.size())
        SetGuideMask(m_curTutorial.ui_guide_tutorial[m_nCreateIndex]);
    for (const auto& mask : m_maskRoot)
        if (mask->object().active())
            mask->SkipGuideMask();
    ShowEnd();
}

void UITutorialExplain::TutorialExplainExit()
{
    const auto tutorial = TutorialManager::Instance();
    const bool explains = m_nCreateIndex > 0;
    if (std::exchange(m_isStepEnd, false))
        return PlayClick();
    if (!m_isEnd || (explains && !tutorial->TutorialPassByValue("TutorialGuideExit"_lesson)))
        return;
    PlayClick();
    Close();
    tutorial->TutorialNextStep("TutorialGuideExit"_lesson);
}

void UITutorialExplain::SystemCloseCall()
{
    if (!IsLed())
        Close();
}

void UITutorialExplain::Close()
{
    HVFingerManager::Instance()->DeleteAllFinger();
    if (const auto closed = std::exchange(closeCallback, nullptr))
        closed();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

void OpenGuide(int index)
{
    if (IsLed())
        return refusePressed();
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(index, 0);
}

} // namespace quillhaven
