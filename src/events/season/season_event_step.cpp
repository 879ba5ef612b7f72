/*
 * Fills one step of a season event's screen from the UI row handed in: pictures, stamps, title,
 * check box and reward. ShowStep has to run first, since it stores the step and state that a tap
 * on the reward depends on and creates the stamps that PressStamp animates. A tap passes the step
 * to onRewardClick when the state is Won, and shows the tooltip for a short time otherwise.
 */
#include "events/season/season_event_step.h"

#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "events/season/event_picture.h"
#include "events/season/season_event_tables.h"
#include "ui/sound_manager.h"
#include "ui/widgets/pulse.h"

namespace quillhaven
{

namespace
{

template <class Value>
Value OfStep(const std::map<int, Value>& steps, int step)
{
    // A step without an entry gives a default value, so callers get an empty list or text and need
    // no check of their own.
    const auto found = steps.find(step);
    return found == steps.end() ? Value() : found->second;
}

template <class Value>
Value OfStep(const std::vector<Value>& steps, int step)
{
    // Steps count from 1, so step 3 reads steps[2]. Step 0 wraps round to a huge size_t, fails the
    // comparison and gives the default value.
    return size_t(step - 1) < steps.size() ? steps[size_t(step - 1)] : Value();
}

} // namespace

const LayoutClasses seasonEventStepClass{classOf<SeasonEventStep>};

void SeasonEventStep::describe(Class<SeasonEventStep> c)
{
    using T = SeasonEventStep;
    c.fields<&T::pictures, &T::stamps, &T::titleObj, &T::rewardObj, &T::takeObj, &T::checkBox, &T::checkMark,
             &T::toolTip, &T::rewardTexture, &T::toolTipTexture, &T::titleLabel, &T::rewardLabel, &T::toolTipLabel>();
    c.click("rewardObj", &T::RewardBtnClick);
}

void SeasonEventStep::ShowStep(const s_SeasonEvent_UIInfo& season, int number, State now)
{
    step = number;
    state = now;
    // Relies on the order of State: Won and Paid both count as reached.
    const bool isReached = state >= Won;
    // This is a copy, so the end picture can be added without changing the season's own list.
    Images images = OfStep(season.stepInfo, step);
    if (const auto end = OfStep(season.stepEndInfo, step); isReached && !end.imageName.empty())
        images.push_back(end);
    ShowPictures(pictures, images, season.folder);
    ShowPictures(stamps, isReached ? OfStep(season.achieveStepInfo, step) : Images(), season.folder);
    constexpr float pale = 0.45f;
    // Has to follow ShowPictures, which replaces the views that are made pale here.
    for (const auto& picture : pictures->getBelow<TextureView>())
        picture->color.a = state == ToCome ? pale : 1;

    titleLabel->text = OfStep(season.mentData, step);
    titleObj->setPosition(OfStep(season.stepTitlePositionList, step));
    checkBox->setPosition(OfStep(season.checkBoxPositionList, step));
    checkMark->setActive(state == Paid);
    toolTip->setActive(false);
    ShowReward(season);
}

void SeasonEventStep::ShowPictures(const Ref<Object>& group, const Images& images, const std::string& folder)
{
    // Clearing first keeps pictures from piling up when the step is shown again.
    group->destroyChildren();
    for (const auto& image : images)
    {
        const auto picture = addChild(group, "Prefabs/Q_UI_Prefabs/UI_Event/StepPicture")->get<TextureView>();
        picture->texture = EventPicture(image.imageName, folder);
        picture->makeNaturalSize();
        picture->object().setPosition(image.position);
    }
}

void SeasonEventStep::ShowReward(const s_SeasonEvent_UIInfo& season)
{
    const auto look = OfStep(season.rewardInfo, step);
    const s_Reward_Info reward = OfStep(seasonEventData.find(season.index).rewardData, step);
    rewardObj->setPosition(look.position);
    rewardTexture->texture = EventPicture(look.imageName, season.folder);
    // The number appears from 2 upwards; a single item goes without one.
    rewardLabel->text = reward.Reward_amount > 1 ? toText(reward.Reward_amount) : "";
    toolTipTexture->texture = EventPicture(look.tooltipTexture, season.folder);
    toolTipLabel->text = look.tooltipDesc;
    toolTip->setPosition(look.position + vec3(0, 150, 0));
    takeObj->setActive(state == Won);
    Pulse(*rewardObj, state == Won);
}

void SeasonEventStep::PressStamp()
{
    for (const auto& stamp : stamps->children())
        stamp->get<ScaleTween>()->replay();
}

// Until it can be taken, the reward tells what it is.
void SeasonEventStep::RewardBtnClick()
{
    PlayClick();
    if (state == Won)
        return onRewardClick(step);
    restart(tip, ShowToolTip());
}

Sequence SeasonEventStep::ShowToolTip()
{
    toolTip->setActive(true);
    co_await seconds(2.5);
    toolTip->setActive(false);
}

} // namespace quillhaven
