// The inside of a workshop that needs no hero: its own craftsman works there, and the server says when things are done.
#pragma once

#include "production/queues/craft_panel.h"

namespace quillhaven
{

class UIAdvCraftProduction : public CraftPanel
{
public:
    void StartAdvCraftProduction(std::shared_ptr<FieldUnit> workshop) { Open(std::move(workshop)); }

    void OfferToFinish(CraftSlotBox&) override; // asks twice, on the box itself

    static void describe(Class<UIAdvCraftProduction>);

private:
    const char* SlotLayout() const override { return "AdvCraftProductSlotPrefab"; }
    int Worker() const override { return advHeroNum; }
    int GuideNumber() const override { return 135; }
    bool WaitsForServer() const override { return true; }
    void TalkOfStart(const s_Material& begun) override { NpcInteractionAction(Begins, begun.material_index); }

    static constexpr int advHeroNum = 1235;
};

} // namespace quillhaven
