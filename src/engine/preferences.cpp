#include "engine/preferences.h"

#include <utility>

#include "engine/json.h"
#include "engine/report.h"

namespace engine
{

namespace
{
constexpr std::string_view fileName = "preferences.json";
} // namespace

Preferences::Preferences(Folder folder) : folder_(std::move(folder))
{
    const auto stored = folder_.read(fileName);
    if (!stored)
        return;
    const std::string place = folder_.path(fileName)->string();
    const Json all = parseJson(*stored, place).value_or(Json::object());
    if (!all.is_object())
    {
        report(place, ": expected an object");
        return;
    }
    for (const auto& [key, value] : all.items())
        if (value.is_string())
            values_[key] = value.get<std::string>();
        else if (value.is_number_integer())
            values_[key] = value.get<int>();
        else
            report(place, ": ", key, ": expected a whole number or a text");
}

// What the disk had no room for gets a last chance.
Preferences::~Preferences()
{
    changed_ |= !isKept_;
    save();
}

int Preferences::number(std::string_view key, int otherwise) const
{
    const auto found = values_.find(key);
    const int* number = found == values_.end() ? nullptr : std::get_if<int>(&found->second);
    return number ? *number : otherwise;
}

std::string Preferences::text(std::string_view key, std::string_view otherwise) const
{
    const auto found = values_.find(key);
    const auto* text = found == values_.end() ? nullptr : std::get_if<std::string>(&found->second);
    return text ? *text : std::string(otherwise);
}

void Preferences::erase(std::string_view key)
{
    const auto found = values_.find(key);
    if (found == values_.end())
        return;
    values_.erase(found);
    changed_ = true;
}

void Preferences::save()
{
    if (!std::exchange(changed_, false))
        return;
    OrderedJson all = OrderedJson::object();
    for (const auto& [key, value] : values_)
        std::visit([&in = all[key]](const auto& plain) { in = plain; }, value);
    isKept_ = folder_.write(fileName, writeJson(all));
}

void Preferences::change(std::string_view key, Value value)
{
    const auto found = values_.find(key);
    if (found != values_.end() && found->second == value)
        return;
    values_.insert_or_assign(std::string(key), std::move(value));
    changed_ = true;
}

} // namespace engine
