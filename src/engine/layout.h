// Templates: trees of objects described as data, in content/layouts/.
//
//     { "name": "Window", "position": [0, 40, 0], "Panel": {"depth": 3}, "Sprite": {"spriteName": "window"},
//       "children": [ {"name": "Title", "Label": {"text": "Hello"}} ] }
//
// A key with a capital, or the name of a class, is a component with its fields and "enabled" (a list of them for
// several of a class); the others are "name", "tag", "layer", "active", "position", "angles", "scale", "children", and
//     "template": another template, over which this one is laid
//     "plain": the name of a class, for which a plain layout with a widget for each field is made, to lay this one over
#pragma once

#include "engine/classes.h"

namespace engine
{

using LayoutPtr = std::shared_ptr<const Layout>;

// Where templates are read from. What isn't there is looked for once, until freeUnusedLayouts.
void setLayoutFolder(std::string folder);

// None, with a report, when there is no such template. Fields are set before `on_create`.
Ref<Object> instantiate(const std::string& path, Ref<Object> parent);
Ref<Object> instantiate(const Layout&, const std::string& source, Ref<Object> parent);
Ref<Object> instantiate(const LayoutPtr&, Ref<Object> parent); // one that was found before; none of none
// At the parent's place, turned and scaled as it is, and on its layer, whatever the template says.
Ref<Object> addChild(Ref<Object> parent, const std::string& path);
void buildScene(const std::string& name); // its top objects become the world's

LayoutPtr findLayout(const std::string& path);
// Makes the templates of which there is no file. It may know none for a path.
inline LayoutPtr (*layoutMaker)(const std::string& path) = nullptr;
LayoutPtr parseLayout(const std::string& text, const std::string& name); // none, with a report, when it is wrong
void freeUnusedLayouts();
void mergeLayout(Layout& below, const Layout& above); // children are matched by name

// The references and clicks of a component that found nothing, for the check of all screens.
std::vector<std::string> emptyReferences(Component&);

} // namespace engine
