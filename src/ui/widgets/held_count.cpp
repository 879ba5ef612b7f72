/*
 * Colours a label and its edge by whether the player holds too little.
 */
#include "ui/widgets/held_count.h"

namespace quillhaven
{

void MarkShort(Label& held, bool isShort)
{
    constexpr Color white, red{1, 26 / 255.f, 0}, brown{83 / 255.f, 36 / 255.f, 13 / 255.f};
    held.color = isShort ? red : white;
    held.effectColor = isShort ? white : brown;
}

} // namespace quillhaven
