#include "server/modes.h"

namespace quillhaven
{

// How the player looks. A costume is [kind, worn, number, time of its last reward].
const Modes customModes{
    {"charlist", R"([1, [[1, 1, 1, "0"]]])"}, // a man, in this
};

} // namespace quillhaven
