#include "adventures/zoo/ui_panel_animal_upgrade_popup.h"

#include "adventures/animal_manager.h"
#include "adventures/animal_tables.h"
#include "adventures/zoo/animal_widgets.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const GameScreen<UIPanelAnimalUpgradePopup> animalUpgradePopupScreen{e_UiPanel_AnimalUpgradePopup,
                                                                     "UIPanelAnimalUpgradePopup"};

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
    const auto waitAt = [&](int level) { return TimeText(animal.AtIntimacyLevel(level).feedDelayTime); };
    HVSoundManager::Instance()->StartSound(10);
    fAnimalName->text = animal.animalName;
    fFriendShipLevel->text = std::to_string(own.animalIntimacyLevel);
    fBeforeTime->text = waitAt(own.animalIntimacyLevel - 1);
    fAfterTime->text = waitAt(own.animalIntimacyLevel);
    fAnimalTexture->texture = AnimalPicture(animal, own.animalRank);
}

} // namespace quillhaven
