// What can be drawn at an event, and how likely it is.
#pragma once

#include "rewards/ui_item_info_base.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

enum class e_EventGachaType;

// A prize. A layout may leave out any of the labels and marks.
class EventGachaItem : public UIItemInfoBase
{
public:
    void SetEventGachaItem(e_EventGachaType, const s_RewardItemData&, const std::string& chance, bool tooltip);

    static void describe(Class<EventGachaItem>);

private:
    void ShowBuilding(const s_RewardItemData&, bool isBuildingDraw);
    void ShowPerson(int character);
    void SetNames(const std::string& name, const std::string& job);
    void TooltipBtnClick();

    Ref<Label> percentageLabel, jobLabel, happinessLabel, buildingAmountLabel;
    Ref<Object> modelPosition, gradeGroup, normalObj, rareObj, legendObj, jobGroup, happinessObj, tooltipBtnObj,
        buildingAmountObj;
};

class UIPanelPopupEventGachaInfo : public HVUIPanelInterface
{
public:
    void StartPopupEventGachaInfo(int eventGachaIndex);

    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelPopupEventGachaInfo>);

private:
    Ref<Label> titleLabel;
    Ref<Object> charGroup, buildingGroup;
    std::vector<Ref<EventGachaItem>> charItemArr, buildingItemArr;
};

} // namespace quillhaven
