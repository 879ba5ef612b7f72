#pragma once

namespace quillhaven
{

void OrderStep(); // the whale comes and goes. Once a second.

} // namespace quillhaven
