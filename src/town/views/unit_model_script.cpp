/*
 * Gives one model in the town its look: which parts and effects show, which clip runs and what
 * floats above it. on_create sorts the model's children by name into the lists that other methods
 * switch. Play is the centre: it poses the parts, sets the worker, switches the work effects and
 * starts the clip. Call_CheckAniState can wait for the present clip to end, after which ResumeWork
 * chooses the next state from the unit's production. The methods share selFieldUnit, which must be
 * set before ResumeWork or ResumeLab runs.
 */
#include "town/views/unit_model_script.h"

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/random.h"
#include "heroes/work/buff_lab.h"
#include "town/effects.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

namespace
{

// An axis is searched by the same function, so groups can nest, and one without parts is left out.
// place counts the skipped children too: after a single child of another name, "unit_sub_02" gets
// place 1 and number 2.
std::vector<ModelPart> PartsOf(const Object& model)
{
    constexpr size_t numberAt = std::string_view("unit_sub_").size();
    std::vector<ModelPart> parts;
    int place = 0;
    for (const auto& child : model.ownedChildren())
    {
        // "unit_sub_" has nine characters, so atoi starts at index 9 and "unit_sub_12" gives 12.
        // The size check keeps a bare "unit_sub" from being read there; its number is 0.
        if (child->name.starts_with("unit_sub"))
            parts.push_back({*child, place, child->name.size() > numberAt ? std::atoi(&child->name[numberAt]) : 0});
        else if (child->name.starts_with("axis"))
            if (auto group = PartsOf(*child); !group.empty())
                parts.push_back({*child, place, 0, std::move(group)});
        ++place;
    }
    return parts;
}

std::vector<Ref<Object>> ChildrenStartingWith(std::string_view start, const Object& model)
{
    auto found = model.children();
    std::erase_if(found, [start](const auto& child) { return !child->name.starts_with(start); });
    return found;
}

void SetActive(const std::vector<Ref<Object>>& objects, bool shown)
{
    for (const auto& object : objects)
        object->setActive(shown);
}

Ref<Object> MakeEffect(const std::string& name, const Ref<Object>& parent)
{
    return instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, name), parent);
}

} // namespace

void unit_model_script::on_create()
{
    animator = object().get<Animator>();
    // The lists hold the children present at this moment. One attached later, such as an effect
    // from MakeEffect, does not join them by itself.
    parts = PartsOf(object());
    workEffects = ChildrenStartingWith("Act", object());
    completeEffects = ChildrenStartingWith("Comp", object());
}

// What it does

unit_model_script::State unit_model_script::StateOf(const FieldUnit& unit)
{
    State state = Idle;
    for (const s_Material& slot : unit.pMtrlData)
        if (slot.material_index > 0)
        {
            // One finished slot outweighs the others: with one empty, one running and one done the
            // answer is Complete. That is why a running slot only sets the state and the loop goes
            // on.
            if (slot.MtrlTimeSpan() <= Duration())
                return Complete;
            state = Working;
        }
    return state;
}

void unit_model_script::Play(State state, int ani_type, const FieldUnitPtr& unit)
{
    // The first unit stays, and a later call with another one does not change it.
    // Call_CheckAniState, by contrast, replaces it.
    if (!selFieldUnit)
        selFieldUnit = unit;
    Pose(state, ani_type);
    SetAniUnitNpcV3(state);
    PlayInnEffect(state == Working);
    PlayClip(ClipOf(state));
}

std::string unit_model_script::ClipOf(State state)
{
    const auto isComplete = [](const ClipSlot& slot) { return slot.name == "complete" && slot.clip; };
    if (state == Working)
        return "action";
    // A model with no clip in a "complete" slot stands in its first idle instead.
    if (state == Complete)
        return animator && std::ranges::any_of(animator->slots(), isComplete) ? "complete" : "idle01";
    if (idle_count > 1) // never the same way twice
        cur_idle_index = (cur_idle_index + randomInt(1, idle_count)) % idle_count;
    return "idle0" + std::to_string(cur_idle_index + 1);
}

void unit_model_script::PlayTouch()
{
    if (animator)
        animator->forget(); // every touch is answered, also one that comes soon after another
    PlayClip("unit_touch", briskly);
}

void unit_model_script::PlayClip(const std::string& name, float speed)
{
    if (animator)
        animator->play(name, speed);
}

void unit_model_script::Call_CheckAniState(const FieldUnitPtr& unit, int next)
{
    // The former wait ends before the unit changes, or it would go on with the new one. It ends
    // even when nothing is to follow.
    cur_CoAniCheck.stop();
    selFieldUnit = unit;
    if (!unit || !unit->cur_Prefab || next == Nothing)
        return;
    // Board takes effect at once, without waiting for the clip.
    if (next == Board)
        unit->pro_state = MOVE_STATE_CREATE_BOARD;
    else
        cur_CoAniCheck = start(GoOn(next));
}

Sequence unit_model_script::GoOn(int next)
{
    const auto hasEnded = [this] { return !animator || !animator->playing(); };
    // Without an animator the condition holds from the start, so the next step is not held up.
    co_await until(hasEnded);
    if (next == Resume)
        ResumeWork();
    else if (next == AfterReady)
        PlayIdle();
    else if (next == ShipOut)
    {
        PlayWalk();
        selFieldUnit->pro_state = MOVE_STATE_START;
        PartOf<FieldUnitObject>(selFieldUnit)->DeleteBalloonVisible();
    }
}

void unit_model_script::ResumeWork()
{
    const FieldUnit& unit = *selFieldUnit;
    const int ani_type = unit._unit_DB().chg_ani_type;
    const State state = StateOf(unit);
    switch (unit.unit_type)
    {
    case FIELD_FACTORY_V0: // a field has one slot; its crop shows once it has grown a little, and stands still
        // Slot 0 is read only in the Working state, which StateOf gives only if there is a slot. A
        // crop that is merely sown is posed as Idle.
        Pose(state == Working && unit.pMtrlData[0].MID_GrowState() == s_Material::Sown ? Idle : state, ani_type);
        return PlayIdle();
    case FIELD_FACTORY_V1:
    case FIELD_FACTORY_V2:
    case FIELD_FACTORY_V3:
    case FIELD_FACTORY_V10:
    case FIELD_ADV_CRAFT:
        return Play(state, ani_type);
    case FIELD_ACHIEVE:
    case FIELD_BUY_STORE:
        return PlayAction();
    case FIELD_LAB:
        return ResumeLab();
    case FIELD_ROULETTE:
        return PlayRouletteAction();
    default:
        return PlayIdle();
    }
}

void unit_model_script::ResumeLab()
{
    constexpr int emptyPlace = 2; // the part that shows while no hero works there
    const int work = GetUserBuffLabWorkListByUnitGuid(selFieldUnit->guid).work_state;
    Play(work == LAB_WORKING ? Working : Idle);
    // Has to follow Play, which has just switched these effects off for a finished lab.
    PlayInnEffect(work == LAB_WORKING || work == LAB_FINISHED);
    PlayCompleteEffect(false);
    // Looks through the top level only, not into groups. It comes after Play, because the pose
    // switches parts too.
    if (const auto place = std::ranges::find(parts, emptyPlace, &ModelPart::number); place != parts.end())
        place->object->setActive(work != LAB_WORKING);
    if (work == LAB_RESTS)
        CreateNpc();
}

Ref<Object> unit_model_script::Anchor(std::string_view name) const
{
    // Falls back to the model itself, so a missing anchor still leaves callers something to attach
    // to.
    const auto anchor = object().childStartingWith(name);
    return anchor ? anchor : object();
}

// Effects

void unit_model_script::PlayInnEffect(bool shown)
{
    SetActive(workEffects, shown);
}

void unit_model_script::PlayCompleteEffect(bool shown)
{
    SetActive(completeEffects, shown);
}

void unit_model_script::PlayProductCompleteEffect(bool shown)
{
    // A repeated call keeps the effect that is there. Hiding is not bound to the own town.
    if (shown && !cur_ProductCompleteEffect && !IsFriendTown())
    {
        constexpr int small = 2; // cells
        const FieldUnitData_DB& kind = selFieldUnit->_unit_DB();
        // A turned building lies along its other side: one with x 2 and z 3 takes the small effect
        // at rotate_y 0 and the large one otherwise.
        const int width = selFieldUnit->rotate_y == 0 ? kind.build_size_x : kind.build_size_z;
        cur_ProductCompleteEffect = MakeEffect(width <= small ? "Eff_Comp2X2" : "Eff_Comp3X3", object());
    }
    else if (!shown && cur_ProductCompleteEffect)
        cur_ProductCompleteEffect->destroy();
}

void unit_model_script::UnitEffectRotate(float scale, int rotate)
{
    for (const auto& effect : modelEffect)
    {
        const vec3 size = effect->scale() * scale;
        // A negative x mirrors the effect for a turned building.
        effect->setScale({rotate == 0 ? scale : -scale, size.y, size.z});
    }
}

void unit_model_script::CreateEffect(int effect_num)
{
    constexpr std::array names{"Eff_DownDust", "Eff_CompLight", "Eff_Restore", "Eff_SetOn"};
    // Numbers start at 1, so 3 picks names[2], "Eff_Restore". Anything outside 1 to 4 is ignored.
    if (effect_num >= 1 && effect_num <= int(names.size()))
        PlayEffect(names[size_t(effect_num) - 1], object().worldPosition());
}

void unit_model_script::PlayZzzEffect(float height, FIELD_UNIT_TYPE type)
{
    if (type != FIELD_FACTORY_V0)
        PlayRoofEffect("Eff_Zzz", height);
}

void unit_model_script::PlayRoofEffect(const std::string& name, float height)
{
    // Asking for the effect that already floats there leaves it running; one of another name
    // replaces it.
    if (IsFriendTown() || (roofEffect && roofEffect->name == name))
        return;
    if (roofEffect)
        roofEffect->destroy();
    roofEffect = MakeEffect(name, object());
    if (roofEffect)
        roofEffect->setPosition({0, height, 0});
}

void unit_model_script::StopRoofEffect(std::string_view name)
{
    // The name is compared so that stopping one effect does not take away another that has
    // replaced it.
    if (roofEffect && roofEffect->name == name)
        roofEffect->destroy();
}

const LayoutClasses unitModelScriptClass{classOf<unit_model_script>};

void unit_model_script::describe(Class<unit_model_script> c)
{
    c.fields<&unit_model_script::idle_count, &unit_model_script::modelEffect>();
}

} // namespace quillhaven
