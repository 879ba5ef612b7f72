/*
 * Stands one building per UnitSetting in a row and puts a cs_HideArray on the model of each. The
 * panel's on_update only writes the state that a number key chooses into all of them; each shows
 * it when its own on_update sees the left button go up. Idle, action and comp last, and swap parts
 * and clips. Up, down and touch merely play a clip over the lasting state, which _stateReset
 * remembers.
 */
#include "devtools/viewers/cs_unit_tool.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/input.h"

namespace quillhaven
{

namespace
{

// Searches depth first, the unit itself included. A null unit gives null, so on_start needs just
// one check for a failed instantiate and for a building without a "Model".
Ref<Object> FindModel(const Ref<Object>& unit)
{
    if (!unit || unit->name == "Model")
        return unit;
    for (const auto& part : unit->children())
        if (const auto model = FindModel(part))
            return model;
    return {};
}

bool IsClickOver()
{
    return std::ranges::any_of(input().touches(), [](const Touch& touch) {
        return touch.id == leftButton && touch.phase == Touch::Phase::Ended;
    });
}

} // namespace

const DeveloperScreen<cs_UnitTool> unitStates{"Buildings at work", "UIPanelUnitStates"};

void UnitSetting::describe(Class<UnitSetting> c)
{
    using T = UnitSetting;
    c.fields<&T::model_name, &T::_idle, &T::_action, &T::_comp>();
}

void cs_UnitTool::describe(Class<cs_UnitTool> c)
{
    using T = cs_UnitTool;
    c.fields<&T::_unitSetting, &T::_label>().field<&T::units>("scene/units");
    c.click("closeBtn", &T::ExitBtnClick);
}

void cs_UnitTool::on_start()
{
    constexpr float apart = 3;
    for (const UnitSetting& setting : _unitSetting)
    {
        const auto look = GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::UNIT, setting.model_name);
        const auto unit = instantiate(look, units);
        const auto model = FindModel(unit);
        if (!model)
            continue;
        // Counts the buildings made so far and not the settings, so a skipped one leaves no gap:
        // if the second of three fails, the third stands at 3 and not at 6.
        unit->setPosition({0, 0, apart * float(_unitList.size())});
        auto& states = model->add<cs_HideArray>();
        // The lists have to be filled before the component's on_start, which hides the parts they
        // name.
        states._idle = setting._idle;
        states._action = setting._action;
        states._comp = setting._comp;
        _unitList.push_back(states);
        unit->setLayers(object().layer);
    }
}

void cs_UnitTool::on_update()
{
    using enum cs_HideArray::_Case;
    // The order is that of the keys '1' to '6', as the loop below counts the key up with the
    // entry. If several are held, the last one wins: 1 and 3 together give "Comp".
    constexpr std::pair<const char*, cs_HideArray::_Case> states[] = {
        {"Idle", idle}, {"Action", action}, {"Comp", comp}, {"Up", up}, {"Down", down}, {"Touch", touch}};
    keys.Follow();
    char key = '1';
    for (const auto& [name, state] : states)
        if (keys.IsHeld(key++))
        {
            _label->text = name;
            for (const auto& unit : _unitList)
                unit->_state = state;
        }
}

// --- One of them

void cs_HideArray::on_start()
{
    const auto animator = object().get<Animator>();
    for (const ClipSlot& slot : animator ? animator->slots() : std::vector<ClipSlot>())
        for (const auto& [word, name] :
             {std::pair("idle01", &playname_idle), {"action", &playname_action}, {"complete", &playname_complete}})
            if (slot.name.find(word) != std::string::npos)
            {
                *name = slot.name;
                // A clip serves one word at most. If two clips contain the same word, the later
                // slot is kept.
                break;
            }
    // Everything is hidden once, because ShowState hides only the parts of the state it leaves.
    for (const auto* parts : {&_idle, &_action, &_comp})
        ShowParts(*parts, false);
    const auto looks = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::CHARACTER, "FarmerCitizen");
    if (const auto place = object().childStartingWith("char"))
        if (const auto farmer = instantiate(looks, place))
            farmer->setLayers(object().layer);
    ShowState();
}

void cs_HideArray::on_update()
{
    if (IsClickOver())
        ShowState();
}

void cs_HideArray::ShowState()
{
    constexpr float briskly = 2.5f;
    constexpr double moment = 0.3;
    // A return still pending from a touch would otherwise cut short the state shown now.
    reset.stop();
    // Relies on the order of _Case: the three lasting states come before up, down and touch.
    if (_state <= _Case::comp)
    {
        // Hiding comes before showing, so a part that both states name ends up visible.
        ShowParts(PartsIn(_stateReset), false);
        ShowParts(PartsIn(_state), true);
        _stateReset = _state;
        return Play(ClipIn(_state), 1);
    }
    Play(_state == _Case::up ? "unit_up" : _state == _Case::down ? "unit_down" : "unit_touch", briskly);
    // A lifted building stays up until another state is shown; after down or touch the lasting
    // state returns in 0.3 seconds.
    if (_state != _Case::up)
        reset = later(moment, [this] { StateReset(); });
}

void cs_HideArray::StateReset()
{
    // _stateReset is only ever idle, action or comp, so ShowState takes its first branch and sets
    // no new timer.
    _state = _stateReset;
    ShowState();
}

void cs_HideArray::ShowParts(const std::vector<std::string>& parts, bool shown)
{
    for (const std::string& name : parts)
        if (const auto part = object().child(name))
            part->setActive(shown);
}

void cs_HideArray::Play(const std::string& clip, float speed)
{
    if (const auto animator = object().get<Animator>())
        animator->play(clip, speed);
}

const std::vector<std::string>& cs_HideArray::PartsIn(_Case state) const
{
    // Whatever is neither idle nor action counts as comp, so callers pass lasting states only.
    // ClipIn works the same way.
    return state == _Case::idle ? _idle : state == _Case::action ? _action : _comp;
}

const std::string& cs_HideArray::ClipIn(_Case state) const
{
    return state == _Case::idle ? playname_idle : state == _Case::action ? playname_action : playname_complete;
}

} // namespace quillhaven
