// What the workers of a building can learn, grade by grade and step by step. All buildings of a kind know the same.
#pragma once

#include "core/session.h"
#include "shops/hv_cash_popup_item.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

struct TownMastery
{
    int masteryGoldLevel = 0; // how much more gold deliveries bring
};

struct s_MasteryNeedMtrl;
struct s_MasteryNeedMtrlGradeData;

const s_MasteryNeedMtrlGradeData* GradeOfMastery(const FieldUnit&);     // the one they are at; null: they know all
const std::vector<s_MasteryNeedMtrl>* NeedsOfMastery(const FieldUnit&); // of the next step; null: there is none
NeededItems CostsOfMastery(const FieldUnit&);                           // the same, and first the gold

// The next step is paid for and learnt. While a tutorial teaches it, no gold is taken. True: it was the last one of the
// grade.
bool LearnMastery(const FieldUnitPtr&);

} // namespace quillhaven
