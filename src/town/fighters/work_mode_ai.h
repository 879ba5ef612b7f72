// What characters do who work and fight in the town. Each kind has its own day; being hit interrupts it, and then it
// begins anew.
#pragma once

#include "town/fighters/field_npc.h"
#include "town/people/find_path.h"

namespace quillhaven
{

class WorkModeAI : public Component
{
public:
    void SetUnitWork(RC_WORK_MODE); // from outside: a blow, or an order

    void on_shown() override;

protected:
    struct Strength
    {
        float range = 0, sight = 0; // in cells
        float speed = 0;            // cells a second
    };
    explicit WorkModeAI(Strength strength) : strength(strength) {}

    virtual Sequence Work() = 0; // once; a moment later it begins again
    virtual Sequence Die() = 0;
    virtual bool IsWorking() const { return fieldNpc->workstate == DO_WORK; }

    Sequence GoTo(Cell);
    Sequence Approach(vec3 target);
    void LookAt(vec3 place);
    void Show(RC_WORK_MODE, const std::string& flag = {}); // the animator's flag for it; none: it stands
    Cell OwnCell() const;
    void Hit(const Ref<Object>& target, int damage) const;

    FieldNpcPtr fieldNpc;

private:
    Sequence Live();
    Sequence Suffer();
    Sequence Obey();

    const Strength strength;
    CFindPath findpath;
    Running today;
};

// Heroes live in a building. They go out to work, and come home when it is done or when they are beaten.
class HeroAI : public WorkModeAI
{
protected:
    using WorkModeAI::WorkModeAI;

    Sequence Act(vec3 place, std::string flag, double time);
    Sequence GoHome();
    Sequence Die() override;
};

class Chef_AI : public HeroAI
{
public:
    Chef_AI() : HeroAI({.range = 1.5f, .sight = 6, .speed = 1.5f}) {}

private:
    Sequence Work() override; // in the storehouse
};

class Farmer_AI : public HeroAI
{
public:
    Farmer_AI() : HeroAI({.range = 1.6f, .sight = 6, .speed = 1.8f}) {}

private:
    Sequence Work() override; // harvests at an event
};

class Warrior_AI : public HeroAI
{
public:
    Warrior_AI() : HeroAI({.range = 1.5f, .sight = 6, .speed = 1.8f}) {}

private:
    Sequence Work() override; // fights an event's monsters, one after the other
};

// Roams around its den. Leaves heroes alone until one hits it.
class Monster1_AI : public WorkModeAI
{
public:
    Monster1_AI() : WorkModeAI({.range = 1.5f, .sight = 4, .speed = 0.5f}) {}

private:
    Sequence Work() override;
    Sequence Die() override;
    bool IsWorking() const override { return true; }
    Sequence Fight();
    Cell SomewhereNear() const;
};

// Wander about.
class Dummy_AI : public WorkModeAI
{
public:
    Dummy_AI() : WorkModeAI({.speed = 2}) {}

protected:
    Sequence Work() override;
    Sequence Die() override;
    bool IsWorking() const override { return fieldNpc->workstate == DO_FREE; }
};

class Robot_AI : public Dummy_AI // once somebody sets it free
{
};

} // namespace quillhaven
