#include "shops/ui_panel_period_package.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "custom/costumes.h"
#include "custom/hv_char_customize_manager.h"
#include "data/game_data_manager.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "net/status_check_requests.h"
#include "shops/period_package_item.h"
#include "shops/ui_panel_time_sale.h"
#include "shops/ui_time_sale.h"
#include "town/editing/field_input_manager.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/field_ani_manager.h"
#include "town/scenes/input_tables.h"
#include "town/units/unit_tables.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

void TellThatItIsOver()
{
    constexpr int offerIsOver = 1980;
    ShowMessage(Text(offerIsOver));
}

LayoutPtr ModelOf(e_RewardType kind, int index)
{
    switch (kind)
    {
    case e_RewardType::Building:
    {
        const FieldUnitData_DB& unit = _fieldUnit_DB.find(index);
        return GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::UNIT, unit.model_name, unit.bundle);
    }
    case e_RewardType::Character:
    case e_RewardType::GradedCharacter:
        return GetCharacterPrefabByCharIndex(index);
    case e_RewardType::FieldCharacter:
        return GetCharacterPrefabByCharIndex(CitizenManager::Instance()->GetVipDataByIndex(index).char_index);
    default:
        return {};
    }
}

} // namespace

const GameScreen<UIPanelPeriodPackage> periodPackageScreen{e_UiPanel_PeriodPackage, "UIPanelPackage", {.z = -4500}};

void UIPanelPeriodPackage::describe(Class<UIPanelPeriodPackage> c)
{
    using T = UIPanelPeriodPackage;
    c.fields<&T::titleLabel, &T::timeLabel, &T::bgTexture, &T::arrows, &T::modelGroup, &T::itemArr>();
    c.click("exitBtn", &T::ExitBtnClick);
    c.click("leftArrowBtn", &T::LeftArrowBtnClick).click("rightArrowBtn", &T::RightArrowBtnClick);
}

void UIPanelPeriodPackage::StartPeriodPackage(const PackageOffer& page, bool opensByItself)
{
    currentPeriodList = page;
    isStartPopup = opensByItself;
    const auto pages = GetOffersOnSale();
    showIndex = int(std::ranges::find(pages, page) - pages.begin());
    FieldInputManager::Instance()->obj_move_flag = false;

    const s_ConditionalPeriodData& first = *page.front();
    titleLabel->text = first.package_name;
    bgTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, first.back_image);
    arrows->setActive(!isStartPopup && pages.size() + IsTimeSaleOn() > 1);
    timeLabel->onEnd = {callOf(this, &UIPanelPeriodPackage::TimeOut)};
    timeLabel->CountTo(GetPackageOfferEnd(page), IntSecondToTimeStringForBp);
    ShowRows();
    ShowModels();
}

void UIPanelPeriodPackage::ShowRows()
{
    constexpr float distance = 250;
    const size_t rows = std::min(currentPeriodList.size(), itemArr.size());
    for (size_t i = 0; i < itemArr.size(); ++i)
    {
        Object& row = itemArr[i]->object();
        row.setActive(i < rows);
        if (i >= rows)
            continue;
        row.setPosition({row.position().x, distance * (float(rows - 1) / 2 - float(i)), 0});
        itemArr[i]->SetPeriodPackageItem(*currentPeriodList[i]);
    }
}

// --- Who or what stands before its picture

void UIPanelPeriodPackage::ShowModels()
{
    const s_ConditionalPeriodData& page = *currentPeriodList.front();
    const size_t models = std::min({page.modelPosList.size(), page.modelScaleList.size(), page.modelRotList.size()});
    for (size_t i = 0; i < modelGroup->childCount(); ++i)
    {
        const Ref<Object> stand = modelGroup->child(i);
        stand->destroyChildren();
        if (i >= models)
            continue;
        stand->setPosition(page.modelPosList[i]);
        stand->setScale(page.modelScaleList[i]);
        if (const auto model = ShowModel(stand, int(i)))
            model->setAngles(page.modelRotList[i]);
    }
}

Ref<Object> UIPanelPeriodPackage::ShowModel(const Ref<Object>& stand, int number)
{
    const s_ConditionalPeriodData& page = *currentPeriodList.front();
    if (page.modelType == e_RewardType::CastellanCostume)
        return ShowCostumes(stand, number + 1);
    if (size_t(number) >= page.modelIndexList.size())
        return {};
    const auto model = ShowFigure(stand, ModelOf(page.modelType, page.modelIndexList[size_t(number)]));
    if (model && page.modelType != e_RewardType::Building)
        FieldAniManager::Instance()->FieldAni_CharAni(model, {.actionIndex = s_FieldAniData::again,
                                                              .actionValue1 = page.modelAniList[size_t(number)],
                                                              .leftPrefab = "0",
                                                              .rightPrefab = "0",
                                                              .centerPrefab = "0"});
    return model;
}

// A head and a body make somebody of that sex.
Ref<Object> UIPanelPeriodPackage::ShowCostumes(const Ref<Object>& stand, int sex)
{
    constexpr int firstModel = 9020;
    const auto wardrobe = HVCharCustomizeManager::Instance();
    std::vector<int> worn, kinds;
    for (const int costume : currentPeriodList.front()->modelIndexList)
        if (const s_CharCustomData& row = wardrobe->GetCustomAllDataByCustomIndex(costume); row.sexType == sex)
        {
            worn.push_back(costume);
            kinds.push_back(row.customType);
        }
    std::ranges::sort(kinds);
    if (kinds != std::vector<int>{HeadCostume, BodyCostume})
        return {};
    wardrobe->MakeCustomChar(firstModel + sex, worn);
    const auto model = wardrobe->GetCopyCustomCharSetParent(stand, firstModel + sex);
    if (model)
        ChangeLayersRecursively(*model, "UI");
    return model;
}

// --- From page to page

void UIPanelPeriodPackage::LeftArrowBtnClick()
{
    PlayClick();
    Turn(-1);
}

void UIPanelPeriodPackage::RightArrowBtnClick()
{
    PlayClick();
    Turn(1);
}

// What is over, or bought up, is no page any more. After the last one comes the time sale.
void UIPanelPeriodPackage::Turn(int way)
{
    const auto pages = GetOffersOnSale();
    const int count = int(pages.size());
    const bool isStillThere = std::ranges::count(pages, currentPeriodList) > 0;
    const int next = isStillThere || way < 0 ? showIndex + way : showIndex;
    const bool isPastTheEnd = next < 0 || next >= count;
    if (isPastTheEnd && IsTimeSaleOn())
    {
        ExitPanel();
        return OpenTimeSalePopup();
    }
    if (count == 0)
    {
        TellThatItIsOver();
        return ExitPanel();
    }
    object().get<PopupMotion>()->Open();
    StartPeriodPackage(pages[size_t(isPastTheEnd ? (way < 0 ? count - 1 : 0) : next)], false);
}

void UIPanelPeriodPackage::TimeOut()
{
    if (isStartPopup)
        return ExitPanel();
    if (GetOffersOnSale().empty())
        return Turn(-1);
    TellThatItIsOver();
    Turn(-1);
}

void UIPanelPeriodPackage::ExitBtnClick()
{
    PlayClick();
    ExitPanel();
}

void UIPanelPeriodPackage::ExitPanel()
{
    if (!currentPeriodList.empty())
        SetOfferSeen(*std::exchange(currentPeriodList, {}).front());
    FieldInputManager::Instance()->obj_move_flag = false;
    Close();
}

} // namespace quillhaven
