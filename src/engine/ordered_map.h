// A map that is walked in the order in which its keys were added. References to entries stay good until these are
// erased.
#pragma once

#include <functional>
#include <list>
#include <map>
#include <utility>

namespace engine
{

template <class Key, class Value>
class OrderedMap
{
public:
    using Entry = std::pair<const Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) { addAll(entries); }
    OrderedMap(const OrderedMap& other) { addAll(other); }
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept { return swap(other), *this; }

    // A new key goes to the end; a known one keeps its place.
    Value& operator[](const Key& key)
    {
        const auto [found, isNew] = places_.try_emplace(key);
        if (isNew)
            found->second = entries_.emplace(entries_.end(), key, Value());
        return found->second->second;
    }

    // None where the key is missing.
    Value* find(const auto& key)
    {
        const auto found = places_.find(key);
        return found == places_.end() ? nullptr : &found->second->second;
    }
    const Value* find(const auto& key) const { return const_cast<OrderedMap&>(*this).find(key); }
    bool contains(const auto& key) const { return places_.contains(key); }

    bool erase(const auto& key)
    {
        const auto found = places_.find(key);
        if (found == places_.end())
            return false;
        entries_.erase(found->second);
        places_.erase(found);
        return true;
    }
    void clear() { *this = {}; }

    size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

private:
    void addAll(const auto& entries)
    {
        for (const auto& [key, value] : entries)
            (*this)[key] = value;
    }
    void swap(OrderedMap& other) noexcept
    {
        entries_.swap(other.entries_);
        places_.swap(other.places_);
    }

    std::list<Entry> entries_;
    std::map<Key, typename std::list<Entry>::iterator, std::less<>> places_;
};

} // namespace engine
