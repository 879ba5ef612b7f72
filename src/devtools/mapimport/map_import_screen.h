// Brings a town that was drawn with the editor Tiled into the game: shows its ground and fog, and writes its map files
// into the folder where the game runs. The pictures of its tiles lie beside the document.
#pragma once

#include "devtools/developer_page.h"
#include "devtools/mapimport/tiled_tilemaps.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class MapImportScreen : public HVUIPanelInterface
{
public:
    void ImportBtnClick() { Import(*town); }
    void PlainBtnClick() { Import(*plain); } // as it was drawn, whatever it means
    void FogBtnClick();
    void SaveBtnClick();

    static void describe(Class<MapImportScreen>);

private:
    void Import(TiledTilemaps&);

    Ref<TiledTilemaps_tri> town;
    Ref<TiledTilemaps> plain;
    Ref<InputField> file;
    Ref<Label> result;
};

} // namespace quillhaven
