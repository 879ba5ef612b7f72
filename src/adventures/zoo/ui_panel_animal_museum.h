// The museum of the zoo: who could live in the town, who does, and how grand they have become. Whose pieces the player
// has collected moves into a house of its own from here.
#pragma once

#include <array>

#include "adventures/zoo/animal_widgets.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "tutorial/guided_screen.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

// An animal in the row.
class AnimalMuseumItem : public Component
{
public:
    int animalIndex = 0;

    void StartAnimalMuseumItem(const s_AnimalData&, bool selected);
    void ItemSelect(bool selected);

    void on_create() override;

    static void describe(Class<AnimalMuseumItem>);

private:
    void ItemBtnClick();

    Ref<TextureView> charTexture;
    Ref<Object> selectMark, selectGroup, stars, gUpgradeSprite, gNewSprite;
    Ref<AnimalPieceGauge> gauge;
};

class AnimalMuseumScroll : public VKScroll
{
public:
    void ShowAnimals(std::vector<const s_AnimalData*>);
    void Select(int animal);

    static void describe(Class<AnimalMuseumScroll>);

protected:
    void itemCustom(Object& row, int realIndex) override;

private:
    std::vector<const s_AnimalData*> nowDataList;
    int selected = 0;
};

class UIPanelAnimalMuseum : public GuidedScreen
{
public:
    void StartUIPanelAnimalMuseum();
    void TurnTo(int house) { wantedHouse = house; } // whose animal it shows first, right after the start
    void AnimalMuseumRefresh();                     // for lessons
    void SetMainAnimalItem(const s_AnimalData&);
    void ItemPrefabBtnClick(const AnimalMuseumItem&);

    void on_create() override;

    static void describe(Class<UIPanelAnimalMuseum>);

private:
    void Close() override;
    Sequence CallBackUserAnimalData();
    void ToggleBtnClick(int tab);
    bool ShowLock(int tab); // true: the player is too young for it
    void SetAnimalMuseumItemList(int tab);
    void ItemPrefabClick(const s_AnimalData&);

    void AnimalMuseumScrollMoveL() { MoveScroll(1); }
    void AnimalMuseumScrollMoveR() { MoveScroll(-1); }
    void MoveScroll(float way);
    void ApplyBtnClick();
    void ShotcutBtnClick();
    void UpgradeShortCutBtnClick();
    void GuideBtnClick();
    void GoldClick() { OpenGoldStore(); }
    void CashClick() { OpenCashStore(); }

    int nowSelectItemIndex = 0, wantedHouse = 0;
    bool gIsCanUpgrade = false;         // the player has the pieces for its next rank
    std::vector<int> gTabLockLevelList; // of the second tab, and the third one

    std::vector<Ref<Toggle>> toggleObj;
    std::vector<Ref<Object>> toggleObjNewMark;
    Ref<AnimalMuseumScroll> wrapContent;
    Ref<Button> arrowLeft, arrowRight;
    Ref<Object> list, buildLock;
    Ref<Label> lockMentLabel, goldLabel, cashLabel;

    // The chosen animal
    Ref<Object> gGroupRightTrf;
    Ref<AnimalStage> stage;
    Ref<Label> mainCharNameLabel, sourceLabel; // the latter: of pieces that are missing
    Ref<Sprite> gradeSprite, gDGTex;           // the second: where its pieces are found
    Ref<Object> gGradeStar, gUpgradeSprite, applyBtn, shotcutBtn;
    Ref<TextureView> gageCharTexture;
    Ref<AnimalPieceGauge> mainGauge;
    Ref<AnimalMealReward> feedReward;
};

} // namespace quillhaven
