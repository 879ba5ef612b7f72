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
    void ImportBtnClick();
    void FogBtnClick();
    void SaveBtnClick();

    static void describe(Class<MapImportScreen>);

private:
    Ref<TiledTilemaps_tri> town;
    Ref<InputField> file;
    Ref<Label> result;
};

} // namespace quillhaven
