// Who fights at a stage of the raid: its monsters on one side, the player's heroes and those of other members on the
// other. Where they stand is in the tables "raid_monster" and "raid_hero".
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/layout.h"

namespace quillhaven
{

class RaidScene : public Component
{
public:
    void Show(int stage, const std::vector<int>& othersHeroes); // by kind; the player's are still to come
    void ShowOthers(const std::vector<int>& heroes);            // who are there by now
    void AddHero(int kind);                                     // of the player, on the next place
    void SendHeroesHome();
    void Fight(bool isOn); // or they wait for one another

    static void describe(Class<RaidScene>);

private:
    struct Place
    {
        vec3 position, angles, scale;
        std::string idle, attack;
    };
    struct Actor
    {
        Ref<Object> figure;
        int kind = 0;
        std::string idle, attack;
    };

    Ref<Object> Add(std::vector<Actor>&, const Ref<Object>& group, int kind, const Place&);
    void AddMonsters();
    void Act(const Actor&) const;

    int stageNum = 0;
    bool isFighting = false;
    std::vector<Actor> monsters, heroes, others;
    std::vector<Ref<Object>> effects; // of the monsters, while they fight
    Ref<Object> gMonsterParentTrf, gMyCharParentTrf, gCharParentTrf;
};

// What lies behind it: a picture that covers screens of any shape.
class RaidBackdrop : public Component
{
public:
    void Show(int stage);

    void on_create() override;

private:
    void Fit();
};

} // namespace quillhaven
