/*
 * Reads a map document by the path typed into a field and shows it on one of two grounds. Import
 * does the work for both: it loads the document, then the pictures beside it, and then builds the
 * tiles. Fog and saving concern only the town.
 */
#include "devtools/mapimport/map_import_screen.h"

#include "engine/files.h"
#include "engine/text.h"
#include "town/fighters/field_event_manager.h"

namespace quillhaven
{

const DeveloperScreen<MapImportScreen> mapImport{"Maps from Tiled", "UIPanelMapImport"};

void MapImportScreen::describe(Class<MapImportScreen> c)
{
    using T = MapImportScreen;
    c.fields<&T::file, &T::result>().field<&T::town>("Cover/lens/table/town");
    c.field<&T::plain>("Cover/lens/table/plain").click("plainBtn", &T::PlainBtnClick);
    c.click("importBtn", &T::ImportBtnClick).click("fogBtn", &T::FogBtnClick).click("saveBtn", &T::SaveBtnClick);
    c.click("closeBtn", &T::ExitBtnClick);
}

// For "maps/a.tmx" the folder is "maps", and the pictures are looked up from there; a bare file
// name means the current folder. A missing file is read as an empty document, so it ends in the
// same message as a damaged one.
void MapImportScreen::Import(TiledTilemaps& ground)
{
    const std::filesystem::path path = file->value();
    const Folder folder(path.parent_path().empty() ? "." : path.parent_path());
    ground.tiledXMLFile = folder.read(path.filename().string()).value_or("");
    if (!ground.ReloadMap())
        return (void)(result->text = "There is no such map, or it is damaged: see the log");
    const TiledMap& map = ground.Map();
    // Textures keep the places of their sets. They are filled in before the tilemap is generated.
    for (size_t set = 0; set < map.tilesets.size(); ++set)
        if (const std::string& image = map.tilesets[set].imagesource; folder.exists(image))
            ground.TilesetsTextures[set] = Texture::fromFile(folder.path(image)->string());
    ground.GenerateTilemap();
    town->object().setActive(&ground == town.get());
    plain->object().setActive(&ground == plain.get());
    result->text = formatText("{0} x {1} cells, {2} layers", map.width, map.height, map.layers.size());
}

void MapImportScreen::FogBtnClick()
{
    town->GenerateFog();
}

void MapImportScreen::SaveBtnClick()
{
    const std::filesystem::path folder = std::filesystem::current_path();
    const bool isSaved = town->Save(folder);
    FieldEventManager::Instance()->SaveFileEventMap();
    result->text = isSaved ? "Written to " + folder.string() : "It can't be written: see the log";
}

} // namespace quillhaven
