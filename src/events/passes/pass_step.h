#pragma once

namespace quillhaven
{

void PassStep(); // the season pass and its missions come and end. Once a second

} // namespace quillhaven
