// Icons of which the game hears only as the town opens. They appear together once all of them are known: else one would
// push the other aside just as the player reaches for it.
#include "core/game.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "engine/classes.h"
#include "engine/ui/tween.h"
#include "net/db_send_manager.h"
#include "shops/package_offers.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

class LateIcons : public Component
{
public:
    void Await() { restart(awaiting, Appear()); }

    static void describe(Class<LateIcons>);

private:
    static bool AreOffersKnown();
    Sequence Appear();
    void FadeTo(float alpha, double seconds);

    std::vector<Ref<Object>> icons;
    Running awaiting;
};

const LayoutClasses lateIconsClass{classOf<LateIcons>};

void LateIcons::describe(Class<LateIcons> c)
{
    c.fields<&LateIcons::icons>();
}

void LateIcons::FadeTo(float alpha, double seconds)
{
    for (const auto& icon : icons)
        AlphaTween::begin(*icon, seconds, alpha);
}

// Offers have their turn among what greets at a start, and newcomers none. Whoever comes home has seen them.
bool LateIcons::AreOffersKnown()
{
    return UserDataManager::Instance()->UserLevel() < GameDataManager::dailyBonusLevel ||
           UiManager::Instance()->CheckStartPopupFlag(e_StartPopupType_PERIOD_PACKAGE);
}

Sequence LateIcons::Appear()
{
    constexpr double longest = 3, fades = 0.3;
    double end = Time::game + longest;
    const auto areKnown = [&end] {
        if (UiManager::Instance()->ActivePanelCount() > 0)
            end = Time::game + longest; // a greeting stands before them as long as the player reads it
        return Time::game > end || (AreOffersKnown() && DBSendManager::Instance()->server_call_count == 0);
    };
    if (AreOffersKnown())
        StartUpdatePeriodPackageTimeLabel();
    FadeTo(0, 0);
    co_await nextFrame();
    co_await until(areKnown);
    FadeTo(1, fades);
}

const TownOpenings lateIconsOpen{
    {[] { UiManager::Instance()->GetUiMain()->get<LateIcons>()->Await(); }, TownOf::Player}};

} // namespace quillhaven
