/*
 * Looks up a picture for a component and reports a miss with the path of the component's object;
 * an empty name or "0" asks for none, so its miss stays silent.
 */
#include "engine/shown_picture.h"

#include "engine/object_path.h"
#include "engine/report.h"

namespace engine
{

const Picture* findShown(const Component& by, const std::string& atlas, const std::string& name, float pixelHeight)
{
    const Picture* found = pictures().find(atlas, name, pixelHeight);
    if (!found && !name.empty() && name != "0") // tables write it for none
        report(pathOf(by.object()), ": there is no picture \"", name, '"', atlas.empty() ? "" : " in " + atlas);
    return found;
}

} // namespace engine
