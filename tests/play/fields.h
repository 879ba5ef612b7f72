// The fields of wheat with which every town begins, under the player's finger.
#pragma once

#include "tests/play/in_town.h"

// Both are ripe at first, and bring two each.
inline void harvestTwoFields(Player& player)
{
    using namespace quillhaven;
    constexpr int field = 39;
    const auto fields = FieldUnitManager::Instance()->GetProductUnitListByIndex(field);
    const auto placeOf = [&](size_t which) {
        return mainCamera()->worldToScreen(fields.at(which)->cur_Prefab->child(size_t(0))->worldPosition());
    };
    world().findTagged("LookObject")->setWorldPosition(cellCentre({fields.at(0)->pos_x, fields.at(0)->pos_z}));
    player.wait(0.5);
    sweep(player, {placeOf(0)});
    player.wait(1);
    sweep(player, {placeOf(0), placeOf(1)});
}
