// What a building begins to make, with all that research and its workers add to it.
#pragma once

#include <string>

#include "production/storehouse/material_tables.h"

namespace quillhaven
{

struct FieldUnit;

// The chosen crop for a field, or what stands there in the list of any other building's products. Else none.
s_Material NewProduct(const FieldUnit&, int choice = 0);
s_Material SeasonProduct(const FieldUnit&); // what the event of the season has made there; none as a rule

int ExpOfLevel(const FieldUnit&, int exp); // that the building adds to its products'

int SeedPrice(const s_Material& crop, int pieces); // in gold, however they are bought

// A start, as the server is told of it.
struct s_fieldProductSeedData
{
    std::string seedFieldUnitGuid;
    int seedMtrlNum = 0;
    int seedSlotNum = 1;                                        // from 1
    int seedRewardMtrlAddAcount = 0, seedRewardXpAddAcount = 0; // more pieces, and more experience
    int seedRewardDiscountGold = 0, seedRewardDiscountProductTime = 0;
    int seedMasteryBuffKind = 0; // 1: doubled, 2: its workers have learnt, 3: both; 100 more with a hero of an event
    int seedFieldUnitIndex = 0, seedFieldUnitAttType = 0, seedFieldUnitType = 0;
};

// From now on this slot of the building is at work: until it is done, and with what the workers add.
s_fieldProductSeedData BeginSlot(const FieldUnit&, s_Material& slot);

} // namespace quillhaven
