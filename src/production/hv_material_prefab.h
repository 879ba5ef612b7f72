// Shows a reward on a slot, before everything that the slot itself shows.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class HVMaterialPrefab : public Component
{
public:
    void StartHVMaterialPrefab(const Ref<Object>& slot, const s_RewardItemData&);

    static void describe(Class<HVMaterialPrefab>);

private:
    void Stack();

    Ref<Panel> curPanel, itemPanel; // the second one lies above
    Ref<Panel> parentPanel;         // the slot's
    Ref<TextureView> itemTexture;
};

} // namespace quillhaven
