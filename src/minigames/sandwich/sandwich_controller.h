// Guests order sandwiches. The player stacks the same things in the same order, from the bottom up.
#pragma once

#include <array>

#include "engine/ui/sprite.h"
#include "minigames/object_pool.h"

namespace quillhaven
{

class SandwichMiniGame;

enum class eSandwichIngredient
{
    JAM,
    HAM,
    VEGETABLES,
    SALAD,
    COUNT,
};

class SandwichController : public Component
{
public:
    void StartGame(SandwichMiniGame&); // the first order; nothing is cooked yet
    void Open(bool on) { gIsCanCook = on; }
    void Cook(eSandwichIngredient);
    void ExitBtnClick();
    void on_update() override; // keys

    const std::vector<eSandwichIngredient>& Order() const { return gTargetIngredientList; }

    static void describe(Class<SandwichController>);

private:
    using Stack = std::vector<std::pair<eSandwichIngredient, Ref<Object>>>;

    template <eSandwichIngredient kind>
    void Take()
    {
        Cook(kind);
    }
    void NewOrder();
    void Put(Stack&, eSandwichIngredient, const Ref<Object>& plate);
    void Clear(Stack&);
    Sequence RE(bool isRight); // this one is done with, and the next is ordered

    Ref<SandwichMiniGame> gSandwichMiniGame;
    Ref<Object> gShowIngredientTrf, gCookIngredientTrf, pantry;
    Ref<Object> plate, lid, orderLid, orderBubble, points;
    Ref<Sprite> guest;
    std::vector<std::string> guests; // pictures of people
    std::array<ObjectPool, size_t(eSandwichIngredient::COUNT)> pools;
    std::vector<eSandwichIngredient> gTargetIngredientList;
    Stack order, cooked;
    vec3 platePlace{0};
    bool gIsCanCook = false;
};

} // namespace quillhaven
