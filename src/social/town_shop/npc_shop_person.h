// Somebody in the town's shop. What they do and say on which occasion stands in the table "ui_npc", under building 174.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class BuildingInAniController;

class NpcShopPerson : public Component
{
public:
    enum Occasion
    {
        SkipperHearsOfDealer = 8, // one is chosen or hired
        DealerIsChosen,
        DealerAsks, // what to look for
        DealerShowsOffers,
        DealerSellsOffer,
        SkipperGreets,
        DealerGreets,
        SkipperIsBrowsed, // the player looks through the goods
        SkipperSells,
        DealerIsBrowsed,
        DealerSeesSale,
        Idle, // only how they stand
    };

    void Come(int character);
    void Leave();
    bool IsThere() const { return bool(model); }
    void React(Occasion, bool speaks = true); // unless they are at it already, or asleep
    void Nap(bool);

    void on_hidden() override { Hush(); }

    static void describe(Class<NpcShopPerson>);

private:
    BuildingInAniController& Body() const;
    std::string IdleClip() const;
    void Hush();

    Ref<Object> figure, bubble, snore;
    Ref<Label> ment;
    Ref<Object> model;
    bool isNapping = false;
    Running acting;
};

} // namespace quillhaven
