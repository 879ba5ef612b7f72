// The members of a JSON object in their order, as nlohmann::ordered_map keeps them. That one copies all that they hold
// whenever it grows, since their names are const; here they move.
#pragma once

#include <algorithm>
#include <utility>

#include <nlohmann/ordered_map.hpp>

namespace engine
{

template <class Key, class Value, class Less, class Allocator>
struct JsonMembers : nlohmann::ordered_map<Key, Value, Less, Allocator>
{
    using Base = nlohmann::ordered_map<Key, Value, Less, Allocator>;
    using Base::Base;

    template <class Name>
    auto emplace(Name&& name, Value&& value)
    {
        makeRoom();
        return Base::emplace(std::forward<Name>(name), std::move(value));
    }

    // For a name that is known to be new.
    template <class Name>
    void append(Name&& name, Value&& value)
    {
        makeRoom();
        Base::emplace_back(std::forward<Name>(name), std::move(value));
    }

    template <class Name>
    Value& operator[](Name&& name)
    {
        return emplace(std::forward<Name>(name), Value{}).first->second;
    }
    using Base::operator[];

private:
    void makeRoom()
    {
        constexpr size_t least = 4;
        if (this->size() < this->capacity())
            return;
        Base larger;
        larger.reserve(std::max(least, this->size() * 2));
        for (auto& [name, value] : *this)
            larger.emplace_back(std::move(const_cast<Key&>(name)), std::move(value)); // the former ones end here
        Base::swap(larger);
    }
};

} // namespace engine
