#include "adventures/night_action/night_action_play_screen.h"

#include <numeric>

#include "adventures/night_action/night_action_manager.h"
#include "adventures/night_action/time_label_script.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "guild/chat/socket_io_manager.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "town/scenes/town_camera.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

void NightActionPlayScreen::describe(Class<NightActionPlayScreen> c)
{
    using T = NightActionPlayScreen;
    c.fields<&T::modelPosition, &T::mainTimeLabelGroup, &T::endLabelGroup, &T::countWatchGroup, &T::deleteGroup,
             &T::startLabel, &T::countWatchLabel, &T::endLabelTop, &T::endLabelBottom, &T::startCountGroupTitle,
             &T::startCountGroupTime>();
}

void NightActionPlayScreen::StartPlay(const s_NightActionData& action)
{
    constexpr int playTime = 202;
    const auto& levels = action.levelActionTimeList;
    const int length = std::accumulate(levels.begin(), levels.end(), 0);
    const auto screens = UiManager::Instance();
    actionData = action;
    screens->GetUiMainScript()->UiPanelAlpha(0, false);
    Show(SocketIOManager::Instance()->uiChat, false);
    FieldCamMoveToPosition(action.action_start_position.toVector3());

    for (const auto& later : {countWatchGroup, deleteGroup, endLabelGroup, Ref<Object>(mainTimeLabelGroup->object())})
        later->setActive(false);
    modelPosition->destroyChildren();
    startLabel->text = action.interact_string;
    startCountGroupTitle->text = action.night_action_title;
    startCountGroupTime->text = Text(playTime) + IntSecondToTimeStringForUpgrade(length);
    Prepare();
    start(Begin());
}

Sequence NightActionPlayScreen::Begin()
{
    constexpr int setOut = 31;
    co_await CountDown();
    countWatchGroup->setActive(false);
    deleteGroup->setActive(true);
    mainTimeLabelGroup->object().setActive(true);
    HVSoundManager::Instance()->StartSound(setOut);
    NightActionManager::Instance()->SecondNightActionPlay();
}

// Nobody can be caught yet.
Sequence NightActionPlayScreen::CountDown()
{
    const Hold covered = StateManager::Instance()->CoverTown();
    co_await LabelMoveAction(startLabel, 0, 0.5);
    co_await StartCountLabel();
}

// From the right, a rest in the middle, and away to the left.
Sequence NightActionPlayScreen::LabelMoveAction(Ref<Label> label, float height, double rest, double delay)
{
    constexpr float away = 2000;
    constexpr double flight = 0.5;
    Object& flying = label->object();
    flying.setActive(true);
    flying.setPosition({away, height, 0});
    co_await seconds(delay);
    PositionTween::begin(flying, flight, {0, height, 0});
    co_await seconds(flight + rest);
    PositionTween::begin(flying, flight, {-away, height, 0});
    co_await seconds(flight);
}

Sequence NightActionPlayScreen::StartCountLabel()
{
    constexpr int countdown = 84;
    HVSoundManager::Instance()->StartSound(countdown);
    countWatchGroup->setActive(true);
    for (int left = 3; left >= 0; --left)
    {
        countWatchLabel->text = toText(left);
        countWatchLabel->color.a = 1;
        countWatchLabel->object().setScale(vec3(1));
        ScaleTween::begin(countWatchLabel->object(), 1, vec3(1.5f));
        AlphaTween::begin(countWatchLabel->object(), 1, 0);
        co_await seconds(1);
    }
}

void NightActionPlayScreen::PlayTimeUpdate(const std::string& second, const std::string& milliscond)
{
    mainTimeLabelGroup->UpdateTimeLabel(second, milliscond, false);
}

void NightActionPlayScreen::LevelTimeOut(int endLevel)
{
    actionEndLevel = endLevel;
    start(size_t(endLevel) < actionData.levelActionTimeList.size() ? GoToNextLevel() : End());
}

Sequence NightActionPlayScreen::GoToNextLevel()
{
    const s_NightActionCharactorData& next = actionData.charactorData.at(size_t(actionEndLevel));
    co_await LeaveLevel();
    if (const auto figure = ShowFigure(modelPosition, GetCharacterPrefabByModelName(next.model)))
        figure->setAngles({0, 180, 0}); // looks at the player
    startLabel->text = next.pop_text;
    co_await LabelMoveAction(startLabel, 0, 1);
    modelPosition->destroyChildren();
    NightActionManager::Instance()->StartNightActionLevel(actionEndLevel + 1);
}

Sequence NightActionPlayScreen::LeaveLevel()
{
    co_return;
}

Sequence NightActionPlayScreen::End()
{
    constexpr float below = -218;
    endLabelGroup->setActive(true);
    endLabelTop->text = actionData.end_text1;
    endLabelBottom->text = actionData.end_text2;
    start(LabelMoveAction(endLabelTop, 0, 1.5));
    co_await LabelMoveAction(endLabelBottom, below, 1, 0.5);
    NightActionEnd(true);
}

void NightActionPlayScreen::ExitUIPanelNightAction()
{
    stopSequences();
    UiManager::Instance()->CloseUiPanelGameObj(object());
    Show(SocketIOManager::Instance()->uiChat, true);
}

void NightActionPlayScreen::SystemCloseCall()
{
    ExitUIPanelNightAction();
    NightActionManager::Instance()->NightActionPlayBreak();
}

} // namespace quillhaven
