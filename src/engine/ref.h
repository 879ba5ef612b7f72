// Handles to things that can be destroyed. A handle reads as empty from the moment its thing is destroyed, wherever it
// is kept: a cache, a pool, a panel slot, a waiting request.
#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <utility>
#include <vector>

namespace engine
{

// What a Ref can point to. Main thread only.
class Living
{
public:
    struct Life
    {
        uint32_t slot = 0, generation = 0;

        bool lasts() const { return generations[slot] == generation; }
    };

    Living();
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;
    virtual ~Living() { expire(); }

    bool lives() const { return life_.lasts(); }
    Life life() const { return life_; }

protected:
    void expire(); // every handle reads as empty from now on

private:
    inline static std::vector<uint32_t> generations{1}; // slot 0 stands for "none"
    inline static std::vector<uint32_t> freeSlots;

    Life life_;
};

struct EmptyRef : std::logic_error
{
    EmptyRef() : std::logic_error("used something that is not there any more, or never was") {}
};

// Using an empty handle throws; the callback in which that happens ends with a report and the game goes on.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : thing_(thing), life_(thing ? thing->life() : Living::Life{}) {}
    Ref(T& thing) : Ref(&thing) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}

    T* get() const { return thing_ && life_.lasts() ? thing_ : nullptr; }
    T& operator*() const { return *checked(); }
    T* operator->() const { return checked(); }
    explicit operator bool() const { return get(); }
    bool gone() const { return thing_ && !get(); } // there was something
    bool operator==(const Ref& other) const { return get() == other.get(); }

private:
    T* checked() const
    {
        if (T* thing = get())
            return thing;
        throw EmptyRef();
    }

    T* thing_ = nullptr;
    Living::Life life_;
};

// A call of a method, to be kept by others: it does nothing once its thing is gone.
//
//     button->onClick = {callOf(this, &Shop::Open), callOf(this, &Shop::Sell, 5)};
//
// A method that takes more than is given here gets the rest from the caller.
template <class T, class... Taken, class... Given>
auto callOf(Ref<std::type_identity_t<T>> thing, void (T::*method)(Taken...), Given... given)
{
    return [thing, method, ... given = std::move(given)](auto&&... more) {
        if (!thing)
            return;
        if constexpr (sizeof...(Taken) == sizeof...(Given))
            ((*thing).*method)(given...);
        else
            ((*thing).*method)(given..., more...);
    };
}

} // namespace engine
