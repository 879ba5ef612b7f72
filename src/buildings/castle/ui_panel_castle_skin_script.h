// The player dresses the castle: tries on the looks that they own, and puts one on. Some can be worn for a while only.
#pragma once

#include "buildings/castle/castle_skins.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "town/units/field_unit.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

class CastleSkinItem : public Component
{
public:
    void Init(const FieldCastleSkinData_DB&, bool selected);

    void on_create() override;

    static void describe(Class<CastleSkinItem>);

private:
    void Click();

    FieldCastleSkinData_DB m_skinData;
    Ref<Label> m_titleLabel, m_stateLabel;
    Ref<Sprite> m_thumbnailTexture;
    Ref<Object> m_checkObject, m_selectBox;
};

class CastleSkinWrapContent : public CellScroll
{
public:
    void SetSkinGroup(std::vector<FieldCastleSkinData_DB>);
    void Select(const FieldCastleSkinData_DB&);

    static void describe(Class<CastleSkinWrapContent>);

protected:
    void FillCell(Object& cell, int place) override;

private:
    std::vector<FieldCastleSkinData_DB> copies;
    FieldCastleSkinData_DB selected;
};

class UIPanelCastleSkinScript : public HVUIPanelInterface
{
public:
    void StartCastleSkinChange(const FieldUnitPtr& castle);
    void ClickCastleSkinListItem(const FieldCastleSkinData_DB&);

    void BackButton(); // to the castle's levels
    void ExitButton();
    void ExitToShop(); // where there are looks to buy
    void ExitBtnClick() override { BackButton(); }

    static void describe(Class<UIPanelCastleSkinScript>);

private:
    Sequence ShowOwned();
    Sequence ShowTimeLeft();
    void Show(const FieldCastleSkinData_DB&);

    void CompleteButtonClick();
    void MountingCastleSkinButton();
    void MountingCastleSkin();
    void ReleaseCastleSkinButton();
    bool Leave();

    FieldUnitPtr m_originUnit;
    FieldCastleSkinData_DB m_skinData; // which is tried on or worn; index 0: none
    Ref<Label> m_mainTitleLabel, m_timeLabel, m_completeLabel;
    Ref<Button> m_completeButton;
    Ref<Object> m_timerObject, m_emptyGroup;
    Ref<CastleSkinWrapContent> m_wrapContnet;
    Running loading, timer;
};

} // namespace quillhaven
