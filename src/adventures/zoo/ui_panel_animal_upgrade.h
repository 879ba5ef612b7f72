// One animal of the zoo at home. The player drags food over to it, which it thanks with gold, experience and love, and
// raises its rank once they have enough of its pieces. After a meal it is full for a while, which cash can shorten.
#pragma once

#include "adventures/zoo/animal_time_script.h"
#include "adventures/zoo/animal_widgets.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "town/units/field_unit.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AnimalDragFood;
class PendingAnswer;

class UIPanelAnimalUpgrade : public GuidedScreen
{
public:
    s_UserAnimalData userAnimalData; // who is shown
    Ref<Object> dragOverCheckObj;    // where the food can be dropped

    void StartUIPanelAnimalUpgrade(const FieldUnitPtr& house);
    void FeedDragEnd(); // the food was dropped there
    void TimeLabelUpdate(int seconds);

    // For lessons
    void FeedRefresh();
    void TutorialFingerAnimalUpgrade();

    void AndroidBackBtnClick() override;
    void on_hidden() override { askedFor = 0; }

    static void describe(Class<UIPanelAnimalUpgrade>);

private:
    void Close() override;
    const s_AnimalData& Animal() const;
    void AskForAnimal();
    void ShowAnimal();
    void ShowIntimacy(int points);
    void ShowRank();
    void ShowFood();
    void PlayVoice();

    void StartFeedAnimal();
    Sequence FeedCloseWait(PendingAnswer fed, Ref<Object> fallingFood);
    Sequence ShowNextRank();
    Sequence GageUpdate(int points);

    void UpgradeBtnClick();
    void CashBtnClick() { AskAgain(true); }
    void TimeLabelClick() { AskAgain(false); }
    void AskAgain(bool);
    void CashCompleteBtnClick();
    void GuideBtnClick();
    void GoldClick() { OpenGoldStore(); }
    void CashClick() { OpenCashStore(); }

    FieldUnitPtr fieldUnit = std::make_shared<FieldUnit>(); // its house
    int askedFor = 0;                                       // the house whose animal the server was asked for
    bool waitClosePanel = false;                            // something is under way that has to end here

    Ref<Label> animalName, userGold, userCash;
    Ref<Sprite> grade;
    Ref<Object> starObj;
    Ref<Label> friendShipLevel, friendShipLeft, friendShipCenter, friendShipRight;
    Ref<Slider> intimacyGage;
    Ref<TextureView> materialAnimal;
    Ref<AnimalPieceGauge> animalMaterialGage;
    Ref<Button> upgradeBtn;
    Ref<AnimalDragFood> gDragFood;
    Ref<TextureView> materialFood;
    Ref<Label> feedLeft, feedRight;
    Ref<AnimalMealReward> feedRewardGroup;
    Ref<Sprite> timeSprite; // how much of the wait is left
    Ref<Label> completeTimeLabel, completeCashLabel;
    Ref<Object> cashBubble, cashBtn, cashCompleteBtn;
};

} // namespace quillhaven
