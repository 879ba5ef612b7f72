// The maps of hidden places that the player holds, two side by side, and the panels around such a list.
#pragma once

#include "dungeon/mystery_maps.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/cell_scroll.h"
#include "user/records/materials.h"

namespace quillhaven
{

class PotalItem : public Component
{
public:
    void itemSet(const s_MysteryMapData&);

    static void describe(Class<PotalItem>);

private:
    Ref<Label> mapName;
    Ref<Sprite> mapKind, mapRankBackImg, mapIcon;
    Ref<Object> mapRank; // its stars
};

class PotalScroll : public CellScroll
{
public:
    void StartPotalScroll();
    void MapSort();                 // the best ones first, also where the player keeps them
    void TabPotal(Ref<Object> tab); // whichever it is

    static void describe(Class<PotalScroll>);

protected:
    void FillCell(Object& cell, int place) override;
};

// Each handler shows one panel in place of the other, or hides it again.
class PotalCont : public Component
{
public:
    static void ClickProductMtrl1(Object& panel, Object& partner) { Switch(panel, partner); }
    static void ClickProductMtrl2(Object& panel, Object& partner) { Switch(panel, partner); }
    static void ClickProductExit(Object& panel) { panel.setActive(false); }

private:
    static void Switch(Object& panel, Object& partner);
};

} // namespace quillhaven
