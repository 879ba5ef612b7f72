// A place that a guide explains: it lights up, and then the arrow and the text come.
#pragma once

#include "tutorial/tutorial_ui_arrow.h"

namespace quillhaven
{

class GuideMaskScript : public Component
{
public:
    void StartGuideMask(const s_UiTutorialInfo&);
    void SkipGuideMask(); // at once
    void EndGuideMask();

    const Ref<Sprite>& LitPlace() const { return mask; }

    static void describe(Class<GuideMaskScript>);

private:
    void EndTweenAnimation();

    s_UiTutorialInfo m_info;
    bool m_isEndAnimation = false;
    Ref<Sprite> mask, outline;
    Ref<TutorialUiArrow> arrowGroup;
};

} // namespace quillhaven
