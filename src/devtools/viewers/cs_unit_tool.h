// Several buildings side by side, all in the same state: 1 idle, 2 working, 3 done, 4 lifted, 5 set down, 6 touched.
// The keys choose it, and the next click shows it.
#pragma once

#include "devtools/developer_page.h"
#include "devtools/viewers/held_keys.h"
#include "engine/animation/animator.h"
#include "engine/ui/label.h"

namespace quillhaven
{

// On the model of each.
class cs_HideArray : public Component
{
public:
    enum class _Case
    {
        idle,
        action,
        comp,
        up,
        down,
        touch,
    };

    _Case _state = _Case::idle;
    std::vector<std::string> _idle, _action, _comp; // the parts that show only then

    void StateReset(); // as it was before it was lifted or touched

    void on_start() override;
    void on_update() override;

private:
    void ShowState();
    void ShowParts(const std::vector<std::string>&, bool shown);
    void Play(const std::string& clip, float speed);
    const std::vector<std::string>& PartsIn(_Case) const;
    const std::string& ClipIn(_Case) const;

    _Case _stateReset = _Case::idle;
    std::string playname_idle, playname_action, playname_complete;
    Running reset;
};

struct UnitSetting
{
    std::string model_name;
    std::vector<std::string> _idle, _action, _comp;

    static void describe(Class<UnitSetting>);
};

class cs_UnitTool : public HVUIPanelInterface
{
public:
    void on_start() override;
    void on_update() override;

    static void describe(Class<cs_UnitTool>);

private:
    std::vector<UnitSetting> _unitSetting;
    std::vector<Ref<cs_HideArray>> _unitList;
    Ref<Object> units;
    Ref<Label> _label;
    HeldKeys keys{"123456"};
};

} // namespace quillhaven
