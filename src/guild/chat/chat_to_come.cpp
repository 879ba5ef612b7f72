// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "engine/classes.h"
#include "guild/chat/ui_chat.h"

namespace quillhaven
{

const LayoutClasses chatClassesToCome{classOf<UIChat>};

} // namespace quillhaven
