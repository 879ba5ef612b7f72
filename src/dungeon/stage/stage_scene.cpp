/*
 * Fills a stage with models and makes them stand, fight or walk as the stage's type tells. Show
 * and Preview make the models, still hidden; Pose and WalkIn then show, place and animate those
 * whom the type enables for a play. An actor's `entry` is its index in the type's list for its
 * kind, and the number of the play is the index into the lists within that entry. The scene
 * remembers its type, party and reward hero, so Show makes anew only what has changed. Pose has
 * nobody to move until one of the two has run.
 */
#include "dungeon/stage/stage_scene.h"

#include <array>
#include <optional>
#include <sstream>

#include "core/game_res_manager.h"
#include "dungeon/dungeon_tables.h"
#include "engine/layers.h"
#include "engine/random.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "town/scenes/small_models.h"

namespace quillhaven
{

namespace
{

// Where they come from. Whoever has no place of their own comes from the last one.
constexpr std::array heroStarts{vec3(-1.9f, 0, 1.36f), vec3(-2.44f, 0, 0.49f), vec3(-2.79f, 0, -0.84f),
                                vec3(-2.48f, 0, -1.8f)};
constexpr std::array monsterStarts{vec3(2.5f, 0, -0.75f), vec3(2.15f, 0, -1.88f)};
constexpr double wayIn = 1; // seconds

// Ready is number 0. A play before Ready wraps round to a huge number, so Pose tests the play
// before it uses the result as an index.
size_t NumberOf(e_StagePlay play) // in the lists of a stage's type
{
    return size_t(play) - size_t(e_StagePlay::Ready);
}

bool IsShown(const s_ObjPositionData& pose, size_t play)
{
    return pose.objEnable[play] == "1";
}

vec3 PlaceOf(const s_ObjPositionData& pose, size_t play)
{
    return {pose.posXList[play], pose.posYList[play], pose.posZList[play]};
}

// Only the second line counts: experience followed by a hero gives that hero's reward_value. A
// list of one line, or with something else in second place, gives 0.
int RewardHeroOf(const s_UserDungeonStageData& stage)
{
    constexpr size_t line = 1; // experience comes first
    const auto& rewards = stage.rewardItemList;
    return rewards.size() > line && IsHero(rewards[line].reward_kind) ? rewards[line].reward_value : 0;
}

// From "0,1,Axe" number 2 gives "Axe" and number 3 gives nothing. An empty part between two commas
// is returned as an empty string, which is not the same as nothing.
std::optional<std::string> PartOf(const std::string& commaList, size_t number)
{
    std::istringstream parts(commaList);
    std::string part;
    for (size_t i = 0; i <= number; ++i)
        if (!std::getline(parts, part, ','))
            return {};
    return part;
}

void ShowWeapons(const Object& character, bool shown)
{
    if (const auto hands = character.get<CharacterScript>())
        hands->EnableWeapon(shown);
}

float AnySpeed() // nobody keeps step
{
    return randomFloat(0.8f, 1.2f);
}

} // namespace

const LayoutClasses stageSceneClass{classOf<StageScene>};

void StageScene::describe(Class<StageScene> c)
{
    using T = StageScene;
    c.fields<&T::heroGroup, &T::monsterGroup, &T::subModelGroup, &T::subCharGroup, &T::subEffGroup>();
}

// Who is there

void StageScene::Show(const s_DungeonStageTypeData& shown, const s_UserDungeonStageData& stage)
{
    // This must come before the party's test: MakeScene clears the party as well, and the test
    // below then brings the heroes back.
    if (const int hero = RewardHeroOf(stage); type.stageTypeIndex != shown.stageTypeIndex || rewardHero != hero)
        MakeScene(shown, hero);
    // The order counts, too: a hero's place in the party decides the entry and with it where the
    // hero stands.
    if (party != stage.heroIndexList)
        MakeHero(stage.heroIndexList);
}

void StageScene::Preview(const s_DungeonStageTypeData& shown)
{
    // The party stays empty here, so a later Show with heroes in its record replaces those of the
    // preview.
    MakeScene(shown, 0);
    const Poses& poses = type.stageCharPositionDataList;
    for (size_t i = 0; i < poses.size(); ++i)
        if (const int kind = poses[i].objIndex)
            Add(heroes, GetCharacterPrefabByCharIndex(kind), heroGroup, kind, i);
}

void StageScene::MakeScene(const s_DungeonStageTypeData& shown, int hero)
{
    Clear();
    // Both are set after Clear, which resets them, and before MakeCharObj, which reads rewardHero.
    type = shown;
    rewardHero = hero;
    MakeMonster(type.stageMonsterPositionDataList);
    MakeSubObj(type.stageSubPrefabList);
    MakeCharObj(type.stageSubCharPrefabList);
}

void StageScene::Clear()
{
    for (const auto& group : {heroGroup, monsterGroup, subModelGroup, subCharGroup, subEffGroup})
        group->destroyChildren();
    // These refer to the models just destroyed, so they have to go together with them.
    heroes = monsters = things = people = {};
    party.clear();
    type.Init();
    rewardHero = 0;
}

void StageScene::MakeHero(const std::vector<int>& sent)
{
    heroGroup->destroyChildren();
    heroes.clear();
    party = sent;
    // heroes.size() is the entry of the hero about to be added. If a model cannot be made, Add
    // leaves the list as it is and the next hero moves up into that entry.
    for (const int hero : party)
        Add(heroes, GetCharacterPrefabByUserCharIndex(hero), heroGroup, GetUserHeroDataByUserIndex(hero).heroIndex,
            heroes.size());
}

void StageScene::MakeMonster(const Poses& poses)
{
    // An objIndex of 0 is a gap, but the numbering goes on: kinds 7, 0, 9 give actors with entries
    // 0 and 2, so each still finds its own line when posed.
    for (size_t i = 0; i < poses.size(); ++i)
        if (const int kind = poses[i].objIndex)
            Add(monsters, GetCharacterPrefabByCharIndex(kind), monsterGroup, kind, i);
}

void StageScene::MakeSubObj(const Poses& poses)
{
    const auto load = [](const std::string& name) {
        return GameResManager::Instance()->LoadFieldObjectRes_Sub(e_ResourceType::DG_STAGE, "Common", name);
    };
    // An empty name or "0" is a gap here. The kind 0 marks the actor as a thing.
    for (size_t i = 0; i < poses.size(); ++i)
        if (const std::string& name = poses[i].objModelName; !name.empty() && name != "0")
            Add(things, load(name), subModelGroup, 0, i);
}

void StageScene::MakeCharObj(const Poses& poses)
{
    constexpr int forRewardHero = 9999;
    // An entry of 9999 stands for the hero to be won. If there is none, rewardHero is 0 and the
    // place stays empty.
    for (size_t i = 0; i < poses.size(); ++i)
        if (const int kind = poses[i].objIndex == forRewardHero ? rewardHero : poses[i].objIndex)
            Add(people, GetCharacterPrefabByCharIndex(kind), subCharGroup, kind, i);
}

void StageScene::Add(Actors& actors, const LayoutPtr& model, const Ref<Object>& group, int kind, size_t entry)
{
    const auto made = instantiate(model, group);
    if (!made)
        return;
    // The model takes the scene's own layer, and it stays hidden until Place shows it.
    made->setLayers(object().layer);
    made->setActive(false);
    actors.push_back({made, kind, entry});
}

// What they do

void StageScene::Pose(e_StagePlay shown)
{
    const size_t play = NumberOf(shown);
    // The number of stage effects is taken as the number of plays. The other lists of the type are
    // indexed without a test of their own, so they must be at least as long.
    if (shown < e_StagePlay::Ready || play >= type.stageEffect.size())
        return;
    // Place runs for every actor at each pose, so whoever was there in the last play and is
    // missing in this one gets hidden. The animation is set only for those who are shown.
    for (const Actor& hero : heroes)
        if (Place(hero, type.stageCharPositionDataList, play))
            PoseHero(hero, play);
    for (const Actor& monster : monsters)
        if (Place(monster, type.stageMonsterPositionDataList, play))
            PoseMonster(monster, type.stageMonsterPositionDataList[monster.entry], play);
    for (const Actor& thing : things)
        if (Place(thing, type.stageSubPrefabList, play))
            PoseThing(thing, type.stageSubPrefabList[thing.entry], play);
    for (const Actor& person : people)
        if (Place(person, type.stageSubCharPrefabList, play))
            PosePerson(person, type.stageSubCharPrefabList[person.entry], play);
    PlayStageEffect(type.stageEffect[play]);
}

bool StageScene::Place(const Actor& actor, const Poses& poses, size_t play) const
{
    // A party may be larger than the type's list; heroes beyond its end stay hidden.
    const bool isShown = actor.entry < poses.size() && IsShown(poses[actor.entry], play);
    actor.model->setActive(isShown);
    if (isShown)
        Stand(*actor.model, PlaceOf(poses[actor.entry], play), poses[actor.entry].angleList[play]);
    return isShown;
}

// On a board, who is nearer covers the others. In the town, its own order does that.
void StageScene::Stand(Object& model, vec3 place, int angle) const
{
    // A smaller z gives a higher depth: z = 0.5 gives -1050, z = -1.5 gives -850.
    constexpr float middle = -1000, stepsApart = 100; // below all else that the screen shows there
    model.setPosition(place);
    model.setAngles({0, angle, 0});
    if (object().layer != uiLayer)
        return;
    // Every pose comes through here, so a sprite that is already there is used again and only a
    // missing one is added.
    const auto widget = model.get<Sprite>();
    (widget ? *widget : model.add<Sprite>()).depth = int(middle - stepsApart * place.z);
}

void StageScene::PoseHero(const Actor& hero, size_t play) const
{
    // One part for each hero: "0" means empty hands, "1" the hero's own weapon, anything else the
    // weapon to put into the right hand. A hero without a part is placed but keeps weapon and
    // animation as they were.
    const auto right = PartOf(type.heroRightWeaponPrefab[play], hero.entry);
    if (!right)
        return;
    const bool isEmpty = *right == "0", isOwn = *right == "1";
    // The animation has to fit what is in the hands: with their own weapon heroes move by its
    // type, otherwise by the type that the stage names. "None" stands in only for empty hands
    // without such a name.
    std::string aniType = isOwn ? GetCharAllDataByCharIndex(hero.kind).weaponType : type.heroAniType;
    if (isEmpty && aniType.empty())
        aniType = "None";
    if (isEmpty || isOwn)
        ShowWeapons(*hero.model, isOwn);
    else if (const auto hands = hero.model->get<CharacterScript>())
        hands->ChangeWeapon(PartOf(type.heroLeftWeaponPrefab[play], hero.entry).value_or(""), *right);
    // Place has already made sure that this entry exists.
    const s_ObjPositionData& pose = type.stageCharPositionDataList[hero.entry];
    Aim(hero, pose, play, monsterGroup);
    ControllerOf(*hero.model).CharAniStartByCharIndex(hero.kind, aniType, pose.aniPlayName[play], true, AnySpeed());
}

void StageScene::PoseMonster(const Actor& monster, const s_ObjPositionData& pose, size_t play) const
{
    ShowWeapons(*monster.model, true);
    Aim(monster, pose, play, heroGroup);
    ControllerOf(*monster.model)
        .CharAniStartByCharIndex(monster.kind, GetCharAllDataByCharIndex(monster.kind).weaponType,
                                 pose.aniPlayName[play], true, AnySpeed());
}

void StageScene::PoseThing(const Actor& thing, const s_ObjPositionData& pose, size_t play) const
{
    const std::string& action = pose.aniPlayName[play];
    const auto player = thing.model->get<eventDG_model_script>();
    // The clip's name starts with the model's: "Door" with "Action01" plays "Door_Action01". Any
    // other action stops a player that is there, and no player is added for it.
    if (action.find("Action") != std::string::npos)
        (player ? *player : thing.model->add<eventDG_model_script>()).PlayAnimation(pose.objModelName + "_" + action);
    else if (player)
        player->StopAnimation();
}

// "Type001_Attack01", or "Hello" with empty hands
void StageScene::PosePerson(const Actor& person, const s_ObjPositionData& pose, size_t play) const
{
    const std::string& action = pose.aniPlayName[play];
    // "Type001_Attack01" splits into "Type001" and "Attack01". Without an underscore `line` is
    // npos, and npos + 1 wraps to 0, so the substr below yields the whole "Hello".
    const size_t line = action.find('_');
    const std::string aniType = line == std::string::npos ? "None" : action.substr(0, line);
    ShowWeapons(*person.model, aniType != "None");
    Aim(person, pose, play, {});
    ControllerOf(*person.model).CharAniStartByCharIndex(person.kind, aniType, action.substr(line + 1), true, 1);
}

// Heroes aim at the group of the monsters and monsters at that of the heroes; other people have no
// targets. A model without a CharacterScript is passed over.
void StageScene::Aim(const Actor& actor, const s_ObjPositionData& pose, size_t play, const Ref<Object>& targets) const
{
    if (const auto hands = actor.model->get<CharacterScript>())
        hands->EffSetting(pose.startEff[play], pose.endEff[play], targets,
                          object().layer == uiLayer ? "UI" : "Default");
}

void StageScene::PlayStageEffect(const std::string& name)
{
    // The old effect goes first, so an empty name leaves the stage without one.
    subEffGroup->destroyChildren();
    if (name.empty())
        return;
    if (const auto effect =
            instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, name), subEffGroup))
        effect->setLayers(object().layer);
}

void StageScene::HideMonsters()
{
    // Only switched off, not destroyed: Place can switch them on again at the next pose.
    for (const Actor& monster : monsters)
        monster.model->setActive(false);
}

// How they come

// They come from both sides. Heroes draw their weapons only when they are there.
double StageScene::WalkIn()
{
    // Both calls get a line of their own: joined directly by ||, the monsters would not set out
    // once a hero did.
    const bool doHeroes = WalkIn(heroes, type.stageCharPositionDataList, heroStarts, false);
    const bool doMonsters = WalkIn(monsters, type.stageMonsterPositionDataList, monsterStarts, true);
    return doHeroes || doMonsters ? wayIn : 0;
}

bool StageScene::WalkIn(const Actors& actors, const Poses& poses, std::span<const vec3> from, bool areMonsters) const
{
    // They walk to where they stand in Playing. No length is tested here, so the type's lists must
    // reach that far.
    const size_t play = NumberOf(e_StagePlay::Playing);
    bool doesAnybody = false;
    for (const Actor& actor : actors)
    {
        if (!Place(actor, poses, play))
            continue;
        // Place has just put the actor where the walk ends, so the goal must be read before the
        // next line moves the actor to the start.
        const vec3 goal = actor.model->position();
        // Entry 5 with four starts takes index 3, the last one. `from` must not be empty.
        actor.model->setPosition(from[std::min(actor.entry, from.size() - 1)]);
        PositionTween::begin(*actor.model, wayIn, goal);
        // Replaces the angle that Place has set: while they walk, heroes face the way from
        // negative x and monsters the way from positive x.
        actor.model->setAngles({0, areMonsters ? 270 : 90, 0});
        const std::string aniType = areMonsters ? GetCharAllDataByCharIndex(actor.kind).weaponType : "None";
        // Nothing here ends the walk; a Pose after the returned time has to replace it.
        ControllerOf(*actor.model).CharConvAniStart(actor.kind, aniType, "Walk", true);
        doesAnybody = true;
    }
    return doesAnybody;
}

} // namespace quillhaven
