/*
 * Tells the player that an animal's intimacy level has risen and how the wait between its meals
 * has changed. Everything is read afresh from the animal's house, so the new level has to be
 * stored before StartUIPanelAnimalUpgradePopup is called.
 */
#include "adventures/zoo/ui_panel_animal_upgrade_popup.h"

#include "adventures/animal_manager.h"
#include "adventures/animal_tables.h"
#include "adventures/zoo/animal_widgets.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelAnimalUpgradePopup> animalUpgradePopupScreen{e_UiPanel_AnimalUpgradePopup,
                                                                     "UIPanelAnimalUpgradePopup"};

namespace
{

// Whole hours are written even when there are none, minutes only from one up, and odd seconds are
// dropped: 5400 gives 1 and 30, 7200 just 2, and 1800 gives 0 and 30. The last unit loses its
// spaces, while the hours before minutes keep theirs as a gap.
std::string WaitText(int seconds)
{
    constexpr int hoursText = 25, minutesText = 26;
    const auto atTheEnd = [](std::string unit) {
        std::erase(unit, ' ');
        return unit;
    };
    const std::string hours = toText(seconds / 3600);
    const int minutes = seconds / 60 % 60;
    return minutes >= 1 ? hours + Text(hoursText) + toText(minutes) + atTheEnd(Text(minutesText))
                        : hours + atTheEnd(Text(hoursText));
}

} // namespace

void UIPanelAnimalUpgradePopup::describe(Class<UIPanelAnimalUpgradePopup> c)
{
    using T = UIPanelAnimalUpgradePopup;
    c.fields<&T::fAnimalName, &T::fFriendShipLevel, &T::fBeforeTime, &T::fAfterTime, &T::fAnimalTexture>();
    c.click("okBtn", &T::ExitBtnClick);
}

void UIPanelAnimalUpgradePopup::StartUIPanelAnimalUpgradePopup(int house)
{
    const s_UserAnimalData own = AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(house);
    const s_AnimalData& animal = GetAnimalDataByFieldUnitIndex(house);
    const auto waitAt = [&](int level) { return WaitText(animal.AtIntimacyLevel(level).feedDelayTime); };
    HVSoundManager::Instance()->StartSound(10);
    fAnimalName->text = animal.animalName;
    fFriendShipLevel->text = std::to_string(own.animalIntimacyLevel);
    // The level is already the new one, so at level 5 the wait of level 4 stands before that of
    // level 5.
    fBeforeTime->text = waitAt(own.animalIntimacyLevel - 1);
    fAfterTime->text = waitAt(own.animalIntimacyLevel);
    fAnimalTexture->texture = AnimalPicture(animal, own.animalRank);
}

} // namespace quillhaven
