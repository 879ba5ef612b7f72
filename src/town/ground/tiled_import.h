// Maps that were drawn with the editor Tiled.
#pragma once

#include <string>

namespace quillhaven
{

class TilemapsInfo;

// Makes the map anew with the size and the areas of the document. False, with a report and the map as it was, when that
// is damaged.
bool ImportTiledXML(TilemapsInfo&, const std::string& document);

} // namespace quillhaven
