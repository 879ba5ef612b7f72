#include "guild/raid/raid_grade_gauge.h"

#include <algorithm>
#include <cmath>

#include "engine/text.h"
#include "engine/ui/slider.h"
#include "engine/world.h"
#include "guild/raid/raid_party.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses raidGradeGaugeClass{classOf<RaidGradeGauge>};

void RaidGradeGauge::describe(Class<RaidGradeGauge> c)
{
    using T = RaidGradeGauge;
    c.fields<&T::gAttackSprite, &T::gAttackArrow, &T::gGradeObj, &T::gNoGradeObj, &T::gRatioLabel, &T::gSeventyLabel,
             &T::gEndLabel, &T::gGradeLabel, &T::gGradeBox, &T::gGradeSprite>();
}

void RaidGradeGauge::Begin(int value)
{
    constexpr float second = 0.7f;
    fullValue = std::max(value, 1);
    move.stop();
    shownGrade = 0;
    const auto place = [this](Object& mark, float share) {
        mark.setPosition({(share - 0.5f) * float(gAttackSprite->width), mark.position().y, 0});
    };
    gSeventyLabel->text = toText(int(std::lround(second * float(fullValue))));
    gEndLabel->text = toText(fullValue);
    place(gSeventyLabel->object(), second);
    place(gEndLabel->object(), 1);
    SetAttackGradeProgress(0, 0);
}

void RaidGradeGauge::Lead(int attack)
{
    restart(move, CoCheckAttackGrade(attack));
}

Sequence RaidGradeGauge::CoCheckAttackGrade(int attack)
{
    constexpr float speed = 3; // its length a second
    const float from = gAttackSprite->fillAmount, target = std::min(shareOf(attack, fullValue), 1.f);
    const double duration = std::abs(target - from) / speed;
    for (double passed = 0; passed < duration; passed += Time::frame)
    {
        const float fill = std::lerp(from, target, float(passed / duration));
        SetAttackGradeProgress(fill, int(fill * float(fullValue)));
        co_await nextFrame();
    }
    SetAttackGradeProgress(target, attack);
}

void RaidGradeGauge::SetAttackGradeProgress(float fill, int attack)
{
    gAttackSprite->fillAmount = fill;
    gAttackArrow->setPosition({(fill - 0.5f) * float(gAttackSprite->width), gAttackArrow->position().y, 0});
    gRatioLabel->text = formatText("{0}/{1}", attack, fullValue);
    ShowGrade(RaidGrade(attack, fullValue));
}

void RaidGradeGauge::ShowGrade(int grade)
{
    constexpr const char* boxes[] = {"", "reward_a_icon", "reward_s_icon", "reward_ss_icon"};
    constexpr const char* letters[] = {"", "dgstart_aicon", "dgstart_sicon", "dgstart_ssicon"};
    gGradeObj->setActive(grade > 0);
    gNoGradeObj->setActive(grade == 0);
    gGradeLabel->text = formatText("GP {0}", grade);
    if (std::exchange(shownGrade, grade) == grade || grade == 0)
        return;
    gGradeBox->spriteName = boxes[grade];
    gGradeSprite->spriteName = letters[grade];
    ItemScaleEff(*gGradeObj);
}

} // namespace quillhaven
