/*
 * Registers CoversTown so that layouts can put it on a window.
 */
#include "ui/widgets/covers_town.h"

namespace quillhaven
{

const LayoutClasses coversTownClass{classOf<CoversTown>};

} // namespace quillhaven
