// What a class tells of itself, so that layouts can make it by name, set its fields and bind buttons to its methods:
//
//     struct CouponPopup : Component
//     {
//         Ref<Label> title, hint;
//         Ref<InputField> input;
//         void OKBtnClick();
//
//         static void describe(Class<CouponPopup> c)
//         {
//             using T = CouponPopup;
//             c.fields<&T::title, &T::hint>();         // found below the popup, or where the layout says
//             c.field<&T::input>("Window/CouponCode"); // found there
//             c.click("Window/OK", &T::OKBtnClick);
//             c.click("Window/Help", &T::HelpBtnClick).lesson("CouponHelp"); // a lesson may wait for it, see guide.h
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
#include "engine/members.h"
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
    text.remove_prefix(text.rfind(':') + 1);
    return text.find(')') == text.npos ? text : "";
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

// Sets each field of a list or a map, which `add` makes, from one of the layout's values. First comes `clear`; nothing
// does, but a report, when the values are of another kind.
struct Container
{
    void* container;
    void (*clear)(void* container);
    void* (*add)(void* container, const std::string& key);
    void (*read)(const Layout&, void* added, const Place&);
};
void readList(const Layout&, const Container&, const Place&);
void readNamed(const Layout&, const Container&, const Place&);

template <class T>
void readValue(const Layout& value, void* field, const Place& place)
{
    read(value, *static_cast<T*>(field), place);
}

template <class T>
void read(const Layout& values, std::vector<T>& list, const Place& place)
{
    using List = std::vector<T>;
    const auto clear = [](void* list) { static_cast<List*>(list)->clear(); };
    const auto add = [](void* list, const std::string&) -> void* { return &static_cast<List*>(list)->emplace_back(); };
    readList(values, {&list, clear, add, readValue<T>}, place);
}

template <class T>
void read(const Layout& values, std::map<std::string, T, std::less<>>& map, const Place& place)
{
    using Map = std::map<std::string, T, std::less<>>;
    const auto clear = [](void* map) { static_cast<Map*>(map)->clear(); };
    const auto add = [](void* map, const std::string& key) -> void* { return &(*static_cast<Map*>(map))[key]; };
    readNamed(values, {&map, clear, add, readValue<T>}, place);
}

// What all fields of one type have in common, whatever class they stand in.
struct FieldKind
{
    const ClassInfo& (*type)() = nullptr; // of a reference to a component, or of a record
    bool reference = false, record = false, list = false;
    void (*set)(const Layout&, void* field, const Place&) = nullptr;
    bool (*isEmpty)(void* field) = nullptr; // of what refers: nothing, or something empty among it
};

bool refers(const FieldKind&); // to objects or components, itself or in its records

struct Field
{
    std::string name, child;
    int count = 0; // of a list
    FieldKind kind;
    ptrdiff_t offset = 0; // in its component or record

    void set(void* owner, const Layout& value, const Place& place) const { kind.set(value, in(owner), place); }
    bool isEmpty(void* owner) const { return kind.isEmpty(in(owner)); }

private:
    void* in(void* owner) const { return static_cast<char*>(owner) + offset; }
};

// Each takes what an argument can be.
using AnyMethod = std::variant<void (Component::*)(), void (Component::*)(int), void (Component::*)(bool),
                               void (Component::*)(const std::string&), void (Component::*)(Ref<Object>)>;

bool callMethod(Component&, const AnyMethod&, const Argument&); // false: it takes no such argument

struct Method
{
    std::string name;
    AnyMethod method;
};

struct Click
{
    std::string child;
    std::variant<void (Component::*)(), bool (Component::*)()> method; // false: nothing came of it
    std::variant<std::monostate, std::string_view, std::string (Component::*)() const> lesson = {};

    void happen(Component&) const;
};

// Which frame hooks a class has, so that nothing else is called each frame.
struct Hooks
{
    bool physics = false, update = false, lateUpdate = false, gui = false;
};

struct ClassInfo;

// What the compiler knows of a class; of a record only what it tells of itself.
struct ClassFacts
{
    std::string_view function; // the text of one that was made for it: "... [with T = quillhaven::UIMain; ...]"
    void (*describe)(ClassInfo&) = nullptr;

    bool isComponent = false;
    Component* (*make)() = nullptr; // for its object to own
    Hooks hooks;
    // Casts for the drawing, which asks every component in every frame; none for classes that are neither.
    Drawable* (*asDrawable)(Component&) = nullptr;
    Panel* (*asPanel)(Component&) = nullptr;
};

struct ClassInfo : ClassFacts
{
    std::string name;
    std::vector<Field> fields;
    std::vector<Method> methods;
    std::vector<Click> clicks;
    std::string look; // in a plain layout: that of another class

    explicit ClassInfo(const ClassFacts&);
    ~ClassInfo();
};

bool hasEmptyField(void* record, const ClassInfo&); // of those that refer

template <class T>
struct KindOf
{
    static constexpr FieldKind kind()
    {
        if constexpr (Described<T>)
            return {.type = classOf<T>, .record = true};
        return {};
    }
    static bool isEmpty(T& record)
    {
        if constexpr (Described<T>)
            return hasEmptyField(&record, classOf<T>());
        return false;
    }
};
template <class T>
struct KindOf<Ref<T>>
{
    static constexpr FieldKind kind()
    {
        if constexpr (std::derived_from<T, Component>)
            return {.type = classOf<T>, .reference = true};
        return {.reference = true};
    }
    static bool isEmpty(Ref<T>& reference) { return !reference; }
};
template <class T>
struct KindOf<std::vector<T>>
{
    static constexpr FieldKind kind()
    {
        FieldKind kind = KindOf<T>::kind();
        kind.list = true;
        return kind;
    }
    static bool isEmpty(std::vector<T>& list)
    {
        return list.empty() || std::any_of(list.begin(), list.end(), KindOf<T>::isEmpty);
    }
};

template <class F>
constexpr FieldKind makeKind()
{
    FieldKind kind = KindOf<F>::kind();
    kind.set = readValue<F>;
    kind.isEmpty = [](void* field) { return KindOf<F>::isEmpty(*static_cast<F*>(field)); };
    return kind;
}
template <class F>
inline constexpr FieldKind fieldKind = makeKind<F>();

// What of a description doesn't depend on the class: compiled once, as there are thousands of fields.
class AnyClass
{
protected:
    struct FieldPlace
    {
        ptrdiff_t offset;
        const FieldKind* kind;
    };

    explicit AnyClass(ClassInfo& info) : info_(info) {}

    // Those that the text of the calling function names, see members.h.
    void addFields(std::string_view function, const FieldPlace*, std::string_view child = {}, int count = 0);
    void addMethods(std::string_view function, const AnyMethod*);

    void addField(std::string_view name, FieldPlace, std::string_view child, int count);
    void addMethod(std::string_view name, AnyMethod);
    template <class Method>
    void addClick(std::string_view child, Method method)
    {
        info_.clicks.push_back({std::string(child), method});
    }

    ClassInfo& info_;
};

template <class T>
class Class : AnyClass
{
public:
    explicit Class(ClassInfo& info) : AnyClass(info) {}

    // Each is called as it is here.
    template <auto... members>
    Class& fields()
    {
        const FieldPlace places[] = {placeOf(members)...};
        addFields(__PRETTY_FUNCTION__, places);
        return *this;
    }

    // A reference is found at `child` (standard: the field's name), a list of them among that child's children, and
    // those of a record below it. A plain layout has `count` of a list.
    template <auto member>
    Class& field(std::string_view child = {}, int count = 0)
    {
        const FieldPlace place = placeOf(member);
        addFields(__PRETTY_FUNCTION__, &place, child, count);
        return *this;
    }
    template <auto member>
    Class& field(int count)
    {
        return field<member>({}, count);
    }
    // Layouts know it by another name.
    template <class F, class Owner>
    Class& field(std::string_view name, F Owner::*member, std::string_view child = {}, int count = 0)
    {
        addField(name, placeOf(member), child, count);
        return *this;
    }

    // Callable by name, with the argument that they take.
    template <auto... members>
    Class& methods()
    {
        const AnyMethod methods[] = {ofComponent(members)...};
        addMethods(__PRETTY_FUNCTION__, methods);
        return *this;
    }
    template <auto member>
    Class& method()
    {
        return methods<member>();
    }
    template <class Owner, class... A>
    Class& method(std::string_view name, void (Owner::*member)(A...))
    {
        addMethod(name, ofComponent(member));
        return *this;
    }

    // The button at `child` calls it, or whatever else can be touched there.
    template <class Owner>
    Class& click(std::string_view child, void (Owner::*member)())
    {
        addClick(child, ofComponent(member));
        return *this;
    }
    template <class Owner>
    Class& click(std::string_view child, bool (Owner::*member)()) // false: nothing came of it
    {
        addClick(child, static_cast<bool (Component::*)()>(static_cast<bool (T::*)()>(member)));
        return *this;
    }

    // The click above happens only if whoever guides the player allows what the word names, and they hear of it
    // afterwards, see guide.h. Where rows differ, a method tells the word.
    Class& lesson(std::string_view word = {})
    {
        info_.clicks.back().lesson = word;
        return *this;
    }
    template <class Owner>
    Class& lesson(std::string (Owner::*word)() const)
    {
        info_.clicks.back().lesson =
            static_cast<std::string (Component::*)() const>(static_cast<std::string (T::*)() const>(word));
        return *this;
    }

    // In a plain layout its object is made as for that widget: a list of the game's own as a "ScrollView".
    Class& looksLike(std::string_view widget)
    {
        info_.look = widget;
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
    template <class F, class Owner>
    static FieldPlace placeOf(F Owner::*member)
    {
        if constexpr (std::derived_from<T, Component>)
            return {offsetOf(static_cast<F Component::*>(static_cast<F T::*>(member))), &fieldKind<F>};
        else
            return {offsetOf<T, F>(member), &fieldKind<F>};
    }

    template <class Owner, class... A>
    static auto ofComponent(void (Owner::*member)(A...)) -> void (Component::*)(A...)
    {
        return static_cast<void (Component::*)(A...)>(static_cast<void (T::*)(A...)>(member));
    }
};

template <class T>
constexpr bool isOverridden(void (T::*)()) // where a class has its hook from
{
    return !std::is_same_v<T, Component>;
}

template <class To, class T>
constexpr auto castTo() -> To* (*)(Component&)
{
    if constexpr (std::is_base_of_v<To, T>)
        return [](Component& component) -> To* { return &static_cast<T&>(component); };
    else
        return nullptr;
}

template <class T>
ClassFacts factsOf()
{
    ClassFacts facts{.function = __PRETTY_FUNCTION__};
    if constexpr (Described<T>)
        facts.describe = [](ClassInfo& info) { T::describe(Class<T>(info)); };
    if constexpr (std::derived_from<T, Component>)
    {
        facts.isComponent = true;
        facts.hooks = {isOverridden(&T::on_physics), isOverridden(&T::on_update), isOverridden(&T::on_late_update),
                       isOverridden(&T::on_gui)};
        facts.asDrawable = castTo<Drawable, T>();
        facts.asPanel = castTo<Panel, T>();
        if constexpr (std::is_default_constructible_v<T>)
            facts.make = []() -> Component* { return new T(); };
    }
    return facts;
}

template <class T>
const ClassInfo& classOf()
{
    static const ClassInfo info(factsOf<T>());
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
