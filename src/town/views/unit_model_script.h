// The model of one thing that stands in the town: its clips, its parts that are switched by what it does, and who works
// there.
//
// Parts are known by how their names begin: "unit_sub_01" is a part with its number, "axis" a group of parts, "Act" and
// "Comp" hold what shows while it works and once it is done, "char" and "shop" are where somebody stands.
#pragma once

#include "core/game.h"
#include "engine/animation/animator.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class zoo_model_script;
struct s_UserBuffLabWork;

// One that poses switch, or a group of them.
struct ModelPart
{
    Ref<Object> object;
    int place = 0; // among all its brothers
    int number = 0;
    std::vector<ModelPart> group;
};

class unit_model_script : public Component
{
public:
    FieldUnitPtr selFieldUnit;            // which it shows, once it has been told
    int idle_count = 1;                   // how many ways it has to be idle
    std::vector<Ref<Object>> modelEffect; // mirrored when it is turned

    // --- What it does

    enum State
    {
        Idle,
        Working,
        Complete,
    };
    static State StateOf(const FieldUnit&); // by its production

    void PlayIdle() { Play(Idle); }
    void PlayAction() { Play(Working); }
    void PlayComplete() { Play(Complete); }
    void PlayReady() { PlayClip("ready"); }
    void PlayWalk() { PlayClip("walk"); }
    void PlayRotateY() { PlayClip("results"); }
    void PlayTouch();
    void PlayUp() { PlayClip("unit_up", briskly); }     // lifted
    void PlayDown() { PlayClip("unit_down", briskly); } // set down
    bool IsDownAniState() const { return animator && animator->current() == "unit_down" && animator->playing(); }

    // The same for a model that shows other parts for each state, by its kind, see FieldUnitData_DB::chg_ani_type.
    void PlayIdle_SetActive(int ani_type, const FieldUnitPtr& unit = {}) { Play(Idle, ani_type, unit); }
    void PlayAction_SetActive(int ani_type, const FieldUnitPtr& unit = {}) { Play(Working, ani_type, unit); }
    void PlayComplete_SetActive(int ani_type) { Play(Complete, ani_type); }
    void Play(State, int ani_type = 0, const FieldUnitPtr& = {});

    // What it does next, once the present clip has ended.
    enum Next
    {
        Nothing,
        Resume, // what its production calls for
        ShipOut,
        Board,
        AfterReady,
    };
    void Call_CheckAniState(const FieldUnitPtr&, int next);

    // --- Parts

    void SubModelSetActivePair(bool first, bool second); // the ends of a wall or a gate
    void RoadSubSetActiveByOrder(bool shown, int order); // the piece of road that joins its neighbours
    void SetModelRotate(int angle);                      // what turns back in its groups
    void SetBuildingOnGround(int ground);
    void UpdateTower(int level);
    Ref<Object> GetCharPostion() const { return Anchor("char"); }
    Ref<Object> GetShopPostion() const { return Anchor("shop"); }

    // --- Effects

    void PlayInnEffect(bool shown); // what shows while it works
    void PlayCompleteEffect(bool shown);
    void UnitEffectRotate(float scale, int rotate);
    void PlayProductCompleteEffect(bool shown); // what it made waits; in the own town only
    void CreateEffect(int effect_num);          // once: 1 dust, 2 light, 3 restored, 4 a new look

    // Over its roof, one at a time, and in the own town only.
    void PlayZzzEffect(float height, FIELD_UNIT_TYPE);
    void StopZzzEffect() { StopRoofEffect("Eff_Zzz"); }
    void PlayTwinkleEffect(float height) { PlayRoofEffect("Eff_twinkle_001", height); }
    void StopTwinkleEffect() { StopRoofEffect("Eff_twinkle_001"); }

    // --- Who works or lives there

    bool CreateUnitNpc(int state); // false: nobody works in such a building
    void DeleteUnitNpc();
    void PlayRouletteAction();
    void CreateNpc();
    void DeleteNpc(); // its hero is free again
    void CreateUnitNpcV3(int state, const FieldUnitPtr&);
    void SetAniUnitNpcV3(int state);
    void ChangeUnitNpcV3(); // another hero works here
    void CreateExchangeNpc(const FieldUnitPtr&);
    void PlayNpcLabDial(const s_UserBuffLabWork&, bool update);
    void CreateUnitAnimal(const FieldUnitPtr&, int model_num, bool update);
    void AnimalEffectRotate(float scale, int rotate);
    void AnimalAction(int action_num);

    void on_create() override;

    static void describe(Class<unit_model_script>);

private:
    static constexpr float briskly = 2.5f;

    void PlayClip(const std::string& name, float speed = 1);
    std::string ClipOf(State);
    void Pose(State, int ani_type);
    Sequence GoOn(int next);
    void ResumeWork();
    void ResumeLab();
    Ref<Object> Anchor(std::string_view name) const;
    void TakeUpWork(int step);
    Ref<zoo_model_script> Animal() const; // none elsewhere than in the zoo
    void PlayRoofEffect(const std::string& name, float height);
    void StopRoofEffect(std::string_view name);

    Ref<Animator> animator;
    std::vector<ModelPart> parts;
    std::vector<Ref<Object>> workEffects, completeEffects;
    Ref<Object> roofEffect, cur_ProductCompleteEffect;
    int cur_idle_index = 0;
    Running cur_CoAniCheck;
};

} // namespace quillhaven
