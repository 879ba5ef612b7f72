// What a class tells of itself, so that layouts can make it by name, set its fields and bind buttons to its methods:
//
//     struct CouponPopup : Component
//     {
//         Ref<Label> title;
//         void OKBtnClick();
//
//         static void describe(Class<CouponPopup> c)
//         {
//             c.field("title", &CouponPopup::title, "Window/Title"); // found there or deeper, or where the layout says
//             c.click("Window/OK", &CouponPopup::OKBtnClick);
//         }
//     };
//
//     const LayoutClasses couponClasses{classOf<CouponPopup>}; // in its source
//
// Records describe their fields in the same way. A class without `describe` has no fields but can still be made by
// name.
#pragma once

#include <algorithm>
#include <map>
#include <optional>

#include "engine/json_types.h"
#include "engine/listed.h"
#include "engine/object.h"

namespace engine
{

class Drawable;
class Panel;

using Layout = OrderedJson;

// Where a value stands in a layout: for messages, and to find what a reference names.
struct Place
{
    const Place* outer = nullptr;
    std::string_view key;
    Object* object = nullptr; // references are paths from here

    Place at(std::string_view inner) const { return {this, inner, object}; }
    std::string text() const;
    // "Gold/Sprite", "../Title", "Slots/#2" for the third, "." for itself
    Ref<Object> find(std::string_view path) const;
};

// Sets a field from a layout's value. A value of another kind is reported with its place and leaves the field as it
// was.
void read(const Layout&, bool&, const Place&);
void read(const Layout&, int&, const Place&);
void read(const Layout&, float&, const Place&);
void read(const Layout&, double&, const Place&);
void read(const Layout&, std::string&, const Place&);
void read(const Layout&, vec2&, const Place&);
void read(const Layout&, vec3&, const Place&);
void read(const Layout&, Color&, const Place&); // "rrggbb" or "rrggbbaa"
void read(const Layout&, Ref<Object>&, const Place&);
void reportMisfit(const Place&, std::string_view expected, const Layout& found);

// The name of an enumeration's value; none when it has no such value.
template <auto value>
constexpr std::string_view valueName()
{
    std::string_view text = __PRETTY_FUNCTION__; // "... [with auto value = engine::Pivot::Top; ...]", or "(Pivot)9"
    text.remove_prefix(text.find("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.front() == '(' ? "" : text.substr(text.rfind(':') + 1);
}

// By number; what layouts name has a low one.
template <class T>
std::vector<std::string_view> valueNames()
{
    const auto names = []<size_t... i>(std::index_sequence<i...>)
    {
        return std::vector{valueName<T(i)>()...};
    };
    return names(std::make_index_sequence<32>());
}

// Returns the number of the value, by its name or as it stands; none, with a report, for anything else.
std::optional<int> readEnumeration(const Layout&, const std::vector<std::string_view>& names, const Place&);

template <class T>
requires std::is_enum_v<T>
void read(const Layout& value, T& field, const Place& place)
{
    static const auto names = valueNames<T>();
    if (const auto number = readEnumeration(value, names, place))
        field = T(*number);
}

template <std::derived_from<Component> T>
void read(const Layout& value, Ref<T>& field, const Place& place)
{
    Ref<Object> object;
    read(value, object, place);
    field = object ? object->get<T>() : nullptr;
    if (object && !field)
        reportMisfit(place, classOf<T>().name, value);
}

template <class T>
concept Described = requires
{
    &T::describe;
};

template <Described T>
requires(!std::derived_from<T, Component>) void read(const Layout&, T& record, const Place&);

// Calls for each value of a list, or for each named one. `begin` comes first; nothing does, but a report, when the
// values are of another kind.
using ReadValue = std::function<void(const std::string& key, const Layout&, const Place&)>;
void readList(const Layout&, const Place&, const std::function<void()>& begin, const ReadValue&);
void readNamed(const Layout&, const Place&, const std::function<void()>& begin, const ReadValue&);

template <class T>
void read(const Layout& values, std::vector<T>& list, const Place& place)
{
    readList(
        values, place, [&] { list.clear(); },
        [&](const std::string&, const Layout& value, const Place& at) { read(value, list.emplace_back(), at); });
}

template <class T>
void read(const Layout& values, std::map<std::string, T, std::less<>>& map, const Place& place)
{
    readNamed(
        values, place, [&] { map.clear(); },
        [&](const std::string& key, const Layout& value, const Place& at) { read(value, map[key], at); });
}

// What a field holds, for the plain layout that stands in where nobody has made one.
struct FieldKind
{
    const ClassInfo& (*type)() = nullptr; // of a reference to a component, or of a record
    bool reference = false, record = false, list = false;
};

bool refers(const FieldKind&); // to objects or components, itself or in its records

struct Field
{
    std::string name, child;
    int count = 0; // of a list
    FieldKind kind;
    std::function<void(void* owner, const Layout&, const Place&)> set;
    std::function<bool(void* owner)> isEmpty; // of what refers: nothing, or something empty among it
};

struct Method
{
    std::string name;
    std::function<bool(Component&, const Argument&)> call; // false: it takes no such argument
};

struct Click
{
    std::string child;
    std::function<void(Component&)> call;
};

// Which frame hooks a class has, so that nothing else is called each frame.
struct Hooks
{
    bool physics = false, update = false, lateUpdate = false, gui = false;
};

struct ClassInfo
{
    std::string name;
    std::unique_ptr<Component> (*make)() = nullptr;
    Hooks hooks;
    // Casts for the drawing, which asks every component in every frame; none for classes that are neither.
    Drawable* (*asDrawable)(Component&) = nullptr;
    Panel* (*asPanel)(Component&) = nullptr;
    std::vector<Field> fields;
    std::vector<Method> methods;
    std::vector<Click> clicks;
    std::string look; // in a plain layout: that of another class
};

template <class T>
std::string className()
{
    std::string_view text = __PRETTY_FUNCTION__; // "... [with T = quillhaven::UIMain; ...]"
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    return std::string(text.substr(text.rfind(':') + 1));
}

template <class T>
struct KindOf
{
    static FieldKind kind()
    {
        if constexpr (Described<T>)
            return {.type = classOf<T>, .record = true};
        return {};
    }
};
template <class T>
struct KindOf<Ref<T>>
{
    static FieldKind kind()
    {
        if constexpr (std::derived_from<T, Component>)
            return {.type = classOf<T>, .reference = true};
        return {.reference = true};
    }
};
template <class T>
struct KindOf<std::vector<T>>
{
    static FieldKind kind()
    {
        FieldKind kind = KindOf<T>::kind();
        kind.list = true;
        return kind;
    }
};

// Asked only of what refers.
template <class T>
bool isEmptyReference(T& record)
{
    if constexpr (Described<T>)
        for (const Field& field : classOf<T>().fields)
            if (refers(field.kind) && field.isEmpty(&record))
                return true;
    return false;
}
template <class T>
bool isEmptyReference(Ref<T>& reference)
{
    return !reference;
}
template <class T>
bool isEmptyReference(std::vector<T>& list)
{
    return list.empty() || std::any_of(list.begin(), list.end(), [](T& one) { return isEmptyReference(one); });
}

template <class T>
class Class
{
public:
    explicit Class(ClassInfo& info) : info_(info) {}

    // A reference is found at `child` (standard: the field's name), a list of them among that child's children, and
    // those of a record below it.
    template <class F, class Owner>
    Class& field(std::string name, F Owner::*member, std::string child = "", int count = 0)
    {
        if (child.empty())
            child = name;
        info_.fields.push_back({std::move(name), std::move(child), count, KindOf<F>::kind(),
                                [member](void* owner, const Layout& value, const Place& place) {
                                    read(value, self(owner).*member, place);
                                },
                                [member](void* owner) { return isEmptyReference(self(owner).*member); }});
        return *this;
    }

    // Callable by name, with the argument that it takes.
    template <class Owner, class... A>
    Class& method(std::string name, void (Owner::*member)(A...))
    {
        static_assert(sizeof...(A) <= 1);
        info_.methods.push_back({std::move(name), [member](Component& component, const Argument& given) {
                                     T& target = static_cast<T&>(component);
                                     if constexpr (sizeof...(A) == 0)
                                         return (target.*member)(), true;
                                     else
                                     {
                                         const auto* fitting = std::get_if<std::decay_t<A>...>(&given);
                                         return fitting && ((target.*member)(*fitting), true);
                                     }
                                 }});
        return *this;
    }

    // The button at `child` calls it, or whatever else can be touched there.
    template <class Owner>
    Class& click(std::string child, void (Owner::*member)())
    {
        info_.clicks.push_back(
            {std::move(child), [member](Component& component) { (static_cast<T&>(component).*member)(); }});
        return *this;
    }

    // In a plain layout its object is made as for that widget: a list of the game's own as a "ScrollView".
    Class& looksLike(std::string widget)
    {
        info_.look = std::move(widget);
        return *this;
    }

    // Everything that a base class tells of itself.
    template <class Base>
    Class& base()
    {
        Base::describe(Class<Base>(info_));
        return *this;
    }

private:
    static T& self(void* owner)
    {
        if constexpr (std::derived_from<T, Component>)
            return static_cast<T&>(*static_cast<Component*>(owner));
        else
            return *static_cast<T*>(owner);
    }

    ClassInfo& info_;
};

template <class T>
Hooks hooksOf()
{
    const auto own = []<class C>(void (C::*)()) { return !std::is_same_v<C, Component>; };
    return {own(&T::on_physics), own(&T::on_update), own(&T::on_late_update), own(&T::on_gui)};
}

template <class To, class T>
To* (*castTo())(Component&)
{
    if constexpr (std::is_base_of_v<To, T>)
        return [](Component& component) -> To* { return &static_cast<T&>(component); };
    else
        return nullptr;
}

Field enabledField(); // of every component

template <class T>
const ClassInfo& classOf()
{
    static const ClassInfo info = [] {
        ClassInfo made{.name = className<T>()};
        if constexpr (std::derived_from<T, Component>)
        {
            made.hooks = hooksOf<T>();
            made.fields.push_back(enabledField());
            made.asDrawable = castTo<Drawable, T>();
            made.asPanel = castTo<Panel, T>();
            if constexpr (std::is_default_constructible_v<T>)
                made.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
        }
        if constexpr (Described<T>)
            T::describe(Class<T>(made));
        return made;
    }();
    return info;
}

void readRecord(const Layout&, void* record, const ClassInfo&, const Place&);

template <Described T>
requires(!std::derived_from<T, Component>) void read(const Layout& value, T& record, const Place& place)
{
    readRecord(value, &record, classOf<T>(), place);
}

// The classes that layouts may name.
using ClassOf = const ClassInfo& (*)(); // such as classOf<Button>
using LayoutClasses = Listed<ClassOf>;
const ClassInfo* findClass(std::string_view name);

} // namespace engine
