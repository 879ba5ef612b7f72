#include "adventures/zoo/ui_panel_animal_museum.h"

#include <algorithm>

#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "adventures/zoo/animal_widgets.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/ui/tween.h"
#include "production/storehouse/material_tables.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/pulse.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int isRareLocked = 1308, isLegendLocked = 1347; // texts

// 0: it doesn't live in the town yet.
int RankInTown(const s_AnimalData& animal)
{
    if (!FieldUnitManager::Instance()->FieldUnitByIndex(animal.animalFieldUnitIndex))
        return 0;
    return std::max(
        AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(animal.animalFieldUnitIndex).animalRank, 1);
}

TexturePtr ItemIcon(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, name);
}

} // namespace

const GameScreen<UIPanelAnimalMuseum> animalMuseumScreen{e_UiPanel_AnimalMuseum, "UIPanelAnimalMuseum"};
const UnitTaps museumTaps{
    {FIELD_ZOO_MUSEUM, [](const FieldUnitPtr&) { OpenScreen<UIPanelAnimalMuseum>()->StartUIPanelAnimalMuseum(); }}};
const LayoutClasses animalMuseumClasses{classOf<AnimalMuseumItem>, classOf<AnimalMuseumScroll>};

// --- One animal

void AnimalMuseumItem::describe(Class<AnimalMuseumItem> c)
{
    using T = AnimalMuseumItem;
    c.fields<&T::charTexture, &T::selectMark, &T::selectGroup, &T::stars, &T::gUpgradeSprite, &T::gNewSprite,
             &T::gauge>();
}

void AnimalMuseumItem::on_create()
{
    object().get<Button>()->onClick = {callOf(this, &AnimalMuseumItem::ItemBtnClick)};
}

void AnimalMuseumItem::StartAnimalMuseumItem(const s_AnimalData& animal, bool selected)
{
    constexpr float paleness = 0.4f;
    constexpr int starDistance = 34;
    const int rank = RankInTown(animal);
    animalIndex = animal.animalIndex;
    charTexture->texture = AnimalPicture(animal, rank);
    charTexture->color.a = rank > 0 ? 1 : paleness;
    GradeMarkReposition(*stars, rank, starDistance, 0);
    const bool hasPieces = gauge->Show(animal, rank);
    gNewSprite->setActive(hasPieces && rank == 0);
    gUpgradeSprite->setActive(hasPieces && rank > 0);
    ItemSelect(selected);
}

void AnimalMuseumItem::ItemSelect(bool selected)
{
    selectMark->setActive(selected);
    selectGroup->setScale(vec3(selected ? 1.06f : 1));
}

void AnimalMuseumItem::ItemBtnClick()
{
    object().getAbove<UIPanelAnimalMuseum>()->ItemPrefabBtnClick(*this);
}

// --- All of a grade

void AnimalMuseumScroll::describe(Class<AnimalMuseumScroll> c)
{
    c.base<VKScroll>();
}

void AnimalMuseumScroll::ShowAnimals(std::vector<const s_AnimalData*> animals)
{
    nowDataList = std::move(animals);
    selected = 0;
    ShowRows(int(nowDataList.size()));
}

void AnimalMuseumScroll::Select(int animal)
{
    selected = animal;
    for (const auto& row : mChildren)
        if (const auto item = row->get<AnimalMuseumItem>())
            item->ItemSelect(item->animalIndex == animal);
}

void AnimalMuseumScroll::itemCustom(Object& row, int realIndex)
{
    const s_AnimalData& animal = *nowDataList[size_t(std::abs(realIndex))];
    row.get<AnimalMuseumItem>()->StartAnimalMuseumItem(animal, animal.animalIndex == selected);
}

// --- The museum

void UIPanelAnimalMuseum::describe(Class<UIPanelAnimalMuseum> c)
{
    using T = UIPanelAnimalMuseum;
    c.field<&T::toggleObj>(3).field<&T::toggleObjNewMark>(3).field<&T::gTabLockLevelList>();
    c.fields<&T::wrapContent, &T::arrowLeft, &T::arrowRight, &T::list, &T::buildLock, &T::lockMentLabel, &T::goldLabel,
             &T::cashLabel>();
    c.fields<&T::gGroupRightTrf, &T::stage, &T::mainCharNameLabel, &T::gradeSprite, &T::gGradeStar, &T::gUpgradeSprite,
             &T::applyBtn, &T::shotcutBtn, &T::gageCharTexture, &T::gDGTex, &T::mainGauge, &T::feedReward,
             &T::sourceLabel>();
    c.click("applyBtn", &T::ApplyBtnClick).lesson("AnimalBuild").click("shotcutBtn", &T::ShotcutBtnClick);
    c.click("gUpgradeShortCutBtn", &T::UpgradeShortCutBtnClick).click("guideBtn", &T::GuideBtnClick);
    c.click("arrowLeft", &T::AnimalMuseumScrollMoveL).lesson();
    c.click("arrowRight", &T::AnimalMuseumScrollMoveR).lesson();
    c.click("exitBtn", &T::ExitBtnClick);
    c.click("gold", &T::GoldClick).click("cash", &T::CashClick);
    c.method<&T::AnimalMuseumRefresh>();
}

void UIPanelAnimalMuseum::on_create()
{
    for (size_t tab = 0; tab < toggleObj.size(); ++tab)
        toggleObj[tab]->onChange = {callOf(this, &UIPanelAnimalMuseum::ToggleBtnClick, int(tab))};
}

void UIPanelAnimalMuseum::StartUIPanelAnimalMuseum()
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    HideHudBehind(object());
    wantedHouse = 0;
    object().get<Panel>()->alpha = 0; // until the server has told who is there
    start(CallBackUserAnimalData());
}

Sequence UIPanelAnimalMuseum::CallBackUserAnimalData()
{
    co_await DBSend_GetUserAnimalData(TheMuseum, 0, true);
    const auto hasNews = AnimalManager::Instance()->UiAnimalMuseumToggleNotiCheck();
    ShowMoneyOn(goldLabel, cashLabel);
    for (size_t tab = 0; tab < toggleObj.size(); ++tab)
    {
        toggleObj[tab]->object().get<TouchArea>()->setEnabled(!IsLed());
        toggleObjNewMark[tab]->setActive(hasNews[tab]);
    }
    const s_AnimalData& wanted = GetAnimalDataByFieldUnitIndex(wantedHouse);
    const int tab = std::max(wanted.animalGrade, 1) - 1;
    toggleObj[size_t(tab)]->setValue(true);
    object().get<Panel>()->alpha = 1;
    SetAnimalMuseumItemList(tab);
    if (wanted.animalIndex > 0 && list->activeSelf())
        ItemPrefabClick(wanted);
}

void UIPanelAnimalMuseum::AnimalMuseumRefresh()
{
    SetAnimalMuseumItemList(0);
    TutorialManager::Instance()->TutorialNextStep("AnimalListRefresh"_lesson);
}

// --- Tabs

void UIPanelAnimalMuseum::ToggleBtnClick(int tab)
{
    if (!toggleObj[size_t(tab)]->value() || object().get<Panel>()->alpha == 0)
        return;
    PlayClick();
    SetAnimalMuseumItemList(tab);
}

bool UIPanelAnimalMuseum::ShowLock(int tab)
{
    const int opensAt = tab > 0 ? gTabLockLevelList[size_t(tab - 1)] : 0;
    const bool isLocked = UserDataManager::Instance()->UserLevel() < opensAt;
    buildLock->setActive(isLocked);
    for (const auto& widget : {gGroupRightTrf, list, Ref<Object>(stage->object())})
        widget->setActive(!isLocked);
    if (!isLocked)
        return false;
    lockMentLabel->text = Text(tab == 1 ? isRareLocked : isLegendLocked, opensAt);
    return true;
}

void UIPanelAnimalMuseum::SetAnimalMuseumItemList(int tab)
{
    constexpr size_t inWindow = 5;
    if (ShowLock(tab))
        return;
    const auto animals = GetAnimalDataListByAnimalType(tab + 1);
    wrapContent->ShowAnimals(animals);
    const bool canMove = animals.size() > inWindow;
    wrapContent->mScroll->setEnabled(canMove && !IsLed());
    for (const auto& arrow : {arrowLeft, arrowRight})
        arrow->object().setActive(canMove);
    nowSelectItemIndex = 0;
    if (!animals.empty())
        ItemPrefabClick(*animals.front());
}

void UIPanelAnimalMuseum::MoveScroll(float way)
{
    constexpr float distance = 300, strength = 30;
    const auto& view = wrapContent->mScroll;
    view->springTo(vec2(view->object().position()) + vec2(way * distance, 0), strength, [view] { view->springBack(); });
}

// --- The chosen animal

void UIPanelAnimalMuseum::ItemPrefabBtnClick(const AnimalMuseumItem& item)
{
    doGuided("AnimalList"_lesson + toText(item.animalIndex), [&] {
        if (item.animalIndex == nowSelectItemIndex && !IsLed())
            return;
        PlayClick();
        ItemPrefabClick(GetAnimalDataByAnimalIndex(item.animalIndex));
    });
}

void UIPanelAnimalMuseum::ItemPrefabClick(const s_AnimalData& animal)
{
    nowSelectItemIndex = animal.animalIndex;
    wrapContent->Select(animal.animalIndex);
    SetMainAnimalItem(animal);
}

void UIPanelAnimalMuseum::SetMainAnimalItem(const s_AnimalData& animal)
{
    constexpr int board = 470, tradeHouse = 614, starDistance = 74, common = 1, fromTraders = 81000, fromBoard = 81001;
    const auto level = [](int building) { return _fieldUnitShop_DB.find(building).user_lv; };
    const int rank = RankInTown(animal);
    mainCharNameLabel->text = animal.animalName;
    ShowGrade(*gradeSprite, animal.animalGrade);
    const s_Material& piece = materialAllData.find(animal.animalMaterialIndex);
    gageCharTexture->texture = ItemIcon(piece.icon);
    ShowBuildingPicture(*gDGTex, _fieldUnit_DB.find(board).model_name, 84);
    GradeMarkReposition(*gGradeStar, rank, starDistance, 0);
    const bool hasPieces = mainGauge->Show(animal, rank);
    gIsCanUpgrade = hasPieces && rank > 0;
    gUpgradeSprite->setActive(gIsCanUpgrade);
    Pulse(gageCharTexture->object(), gIsCanUpgrade);
    applyBtn->setActive(hasPieces && rank == 0);
    shotcutBtn->setActive(rank > 0);
    const int source = animal.animalGrade == common ? fromTraders : fromBoard;
    const int offered = std::max(level(tradeHouse), piece.level);
    sourceLabel->text = hasPieces || rank > 0 ? "" : Text(source, level(board), offered);
    feedReward->Show(animal.AtRank(rank));
    stage->Show(animal, rank);
}

// It moves into the town, where the player looks.
void UIPanelAnimalMuseum::ApplyBtnClick()
{
    const int house = GetAnimalDataByAnimalIndex(nowSelectItemIndex).animalFieldUnitIndex;
    const auto town = FieldUnitManager::Instance();
    PlayClick();
    Close();
    const vec3 place = town->GetAsidePosForSameUnit(house, 0);
    town->CreateFieldUnit_Buy(house, place);
    if (place == vec3(0))
        return;
    FieldCamMoveToPosition(place);
    FieldInputManager::Instance()->camMode = e_CameraMode::MOVE_TO_BUILD_TARGET;
}

void UIPanelAnimalMuseum::ShotcutBtnClick()
{
    const int house = GetAnimalDataByAnimalIndex(nowSelectItemIndex).animalFieldUnitIndex;
    PlayClick();
    Close();
    if (const FieldUnitPtr unit = FieldUnitManager::Instance()->FieldUnitByIndex(house))
        FieldCamMoveToTarget(unit->cur_Prefab);
}

void UIPanelAnimalMuseum::UpgradeShortCutBtnClick()
{
    if (gIsCanUpgrade)
        ShotcutBtnClick();
}

// --- Leaving

void UIPanelAnimalMuseum::GuideBtnClick()
{
    constexpr int page = 60;
    PlayClick();
    toggleObj.front()->setValue(true); // the page shows the common ones
    OpenGuide(page);
}

void UIPanelAnimalMuseum::Close()
{
    StopShowingMoney();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
