// Icons of the HUD that stand beside others which come and go, or below them. The screen's margins come on top.
#include <algorithm>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class IconNeighbours : public Component
{
public:
    void on_late_update() override;

    static void describe(Class<IconNeighbours>);

private:
    void PlaceRewards();
    void PlaceOffers();
    void PlaceRace();
    float GetLevelPassBtnLocalPosY() const;

    Ref<Object> gMotivation, threeDayEvent, newbieDailyObj, inviteFriendBtn;
    Ref<Object> guildMissionObj, periodPackageTr, periodPackageObj, periodPackageBtn, starterPackageObj;
    Ref<Object> gTimeSaleTrf, gTimeSaleObj, gTimeSaleBtn, gLevelPassBtn;
    Ref<Object> mainQuest, gTimeAttackBtnTrf;
};

const LayoutClasses iconNeighboursClass{classOf<IconNeighbours>};

void IconNeighbours::describe(Class<IconNeighbours> c)
{
    using T = IconNeighbours;
    c.fields<&T::gMotivation, &T::threeDayEvent, &T::newbieDailyObj, &T::inviteFriendBtn, &T::guildMissionObj,
             &T::periodPackageTr, &T::periodPackageObj, &T::periodPackageBtn, &T::starterPackageObj, &T::gTimeSaleTrf,
             &T::gTimeSaleObj, &T::gTimeSaleBtn, &T::gLevelPassBtn, &T::mainQuest, &T::gTimeAttackBtnTrf>();
}

namespace
{

// In its place while it is hidden.
vec3 LeftOf(const Object& neighbour, float distance)
{
    return neighbour.position() - vec3(neighbour.activeSelf() ? distance : 0, 0, 0);
}

} // namespace

void IconNeighbours::on_late_update()
{
    PlaceRewards();
    PlaceOffers();
    PlaceRace();
}

void IconNeighbours::PlaceRewards()
{
    threeDayEvent->setPosition(LeftOf(*gMotivation, 160));
    newbieDailyObj->setPosition(LeftOf(threeDayEvent->activeSelf() ? *threeDayEvent : *gMotivation, 150));
    inviteFriendBtn->setPosition(LeftOf(*newbieDailyObj, 150));
}

void IconNeighbours::PlaceOffers()
{
    const vec3 place(845, guildMissionObj->activeSelf() ? 86 : 180, 0);
    periodPackageTr->setPosition(place);
    gTimeSaleTrf->setPosition(place);
    for (const auto& button : {periodPackageBtn, gTimeSaleBtn})
        button->setPosition(LeftOf(*starterPackageObj, 170));
    gLevelPassBtn->setPosition({845, GetLevelPassBtnLocalPosY(), 0});
}

float IconNeighbours::GetLevelPassBtnLocalPosY() const
{
    const bool hasOffer = gTimeSaleObj->activeSelf() || periodPackageObj->activeSelf();
    if (guildMissionObj->activeSelf())
        return hasOffer ? -77.5f : 71.3f;
    return hasOffer ? 23.3f : 168;
}

// Beside the quests, or in the place of the first while there are none.
void IconNeighbours::PlaceRace()
{
    const bool hasQuests =
        std::ranges::any_of(mainQuest->children(), [](const auto& quest) { return quest->activeSelf(); });
    gTimeAttackBtnTrf->setPosition(mainQuest->position() + vec3(hasQuests ? 200 : 0, 165.8f, 0));
}

} // namespace quillhaven
