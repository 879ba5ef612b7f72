/*
 * Layouts, which are JSON descriptions of object trees, are read, completed and turned into
 * objects. Reading puts templates and plain layouts in their places by merging, so that a loaded
 * layout refers to no other. Building then walks the finished layout three times: makeObjects()
 * creates the hidden tree with its components, setFields() fills them in and binds references and
 * clicks, and applyActive() wakes the tree. The three walks match layout and objects by index
 * alone, so they have to go through children and components in the same order.
 */
#include "engine/layout.h"

#include <fstream>

#include "engine/files.h"
#include "engine/json.h"
#include "engine/layers.h"
#include "engine/report.h"
#include "engine/ui/button.h"
#include "engine/ui/plain_widgets.h"
#include "engine/world.h"

namespace engine
{

namespace
{

std::string folder = "content/layouts";
// By path. A path that couldn't be read stays here as null, so that its file isn't tried again
// until the entry is dropped.
std::map<std::string, LayoutPtr> loaded;

// A template that is being read, and the one in which it stands.
struct Reading
{
    // Path and outer reading are borrowed from the calls in progress, so a Reading must not
    // outlive the call it is passed to.
    const std::string& path;
    const Reading* outer;

    // Goes outward through the chain: if "a" holds "b" and "b" names "a" again, the second step
    // finds it, and expand() stops there instead of calling itself without end.
    bool includes(const std::string& other) const { return path == other || (outer && outer->includes(other)); }
};

// Declared ahead because reading goes in a circle: parse() calls expand(), that calls readLayout()
// for a template, and that calls parse() again.
Layout expand(Layout, const Reading&);

// From a stream or a text.
template <class Input>
std::optional<Layout> parse(Input& input, const std::string& source, const Reading& reading)
{
    // Throws rather than returning false, with which the parser would silently leave out the value
    // and go on.
    const auto checkDepth = [](int depth, Layout::parse_event_t, Layout&) {
        if (depth > deepest)
            throw std::runtime_error("expected no more than " + std::to_string(deepest) + " levels");
        return true;
    };
    try
    {
        // Expanding stands within the try, so a failure there is reported for this source, too. A
        // nested template has its own parse() and turns up here only as missing.
        return expand(Layout::parse(input, checkDepth), reading);
    }
    catch (const std::exception& error) // the parser's names line, column and what was expected
    {
        report(source, ": ", error.what());
        return {};
    }
}

std::optional<Layout> readLayout(const std::string& path, const Reading* outer)
{
    const std::string file = findInRooms(folder + "/" + path + ".json");
    std::ifstream stream(file);
    // A missing file isn't reported here: the callers know what they were looking for and say so.
    return stream ? parse(stream, file, {path, outer}) : std::nullopt;
}

// What is made of it is called after it, unless the layout says otherwise.
LayoutPtr named(Layout layout, const std::string& path)
{
    // "shop/Row" gives "Row", and a path without a slash gives itself. Templates nested in a
    // layout don't pass through here: they have a name only if their file or the layout around
    // them gives one.
    if (layout.is_object() && !layout.contains("name"))
        layout["name"] = path.substr(path.rfind('/') + 1);
    return std::make_shared<const Layout>(std::move(layout));
}

// Puts the templates and plain layouts that a layout names in their places.
Layout expand(Layout layout, const Reading& reading)
{
    const Place source{.key = reading.path};
    if (!layout.is_object())
        return layout; // reported where objects are made from it
    // Children come first, since mergeLayout() matches them by name, and a child may get its name
    // only from its own template.
    if (const auto children = layout.find("children"); children != layout.end() && children->is_array())
        for (Layout& child : *children)
            child = expand(std::move(child), reading);

    std::optional<Layout> below;
    // A template goes before a plain layout when both are named. If neither can be found, the
    // layout keeps just its own entries.
    if (const auto name = layout.find("template"); name != layout.end() && name->is_string())
    {
        const auto path = name->get<std::string>();
        if (reading.includes(path))
            reportMisfit(source, "a template that does not stand in itself", *name);
        else if (!(below = readLayout(path, &reading)))
            reportMisfit(source, "an existing template", *name);
    }
    else if (const auto plain = layout.find("plain"); plain != layout.end() && plain->is_string())
    {
        if (const ClassInfo* type = findClass(plain->get<std::string>()))
            below = plainLayout(*type);
        else
            reportMisfit(source, "a known class", *plain);
    }
    // Both have served their purpose; left in, they would be reported as unknown properties of the
    // object. The iterators above point into the layout, so this can't come earlier.
    layout.erase("template");
    layout.erase("plain");
    if (!below)
        return layout;
    // The layout is laid over its template, so its own entries win.
    mergeLayout(*below, layout);
    return std::move(*below);
}

bool namesComponent(std::string_view key)
{
    // A capital letter is enough, so that a misspelt class is reported as a missing class and not
    // as a property. The cast is needed because isupper() is undefined for negative values.
    return !key.empty() && (std::isupper(static_cast<unsigned char>(key.front())) || findClass(key));
}

// Calls `visit(class name, fields)` for each component of a layout in order.
template <class F>
void eachComponent(const Layout& layout, const F& visit)
{
    // A list stands for several components of one class: "Image" with a list of two is visited
    // twice. makeObjects() and setFields() both count on this order.
    for (const auto& [key, value] : layout.items())
        if (namesComponent(key) && value.is_array())
            for (const Layout& one : value)
                visit(key, one);
        else if (namesComponent(key))
            visit(key, value);
}

const Layout& childrenOf(const Layout& layout)
{
    // Returned by reference, so the empty list has to outlive the call.
    static const Layout none = Layout::array();
    const auto children = layout.find("children");
    return children != layout.end() && children->is_array() ? *children : none;
}

// Where a layout stands in the one around it: by its name or, without one, its order.
std::string keyOf(const Layout& layout, size_t order)
{
    const auto name = layout.find("name");
    // The order counts from 0: a third child without a name is "2". A name that is no string
    // counts as none.
    return name != layout.end() && name->is_string() ? name->get<std::string>() : std::to_string(order);
}

// The first walk makes objects and components but sets no fields, so that by the second one
// whatever a field may refer to exists.
Object& makeObjects(const Layout& layout, const Place& place, Ref<Object> parent)
{
    Object& object = world().create("", parent, false);
    // Even a misfit gets an empty object, which keeps the children after it at the index they have
    // in the layout.
    if (!layout.is_object())
    {
        reportMisfit(place, "an object with its components and children", layout);
        return object;
    }
    // Names are read in this walk already, because findChild() looks for them while fields are
    // set.
    if (const auto name = layout.find("name"); name != layout.end())
        read(*name, object.name, place.at("name"));
    eachComponent(layout, [&](const std::string& name, const Layout&) {
        if (const ClassInfo* type = findClass(name))
            object.add(*type);
        else
            report(place.text(), ": there is no class ", name);
    });
    for (size_t i = 0; i < childrenOf(layout).size(); ++i)
    {
        const Layout& child = childrenOf(layout)[i];
        const std::string key = keyOf(child, i);
        makeObjects(child, place.at(key), object);
    }
    return object;
}

void setProperty(Object& object, const std::string& key, const Layout& value, const Place& place)
{
    // Reads over the present value and passes the result to the setter, whose parameter type
    // follows from that value.
    const auto set = [&](auto current, void (Object::*change)(decltype(current))) {
        read(value, current, place);
        (object.*change)(current);
    };
    if (key == "position")
        set(object.position(), &Object::setPosition);
    else if (key == "angles")
        set(object.angles(), &Object::setAngles);
    else if (key == "scale")
        set(object.scale(), &Object::setScale);
    else if (key == "tag")
        read(value, object.tag, place);
    else if (key == "layer")
    {
        // Layers are given by name only: "UI" gives 5, while the number 5 is a misfit.
        const auto layer = value.is_string() ? layerNamed(value.get_ref<const std::string&>()) : std::nullopt;
        if (layer)
            object.setLayers(*layer);
        else
            reportMisfit(place, "\"Default\", \"UI\" or \"Screenshot\"", value);
    }
    else if (key == "children")
    {
        // Only checked here. makeObjects() has made the children, and setFields() goes into them.
        if (!value.is_array())
            reportMisfit(place, "a list of objects", value);
    }
    else if (key == "active")
    {
        // Only checked here, too: applyActive() puts it into effect once the tree is complete.
        if (!value.is_boolean())
            reportMisfit(place, "true or false", value);
    }
    else if (key != "name")
        reportMisfit(place, "a property of an object", value);
}

bool namesWidgets(const Object& object)
{
    // A class names widgets if it has clicks or a field that refers to something. findChild()
    // stops its search at such components.
    return std::any_of(object.components().begin(), object.components().end(), [](const auto& component) {
        const auto& fields = component->type().fields;
        return !component->type().clicks.empty() ||
               std::any_of(fields.begin(), fields.end(), [](const Field& field) { return refers(field.kind); });
    });
}

struct Child
{
    Ref<Object> object;
    // The way from the object where the search began, by index through the groups and by name at
    // the end, as in "#0/#2/Title".
    std::string path;
};

// What a class names stands at that place or deeper, the nearest first, so that a layout may put its widgets into
// groups. What lies within another component that names widgets belongs to that one.
Child findChild(const Object& object, const std::string& name)
{
    // A list of places still to visit, which grows while it is walked: a whole level is looked
    // through before the next, hence the nearest match comes first.
    std::vector<std::pair<const Object*, std::string>> places{{&object, ""}};
    for (size_t next = 0; next < places.size(); ++next)
    {
        // A copy, because emplace_back() below may move the list's elements.
        const auto [place, path] = places[next];
        // The start is searched although its own component names widgets. Another such object can
        // itself be found by its parent, but nothing beneath it.
        if (next > 0 && namesWidgets(*place))
            continue;
        if (const auto child = place->child(name))
            return {child, path + name};
        // For "Title" within the first child, the start has no match and adds "#0/"; the next
        // round finds "#0/Title".
        for (size_t i = 0; i < place->childCount(); ++i)
            places.emplace_back(place->child(i).get(), path + "#" + std::to_string(i) + "/");
    }
    return {};
}

// The value by which a layout would name what a field refers to, found where its class tells. None without that child.
Layout findReferences(const Field& field, const Object& object, const std::string& above)
{
    // A field that refers to nothing gets an empty target and so ends as null, like one whose
    // child is missing.
    const Child target = refers(field.kind) ? findChild(object, field.child) : Child();
    if (!target.object)
        return {};
    // A reference becomes a path. A record becomes an object with the paths of its inner fields,
    // which are searched from the record's own object; those not found are left out.
    const auto findOne = [&](const Object& one, const std::string& path) -> Layout {
        if (field.kind.reference)
            return path;
        Layout record = Layout::object();
        for (const Field& inner : field.kind.type().fields)
            if (Layout value = findReferences(inner, one, path + "/"); !value.is_null())
                record[inner.name] = std::move(value);
        return record;
    };
    // `above` is empty for a component's own fields. Within a record it holds the way to the
    // record's object, so the paths still start at the component's object.
    const std::string path = above + target.path;
    if (!field.kind.list)
        return findOne(*target.object, path);
    Layout list = Layout::array();
    // Each child of the target is one element: "Rows" with two children gives "Rows/#0" and
    // "Rows/#1", whatever their names are.
    for (size_t i = 0; i < target.object->childCount(); ++i)
        list.push_back(findOne(*target.object->child(i), path + "/#" + std::to_string(i)));
    return list;
}

void bindReferences(Component& component, const Layout& set, const Place& place)
{
    // What the layout sets itself goes before what its class would find, even when that value was
    // a misfit.
    for (const Field& field : component.type().fields)
        if (!set.contains(field.name))
            if (const Layout found = findReferences(field, component.object(), ""); !found.is_null())
                field.set(&component, found, place.at(field.name));
    // A click whose child is missing is passed over without a report; emptyReferences() lists it.
    for (const Click& click : component.type().clicks)
        if (const auto target = findChild(component.object(), click.child).object)
        {
            const auto call = [&click, self = Ref<Component>(component)] { click.happen(*self); };
            // An object without a Button can be clicked as well, through a listener on the object
            // itself.
            if (const auto button = target->get<Button>())
                button->onClick.push_back(call);
            else
                listenTo(*target).onClick.push_back([call](Object&) { call(); });
        }
}

void setFields(Object& object, const Layout& layout, const Place& outer)
{
    if (!layout.is_object())
        return;
    const Place place{outer.outer, outer.key, &object};
    for (const auto& [key, value] : layout.items())
        if (!namesComponent(key))
            setProperty(object, key, value, place.at(key));

    // Counts the components made by makeObjects(). A class that isn't known made none, so it must
    // not count: with Image, an unknown one and Text, Text is component 1.
    size_t next = 0;
    eachComponent(layout, [&](const std::string& name, const Layout& fields) {
        if (!findClass(name))
            return;
        Component& component = *object.components()[next++];
        readRecord(fields, &component, component.type(), place.at(name));
        bindReferences(component, fields, place.at(name));
    });
    for (size_t i = 0; i < childrenOf(layout).size(); ++i)
    {
        const Layout& child = childrenOf(layout)[i];
        const std::string key = keyOf(child, i);
        // The index holds because makeObjects() made one object for each child, in this order.
        setFields(*object.child(i), child, place.at(key));
    }
}

// All were made hidden: a layout's own "active" counts once everything stands, from below, so that one call wakes the
// tree.
void applyActive(Object& object, const Layout& layout)
{
    for (size_t i = 0; i < childrenOf(layout).size(); ++i)
        applyActive(*object.child(i), childrenOf(layout)[i]);
    const auto active = layout.find("active");
    // Anything but false wakes the object, also a missing entry or a value that setProperty() has
    // reported.
    object.setActive(active == layout.end() || *active != false);
}

Ref<Object> build(const Layout& layout, const std::string& source, Ref<Object> parent)
{
    const Place file{.key = source};
    const std::string key = keyOf(layout, 0);
    const Place place = file.at(key);
    const Ref<Object> made = makeObjects(layout, place, parent);
    if (!made)
        return {}; // nor is the parent there any more
    // A layout that came without a file may have no name; it takes the last part of its source.
    if (made->name.empty())
        made->name = source.substr(source.rfind('/') + 1);
    setFields(*made, layout, place);
    applyActive(*made, layout);
    return made;
}

} // namespace

void setLayoutFolder(std::string path)
{
    folder = std::move(path);
    // These came from the former folder. Whoever still holds one of them keeps it.
    loaded.clear();
}

LayoutPtr findLayout(const std::string& path)
{
    // The entry is made before the file is read, so a failure is remembered as null.
    const auto [place, isNew] = loaded.try_emplace(path);
    LayoutPtr& kept = place->second;
    if (isNew)
        if (auto layout = readLayout(path, nullptr))
            kept = named(std::move(*layout), path);
    // Unlike the file, the maker is asked on each call as long as there is no layout.
    if (!kept && layoutMaker)
        kept = layoutMaker(path);
    return kept;
}

LayoutPtr parseLayout(const std::string& text, const std::string& name)
{
    auto layout = parse(text, name, {name, nullptr});
    return layout ? named(std::move(*layout), name) : nullptr;
}

void freeUnusedLayouts()
{
    // A count of 1 is the cache's own. Failed paths count 0 and go as well, so their files are
    // tried again.
    std::erase_if(loaded, [](const auto& kept) { return kept.second.use_count() <= 1; });
}

Ref<Object> instantiate(const Layout& layout, const std::string& source, Ref<Object> parent)
{
    // This layout may still name templates, so a copy is expanded on each call. Those from
    // findLayout() and parseLayout() are expanded already.
    return build(expand(layout, {source, nullptr}), source, parent);
}

Ref<Object> instantiate(const std::string& path, Ref<Object> parent)
{
    if (const auto layout = findLayout(path))
        return build(*layout, path, parent);
    report("there is no template ", path);
    return {};
}

Ref<Object> instantiate(const LayoutPtr& layout, Ref<Object> parent)
{
    return layout ? build(*layout, keyOf(*layout, 0), parent) : nullptr;
}

Ref<Object> addChild(Ref<Object> parent, const std::string& path)
{
    const auto child = parent ? instantiate(path, parent) : nullptr;
    if (!child)
        return {};
    // Comes after the template is built and awake, so it replaces the position, angles, scale and
    // layer that the template itself gives.
    child->setPosition({0, 0, 0});
    child->setAngles({0, 0, 0});
    child->setScale({1, 1, 1});
    child->setLayers(parent->layer);
    return child;
}

void buildScene(const std::string& name)
{
    const auto layout = findLayout("scenes/" + name);
    if (!layout)
        return report("there is no layout for the scene ", name);
    // Made as one tree, so that its objects can refer to one another and find one another as they wake.
    const auto scene = build(*layout, name, {});
    if (!scene)
        return;
    // The scene's object only held the tree together while it was built; its children go to the
    // top level before it is destroyed.
    for (const auto& object : scene->children())
        if (object)
            object->setParent({});
    scene->destroy();
}

void mergeLayout(Layout& below, const Layout& above)
{
    // What stands above wins, but children and components are merged rather than replaced. A
    // component with size 20 and a color, below one with size 30, ends with size 30 and its color.
    for (const auto& [key, value] : above.items())
        if (key == "children" && value.is_array())
        {
            // Children that are known by name are merged in place, the others added at the end: A,
            // B below B, C gives A, B, C. Those without a name are added, since nothing tells
            // which one is meant.
            Layout& children = below["children"];
            if (!children.is_array())
                children = Layout::array();
            for (const Layout& child : value)
            {
                const auto isSame = [&child = child](const Layout& other) {
                    return other.contains("name") && child.contains("name") && other["name"] == child["name"];
                };
                const auto same = std::find_if(children.begin(), children.end(), isSame);
                if (same == children.end())
                    children.push_back(child);
                else
                    mergeLayout(*same, child);
            }
        }
        else if (namesComponent(key) && value.is_object() && below.contains(key) && below[key].is_object())
            below[key].update(value);
        else
            below[key] = value;
}

std::vector<std::string> emptyReferences(Component& component)
{
    std::vector<std::string> empty;
    // Looks at what the fields hold now, whether the layout or bindReferences() has set them.
    for (const Field& field : component.type().fields)
        if (refers(field.kind) && field.isEmpty(&component))
            empty.push_back(field.name);
    // Clicks leave no value in the component, so their children are searched for again, and it is
    // the child's name that is listed.
    for (const Click& click : component.type().clicks)
        if (!findChild(component.object(), click.child).object)
            empty.push_back(click.child);
    return empty;
}

} // namespace engine
