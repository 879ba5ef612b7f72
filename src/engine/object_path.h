#pragma once

#include <string>

namespace engine
{

class Object;

std::string pathOf(const Object&); // "UIPanelMain/Right/Shop"

} // namespace engine
