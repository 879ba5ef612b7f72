#include "guild/raid/raid_scene.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/resolution_manager.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "guild/guild_tables.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"

namespace quillhaven
{

const LayoutClasses raidSceneClasses{classOf<RaidBackdrop>, classOf<RaidScene>};

void RaidScene::describe(Class<RaidScene> c)
{
    using T = RaidScene;
    c.fields<&T::gMonsterParentTrf, &T::gMyCharParentTrf, &T::gCharParentTrf>();
}

void RaidScene::Show(int stage, const std::vector<int>& othersHeroes)
{
    for (const auto& group : {gMonsterParentTrf, gMyCharParentTrf, gCharParentTrf})
        group->destroyChildren();
    monsters = heroes = others = {};
    effects.clear();
    stageNum = stage;
    isFighting = false;
    AddMonsters();
    ShowOthers(othersHeroes);
}

void RaidScene::ShowOthers(const std::vector<int>& othersHeroes)
{
    for (const Actor& former : std::exchange(others, {}))
        if (former.figure)
            former.figure->destroy();
    const sGuildRaidCharacterData& row = gGuildRaidCharacterDataList.find(stageNum);
    for (size_t i = 0; i < std::min(othersHeroes.size(), row.charPosList.size()); ++i)
        Add(others, gCharParentTrf, othersHeroes[i],
            {row.charPosList[i], row.charRotList[i], row.charScaleList[i], row.charIdleAniList[i],
             row.charAttackAniList[i]});
}

void RaidScene::AddMonsters()
{
    const sGuildRaidMonsterData& row = gGuildRaidMonsterDataList.find(stageNum);
    for (size_t i = 0; i < row.monsterIdxList.size(); ++i)
    {
        const auto monster = Add(monsters, gMonsterParentTrf, row.monsterIdxList[i],
                                 {row.monsterPosList[i], row.monsterRotList[i], row.monsterScaleList[i],
                                  row.idleAniList[i], row.attackAniList[i]});
        if (!monster || row.particleList[i].empty())
            continue;
        const auto effect = instantiate(
            GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, row.particleList[i]), monster);
        if (!effect)
            continue;
        effect->setPosition(row.particlePosList[i]);
        effect->setAngles(row.particleRotList[i]);
        effect->setScale(row.particleScaleList[i]);
        effect->setLayers(object().layer);
        effect->setActive(false);
        effects.push_back(effect);
    }
}

void RaidScene::AddHero(int kind)
{
    constexpr double running = 0.4;
    constexpr vec3 behind{-1.2f, 0, 0};
    const sGuildRaidCharacterData& row = gGuildRaidCharacterDataList.find(stageNum);
    const size_t i = heroes.size();
    if (i >= row.myCharPosList.size())
        return;
    const auto hero = Add(heroes, gMyCharParentTrf, kind,
                          {row.myCharPosList[i], row.myCharRotList[i], row.myCharScaleList[i], row.myCharIdleAniList[i],
                           row.myCharAttackAniList[i]});
    if (!hero)
        return;
    hero->setPosition(row.myCharPosList[i] + behind);
    PositionTween::begin(*hero, running, row.myCharPosList[i]);
}

void RaidScene::SendHeroesHome()
{
    for (const Actor& hero : std::exchange(heroes, {}))
        if (hero.figure)
            hero.figure->destroy();
}

// Whoever stands lower on the screen is nearer, and covers the others.
Ref<Object> RaidScene::Add(std::vector<Actor>& actors, const Ref<Object>& group, int kind, const Place& place)
{
    constexpr float stepsApart = 100;
    const auto figure = instantiate(GetCharacterPrefabByCharIndex(kind), group);
    actors.push_back({figure, kind, place.idle, place.attack});
    if (!figure)
        return {};
    figure->setLayers(object().layer);
    figure->setPosition(place.position);
    figure->setAngles(place.angles);
    figure->setScale(place.scale);
    figure->add<Sprite>().depth = int(-stepsApart * place.position.y);
    if (const auto hands = figure->get<CharacterScript>())
        hands->EnableWeapon(true);
    Act(actors.back());
    return figure;
}

void RaidScene::Fight(bool isOn)
{
    isFighting = isOn;
    for (const auto* actors : {&monsters, &heroes, &others})
        for (const Actor& actor : *actors)
            Act(actor);
    for (const auto& effect : effects)
        effect->setActive(isOn);
}

void RaidScene::Act(const Actor& actor) const
{
    if (actor.figure)
        ControllerOf(*actor.figure)
            .CharAniStartByCharIndex(actor.kind, GetCharAllDataByCharIndex(actor.kind).weaponType,
                                     isFighting ? actor.attack : actor.idle, true, 1);
}

void RaidBackdrop::on_create()
{
    ResolutionManager::Instance()->Follow(*this, [this] { Fit(); });
}

void RaidBackdrop::Fit()
{
    constexpr vec2 drawn{1920, 1080};
    const vec2 needed = ResolutionManager::Instance()->UINeedSizeVec();
    const float scale = std::max({1.f, needed.x / drawn.x, needed.y / drawn.y});
    const auto picture = object().get<TextureView>();
    picture->width = int(drawn.x * scale);
    picture->height = int(drawn.y * scale);
}

void RaidBackdrop::Show(int stage)
{
    object().get<TextureView>()->texture = GameResManager::Instance()->LoadTextureRes_Num(
        e_ResourceType::UI_BG, gGuildRaidStageDataList.find(stage).backTexName);
}

} // namespace quillhaven
