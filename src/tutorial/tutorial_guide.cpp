#include "tutorial/tutorial_guide.h"

#include "core/lessons.h"
#include "engine/layout.h"
#include "tutorial/tutorial_guide_animation.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

struct Film
{
    const char* layout;
    int text, width = 820;
    vec3 place{0};
    float scale = 1;
};

const Film& FilmOf(int type)
{
    static const Film films[] = {
        {"TutorialGuide_Product", 745},
        {"TutorialGuide_Harvest", 746},
        {"TutorialGuide_BrickHouse", 816},
        {"TutorialGuide_Bakery", 831, 900, {110, 0, 0}, 0.65f},
        {"TutorialGuide_CowProduct", 820, 1100, {0, 0, 0}, 0.65f},
        {"TutorialGuide_CowHarvest", 822, 1100, {0, 0, 0}, 0.65f},
        {"TutorialGuide_Reposition", 743},
    };
    return films[type >= 1 && type <= int(std::size(films)) ? type - 1 : 0];
}

} // namespace

const GameScreen<TutorialGuide> tutorialGuideScreen{e_UiPanel_TutoGuidePlay, "UIPanelTutorialGuideAni", {.z = -4500}};

void TutorialGuide::describe(Class<TutorialGuide> c)
{
    using T = TutorialGuide;
    c.fields<&T::m_descLabel, &T::m_background, &T::exitBtn>();
    c.click("exitBtn", &T::ExitBtnClick);
}

void TutorialGuide::StartGuide(int _type)
{
    constexpr double untilExit = 1.5;
    const Film& film = FilmOf(_type);
    exitBtn->setActive(false);
    m_descLabel->text = Text(film.text);
    m_background->width = film.width;
    EndAnimation();
    Co_ActiveExitBtn.stop();
    ShowAnimation(film.layout, film.place, film.scale, _type);
    if (m_guideAni)
        Co_ActiveExitBtn = later(untilExit, [this] { ActiveExitBtn(); });
    else
        ActiveExitBtn();
}

void TutorialGuide::ShowAnimation(const std::string& layout, vec3 place, float scale, int _type)
{
    const auto animation =
        instantiate(findLayout("Prefabs/UI_Panel_Prefabs/TutorialGuideAni/" + layout), m_background->object());
    if (!animation)
        return;
    animation->setPosition(place);
    animation->setScale(vec3(scale));
    m_guideAni = animation->get<TutorialGuideAnimation>();
    m_guideAni->finishAnimation = [this] { ActiveExitBtn(); };
    m_guideAni->StartGuide(_type);
}

void TutorialGuide::EndAnimation()
{
    if (m_guideAni)
        m_guideAni->object().destroy();
    m_guideAni = nullptr;
}

void TutorialGuide::ActiveExitBtn()
{
    TutorialManager::Instance()->TutorialNextStep("ExitButtonActive"_lesson);
    exitBtn->setActive(true);
}

void TutorialGuide::Close()
{
    constexpr int putAway = 4;
    HVSoundManager::Instance()->StartSound(putAway);
    EndAnimation();
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven
