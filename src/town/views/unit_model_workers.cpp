// Who works or lives in a building, and how they feel about it.
#include "adventures/animal_tables.h"
#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/random.h"
#include "heroes/character_models.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "town/people/citizen_tables.h"
#include "town/people/hv_hammer_citizen_script.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/zoo_model_script.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

namespace
{

LayoutPtr CharacterLayout(const std::string& name)
{
    return GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::CHARACTER, name);
}

bool HasOutbreak(const s_UserBuffLabWork& work)
{
    // work_outbraek counts only while the lab works; in other states its value is disregarded.
    return work.work_state == LAB_WORKING && work.work_outbraek == OUTBREAK_SHOWS;
}

// What the hero does in the lab, as the texts know it.
int ActOf(const s_UserBuffLabWork& work)
{
    // These values are the keys that PlayNpcLabDial hands to UiNpcDataByAniKind. They count up
    // from 20, so HasFinished is 21 and IsRelieved 24; a name put in between would shift those
    // after it.
    enum
    {
        Nothing = 0,
        Researches = 20,
        HasFinished,
        SaysGoodbye,
        IsStartled,
        IsRelieved,
    };
    if (work.work_state == LAB_FINISHED)
        return HasFinished;
    if (work.work_state == LAB_HERO_LEAVES)
        return SaysGoodbye;
    if (work.work_state != LAB_WORKING)
        return Nothing;
    return HasOutbreak(work) ? IsStartled : work.work_outbraek == OUTBREAK_ENDS ? IsRelieved : Researches;
}

std::string WordsOf(const s_UiNpc& act)
{
    std::vector<std::string> lines{act.content1, act.content2, act.content3};
    // Empty lines go before the draw, so none can be picked: of "a", "" and "b" two remain, and
    // the index is 0 or 1, as randomInt leaves out its upper bound.
    std::erase(lines, "");
    return lines.empty() ? "" : lines[size_t(randomInt(0, int(lines.size())))];
}

} // namespace

// A builder gets it ready again.
void unit_model_script::CreateNpc()
{
    // cur_CitizenPrefab has room for one figure, be it builder, hero or exchange citizen, and
    // whoever stands there stays. ResumeLab can therefore call this repeatedly without adding a
    // second builder.
    if (!selFieldUnit || selFieldUnit->cur_CitizenPrefab)
        return;
    const auto frame = selFieldUnit->cur_Prefab->child(size_t(0));
    selFieldUnit->cur_CitizenPrefab = instantiate(CharacterLayout("HammerCitizen"), object());
    if (selFieldUnit->cur_CitizenPrefab)
        selFieldUnit->cur_CitizenPrefab->get<HVHammerCitizenScript>()->SetAniTarget(
            frame, float(selFieldUnit->_unit_DB().build_size_x / 2), 0);
}

void unit_model_script::DeleteNpc()
{
    // exchange clears the number while handing on the old one, so a second call does not free the
    // same hero again. The figure goes even if no hero was assigned.
    if (selFieldUnit && selFieldUnit->cur_hero_user_index > 0)
        UseDungeonHeroListByUserIndex(std::exchange(selFieldUnit->cur_hero_user_index, 0), HERO_IDLE);
    DeleteUnitNpc();
}

// Workshops with a hero

void unit_model_script::CreateUnitNpcV3(int state, const FieldUnitPtr& unit)
{
    if (!selFieldUnit)
        selFieldUnit = unit;
    // Besides a free place and a hero, the unit needs a row in fieldUnitCharAllData, because
    // TakeUpWork later looks up the same unit_index there.
    if (!selFieldUnit || selFieldUnit->cur_CitizenPrefab || selFieldUnit->cur_hero_user_index <= 0 ||
        !fieldUnitCharAllData.search(selFieldUnit->unit_index))
        return;
    selFieldUnit->cur_CitizenPrefab =
        instantiate(GetCharacterPrefabByUserCharIndex(selFieldUnit->cur_hero_user_index), GetCharPostion());
    // Comes after instantiate, since it returns when there is no figure. It also returns for types
    // other than FIELD_FACTORY_V3, whose hero stays where GetCharPostion put him.
    SetAniUnitNpcV3(state);
}

void unit_model_script::SetAniUnitNpcV3(int state)
{
    if (!selFieldUnit || selFieldUnit->unit_type != FIELD_FACTORY_V3 || !selFieldUnit->cur_CitizenPrefab)
        return;
    // State counts from 0 and the places from 1: Idle is at "fp_1", Working at "fp_2", Complete at
    // "fp_3". If the place is missing, the figure is not moved but still takes up its work.
    if (const auto place = object().child("fp_" + std::to_string(state + 1)))
        selFieldUnit->cur_CitizenPrefab->setParent(place, false);
    TakeUpWork(state);
}

// With the tool for it
void unit_model_script::TakeUpWork(int step)
{
    // step is a State from 0 to 2 and picks the entry in both weapon lists and in _ProCharInfo, so
    // these need one for each state. The unit and its figure are not tested here; SetAniUnitNpcV3
    // has done so.
    const s_FieldUnitChar& work = fieldUnitCharAllData.find(selFieldUnit->unit_index);
    Object& worker = *selFieldUnit->cur_CitizenPrefab;
    if (const auto hands = worker.get<CharacterScript>())
        hands->ChangeWeapon(work.weapon_name_L[size_t(step)], work.weapon_name_R[size_t(step)]);
    const auto& [type, clip] = work._ProCharInfo[size_t(step)];
    ControllerOf(worker).CharAniStartByCharIndex(work.char_index, type, clip, true, randomFloat(0.8f, 1.2f));
}

void unit_model_script::ChangeUnitNpcV3()
{
    // The old figure has to go first, as CreateUnitNpcV3 does nothing while one is there. The new
    // hero then starts in the state that the production has reached.
    DeleteUnitNpc();
    if (selFieldUnit)
        CreateUnitNpcV3(StateOf(*selFieldUnit), selFieldUnit);
}

// The exchange

void unit_model_script::CreateExchangeNpc(const FieldUnitPtr& unit)
{
    if (IsFriendTown())
        return;
    if (!selFieldUnit)
        selFieldUnit = unit;
    // A repeated call keeps the citizen, but sets the balloon type and shows the feeling again.
    if (!selFieldUnit->cur_CitizenPrefab)
        selFieldUnit->cur_CitizenPrefab = instantiate(CharacterLayout("ExchangeCitizen"), GetCharPostion());
    HVGachaManager::Instance()->InnBallonType = HVGachaManager::NewHeroes;
    PartOf<FieldUnitObject>(selFieldUnit)->ShowFeeling("62");
}

// The lab

void unit_model_script::PlayNpcLabDial(const s_UserBuffLabWork& work, bool update)
{
    constexpr double sentence = 3; // seconds
    // update forces a refresh even when the work itself reports no change through aniUpdate.
    if ((!work.aniUpdate && !update) || !selFieldUnit)
        return;
    // Sets the ordinary look first. It switches the work effects on and the complete effects off
    // for a working lab, which is just what an outbreak reverses below.
    ResumeLab();
    if (HasOutbreak(work))
    {
        PlayInnEffect(false);
        PlayCompleteEffect(true);
    }
    // Called in every state, since it also removes the effect once the lab is no longer finished.
    PlayProductCompleteEffect(work.work_state == LAB_FINISHED);
    if (update)
        StopZzzEffect();
    const auto worker = selFieldUnit->cur_CitizenPrefab;
    // From here on it is about the hero. A figure without a hero number, such as the builder, is
    // left alone.
    if (!worker || work.use_hero_user_index <= 0)
        return;
    // One row supplies the weapons, the clip and the words, so these fit together.
    const s_UiNpc& act = UiNpcDataByAniKind(ActOf(work));
    const auto hero = worker->get<CharacterScript>();
    hero->ChangeWeapon(act.weapon, act.weapon_right);
    ControllerOf(*worker).CharAniStartByUserCharIndex(work.use_hero_user_index, "Etc", act.ani, true,
                                                      randomFloat(0.8f, 1.2f));
    const auto lab = PartOf<FieldUnitObject>(selFieldUnit);
    // Feeling and speech exclude each other: an outbreak or a finished work shows a feeling and
    // returns, while the other states drop the emoticon and may get a bubble.
    if (HasOutbreak(work))
        return lab->ShowFeeling("38", 2);
    if (work.work_state == LAB_FINISHED)
        return lab->ShowFeeling("39");
    ControllerOf(*worker).DeleteEmoticon();
    if (const std::string words = WordsOf(act); !words.empty())
        hero->MakeBubble(words, work.work_state == LAB_WORKING ? sentence : 0);
}

// The zoo. The animal looks grander with each level of its house.

void unit_model_script::CreateUnitAnimal(const FieldUnitPtr& unit, int model_num, bool update)
{
    if (!selFieldUnit)
        selFieldUnit = unit;
    // With update the old animal is destroyed first, and the test below counts on its Ref being
    // empty then. Without update an animal that is there stays, whatever model_num says.
    if (update && selFieldUnit->cur_AnimalPrefab)
        selFieldUnit->cur_AnimalPrefab->destroy();
    const std::string& model = GetAnimalDataByFieldUnitIndex(selFieldUnit->unit_index).ModelAt(model_num);
    if (selFieldUnit->cur_AnimalPrefab || model.empty())
        return;
    selFieldUnit->cur_AnimalPrefab = instantiate(GetCharacterPrefabByModelName(model), GetCharPostion());
    // Must follow instantiate, because the animal is found through cur_AnimalPrefab. Scale 1 keeps
    // its size, and only the turn of the building matters.
    AnimalEffectRotate(1, unit->rotate_y);
}

Ref<zoo_model_script> unit_model_script::Animal() const
{
    // Callers test the result, so calls for a building without an animal pass without effect.
    const bool isThere = selFieldUnit && selFieldUnit->cur_AnimalPrefab;
    return isThere ? selFieldUnit->cur_AnimalPrefab->get<zoo_model_script>() : nullptr;
}

void unit_model_script::AnimalEffectRotate(float scale, int rotate)
{
    if (const auto animal = Animal())
        animal->SetAllEffectScale(scale, rotate == 0 ? 1 : -1);
}

void unit_model_script::AnimalAction(int action_num)
{
    constexpr int event = 1; // else it is fed
    if (const auto animal = Animal())
        action_num == event ? animal->ActionEvent() : animal->ActionFeed();
}

} // namespace quillhaven
