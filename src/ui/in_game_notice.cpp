/*
 * Shows waiting lines one after another in a ticker, and asks the server for new ones at
 * intervals. The ticker and the asking sequence are both held by GameUtilManager, so they are
 * shared by all callers here. A scene change hangs the ticker under that manager, and either form
 * of StartInGameNotice hangs it back under the UI root.
 */
#include "ui/in_game_notice.h"

#include "core/game_util_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "engine/layout.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "ui/in_game_notice_requests.h"

namespace quillhaven
{

namespace
{

constexpr const char* inGameNoticePrefab = "Prefabs/Q_UI_Prefabs/NoticePrefab";
constexpr double fadeTime = 0.3, rollTime = 0.3;

bool IsTownLoaded()
{
    return StateManager::Instance()->game_Load_Stage == LOAD_DATA_END;
}

Sequence CoInGameNotice()
{
    co_await realSeconds(5);
    for (;;)
    {
        // Checked in each round: if the town is not loaded when the 300 seconds are over, the
        // question waits until it is.
        co_await until(IsTownLoaded);
        DBSend_InGameNotice(false);
        co_await realSeconds(300);
    }
}

void ReturnToScreen(const Ref<InGameNotice>& notice)
{
    if (notice)
        notice->object().setParent(world().first<UIRoot>()->object(), false);
}

} // namespace

const LayoutClasses inGameNoticeClass{classOf<InGameNotice>};

void InGameNotice::describe(Class<InGameNotice> c)
{
    c.fields<&InGameNotice::labelGroup, &InGameNotice::curLabel, &InGameNotice::nextLabel,
             &InGameNotice::showTimeSec>();
}

void InGameNotice::StartInGameNotice(const std::vector<std::string>& lines)
{
    object().setPosition({0, 440, -5000});
    ResolutionManager::Instance()->SetResYPos(object(), true);
    textList.insert(textList.end(), lines.begin(), lines.end());
    // A running sequence finds the added lines by itself; a second one would move the same labels
    // and erase from the same list.
    if (!textList.empty() && !showing.lasts())
        showing = start(ShowLines());
}

Sequence InGameNotice::ShowLines()
{
    labelGroup->setPosition(vec3(0));
    curLabel->text = textList.front();
    AlphaTween::begin(object(), fadeTime, 1);
    co_await seconds(fadeTime);
    // The first line's time counts only from when the town is loaded.
    co_await until(IsTownLoaded);
    co_await seconds(showTimeSec);
    // The line on show stays in front of the list, so a size of 1 means that nothing waits.
    while (textList.size() > 1)
    {
        nextLabel->text = textList[1];
        // With the next label at y = -40, the group rolls to y = 40, which brings that label to
        // where the group began.
        PositionTween::begin(*labelGroup, rollTime, -nextLabel->object().position());
        co_await seconds(rollTime);
        textList.erase(textList.begin());
        // The current label takes over the text in the same step as the group jumps back, so the
        // line seems to stay in place.
        curLabel->text = textList.front();
        labelGroup->setPosition(vec3(0));
        co_await seconds(showTimeSec);
    }
    // Drops the last line too, or the next notice would begin by showing it again.
    textList.clear();
    AlphaTween::begin(object(), fadeTime, 0);
}

void StartInGameNotice(const std::vector<std::string>& textList)
{
    Ref<InGameNotice>& notice = GameUtilManager::Instance()->inGameNotice;
    if (notice)
        ReturnToScreen(notice);
    else
        notice = addChild(world().first<UIRoot>()->object(), inGameNoticePrefab)->get<InGameNotice>();
    notice->StartInGameNotice(textList);
}

void StartInGameNotice()
{
    const auto manager = GameUtilManager::Instance();
    // Starting twice must not lead to two sequences asking side by side.
    if (manager->Co_InGameNotice.lasts())
        ReturnToScreen(manager->inGameNotice);
    else
        manager->Co_InGameNotice = manager->start(CoInGameNotice());
}

void StopInGameNotice()
{
    // Ends only the asking; lines already in the ticker run on.
    GameUtilManager::Instance()->Co_InGameNotice.stop();
}

void SceneChangeInGameNotice()
{
    const auto manager = GameUtilManager::Instance();
    if (manager->inGameNotice)
        manager->inGameNotice->object().setParent(manager->object(), false);
}

} // namespace quillhaven
