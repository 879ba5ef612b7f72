// Tools that stand in the scene beside the game, from their first use on. A scene finds them by the name of their
// layout in Prefabs/Developer.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

Ref<Object> ToolInScene(const std::string& name); // made at its first use
void SwitchTool(const std::string& name);         // on and off

// A window that waits beside the screen while it is hidden, and keeps what it knows.
class Console : public Component
{
public:
    virtual void ShowInputUI();
    void HideInputUI() { Place(away); }

protected:
    virtual Object& Window() const = 0;

private:
    static constexpr float away = 2000;

    void Place(float x) { Window().setPosition({x, 0, 0}); }
};

template <class T>
void OpenConsole(const std::string& name)
{
    ToolInScene(name)->get<T>()->ShowInputUI();
}

} // namespace quillhaven
