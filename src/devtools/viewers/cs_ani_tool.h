// Shows the people of the game, one at a time: what they can do, and with which weapons in their hands.
#pragma once

#include "devtools/viewers/model_browser.h"
#include "engine/ui/label.h"

namespace quillhaven
{

// The animations that go with what the hands hold. Empty: none of their own.
std::string WeaponClassOf(const std::string& first, const std::string& second);

class cs_AniTool : public ModelBrowser
{
public:
    enum Hand
    {
        First,
        Second,
    };

    void CharacterIntUp(int step);
    void PlayAnimation(int step);
    void Weapon();            // takes them up, or puts them away
    void AddWeapon(int slot); // puts the chosen one into that hand

    void on_start() override;
    static void describe(Class<cs_AniTool>);

protected:
    std::vector<std::string> NamesOf(int list) override;
    void Choose(int list, int place) override;
    void ListModels() override;
    void ShowModel() override { restart(showing, ShowCharacter()); }

private:
    enum List
    {
        Characters,
        Animations,
        Weapons,
    };

    template <int step>
    void TurnCharacter()
    {
        CharacterIntUp(step);
    }
    template <int step>
    void TurnAnimation()
    {
        PlayAnimation(step);
    }
    template <int slot>
    void Take()
    {
        AddWeapon(slot);
    }

    Sequence ShowCharacter();
    void FitWeapon(Hand);
    void WeaponUpdate();
    void AniSelect();
    Ref<Object> HandOf(Hand) const;

    std::vector<std::string> player, animClip, weaponTransform;
    int characterInt = 0, aniInt = 0, weaponInt = 0;
    bool weaponBool = true;
    std::string weaponType;
    Ref<Object> instanceCharacter, weaponButton, gWeaponCheckObj;
    Ref<Label> chracterLabel, aniLabel;
    Running showing;
};

} // namespace quillhaven
