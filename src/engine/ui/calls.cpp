/*
 * Makes callables out of method names and runs a widget's list of them. read resolves a layout's
 * text once and leaves the call to callOf, which looks the method up anew each time it runs.
 */
#include "engine/ui/calls.h"

#include "engine/json.h"
#include "engine/report.h"

namespace engine
{

std::function<void()> callOf(Ref<Component> component, std::string method, Argument argument)
{
    return [component, method = std::move(method), argument = std::move(argument)] {
        if (component)
            for (const Method& candidate : component->type().methods)
                if (candidate.name == method)
                    callMethod(*component, candidate.method, argument);
    };
}

void read(const Layout& value, std::function<void()>& call, const Place& place)
{
    const std::string text = value.is_string() ? value.get<std::string>() : "";
    const size_t colon = std::min(text.find(':'), text.size());
    // "../Shop:Close" splits at 7 into "../Shop" and "Close". Without a colon the method is empty,
    // and min keeps substr from throwing.
    const std::string method = text.substr(std::min(colon + 1, text.size()));
    if (const auto target = place.find(text.substr(0, colon)))
        for (const auto& component : target->components())
            for (const Method& candidate : component->type().methods)
                if (candidate.name == method)
                {
                    call = callOf(component.get(), method);
                    return;
                }
    reportMisfit(place, "an object's path and a method there, such as \"../Shop:Close\"", value);
    // An empty std::function would throw when called, so a wrong text becomes a call that does
    // nothing.
    call = [] {};
}

// The list comes as a copy, so a call that changes the widget's own doesn't disturb the loop.
void callAll(const Component& widget, Calls calls)
{
    for (const auto& call : calls)
        guarded(widget.object().name + "'s " + widget.type().name, call);
}

} // namespace engine
