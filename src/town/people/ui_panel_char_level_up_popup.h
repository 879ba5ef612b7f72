// A resident rises a grade, for gold: what they bring now, and what they will bring.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "net/pending_answer.h"
#include "town/people/residents.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class BuildingItemFieldCitizen;
struct s_VipGradeData;

// What a grade brings, and how often.
class ResidentGradeView : public Component
{
public:
    void Show(int grade, const s_VipGradeData&);

    static void describe(Class<ResidentGradeView>);

private:
    Ref<Label> level, time, reward;
    Ref<TextureView> picture;
};

class UIPanelCharLevelUpPopup : public HVUIPanelInterface
{
public:
    void StartCharLevelUpPopup(const s_VipData&, Ref<BuildingItemFieldCitizen> row);

    static void describe(Class<UIPanelCharLevelUpPopup>);

private:
    void UpgradeBtnClick();
    Sequence Rise(PendingAnswer);

    s_VipData vipData;
    Ref<BuildingItemFieldCitizen> row; // of the shop, which shows them
    Running rising;
    Ref<ResidentGradeView> before, after;
    Ref<Label> charNameLabel, upgradePriceLabel;
};

} // namespace quillhaven
