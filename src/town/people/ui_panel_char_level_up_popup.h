// A resident rises a grade, for gold: what they bring now, and what they will bring.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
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
    void Close() override;

    s_VipData vipData;
    bool upgradeState = false; // the server has been asked
    Ref<ResidentGradeView> before, after;
    Ref<Label> charNameLabel, upgradePriceLabel;
};

} // namespace quillhaven
