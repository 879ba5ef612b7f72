#include "engine/ui/plain_widgets.h"

namespace engine
{

Layout plainLayout(const ClassInfo& type)
{
    return {{"name", type.name}, {type.name, Layout::object()}};
}

} // namespace engine
