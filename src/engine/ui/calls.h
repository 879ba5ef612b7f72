// What a widget calls when it was used: its list takes any callable, bound arguments included, and methods by name.
#pragma once

#include <functional>

#include "engine/classes.h"

namespace engine
{

using Calls = std::vector<std::function<void()>>;

// A call of a method by its name. Does nothing once the component is gone.
std::function<void()> callOf(Ref<Component>, std::string method, Argument = {});

// Layouts write a call as the path of an object and a method there: "../Shop:Close".
void read(const Layout&, std::function<void()>&, const Place&);

// For the widget that owns the list. A call may change the list or end the widget: the others are still called.
void callAll(const Component& widget, Calls);

} // namespace engine
