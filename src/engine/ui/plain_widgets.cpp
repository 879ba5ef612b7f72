#include "engine/ui/plain_widgets.h"

#include "engine/json.h"
#include "engine/layout.h"

namespace engine
{

namespace
{

// How the classes look that show something. Sizes and texts follow from the place and the field.
struct Look
{
    std::string_view type;
    float height; // while it holds nothing else
    float border; // around what it holds
    const char* layout;
};

constexpr Look looks[] = {
    {"Label", 38, 0, R"({"Label": {"color": "6a4424"}})"},
    {"Sprite", 50, 8, R"({"Sprite": {"spriteName": "badge"}})"},
    {"Widget", 50, 8, R"({"Sprite": {"spriteName": "badge"}})"},
    {"TextureView", 50, 8, R"({"TextureView": {}})"},
    {"Button", 50, 8, R"({"Sprite": {"spriteName": "button_green"}, "Button": {},
        "children": [{"name": "Caption", "Label": {"effectColor": "184010"}}]})"},
    {"Toggle", 50, 8, R"({"Sprite": {"spriteName": "toggle_off"}, "Toggle": {},
        "children": [{"name": "activeSprite", "Sprite": {"spriteName": "slider_fill"}},
                     {"name": "Caption", "Label": {"color": "6a4424"}}]})"},
    {"Slider", 50, 8, R"({"Sprite": {"spriteName": "slider_track"}, "TouchArea": {}, "Slider": {},
        "children": [{"name": "bar", "Sprite": {"spriteName": "slider_fill"}},
                     {"name": "Caption", "Label": {"effectColor": "53240d"}}]})"},
    {"InputField", 50, 8, R"({"Sprite": {"spriteName": "input_field"}, "InputField": {},
        "children": [{"name": "label", "Label": {"color": "6a4424"}}]})"},
    {"ScrollView", 400, 8, R"({"Panel": {"clips": true}, "ScrollView": {"movement": "Vertical"},
        "ScrollDrag": {}})"},
};
constexpr Look window{"", 0, 36, R"({"Panel": {}, "Sprite": {"spriteName": "panel"}, "TouchArea": {}})"};

constexpr float columnWidth = 380, columnHeight = 900, gap = 10;
constexpr float textHeight = 32, textMargin = 12; // one line
constexpr size_t mostInLine = 5;
constexpr vec2 screen(1920, 1080);

const Look* lookOf(std::string_view type)
{
    const auto look = std::find_if(std::begin(looks), std::end(looks), [&](const Look& l) { return l.type == type; });
    return look == std::end(looks) ? nullptr : look;
}

void complete(Layout& look, const std::string& caption, vec2 size)
{
    for (auto& [key, value] : look.items())
    {
        if (key == "Sprite" || key == "TextureView")
            value.update({{"width", size.x}, {"height", size.y}});
        if (key == "Label")
            value.update({{"text", caption}, {"width", size.x - 2 * textMargin}, {"height", textHeight}});
        if (key == "InputField")
            value["hint"] = caption;
        if (key == "Panel" && value.contains("clips"))
            value["clipSize"] = {size.x, size.y};
        if (key == "children")
            for (Layout& child : value)
                complete(child, caption, size);
    }
}

// An object of the layout, while it is put together.
struct Node
{
    std::string name, caption;
    Layout look = Layout::object();
    float border = 0;
    std::vector<Node> children;
    bool sideBySide = false; // the children, else one below the other
    vec2 size{0, 0};         // of 0 while there is nothing to see
    vec2 centre{0, 0};       // in the parent

    Node& below(std::string_view path);
    void dress(const Look&, std::string caption);
    void arrange(float width);
    Layout layout() const;
};

Node& Node::below(std::string_view path)
{
    if (path.empty())
        return *this;
    const std::string_view step = path.substr(0, path.find('/'));
    path.remove_prefix(std::min(path.size(), step.size() + 1));
    for (Node& child : children)
        if (child.name == step)
            return child.below(path);
    return children.emplace_back(Node{.name = std::string(step)}).below(path);
}

void Node::dress(const Look& added, std::string name)
{
    mergeLayout(look, Layout::parse(added.layout));
    caption = std::move(name);
    size.y = std::max(size.y, added.height);
    border = std::max(border, added.border);
}

// Puts the children into lines, the lines into columns, and grows around them.
void Node::arrange(float width)
{
    if (size.y > 0)
        size.x = width;
    const size_t inLine = sideBySide ? std::clamp<size_t>(children.size(), 1, mostInLine) : 1;
    const float share = (width - 2 * border + gap) / float(inLine) - gap;
    vec2 next(0, 0), end(0, 0); // from the upper left, y down
    for (size_t first = 0; first < children.size(); first += inLine)
    {
        const std::span line(&children[first], std::min(inLine, children.size() - first));
        float height = 0;
        for (Node& child : line)
        {
            child.arrange(share);
            height = std::max(height, child.size.y);
        }
        if (height == 0)
            continue;
        if (next.y > 0 && next.y + height > columnHeight)
            next = {end.x + gap, 0};
        float x = next.x;
        for (Node& child : line)
        {
            child.centre = {x + child.size.x / 2, next.y + height / 2};
            x += child.size.x + gap;
        }
        end = glm::max(end, vec2(x - gap, next.y + height));
        next.y += height + gap;
    }
    if (end.y == 0)
        return;
    size = glm::max(size, end + 2 * border);
    for (Node& child : children)
        child.centre = child.size.y > 0 ? (child.centre - end / 2.f) * vec2(1, -1) : vec2(0, 0);
}

Layout Node::layout() const
{
    Layout made = {{"name", name}, {"position", {centre.x, centre.y, 0}}};
    made.update(look);
    complete(made, caption, size);
    for (const Node& child : children)
        made["children"].push_back(child.layout());
    return made;
}

using Classes = std::vector<const ClassInfo*>;

void addFields(Node&, const ClassInfo&, Classes above);

void addThing(Node& node, const FieldKind& kind, const std::string& caption, const Classes& above)
{
    if (!kind.type)
        return; // any object will do
    const ClassInfo& type = kind.type();
    if (const Look* look = lookOf(type.name))
        return node.dress(*look, caption);
    if (const Look* look = lookOf(type.look))
        node.dress(*look, caption);
    if (kind.reference)
        node.look[type.name] = Layout::object();
    addFields(node, type, above);
    node.sideBySide = node.children.size() <= mostInLine;
}

void addFields(Node& node, const ClassInfo& type, Classes above)
{
    above.push_back(&type);
    for (const Field& field : type.fields)
    {
        const bool isAbove = field.kind.type && std::count(above.begin(), above.end(), &field.kind.type());
        if (!refers(field.kind) || isAbove) // what lies above can't also lie below
            continue;
        Node& place = node.below(field.child);
        if (!field.kind.list)
            addThing(place, field.kind, field.name, above);
        else
            for (int i = 0; i < std::max(1, field.count); ++i)
            {
                const std::string number = std::to_string(i);
                Node& one = place.below(number);
                addThing(one, field.kind, field.name + " " + number, above);
                place.sideBySide = one.children.empty();
            }
    }
    for (const Click& click : type.clicks)
        node.below(click.child).dress(*lookOf("Button"), click.child.substr(click.child.rfind('/') + 1));
}

} // namespace

Layout plainLayout(const ClassInfo& type)
{
    Node root{.name = type.name};
    root.dress(window, type.name);
    root.look[type.name] = Layout::object();
    addFields(root, type, {});
    root.arrange(columnWidth);
    Layout layout = root.layout();
    const vec2 room = screen / root.size;
    if (const float scale = std::min(room.x, room.y); scale < 1)
        layout["scale"] = {scale, scale, 1};
    return layout;
}

} // namespace engine
