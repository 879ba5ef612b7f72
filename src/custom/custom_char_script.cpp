/*
 * Dresses a figure and plays its movements. WornCostumes keeps one index each for hair, body and
 * skin and looks up their models when it shows them, so a changed index is seen only after the
 * next Show. CustomCharScript holds such a set, changes it through SetCustomParts, and sends its
 * animations through Play to FieldAniManager.
 */
#include "custom/custom_char_script.h"

#include <sstream>

#include "custom/custom_tables.h"
#include "engine/random.h"
#include "engine/text.h"
#include "town/people/character_script.h"
#include "town/people/figures.h"
#include "town/scenes/field_ani_manager.h"

namespace quillhaven
{

namespace
{

// "255,200,180" as "ffc8b4"
std::string SkinColor(const std::string& costume)
{
    std::string color;
    std::istringstream parts(costume);
    for (std::string part; std::getline(parts, part, ',');)
    {
        // Room for two hex digits and the closing zero. A part is read as a uint8_t, so ff is the
        // largest, and 7 becomes 07 to keep two digits for each part.
        char digits[3];
        std::snprintf(digits, sizeof digits, "%02x", readNumber<uint8_t>(part));
        color += digits;
    }
    return color;
}

const std::string& ModelOf(int costume)
{
    return customAllData.find(costume).customValue;
}

} // namespace

bool WornCostumes::PutOn(const s_CharCustomData& costume)
{
    switch (costume.customType)
    {
    case HeadCostume:
        headIndex = costume.customIndex;
        return true;
    case BodyCostume:
        bodyIndex = costume.customIndex;
        return true;
    case SkinCostume:
        skinIndex = costume.customIndex;
        return true;
    // A SexCostume ends here too: it leaves the three indexes as they are.
    default:
        return false;
    }
}

void WornCostumes::Show(const Object& figure, const std::string& mood) const
{
    // The mood is appended to the hair's model alone; body and skin don't change with it.
    dress(figure, ModelOf(headIndex) + mood, ModelOf(bodyIndex), SkinColor(ModelOf(skinIndex)));
}

std::string WornCostumes::Portrait() const
{
    return ModelOf(headIndex) + '+' + ModelOf(bodyIndex) + '+' + SkinColor(ModelOf(skinIndex));
}

void WornCostumes::describe(Class<WornCostumes> c)
{
    c.fields<&WornCostumes::headIndex, &WornCostumes::bodyIndex, &WornCostumes::skinIndex>();
}

const LayoutClasses customCharClass{classOf<CustomCharScript>};

void CustomCharScript::describe(Class<CustomCharScript> c)
{
    using T = CustomCharScript;
    c.fields<&T::customCharIndex, &T::worn, &T::bodyCenter>();
}

void CustomCharScript::SetCustomParts(const s_CharCustomData& costume)
{
    if (!worn.PutOn(costume))
        return;
    worn.Show(object());
    // Parts can be put on one after another. With a head but no body yet, the figure is only
    // dressed; it begins to idle once it has both, while a skin isn't needed for that.
    if (worn.headIndex != 0 && worn.bodyIndex != 0)
        CharFieldAni(Idles);
}

void CustomCharScript::CharFieldAni(int act)
{
    static const std::vector<std::string> greetings{"None_Hello", "None_Comp", "None_Dance"};
    // Costume types and acts share this switch: 1 to 3 are changes of hair, body and skin, and the
    // acts go on from 4. Idles, being 0, falls to the default, as does an unknown number.
    switch (act)
    {
    case HeadCostume:
        return Play("None_Hairchange", false);
    case BodyCostume:
        return Play("None_Bodychange", false);
    case SkinCostume:
        return Play("None_Skinchange", false);
    case Greets:
        return Play(anyOf(greetings), false);
    case IsDone:
        return Play("None_Comp", false);
    case Cries:
        worn.Show(object(), "+tears");
        return Play("None_Cry", true);
    default:
        return Play("None_Idle01", true);
    }
}

void CustomCharScript::Play(const std::string& animation, bool loop)
{
    s_FieldAniData row{.characterIndex = customCharIndex,
                       .actionIndex = loop ? s_FieldAniData::again : s_FieldAniData::once};
    row.actionValue1 = animation;
    FieldAniManager::Instance()->FieldAni_CharAni(object(), row);
}

void CustomCharScript::CustomCharChangeWeapon(const std::string& left, const std::string& right)
{
    object().get<CharacterScript>()->ChangeWeapon(left, right);
}

void CustomCharScript::AddBodyAccessory(const LayoutPtr& accessory)
{
    // The former accessory goes first, so the figure doesn't hold two, and it is gone even if the
    // new one can't be made.
    DestroyBodyAccessory();
    bodyAccessory = instantiate(accessory, bodyCenter);
    if (!bodyAccessory)
        return;
    // Puts it exactly at bodyCenter, unturned and in its own size, whatever the layout had; then
    // it takes on the figure's layer.
    bodyAccessory->setPosition(vec3(0));
    bodyAccessory->setAngles(vec3(0));
    bodyAccessory->setScale(vec3(1));
    bodyAccessory->setLayers(object().layer);
}

void CustomCharScript::DestroyBodyAccessory()
{
    if (bodyAccessory)
        bodyAccessory->destroy();
}

} // namespace quillhaven
