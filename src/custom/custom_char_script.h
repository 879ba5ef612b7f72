// Somebody whom a player has dressed. On every figure of theirs.
#pragma once

#include "custom/costumes.h"
#include "engine/classes.h"
#include "engine/layout.h"

namespace quillhaven
{

// Costumes by their indexes; 0: none.
struct WornCostumes
{
    int headIndex = 0, bodyIndex = 0, skinIndex = 0;

    bool PutOn(const s_CharCustomData&); // false: it isn't something to wear
    void Show(const Object& figure, const std::string& mood = "") const;
    std::string Portrait() const; // the picture's name, among those of characters

    bool operator==(const WornCostumes&) const = default;

    static void describe(Class<WornCostumes>);
};

class CustomCharScript : public Component
{
public:
    enum Act // those of a change go by what has changed, see CostumeType
    {
        Idles = 0,
        Greets = 4,
        IsDone,
        Cries,
    };

    int customCharIndex = 0; // see DressedCharacter
    WornCostumes worn;
    Ref<Object> bodyCenter; // where it holds large things

    void SetCustomParts(const s_CharCustomData&); // it then stands idle
    void CharFieldAni(int act);
    void CustomCharChangeWeapon(const std::string& left, const std::string& right);
    void AddBodyAccessory(const LayoutPtr&); // one at a time
    void DestroyBodyAccessory();

    void on_create() override { worn.Show(object()); }

    static void describe(Class<CustomCharScript>);

private:
    void Play(const std::string& animation, bool loop);

    Ref<Object> bodyAccessory;
};

} // namespace quillhaven
