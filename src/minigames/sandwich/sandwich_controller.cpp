#include "minigames/sandwich/sandwich_controller.h"

#include "core/game_res_manager.h"
#include "engine/random.h"
#include "engine/ui/keys.h"
#include "engine/ui/tween.h"
#include "minigames/sandwich/sandwich_mini_game.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr float layer = 78; // of a sandwich, in height

} // namespace

const LayoutClasses sandwichControllerClass{classOf<SandwichController>};

void SandwichController::describe(Class<SandwichController> c)
{
    using T = SandwichController;
    using enum eSandwichIngredient;
    c.fields<&T::gShowIngredientTrf, &T::gCookIngredientTrf, &T::pantry, &T::plate, &T::lid, &T::orderLid,
             &T::orderBubble, &T::guest, &T::guests, &T::points>();
    c.click("Jam", &T::Take<JAM>).click("Ham", &T::Take<HAM>);
    c.click("Vegetables", &T::Take<VEGETABLES>).click("Salad", &T::Take<SALAD>);
}

void SandwichController::StartGame(SandwichMiniGame& game)
{
    if (!gSandwichMiniGame)
    {
        const char* const names[] = {"Jam", "Ham", "Vegetables", "Salad"};
        for (size_t kind = 0; kind < pools.size(); ++kind)
            pools[kind] = ObjectPool(GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME,
                                                                                           "Sandwich", names[kind]),
                                     pantry);
        platePlace = plate->position();
    }
    gSandwichMiniGame = &game;
    NewOrder();
}

void SandwichController::NewOrder()
{
    Clear(order);
    Clear(cooked);
    gTargetIngredientList.clear();
    const int height = randomInt(3, 6);
    for (int i = 0; i < height; ++i)
    {
        gTargetIngredientList.push_back(eSandwichIngredient(randomInt(0, int(eSandwichIngredient::COUNT))));
        Put(order, gTargetIngredientList.back(), gShowIngredientTrf);
    }
    orderLid->setPosition({0, layer * float(height), 0});
    lid->setActive(false);
    points->setActive(false);
    plate->setPosition(platePlace);
    plate->setAngles(vec3(0));
    ScaleTween::begin(*orderBubble, 0, vec3(0.8f));
    ScaleTween::begin(*orderBubble, 0.15, vec3(1));
}

void SandwichController::Put(Stack& stack, eSandwichIngredient kind, const Ref<Object>& plateOfIt)
{
    const Ref<Object> thing = pools[size_t(kind)].Take(plateOfIt);
    thing->setPosition({0, layer * float(stack.size()), 0});
    thing->setScale(vec3(1));
    stack.emplace_back(kind, thing);
}

void SandwichController::Clear(Stack& stack)
{
    for (; !stack.empty(); stack.pop_back())
        pools[size_t(stack.back().first)].GiveBack(stack.back().second);
}

void SandwichController::Cook(eSandwichIngredient kind)
{
    constexpr int slap = 16;
    if (!gIsCanCook)
        return;
    HVSoundManager::Instance()->StartSound(slap);
    Put(cooked, kind, gCookIngredientTrf);
    Object& added = *cooked.back().second;
    const vec3 place = added.position();
    added.setPosition(place + vec3(0, layer, 0));
    PositionTween::begin(added, 0.08, place);
    const bool isRight = kind == gTargetIngredientList[cooked.size() - 1];
    if (!isRight || cooked.size() == gTargetIngredientList.size())
        start(RE(isRight));
}

Sequence SandwichController::RE(bool isRight)
{
    constexpr int score = 10, thanks = 139, refusal = 448;
    gIsCanCook = false;
    HVSoundManager::Instance()->StartSound(isRight ? thanks : refusal);
    if (isRight)
    {
        lid->setActive(true);
        lid->setPosition({0, layer * float(cooked.size() + 1), 0});
        PositionTween::begin(*lid, 0.1, {0, layer * float(cooked.size()), 0});
        points->setActive(true);
        guest->object().get<PositionTween>()->replay(); // hops for joy
        gSandwichMiniGame->GameScore(score);
        co_await seconds(0.2);
        PositionTween::begin(*plate, 0.2, guest->object().parent()->position());
        co_await seconds(0.2);
        guest->spriteName = anyOf(guests); // the next one
    }
    else
    {
        PositionTween::begin(*plate, 0.35, platePlace - vec3(0, 700, 0));
        RotationTween::begin(*plate, 0.35, {0, 0, 40});
        co_await seconds(0.35);
    }
    NewOrder();
    gIsCanCook = true;
}

void SandwichController::ExitBtnClick()
{
    stopSequences();
    gIsCanCook = false;
    Clear(order);
    Clear(cooked);
}

void SandwichController::on_update()
{
    using enum eSandwichIngredient;
    for (const auto& [key, kind] :
         {std::pair('z', JAM), std::pair('x', HAM), std::pair('n', VEGETABLES), std::pair('m', SALAD)})
        if (keyPressed(key))
            Cook(kind);
    if (gIsCanCook && keyPressed('p'))
        NewOrder();
}

} // namespace quillhaven
