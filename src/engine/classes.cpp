/*
 * Turns layout values into fields of components and records, and runs the methods and clicks that
 * classes describe. A ClassInfo is filled once, by the class's `describe` through AnyClass.
 * readRecord then matches a layout's keys to its fields, and a field's kind leads to the `read`
 * for its type, which comes back to readRecord for a nested record. A Place goes along, for
 * messages and for the paths of references.
 */
#include "engine/classes.h"

#include <charconv>
#include <cmath>

#include "engine/guide.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/ui/refusal.h"

namespace engine
{

namespace
{

// Tested as a double before the conversion, since casting a number out of range to an integer is
// undefined. The limit is the same on both sides of zero: 2147483647 for an int.
template <class T>
bool holds(const Layout& value)
{
    return value.is_number() && std::abs(value.get<double>()) <= double(std::numeric_limits<T>::max());
}

template <class T>
void readNumber(const Layout& value, T& field, const Place& place)
{
    if (holds<T>(value))
        field = value.get<T>();
    else
        reportMisfit(place, value.is_number() ? "a smaller number" : "a number", value);
}

template <class V>
void readVector(const Layout& value, V& field, const Place& place)
{
    // All numbers are tested before the first is written, so a vector isn't left half read.
    if (!value.is_array() || value.size() != size_t(V::length()) ||
        !std::all_of(value.begin(), value.end(), holds<float>))
        return reportMisfit(place, std::to_string(V::length()) + " numbers", value);
    for (int i = 0; i < V::length(); ++i)
        field[i] = value[size_t(i)].get<float>();
}

std::string className(std::string_view function)
{
    // "[with T = quillhaven::UIMain; ...]" is cut to "quillhaven::UIMain" and then to "UIMain".
    // Without a colon rfind gives npos, and npos + 1 is 0, which keeps the whole name.
    function.remove_prefix(function.find("T = ") + 4);
    function = function.substr(0, function.find_first_of(";]"));
    return std::string(function.substr(function.rfind(':') + 1));
}

// A field of every component
void setEnabled(const Layout& value, void* owner, const Place& place)
{
    // The field has offset 0, so `owner` is the component itself. After a misfit, the value it had
    // is set again.
    Component& component = *static_cast<Component*>(owner);
    bool enabled = component.enabled();
    read(value, enabled, place);
    component.setEnabled(enabled);
}

} // namespace

std::string Place::text() const
{
    // A colon follows the outermost key and slashes part the inner ones: "Shop", "Title" and
    // "color" give "Shop: Title/color".
    if (!outer)
        return std::string(key);
    return outer->text() + (outer->outer ? "/" : ": ") + std::string(key);
}

// Walks the path step by step and stops with null once a step finds nothing. An empty path gives
// the object itself.
Ref<Object> Place::find(std::string_view path) const
{
    Ref<Object> at = object;
    while (at && !path.empty())
    {
        const std::string_view step = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        size_t index = 0;
        if (step == "..")
            at = at->parent();
        else if (step.starts_with('#') && std::from_chars(step.data() + 1, step.end(), index).ec == std::errc())
            at = at->child(index);
        else if (step != ".")
            at = at->child(step);
    }
    return at;
}

void reportMisfit(const Place& place, std::string_view expected, const Layout& found)
{
    report(place.text(), ": expected ", expected, ", found ", found.dump().substr(0, 60));
}

void readList(const Layout& values, const Container& list, const Place& place)
{
    if (!values.is_array())
        return reportMisfit(place, "a list", values);
    list.clear(list.container);
    for (size_t i = 0; i < values.size(); ++i)
    {
        // Each element is read before the next is added, as a growing vector may move them. One
        // that doesn't fit keeps its place: [1, "x", 3] makes the ints 1, 0, 3.
        const std::string key = std::to_string(i);
        list.read(values[i], list.add(list.container, key), place.at(key));
    }
}

void readNamed(const Layout& values, const Container& map, const Place& place)
{
    if (!values.is_object())
        return reportMisfit(place, "values by their names", values);
    map.clear(map.container);
    for (const auto& [key, value] : values.items())
        map.read(value, map.add(map.container, key), place.at(key));
}

void read(const Layout& value, bool& field, const Place& place)
{
    if (value.is_boolean())
        field = value.get<bool>();
    else
        reportMisfit(place, "true or false", value);
}

void read(const Layout& value, int& field, const Place& place)
{
    readNumber(value, field, place);
}

void read(const Layout& value, float& field, const Place& place)
{
    readNumber(value, field, place);
}

void read(const Layout& value, double& field, const Place& place)
{
    readNumber(value, field, place);
}

void read(const Layout& value, std::string& field, const Place& place)
{
    if (value.is_string())
        field = value.get<std::string>();
    else
        reportMisfit(place, "a text", value);
}

void read(const Layout& value, vec2& field, const Place& place)
{
    readVector(value, field, place);
}

void read(const Layout& value, vec3& field, const Place& place)
{
    readVector(value, field, place);
}

void read(const Layout& value, Color& field, const Place& place)
{
    if (const auto color = value.is_string() ? parseColor(value.get_ref<const std::string&>()) : std::nullopt)
        field = *color;
    else
        reportMisfit(place, "a colour such as \"ff8800\"", value);
}

std::optional<int> readEnumeration(const Layout& value, const std::vector<std::string_view>& names, const Place& place)
{
    std::string expected = "one of";
    for (size_t i = 0; i < names.size(); ++i)
        if (!names[i].empty())
        {
            // With the names "Top", "" and "Left", both "Left" and 2 give 2, while 1 is refused,
            // as no value has that number.
            if (value == names[i] || value == i)
                return int(i);
            expected.append(" ").append(names[i]);
        }
    reportMisfit(place, expected, value);
    return {};
}

void read(const Layout& value, Ref<Object>& field, const Place& place)
{
    if (!value.is_string())
        return reportMisfit(place, "the path of an object", value);
    // A path that finds nothing empties the field; only a value that isn't a text leaves it as it
    // was.
    field = place.find(value.get_ref<const std::string&>());
    if (!field)
        reportMisfit(place, "the path of an object from here", value);
}

bool callMethod(Component& component, const AnyMethod& method, const Argument& given)
{
    // A method without a parameter runs whatever the argument is. Another runs only if the
    // argument holds its very type: an int isn't turned into a bool.
    const auto callAs = [&]<class... A>(void (Component::*method)(A...)) {
        if constexpr (sizeof...(A) == 0)
            return (component.*method)(), true;
        else
        {
            const auto* fitting = std::get_if<std::decay_t<A>...>(&given);
            return fitting && ((component.*method)(*fitting), true);
        }
    };
    return std::visit(callAs, method);
}

void Click::happen(Component& component) const
{
    const auto act = [&] {
        if (const auto* asked = std::get_if<bool (Component::*)()>(&method))
            return (component.**asked)();
        (component.*std::get<0>(method))();
        return true;
    };
    if (const auto* word = std::get_if<std::string_view>(&lesson))
    {
        // An empty word is put to the guide first, if it has a rule at all; on a refusal the
        // method doesn't run.
        if (word->empty() && guide().allows && !guide().allows({}))
            return refusePressed();
        doGuided(std::string(*word), act);
    }
    else if (const auto* wordOf = std::get_if<std::string (Component::*)() const>(&lesson))
        doGuided((component.**wordOf)(), act);
    else
        act();
}

ClassInfo::ClassInfo(const ClassFacts& facts) : ClassFacts(facts), name(className(function))
{
    // This comes before what the class describes, so it wins over a described field of the same
    // name: readRecord takes the first match.
    if (isComponent)
        fields.push_back({.name = "enabled", .kind = {.set = setEnabled}});
    if (describe)
        describe(*this);
}

ClassInfo::~ClassInfo() = default;

void AnyClass::addFields(std::string_view function, const FieldPlace* places, std::string_view child, int count)
{
    // Names and places are walked in step, so both must have the same order and number.
    for (const std::string_view name : memberNames(function))
        addField(name, *places++, child, count);
}

void AnyClass::addMethods(std::string_view function, const AnyMethod* methods)
{
    for (const std::string_view name : memberNames(function))
        addMethod(name, *methods++);
}

void AnyClass::addField(std::string_view name, FieldPlace place, std::string_view child, int count)
{
    info_.fields.push_back(
        {std::string(name), std::string(child.empty() ? name : child), count, *place.kind, place.offset});
}

void AnyClass::addMethod(std::string_view name, AnyMethod method)
{
    info_.methods.push_back({std::string(name), method});
}

bool hasEmptyField(void* record, const ClassInfo& type)
{
    // `refers` has to come first: a kind made without makeKind, such as that of `enabled`, has no
    // isEmpty to call.
    return std::any_of(type.fields.begin(), type.fields.end(),
                       [record](const Field& field) { return refers(field.kind) && field.isEmpty(record); });
}

// For a component, `record` must be a Component pointer, from which its offsets count. Fields that
// the layout doesn't name keep their values.
void readRecord(const Layout& values, void* record, const ClassInfo& type, const Place& place)
{
    if (!values.is_object())
        return reportMisfit(place, "the fields of " + type.name, values);
    for (const auto& [key, value] : values.items())
    {
        const auto isNamed = [&key = key](const Field& field) { return field.name == key; };
        const auto field = std::find_if(type.fields.begin(), type.fields.end(), isNamed);
        if (field == type.fields.end())
            reportMisfit(place.at(key), "a field of " + type.name, value);
        else
            field->set(record, value, place.at(key));
    }
}

// Looks through records within records. Only a record is asked for its type here, since plain
// kinds have none.
bool refers(const FieldKind& kind)
{
    const auto fieldRefers = [](const Field& field) { return refers(field.kind); };
    return kind.reference ||
           (kind.record && std::any_of(kind.type().fields.begin(), kind.type().fields.end(), fieldRefers));
}

const ClassInfo* findClass(std::string_view name)
{
    // Built at the first call and kept, so a class listed later isn't found. The keys are views of
    // the names in the ClassInfo objects.
    static const auto classes = [] {
        std::map<std::string_view, const ClassInfo*> byName;
        // The same class may be listed twice without a report. Two classes that differ only in
        // their namespace share a name, and the first listed is kept.
        for (const ClassOf type : LayoutClasses::all())
            if (byName.emplace(type().name, &type()).first->second != &type())
                report("two classes are called ", type().name);
        return byName;
    }();
    const auto found = classes.find(name);
    return found == classes.end() ? nullptr : found->second;
}

} // namespace engine
