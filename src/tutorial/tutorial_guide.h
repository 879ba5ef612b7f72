// A small film that shows how something is done, again and again, until the player has seen enough.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class TutorialGuideAnimation;

class TutorialGuide : public GuidedScreen
{
public:
    void StartGuide(int _type); // see e_GuideAni
    void ExitBtnClick() override { Leave(); }

    static void describe(Class<TutorialGuide>);

private:
    void Close() override;
    void ShowAnimation(const std::string& layout, vec3 place, float scale, int _type);
    void EndAnimation();
    void ActiveExitBtn(); // also at the end of each round

    Ref<Object> exitBtn;
    Ref<Label> m_descLabel;
    Ref<Sprite> m_background;
    Ref<TutorialGuideAnimation> m_guideAni;
    Running Co_ActiveExitBtn;
};

} // namespace quillhaven
