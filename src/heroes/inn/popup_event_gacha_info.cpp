#include "heroes/inn/popup_event_gacha_info.h"

#include "engine/text.h"
#include "events/gifts/event_gacha.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/inn/hero_hotel_widgets.h"
#include "rewards/reward_icons.h"
#include "town/people/citizen_manager.h"
#include "town/people/visitor_tables.h"
#include "town/units/unit_tables.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

void SetText(const Ref<Label>& label, const std::string& text)
{
    if (label)
        label->text = text;
}

} // namespace

const GameScreen<UIPanelPopupEventGachaInfo> popupEventGachaInfoScreen{e_UiPanel_PopupEventGachaInfo,
                                                                       "UIPanelPopupEventGachaInfo"};
const LayoutClasses eventGachaItemClass{classOf<EventGachaItem>};

// --- A prize

void EventGachaItem::describe(Class<EventGachaItem> c)
{
    using T = EventGachaItem;
    c.base<UIItemInfoBase>();
    c.fields<&T::modelPosition, &T::percentageLabel, &T::gradeGroup, &T::normalObj, &T::rareObj, &T::legendObj,
             &T::jobGroup, &T::jobLabel, &T::happinessObj, &T::happinessLabel, &T::buildingAmountObj,
             &T::buildingAmountLabel, &T::tooltipBtnObj>();
    c.click("tooltipBtnObj", &T::TooltipBtnClick);
}

void EventGachaItem::SetEventGachaItem(e_EventGachaType type, const s_RewardItemData& prize, const std::string& chance,
                                       bool tooltip)
{
    enum Texts
    {
        Visitor = 1124,
    };
    for (const auto& part : {gradeGroup, happinessObj, buildingAmountObj, jobGroup})
        Show(part, false);
    Show(tooltipBtnObj, tooltip && type == e_EventGachaType::CHARACTER);
    SetText(percentageLabel, chance);
    SetItemInfo(prize, true);
    ShowFigure(modelPosition, nullptr);
    switch (prize.reward_kind)
    {
    case e_RewardType::Building:
        return ShowBuilding(prize, type == e_EventGachaType::BUILDING);
    case e_RewardType::Character:
    case e_RewardType::GradedCharacter:
    {
        const s_HeroData& hero = GetCharAllDataByCharIndex(prize.reward_value);
        SetNames(hero.name, GetHeroJobNameByJobIndex(hero.job));
        ShowPerson(prize.reward_value);
        Show(gradeGroup, true);
        Show(normalObj, hero.rare == 1);
        Show(rareObj, hero.rare == 2);
        return Show(legendObj, hero.rare == 3);
    }
    case e_RewardType::FieldCharacter:
    {
        const s_VipInfoData& visitor = vipInfoDataList.find(prize.reward_value);
        SetNames(visitor.name, Text(Visitor));
        return ShowPerson(visitor.char_index);
    }
    default:
        return;
    }
}

// The figure takes the portrait's place. Who holds a finger there is still told more.
void EventGachaItem::ShowPerson(int character)
{
    if (ShowHeroFigure(modelPosition, character))
        itemTexture->texture = nullptr;
}

void EventGachaItem::SetNames(const std::string& name, const std::string& job)
{
    SetItemLabelText(name);
    Show(jobGroup, true);
    SetText(jobLabel, job);
}

void EventGachaItem::ShowBuilding(const s_RewardItemData& prize, bool isBuildingDraw)
{
    constexpr int decorations = 628;
    const FieldUnitShopData_DB& building = _fieldUnitShop_DB.find(prize.reward_value);
    if (isBuildingDraw)
        SetItemLabelText(building.name);
    else
        SetNames(building.name, Text(decorations));
    Show(buildingAmountObj, isBuildingDraw);
    SetText(buildingAmountLabel, CountText(prize.reward_amount));
    Show(happinessObj, building.hp_point > 0);
    SetText(happinessLabel, formatText("+{0}", building.hp_point));
}

void EventGachaItem::TooltipBtnClick()
{
    constexpr int heroSkills = 80, firstBackground = 0;
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(heroSkills, firstBackground);
}

// --- All of them

void UIPanelPopupEventGachaInfo::describe(Class<UIPanelPopupEventGachaInfo> c)
{
    using T = UIPanelPopupEventGachaInfo;
    c.fields<&T::titleLabel, &T::charGroup, &T::buildingGroup>();
    c.field<&T::charItemArr>("charGroup").field<&T::buildingItemArr>("buildingGroup");
    c.click("okButton", &T::ExitBtnClick);
}

void UIPanelPopupEventGachaInfo::StartPopupEventGachaInfo(int eventGachaIndex)
{
    constexpr int whatCanBeDrawn = 1734, slotsWithTooltip = 2;
    const s_EventGachaData& event = EventGachaDataTable.find(eventGachaIndex);
    const bool isBuildingDraw = event.type == e_EventGachaType::BUILDING;
    titleLabel->text = Text(whatCanBeDrawn);
    charGroup->setActive(!isBuildingDraw);
    buildingGroup->setActive(isBuildingDraw);

    const auto chanceOf = [&](size_t place) -> std::string {
        const auto& chances = isBuildingDraw ? event.probability : event.gachaDesc;
        return place >= chances.size() ? "" : isBuildingDraw ? chances[place] + "%" : chances[place];
    };
    const auto& slots = isBuildingDraw ? buildingItemArr : charItemArr;
    std::vector<Ref<Object>> shown;
    for (size_t i = 0; i < slots.size(); ++i)
    {
        slots[i]->object().setActive(i < event.gachaProduct.size());
        if (i < event.gachaProduct.size())
            slots[i]->SetEventGachaItem(event.type, event.gachaProduct[i], chanceOf(i), i < slotsWithTooltip);
        shown.push_back(&slots[i]->object());
    }
    constexpr float distance = 300;
    LineUp(shown, distance);
}

} // namespace quillhaven
