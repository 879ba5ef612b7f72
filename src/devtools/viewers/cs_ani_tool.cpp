/*
 * Lets a developer look through the figures, play their animations and put weapons into their
 * hands. Choosing a figure restarts ShowCharacter, which builds it, collects its clips and ends in
 * WeaponUpdate. That method derives the weapon class from what the hands hold and starts the idle
 * clip, and AniSelect later plays clips with the same class. A weapon is chosen in two steps:
 * first the weapon from the list, then the hand.
 */
#include "devtools/viewers/cs_ani_tool.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/animation/animator.h"
#include "heroes/character_models.h"
#include "town/people/char_ani_controller.h"
#include "town/people/figures.h"

namespace quillhaven
{

namespace
{

bool IsNamed(const std::string& name, const char* word)
{
    return name.find(word) != std::string::npos;
}

// The last child counts as what is held. A missing or empty hand gives an empty name, which
// WeaponClassOf takes as nothing held.
std::string HeldIn(const Ref<Object>& hand)
{
    const size_t held = hand ? hand->childCount() : 0;
    return held > 0 ? hand->child(held - 1)->name : "";
}

} // namespace

const DeveloperScreen<cs_AniTool> peopleViewer{"People", "UIPanelPeopleViewer"};

void cs_AniTool::describe(Class<cs_AniTool> c)
{
    using T = cs_AniTool;
    c.base<ModelBrowser>();
    c.fields<&T::weaponTransform, &T::weaponButton>().field<&T::gWeaponCheckObj>("weaponBtn/gWeaponCheckObj");
    c.field<&T::chracterLabel>("character/name/text").field<&T::aniLabel>("animation/name/text");
    c.click("character/name", &T::Unfold<Characters>);
    c.click("character/back", &T::TurnCharacter<-1>).click("character/next", &T::TurnCharacter<1>);
    c.click("animation/name", &T::Unfold<Animations>);
    c.click("animation/back", &T::TurnAnimation<-1>).click("animation/next", &T::TurnAnimation<1>);
    c.click("weapons", &T::Unfold<Weapons>).click("weaponBtn", &T::Weapon);
    c.click("weaponButton/first", &T::Take<First>).click("weaponButton/second", &T::Take<Second>);
}

// Of several words in a name the last one here counts.
std::string WeaponClassOf(const std::string& first, const std::string& second)
{
    constexpr std::pair<const char*, const char*> classes[] = {
        {"sword", "Onehand"}, {"lance", "Lance"},  {"staff", "Staff"}, {"wand", "Onehand"},
        {"lute", "Lute"},     {"mace", "Onehand"}, {"bow", "Bow"},     {"boneclub", "Onehand"}};
    std::string type;
    // The second hand decides only when the first is empty, so a lone bow there gives "Bow". With
    // a lance in the first hand and a shield in the second the result stays "Lance".
    for (const auto& [word, kind] : classes)
        if (IsNamed(first.empty() ? second : first, word))
            type = kind;
    // Only a one-handed weapon with something beside it goes on: sword and shield give "Shield",
    // sword and mace give "Twohand".
    if (type != "Onehand" || first.empty() || second.empty())
        return type;
    return IsNamed(second, "shield") ? "Shield" : "Twohand";
}

void cs_AniTool::on_start()
{
    ListModels();
    ShowModel();
}

void cs_AniTool::ListModels()
{
    player = figureNames();
    // Keeps the choice inside a list that has become shorter: place 5 in a list of three becomes
    // 2.
    characterInt = std::min(characterInt, int(player.size()) - 1);
}

// The old figure goes first and the new one comes after a short pause. The methods that use the
// figure check for null, because there may be none.
Sequence cs_AniTool::ShowCharacter()
{
    constexpr double pause = 0.1;
    if (instanceCharacter)
        instanceCharacter->destroy();
    co_await seconds(pause);
    const std::string& name = player[size_t(characterInt)];
    chracterLabel->text = name;
    instanceCharacter = instantiate(GetCharacterPrefabByModelName(name), charFrame);
    if (!instanceCharacter)
        co_return;
    instanceCharacter->setAngles({0, 180, 0});
    instanceCharacter->setLayers(object().layer);
    // The clips belong to one figure, so they are gathered anew; without an animator the list
    // stays empty. The chosen place is kept and may now lie past the end, which AniSelect checks.
    animClip.clear();
    if (const auto animator = instanceCharacter->get<Animator>())
        for (const ClipSlot& slot : animator->slots())
            animClip.push_back(slot.name);
    WeaponUpdate();
}

void cs_AniTool::CharacterIntUp(int step)
{
    characterInt = Step(characterInt, step, player.size());
    ShowModel();
}

// Choose gets a place in the list returned here, so both must agree on which list is which.
std::vector<std::string> cs_AniTool::NamesOf(int list)
{
    return list == Characters ? player : list == Animations ? animClip : weaponTransform;
}

void cs_AniTool::Choose(int list, int place)
{
    if (list == Characters)
    {
        characterInt = place;
        ShowModel();
    }
    else if (list == Animations)
    {
        aniInt = place;
        AniSelect();
    }
    else
    {
        // Nothing is put into a hand yet. The choice is remembered and the buttons for the two
        // hands appear.
        weaponInt = place;
        weaponButton->setActive(true);
    }
}

// --- What they do

void cs_AniTool::PlayAnimation(int step)
{
    if (animClip.empty())
        return;
    aniInt = Step(aniInt, step, animClip.size());
    AniSelect();
}

void cs_AniTool::AniSelect()
{
    // The cast also turns a negative place into a huge one, so this one comparison covers both
    // ends.
    if (!instanceCharacter || size_t(aniInt) >= animClip.size())
        return;
    const std::string& clip = animClip[size_t(aniInt)];
    aniLabel->text = clip;
    if (const auto animator = instanceCharacter->get<Animator>())
        animator->forget(); // the same one begins anew
    ControllerOf(*instanceCharacter).CharAniStartByModelType(weaponType, clip, true);
}

// --- What they hold

Ref<Object> cs_AniTool::HandOf(Hand hand) const
{
    return instanceCharacter ? instanceCharacter->child(hand == First ? "RightHand" : "LeftHand") : nullptr;
}

void cs_AniTool::Weapon()
{
    // The models in the hands are left as they are; what changes is the mark and the class that
    // WeaponUpdate works out.
    weaponBool = !weaponBool;
    Fold();
    WeaponUpdate();
}

void cs_AniTool::AddWeapon(int slot)
{
    constexpr double pause = 0.1;
    weaponButton->setActive(false);
    // The buttons vanish at once and the weapon follows a moment later.
    later(pause, [this, slot] { FitWeapon(Hand(slot)); });
}

// Bows and shields belong into the second hand. A bow needs both, and so does whatever the first one takes up.
void cs_AniTool::FitWeapon(Hand slot)
{
    const std::string& name = weaponTransform[size_t(weaponInt)];
    const bool isBow = IsNamed(name, "bow");
    const auto first = HandOf(First), second = HandOf(Second);
    if (!first || !second || (slot == First && (isBow || IsNamed(name, "shield"))))
        return;
    // The second hand is emptied in each case. A sword for the first hand clears both, a shield
    // for the second leaves the sword in the first, and a bow for the second clears both.
    second->destroyChildren();
    if (slot == First || isBow)
        first->destroyChildren();
    instantiate(GameResManager::Instance()->GetCharWeapon(name), slot == First ? first : second);
    // Set for the whole figure again, since the new weapon has come in below it with layers of its
    // own.
    instanceCharacter->setLayers(object().layer);
    WeaponUpdate();
}

void cs_AniTool::WeaponUpdate()
{
    gWeaponCheckObj->setActive(weaponBool);
    if (!instanceCharacter)
        return;
    // "None" stands for weapons switched off, while an empty class means that the names held match
    // no known word.
    weaponType = weaponBool ? WeaponClassOf(HeldIn(HandOf(First)), HeldIn(HandOf(Second))) : "None";
    // The class may have changed, so the figure goes back to a clip that suits any start, and the
    // label follows it.
    aniLabel->text = "Idle01";
    ControllerOf(*instanceCharacter).CharAniStartByModelType(weaponType, aniLabel->text, true);
}

} // namespace quillhaven
