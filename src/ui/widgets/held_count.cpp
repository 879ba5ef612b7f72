#include "ui/widgets/held_count.h"

namespace quillhaven
{

void MarkShort(Label& held, bool isShort)
{
    constexpr Color brown{83 / 255.f, 36 / 255.f, 13 / 255.f}, red{176 / 255.f, 36 / 255.f, 16 / 255.f};
    held.color = isShort ? red : brown;
}

} // namespace quillhaven
