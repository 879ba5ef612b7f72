#include "game/fade_screen.h"

#include "core/state_manager.h"
#include "engine/camera.h"
#include "engine/gui.h"
#include "engine/pictures.h"

namespace quillhaven
{

const LayoutClasses loadingCurtainClass{classOf<CLoading>};

namespace
{
constexpr float m_FadeSpeed = 0.5f;
}

void CLoading::on_create()
{
    const auto state = StateManager::Instance();
    const auto enter = [&](LEVEL2_WORK_STATE load, LEVEL1_WORK_STATE next, const char* scene) {
        state->SetLevel_2_State(load);
        state->SetLevel_1_State(L1_LOADING);
        shown = true;
        start(Fade(next, scene));
    };
    switch (state->GetLevel_2_State())
    {
    case L2_EXIT_Logo_Company:
        return enter(L2_FIRST_LOAD_FIELD_GAME, L1_FIELD_GAME, "fieldScene");
    case L2_EXIT_FIELD_GAME_MOVE_MAP:
        return enter(L2_LOAD_FIELD_GAME_MOVE_MAP, L1_FIELD_GAME, "fieldScene");
    case L2_EXIT_DUNGEON_GAME:
        return enter(L2_RELOAD_FIELD_GAME_TO_DUNGEON, L1_FIELD_GAME, "fieldScene");
    case L2_EXIT_FIELD_GAME_MOVE_TITLE:
        return enter(L2_LOAD_TITLE_MENU, L1_TITLE_MENU, "StartScene");
    default:
        return; // not on the way anywhere
    }
}

Sequence CLoading::Fade(LEVEL1_WORK_STATE next, std::string scene)
{
    while (m_Alpha < 1)
    {
        co_await nextFrame();
        m_Alpha = std::min(1.f, m_Alpha + float(Time::frame) * m_FadeSpeed);
    }
    co_await seconds(1 / m_FadeSpeed);

    const auto state = StateManager::Instance();
    state->SetLevel_2_State(state->GetLevel_2_State_Next());
    state->SetLevel_2_State_Next(L2_NO_WORK);
    state->SetLevel_1_State(next);
    world().loadScene(scene);
}

void CLoading::on_gui()
{
    if (!shown)
        return;
    const Color faded{1, 1, 1, m_Alpha};
    gui().picture(pictures().find("images", "loading_bg"), {{0, 0}, screenSize()}, faded);
    rotationAngle = (rotationAngle + 5) % 360;
    gui().picture(pictures().find("images", "LoadingUI"), {{1190, 345}, {1290, 445}}, faded, float(rotationAngle),
                  {1240, 395});
}

} // namespace quillhaven
