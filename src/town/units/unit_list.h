// Units in the order in which they came, found at once by a key that each keeps while it is in the list.
#pragma once

#include <algorithm>
#include <unordered_map>

#include "town/units/field_unit.h"

namespace quillhaven
{

template <auto keyOf>
class UnitList
{
public:
    using Key = std::decay_t<decltype(keyOf(std::declval<const FieldUnit&>()))>;

    UnitList() = default;
    UnitList(std::initializer_list<FieldUnitPtr> units)
    {
        for (const FieldUnitPtr& unit : units)
            push_back(unit);
    }

    void push_back(const FieldUnitPtr& unit)
    {
        units_.push_back(unit);
        byKey_.try_emplace(keyOf(*unit), unit);
    }

    bool remove(const FieldUnitPtr& unit) // false when it was not there
    {
        if (std::erase(units_, unit) == 0)
            return false;
        forgetKey(unit);
        return true;
    }

    // Only here may a listed unit's key change. The unit keeps its place.
    template <class Change>
    void rekey(const FieldUnitPtr& unit, Change change)
    {
        const bool isListed = std::ranges::find(units_, unit) != units_.end();
        if (isListed)
            forgetKey(unit);
        change();
        if (isListed)
            byKey_.try_emplace(keyOf(*unit), unit);
    }

    void clear() { *this = {}; }

    FieldUnitPtr find(const Key& key) const // the first; none when there is none
    {
        const auto found = byKey_.find(key);
        return found == byKey_.end() ? nullptr : found->second;
    }

    size_t size() const { return units_.size(); }
    bool empty() const { return units_.empty(); }
    const FieldUnitPtr& operator[](size_t place) const { return units_[place]; }
    auto begin() const { return units_.begin(); }
    auto end() const { return units_.end(); }

private:
    void forgetKey(const FieldUnitPtr& unit) // another one may have the same
    {
        const Key& key = keyOf(*unit);
        const auto known = byKey_.find(key);
        if (known == byKey_.end() || known->second != unit)
            return;
        byKey_.erase(known);
        const auto next = std::ranges::find_if(
            units_, [&](const FieldUnitPtr& other) { return other != unit && keyOf(*other) == key; });
        if (next != units_.end())
            byKey_.emplace(key, *next);
    }

    std::vector<FieldUnitPtr> units_;
    std::unordered_map<Key, FieldUnitPtr> byKey_;
};

inline int64_t cellKey(int x, int z)
{
    return int64_t(x) << 32 | uint32_t(z);
}

inline const std::string& guidOf(const FieldUnit& unit)
{
    return unit.guid;
}

inline int64_t cellOf(const FieldUnit& piece)
{
    return cellKey(piece.pos_x, piece.pos_z);
}

using UnitsByGuid = UnitList<guidOf>;
using PiecesByCell = UnitList<cellOf>;

} // namespace quillhaven
