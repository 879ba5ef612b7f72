/*
 * Shows how much of a stage's required power is reached, as a filled bar with an arrow and the
 * number of points still missing. Begin sets the marks, empties the bar and, with a blessing,
 * starts CoGuildPlus, whose effect ends by filling the blessing's part. Each later SliderChack
 * ends that show and slides the bar to the sum of blessing and heroes. Both ways draw through
 * ShowShare, so bar, label and arrow stay in step.
 */
#include "dungeon/screens/stage_power_gauge.h"

#include <algorithm>
#include <cmath>

#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/stage_rules.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "engine/world.h"
#include "guild/hv_guild_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses stagePowerGaugeClass{classOf<StagePowerGauge>};

void StagePowerGauge::describe(Class<StagePowerGauge> c)
{
    using T = StagePowerGauge;
    c.fields<&T::progressSprite, &T::progressLabel, &T::progressArrowTr, &T::stageHalfAttackLabel,
             &T::stageFullAttackLabel, &T::gGuildPlusLabel, &T::gGuildPlusEffectStartTrf, &T::gGuildPlusEffectObj,
             &T::gGuildPlusEndEffectObj>();
}

void StagePowerGauge::Begin(int asked)
{
    stagePoint = asked;
    const bool isBlessed = DungeonManager::Instance()->IsBlessed();
    const int percent = HVGuildManager::Instance()->gGuildDonationPercent;
    gGuildPlusAtt = isBlessed ? BlessingOnStage(stagePoint, percent) : 0;
    // A slide left from an earlier stage would go on drawing its old share over the empty bar.
    Co_SliderAni.stop();
    SetMarks();
    ShowShare(0);
    gGuildPlusLabel->object().setActive(false);
    if (isBlessed)
        restart(gGuildPlusCoroutine, CoGuildPlus());
}

void StagePowerGauge::SetMarks()
{
    const auto& steps = GameDataManager::Instance()->rewardStepPercent;
    // The lower mark stands at the first reward step. Without steps it falls to 0, the left end.
    const float step = steps.empty() ? 0 : steps.front(), width = float(progressSprite->width);
    stageHalfAttackLabel->text = toText(int(step * float(stagePoint)));
    stageFullAttackLabel->text = toText(stagePoint);
    const auto place = [width](const Object& mark, float share) {
        // Positions count from the middle of the bar: at a width of 400, a share of 0.6 lies 0.1 *
        // 400 = 40 to the right.
        return vec3((share - 0.5f) * width, mark.position().y, 0);
    };
    stageHalfAttackLabel->object().setPosition(place(stageHalfAttackLabel->object(), step));
    stageFullAttackLabel->object().setPosition(place(stageFullAttackLabel->object(), 1));
}

void StagePowerGauge::ShowShare(float share)
{
    constexpr int missing = 1696;
    progressSprite->fillAmount = share;
    // With 200 points asked and a share of 0.25, 200 - 50 = 150 are missing.
    progressLabel->text = Text(missing, stagePoint - int(std::round(share * float(stagePoint))));
    progressArrowTr->setPosition({(share - 0.5f) * float(progressSprite->width), progressArrowTr->position().y, 0});
}

void StagePowerGauge::SliderChack(int heroPoints)
{
    // If the blessing's show went on, its last step would set the bar back to the blessing alone,
    // without the heroes.
    if (gGuildPlusCoroutine.lasts())
    {
        gGuildPlusCoroutine.stop();
        gGuildPlusLabel->object().setActive(false);
        gGuildPlusEffectObj->setActive(false);
    }
    const int total = gGuildPlusAtt + heroPoints;
    // A blessing of 20 and heroes of 100 on a stage of 200 give 0.6. More than enough stops at 1,
    // and a stage that asks for nothing gives 0 instead of a division by zero.
    restart(Co_SliderAni, SliderAni(stagePoint > 0 ? std::min(float(total) / float(stagePoint), 1.f) : 0));
}

Sequence StagePowerGauge::SliderAni(float target)
{
    constexpr float speed = 3; // its length a second
    // Starts from what the bar shows now, so a new choice in the middle of a slide causes no jump.
    // From 0.2 to 0.8 it takes 0.6 / 3 = 0.2 seconds. Without a difference the loop is skipped,
    // and nothing is divided by a duration of 0.
    const float from = progressSprite->fillAmount;
    const double duration = std::abs(target - from) / speed;
    for (double passed = 0; passed < duration; passed += Time::frame)
    {
        ShowShare(std::lerp(from, target, float(passed / duration)));
        co_await nextFrame();
    }
    // The loop ends before the full duration is drawn, so the exact target is set here.
    ShowShare(target);
}

// A line tells of the blessing. As it leaves, its power flies into the gauge.
Sequence StagePowerGauge::CoGuildPlus()
{
    constexpr int blessing = 1662;
    constexpr double moveTime = 0.5, stayTime = 0.5;
    constexpr float outside = 1500;
    Object& line = gGuildPlusLabel->object();
    const vec3 middle(0, line.position().y, 0), right = middle + vec3(outside, 0, 0),
                                                left = middle - vec3(outside, 0, 0);

    gGuildPlusLabel->text = Text(blessing, HVGuildManager::Instance()->gGuildDonationPercent);
    line.setActive(true);
    line.setPosition(right);
    PositionTween::begin(line, moveTime, middle);
    // Half a second to slide in and half a second to be read.
    co_await seconds(moveTime + stayTime);

    PositionTween::begin(line, moveTime, left);
    gGuildPlusEffectObj->setWorldPosition(gGuildPlusEffectStartTrf->worldPosition());
    gGuildPlusEffectObj->setActive(true);
    PositionTween::begin(*gGuildPlusEffectObj, moveTime, progressArrowTr->worldPosition(), true);
    co_await seconds(moveTime);

    line.setActive(false);
    gGuildPlusEffectObj->setActive(false);
    gGuildPlusEndEffectObj->setActive(false); // and anew
    gGuildPlusEndEffectObj->setActive(true);
    ShowShare(float(gGuildPlusAtt) / float(stagePoint));
}

} // namespace quillhaven
