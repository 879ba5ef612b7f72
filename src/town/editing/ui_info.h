// Windows about a place in the town: fog to clear, a building to buy. Each hides itself and gives the town back.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class UIinfo : public Component
{
public:
    void UIExit();
    void ArchivePeriodExit() { ArchiveNormalExit(); }
    void ArchiveNormalExit();
    void ProductExit();
    void HeroBuyUIExit() { object().setActive(false); }

    void UIBuy(); // clears the fog for gold, or goes on to the building
    void UIBuy_Gold() { BuyFog(false); }
    void UIBuy_Cash() { BuyFog(true); }
    void UIUpgrade_Castle(); // which must grow first

    static void describe(Class<UIinfo>);

private:
    void BuyFog(bool withCash);
};

class UIinfo2 : public Component
{
public:
    void UIExit();

    static void describe(Class<UIinfo2>);
};

} // namespace quillhaven
