// The workbench's trade: a tool is made of a simpler one, or a better one is taken apart into several.
#pragma once

#include "data/reward_item.h"
#include "net/pending_answer.h"
#include "production/storehouse/material_tables.h"
#include "shops/hv_cash_popup_item.h"

namespace quillhaven
{

enum class eCraftingState
{
    CRAFTING,
    DECOMPOSITION,
};

struct CraftingWork
{
    eCraftingState state = eCraftingState::CRAFTING;
    s_Material material; // that comes of it
    int times = 1;

    int Source() const; // the material that it takes
    int SourceAmount() const { return times * EachTime(); }
    int Gold() const { return times * material.craft_gold; }
    int Pieces() const { return times * PiecesEachTime(); }
    int PiecesEachTime() const;
    s_RewardItemData Result() const;
    NeededItems Needs() const;

    int MostTimes() const; // for which the player has all; at least 1

private:
    int EachTime() const;
};

PendingAnswer DBSend_Crafting(const CraftingWork&);

} // namespace quillhaven
