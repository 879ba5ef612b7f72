// Who asks the server, and which of their methods hears of the answer:
//
//     void DBSend_SellHero(int hero, const Asker& asker)
//     {
//         Send("sellhero", {hero}, {.ping = {ReturnTarget(asker)}});
//     }
//
//     DBSend_SellHero(hero, {this, &T::HeroIsSold});
//
// A sequence that only waits needs none, see pending_answer.h.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class Asker
{
public:
    Asker() = default; // nobody
    template <class T, class... A>
    Asker(Ref<std::type_identity_t<T>> who, void (T::*method)(A...))
        : who_(who), method_(static_cast<void (Component::*)(A...)>(method))
    {}

    Ref<Component> Who() const { return who_; }
    bool Hear(const Argument& = {}) const; // false: they are gone, or expect something else

private:
    Ref<Component> who_;
    AnyMethod method_;
};

} // namespace quillhaven
