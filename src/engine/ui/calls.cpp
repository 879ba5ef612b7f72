#include "engine/ui/calls.h"

#include "engine/report.h"

namespace engine
{

std::function<void()> callOf(Ref<Component> component, std::string method, Argument argument)
{
    return [component, method = std::move(method), argument = std::move(argument)] {
        if (component)
            for (const Method& candidate : component->type().methods)
                if (candidate.name == method)
                    candidate.call(*component, argument);
    };
}

void callAll(const Component& widget, Calls calls)
{
    for (const auto& call : calls)
        if (widget.lives())
            guarded(widget.object().name + "'s " + widget.type().name, call);
}

} // namespace engine
