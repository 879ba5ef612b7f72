// What each level of a lab makes better, a row for each level.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/cell_scroll.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

class UILabBuffUnit : public Component
{
public:
    void ShowBuffUnit(const std::string& icon, const std::string& name, int group);

    static void describe(Class<UILabBuffUnit>);

private:
    Ref<TextureView> unitImg;
    Ref<Label> unitLabel;
};

class UILabBuffUnitGroup : public Component
{
public:
    void itemSet(const s_LabLevelGroupUnit&, int labLevel); // locked until the lab has grown so far

    static void describe(Class<UILabBuffUnitGroup>);

private:
    void ShowBuffUnit(UILabBuffUnit&, int unit, int group);

    Ref<Object> unitGroupTM, lockGObj;
    Ref<Label> lockInfoLabel;
};

class LabLevelGroupScroll : public CellScroll
{
public:
    void StartMemberBuffLevelScroll(int labLevel); // of the lab whose levels stand in TownBuffManager's list

    static void describe(Class<LabLevelGroupScroll>);

private:
    void FillCell(Object& cell, int place) override;

    int labLevel_ = 0;
};

} // namespace quillhaven
