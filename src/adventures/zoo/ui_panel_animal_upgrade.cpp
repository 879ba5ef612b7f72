#include "adventures/zoo/ui_panel_animal_upgrade.h"

#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "adventures/zoo/animal_drag_food.h"
#include "adventures/zoo/animal_widgets.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "data/cash_prices.h"
#include "data/resource_paths.h"
#include "engine/json.h"
#include "engine/random.h"
#include "engine/text.h"
#include "production/hv_product_fall_item.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "rewards/text_hud.h"
#include "services/options/ui_panel_focus_obj_script.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/pulse.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int isFull = 63000; // a text

Ref<AnimalManager> Zoo()
{
    return AnimalManager::Instance();
}

} // namespace

const GameScreen<UIPanelAnimalUpgrade> animalUpgradeScreen{
    e_UiPanel_AnimalUpgrade, "UIPanelAnimalUpgrade", {.coversTown = false}};
const UnitTaps animalHouseTaps{{FIELD_ZOO_HOUSE, [](const FieldUnitPtr& house) {
                                    OpenScreen<UIPanelAnimalUpgrade>()->StartUIPanelAnimalUpgrade(house);
                                }}};

void UIPanelAnimalUpgrade::describe(Class<UIPanelAnimalUpgrade> c)
{
    using T = UIPanelAnimalUpgrade;
    c.fields<&T::dragOverCheckObj, &T::animalName, &T::userGold, &T::userCash, &T::grade, &T::starObj,
             &T::friendShipLevel, &T::friendShipLeft, &T::friendShipCenter, &T::friendShipRight, &T::intimacyGage,
             &T::materialAnimal, &T::animalMaterialGage, &T::upgradeBtn, &T::gDragFood>();
    c.field<&T::materialFood>("gDragFood");
    c.fields<&T::feedLeft, &T::feedRight, &T::feedRewardGroup, &T::timeSprite, &T::completeTimeLabel,
             &T::completeCashLabel, &T::cashBubble, &T::cashBtn, &T::cashCompleteBtn>();
    c.click("upgradeBtn", &T::UpgradeBtnClick).click("cashBtn", &T::CashBtnClick);
    c.click("cashCompleteBtn", &T::CashCompleteBtnClick).click("completeTimeLabel", &T::TimeLabelClick);
    c.click("guideBtn", &T::GuideBtnClick).click("exitBtn", &T::ExitBtnClick);
    c.click("gold", &T::GoldClick).click("cash", &T::CashClick);
    c.methods<&T::FeedRefresh, &T::TutorialFingerAnimalUpgrade>();
}

const s_AnimalData& UIPanelAnimalUpgrade::Animal() const
{
    return GetAnimalDataByFieldUnitIndex(fieldUnit->unit_index);
}

// --- Opening

void UIPanelAnimalUpgrade::StartUIPanelAnimalUpgrade(const FieldUnitPtr& house)
{
    constexpr float near = 0.7f;
    constexpr vec3 outOfSight{0, 2000, 0};
    fieldUnit = house;
    userAnimalData = Zoo()->GetUserAnimalDataByFieldUnitIndex(house->unit_index);
    waitClosePanel = false;
    const bool isKnown = userAnimalData.animalFieldUnitIndex > 0;
    object().setPosition(isKnown ? vec3(0) : outOfSight);
    if (!isKnown)
        return AskForAnimal();
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    PartOf<FieldUnitObject>(house)->DeleteAnimalIconBallon();
    FieldCamMoveToUpgradeTarget(house->cur_Prefab, house->unit_type, true, near);
    ShowMoneyOn(userGold, userCash);
    PlayVoice();
    ShowAnimal();
}

// Once: an animal that the server doesn't know either can't be shown.
void UIPanelAnimalUpgrade::AskForAnimal()
{
    if (std::exchange(askedFor, fieldUnit->unit_index) == fieldUnit->unit_index)
        return Close();
    DBSend_GetUserAnimalData(TheirHouse, fieldUnit->unit_index, true);
}

void UIPanelAnimalUpgrade::PlayVoice()
{
    if (const auto& voices = Animal().animalSound; !voices.empty())
        HVSoundManager::Instance()->StartSound(voices[size_t(randomInt(0, int(voices.size())))]);
}

void UIPanelAnimalUpgrade::ShowAnimal()
{
    const s_AnimalData& animal = Animal();
    animalName->text = animal.animalName;
    ShowGrade(*grade, animal.animalGrade);
    feedRewardGroup->Show(animal.AtRank(userAnimalData.animalRank));
    friendShipLevel->text = std::to_string(userAnimalData.animalIntimacyLevel);
    ShowIntimacy(userAnimalData.animalIntimacyNowPoint);
    ShowRank();
    ShowFood();
    AskAgain(false);
    TimeLabelUpdate(userAnimalData.animalFeedDelayTime);
}

void UIPanelAnimalUpgrade::ShowIntimacy(int points)
{
    const int full = Animal().AtIntimacyLevel(userAnimalData.animalIntimacyLevel).intimacyMaxExp;
    const bool isFull = points >= full;
    friendShipLeft->text = isFull ? "" : std::to_string(points);
    friendShipCenter->text = isFull ? "MAX" : "/";
    friendShipRight->text = isFull ? "" : std::to_string(full);
    intimacyGage->setValue(std::min(shareOf(points, full), 1.f));
}

void UIPanelAnimalUpgrade::ShowRank()
{
    constexpr int starDistance = 52;
    const s_AnimalData& animal = Animal();
    GradeMarkReposition(*starObj, userAnimalData.animalRank, starDistance, 0);
    const bool canRise = animalMaterialGage->Show(animal, userAnimalData.animalRank);
    upgradeBtn->setEnabled(canRise);
    Pulse(upgradeBtn->object(), canRise);
    IconTextureSetByRewardDate(materialAnimal, {e_RewardType::Mater, animal.animalMaterialIndex, 0});
    materialAnimal->object().get<HVItemInfoScript>()->SetItemInfo(animal.animalMaterialIndex,
                                                                  e_UITooltipType::ACQUISITION);
}

void UIPanelAnimalUpgrade::ShowFood()
{
    const s_AnimalData& animal = Animal();
    IconTextureSetByRewardDate(materialFood, {e_RewardType::Mater, animal.animalFeedIndex, 0});
    gDragFood->object().get<HVItemInfoScript>()->SetItemInfo(animal.animalFeedIndex, e_UITooltipType::ACQUISITION);
    ShowCount(*feedLeft, MaterialInvenCountByIndex(animal.animalFeedIndex), animal.animalFeedAmount);
    feedRight->text = std::to_string(animal.animalFeedAmount);
}

void UIPanelAnimalUpgrade::FeedRefresh()
{
    ShowFood();
    TutorialManager::Instance()->TutorialNextStep("AnimalFeedRefresh"_lesson);
}

void UIPanelAnimalUpgrade::TutorialFingerAnimalUpgrade()
{
    HVFingerManager::Instance()->FingerAniMotionTypeAnimalUpgrade(object());
}

// --- Feeding

void UIPanelAnimalUpgrade::FeedDragEnd()
{
    if (waitClosePanel)
        return;
    if (userAnimalData.animalFeedDelayTime > 0)
        return UiTextHud(fieldUnit->cur_Prefab, Text(isFull));
    const NeededItems food{{.index = Animal().animalFeedIndex, .value = Animal().animalFeedAmount}};
    CoverCosts(MissingOf(food), *fieldUnit, callOf(this, &UIPanelAnimalUpgrade::StartFeedAnimal), OfferMaterials);
}

void UIPanelAnimalUpgrade::StartFeedAnimal()
{
    constexpr int eats = 0;
    const s_AnimalData& animal = Animal();
    const std::string action = "AnimalFeed" + std::to_string(animal.animalFeedIndex);
    const auto tutorial = TutorialManager::Instance();
    if (waitClosePanel || !object().active() || !tutorial->TutorialPassByValue(action))
        return;
    PlayVoice();
    waitClosePanel = true;
    DeleteMaterialInven(animal.animalFeedIndex, animal.animalFeedAmount);
    ShowFood();
    const auto food = addChild(dragOverCheckObj, ResourcePaths::productFallItemPrefab);
    food->get<HVProductFallItem>()->UIStartHVProductFallItem(animal.animalFeedIndex);
    PartOf<unit_model_script>(fieldUnit)->AnimalAction(eats);
    start(FeedCloseWait(DBSend_FeedAnimal(fieldUnit->unit_index), food));
    start(GageUpdate(animal.AtRank(userAnimalData.animalRank).getIntimacyPoint));
    tutorial->TutorialNextStep(action);
}

// The gauge fills up. When that makes the animal fonder, there are fireworks.
Sequence UIPanelAnimalUpgrade::GageUpdate(int points)
{
    constexpr int steps = 60;
    const int now = userAnimalData.animalIntimacyNowPoint, level = userAnimalData.animalIntimacyLevel;
    const int most = Animal().AtRank(userAnimalData.animalRank).animalMaxLevel;
    if (level < most && now + points >= Animal().AtIntimacyLevel(level).intimacyMaxExp)
    {
        Zoo()->LevelUpCheck.insert(fieldUnit->unit_index);
        FieldUnitManager::Instance()->CreateFireWork(fieldUnit->cur_Prefab);
    }
    for (int step = 1; step <= steps; ++step)
    {
        ShowIntimacy(now + points * step / steps);
        co_await nextFrame();
    }
}

Sequence UIPanelAnimalUpgrade::FeedCloseWait(PendingAnswer fed, Ref<Object> fallingFood)
{
    const auto hasEaten = [fallingFood] { return !fallingFood; };
    co_await fed;
    co_await until(hasEaten);
    waitClosePanel = false;
    Zoo()->FeedRewardEventStart(fieldUnit);
    TutorialManager::Instance()->TutorialNextStep("AnimalFeedWait"_lesson);
    Close();
}

// --- Its next rank

void UIPanelAnimalUpgrade::UpgradeBtnClick()
{
    static const std::array rarities{"노말", "노말", "레어", "전설"};
    const auto tutorial = TutorialManager::Instance();
    const auto user = UserDataManager::Instance();
    if (waitClosePanel || !tutorial->TutorialPassByValue("UpgradeBtnClick"_lesson))
        return;
    PlayClick();
    waitClosePanel = true;
    const s_AnimalData& animal = Animal();
    DeleteMaterialInven(animal.animalMaterialIndex, animal.PiecesForNextRank(userAnimalData.animalRank));
    Zoo()->UpdateUserAnimalDataRank(fieldUnit->unit_index, userAnimalData.animalRank + 1);
    OrderedJson values = UserValues();
    values["User_Current_Exp"] = user->GetExp();
    values["Animal_Upgrade_Index"] = animal.animalIndex;
    values["Animal_LEVEL"] = userAnimalData.animalIntimacyLevel;
    values["Animal_Rare"] = rarities[size_t(std::clamp(animal.animalGrade, 0, 3))];
    SendAllAnalyticsCustomEvent("ANIMAL_UPGRADE_STATS", values);
    start(ShowNextRank());
    tutorial->TutorialNextStep("UpgradeBtnClick"_lesson);
}

Sequence UIPanelAnimalUpgrade::ShowNextRank()
{
    constexpr float shown = 1;
    co_await DBSend_LevelupAnimal(fieldUnit->unit_index);
    waitClosePanel = false;
    Close();
    OpenScreen<UIPanelFocusObjScript>()->StartUIPanelFocusObjScript(fieldUnit->cur_Prefab, shown);
    FieldUnitManager::Instance()->ChangeFieldUnitForAnimal(fieldUnit);
}

// --- Full, for a while

void UIPanelAnimalUpgrade::TimeLabelUpdate(int left)
{
    const bool isFull = left > 0;
    userAnimalData.animalFeedDelayTime = left;
    for (const auto& widget : {&timeSprite->object(), &completeTimeLabel->object(), cashBubble.get()})
        widget->setActive(isFull);
    feedRewardGroup->object().setActive(!isFull);
    completeTimeLabel->text = IntSecondToTimeString(left);
    completeCashLabel->text = toText(Get_Instant_Cash3(left));
    timeSprite->fillAmount = shareOf(left, Animal().AtIntimacyLevel(userAnimalData.animalIntimacyLevel).feedDelayTime);
}

void UIPanelAnimalUpgrade::AskAgain(bool sure)
{
    cashBtn->setActive(!sure);
    cashCompleteBtn->setActive(sure);
}

void UIPanelAnimalUpgrade::CashCompleteBtnClick()
{
    const int price = Get_Instant_Cash3(userAnimalData.animalFeedDelayTime);
    PlayClick();
    if (!UserDataManager::Instance()->SpendCash(price))
        return;
    Zoo()->ResetFeedTime(*fieldUnit);
    DBSend_InstantFeedWait(fieldUnit->unit_index, price);
}

// --- Leaving

void UIPanelAnimalUpgrade::GuideBtnClick()
{
    constexpr int howToFeed = 129, howToWait = 140;
    PlayClick();
    OpenGuide(userAnimalData.animalFeedDelayTime > 0 ? howToWait : howToFeed);
}

void UIPanelAnimalUpgrade::AndroidBackBtnClick()
{
    if (!gDragFood->dragging())
        ExitBtnClick();
}

void UIPanelAnimalUpgrade::Close()
{
    if (waitClosePanel)
        return;
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(1, true);
    StopShowingMoney();
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.zoomOut = true, .cleanSelectObj = true});
}

} // namespace quillhaven
