#include "tutorial/tutorial_guide_animation.h"

#include "engine/animation/animator.h"
#include "engine/ui/tween.h"
#include "production/barns/barn_poses.h"
#include "town/scenes/small_models.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

namespace
{

template <class Kind, class Value>
void Play(const Ref<Object>& part, Value from, Value to, double time, double delay = 0)
{
    Kind& tween = Kind::begin(*part, time, to);
    tween.from = from;
    tween.delay = delay;
    tween.replay();
}

void ShowAll(const std::vector<Ref<Object>>& parts, bool shown)
{
    for (const auto& part : parts)
        part->setActive(shown);
}

} // namespace

const LayoutClasses tutorialGuideAnimationClass{classOf<TutorialGuideAnimation>};

void TutorialGuideAnimation::describe(Class<TutorialGuideAnimation> c)
{
    using T = TutorialGuideAnimation;
    c.fields<&T::actObjList, &T::actModelList, &T::actGridList, &T::labelList>();
}

void TutorialGuideAnimation::StartGuide(int _type)
{
    playGuideType = _type;
    object().setActive(true);
}

void TutorialGuideAnimation::on_shown()
{
    restart(cur_PlayGuideCoroutine, PlayGuideRepeat());
}

Sequence TutorialGuideAnimation::PlayGuideRepeat()
{
    while (playGuideType >= GuideAni_Product && playGuideType <= GuideAni_Reposition)
    {
        HideAll();
        co_await PlayOnce();
        if (finishAnimation)
            finishAnimation();
    }
}

Sequence TutorialGuideAnimation::PlayOnce()
{
    switch (playGuideType)
    {
    case GuideAni_BrickHouse:
        return PlayGuideCoroutine_BrickHouse();
    case GuideAni_Bakery:
        return PlayGuideCoroutine_Bakery();
    case GuideAni_CowProduct:
        return PlayGuideCoroutine_CowProduct();
    case GuideAni_CowHarvest:
        return PlayGuideCoroutine_CowHarvest();
    case GuideAni_Reposition:
        return PlayGuideCoroutine_Reposition();
    default:
        return PlayGuideCoroutine_Farm();
    }
}

// --- The films

// A touch opens the products; what is dragged from there over two fields gathers or sows.
Sequence TutorialGuideAnimation::PlayGuideCoroutine_Farm()
{
    constexpr int Fields = 0, Tap = 1, Products = 2, Product = 3, Dragged = 4, First = 5, Second = 6, Count = 7;
    const bool sows = playGuideType == GuideAni_Harvest;
    const vec2 start = sows ? vec2(9, 236) : vec2(-57, 187);
    Show({Product, Fields});
    WorkField(0, false);
    WorkField(1, false);
    co_await seconds(0.5);
    Show({Tap});
    Move(Tap, {56, 85}, {56, 30}, 0.3);
    co_await seconds(0.3);
    Move(Tap, {56, 30}, {56, 85}, 0.2);
    co_await seconds(0.2);
    Hide({Tap});
    Show({Products});
    Scale(Products, 0, 1);
    co_await seconds(0.5);
    Hide({Product});
    Show({Dragged});
    Put(Dragged, start);
    if (sows)
    {
        Show({Count});
        SetLabelAll("2");
        Move(Count, {43, -54}, {0, 60});
    }
    co_await seconds(0.3);
    Move(Dragged, start, {101, -36}, 0.3);
    co_await seconds(0.1);
    if (sows)
        SetLabelAll("1");
    co_await seconds(0.2);
    Scale(Products, 1, 0);
    Move(Dragged, {101, -36}, {-137, -207}, 0.4);
    co_await seconds(0.1);
    WorkField(0, true);
    FloatUp(First, {105, 47}, !sows);
    co_await seconds(0.1);
    if (sows)
        SetLabelAll("0");
    WorkField(1, true);
    FloatUp(Second, {-73, -70}, !sows);
    co_await seconds(0.1);
    Hide({Products});
    co_await seconds(0.2);
    Hide({Dragged});
    co_await seconds(1.2);
}

Sequence TutorialGuideAnimation::PlayGuideCoroutine_BrickHouse()
{
    constexpr int House = 0, Tap = 1, Products = 2, Product = 3, Dragged = 4;
    Show({Product, House});
    co_await seconds(0.5);
    Show({Tap});
    Move(Tap, {0, 85}, {0, 30}, 0.3);
    co_await seconds(0.3);
    Move(Tap, {0, 30}, {0, 85}, 0.2);
    co_await seconds(0.2);
    Show({Products});
    Hide({Tap});
    Scale(Products, 0, 1);
    co_await seconds(1.4);
    Show({Dragged});
    Hide({Product});
    Move(Dragged, {-165, 187}, {0, -36}, 0.4);
    co_await seconds(0.3);
    Scale(Products, 1, 0);
    co_await seconds(0.2);
    Hide({Dragged});
    co_await seconds(0.3);
    Hide({Products});
    co_await seconds(1);
}

Sequence TutorialGuideAnimation::PlayGuideCoroutine_Bakery()
{
    constexpr int Dragged = 0, Steam = 1, Falling = 2;
    const auto &bakery = actModelList[0], &oven = actModelList[1], &glow = actModelList[2];
    bakery->setActive(true);
    oven->setActive(true);
    bakery->get<Animator>()->play("I_Bakery_Idle01");
    Show({Dragged});
    Put(Dragged, {-454, 255});
    co_await seconds(0.4);
    Move(Dragged, {-454, 255}, {0, -120}, 0.7);
    co_await seconds(0.1);
    Play<ScaleTween>(oven, vec3(1), vec3(1.05f), usual);
    glow->setActive(true);
    co_await seconds(0.6);
    glow->setActive(false);
    Hide({Dragged});
    Show({Steam, Falling});
    Move(Falling, {0, 300}, {0, 0});
    Fade(Falling, 1, 0);
    bakery->get<Animator>()->play("I_Bakery_Action");
    co_await seconds(2);
}

// The feed goes over all cows in one sweep.
Sequence TutorialGuideAnimation::PlayGuideCoroutine_CowProduct()
{
    constexpr int Feed = 0, Dragged = 1, FeedGone = 2, FirstEats = 3, FirstFeed = 4, SecondEats = 5, SecondFeed = 6,
                  ThirdEats = 7, ThirdFeed = 8;
    const vec2 home = vec2(actObjList[Feed]->position() + actObjList[Feed]->parent()->position());
    ShowAll(actModelList, true);
    for (int cow = 0; cow < int(actModelList.size()); ++cow)
        SetPose(cow, "Wait");
    SetLabelAll("7");
    Show({Feed});
    co_await seconds(0.4);
    Hide({Feed});
    Show({Dragged, FeedGone});
    Move(Dragged, home, {-482, -120}, 0.6);
    co_await seconds(0.3);
    FeedCow(0, FirstFeed, -480);
    SetLabelAll("6");
    co_await seconds(0.3);
    Move(Dragged, {-482, -120}, {0, -120}, 0.8);
    co_await seconds(0.2);
    Show({FirstEats});
    FeedCow(1, SecondFeed, -240);
    SetLabelAll("5");
    co_await seconds(0.4);
    FeedCow(2, ThirdFeed, 0);
    SetLabelAll("4");
    co_await seconds(0.1);
    Show({SecondEats});
    co_await seconds(0.1);
    Hide({FeedGone});
    Move(Dragged, {0, -120}, home, 0.3);
    co_await seconds(0.2);
    Show({ThirdEats});
    co_await seconds(0.1);
    Show({Feed});
    Hide({Dragged});
    co_await seconds(1.4);
}

Sequence TutorialGuideAnimation::PlayGuideCoroutine_CowHarvest()
{
    constexpr int Finger = 0, FirstMilk = 1, FirstReady = 2, SecondMilk = 3, SecondReady = 4, ThirdMilk = 5,
                  ThirdReady = 6;
    ShowAll(actModelList, true);
    for (int cow = 0; cow < int(actModelList.size()); ++cow)
        SetPose(cow, "End");
    Show({FirstReady, SecondReady, ThirdReady});
    co_await seconds(0.4);
    Show({Finger});
    Move(Finger, {-740, -80}, {0, -80}, 1);
    co_await seconds(0.2);
    MilkCow(0, FirstMilk, FirstReady, -480);
    co_await seconds(0.3);
    MilkCow(1, SecondMilk, SecondReady, -240);
    co_await seconds(0.3);
    MilkCow(2, ThirdMilk, ThirdReady, 0);
    co_await seconds(0.2);
    Hide({Finger});
    co_await seconds(1.4);
}

// A long touch lifts a building; it is dragged two cells further, and OK sets it down.
Sequence TutorialGuideAnimation::PlayGuideCoroutine_Reposition()
{
    constexpr int namedAfter = 5;
    constexpr int Hold = 0, Done = 1, Touch = 2, Drag = 3, Press = 4, OkButton = 5, EditButtons = 6;
    const auto& house = actModelList[0];
    const auto model = house->getBelow<event_model_script>(true).front();
    if (const FieldUnitShopData_DB* building = _fieldUnitShop_DB.search(namedAfter))
        SetLabelAll(building->name);
    house->setActive(true);
    house->setPosition({0, 0, 0});
    Show({OkButton});
    co_await seconds(0.2);
    Show({Touch});
    Turn(Touch, -5, 20);
    co_await seconds(0.3);
    model->PlayTouch();
    Show({Hold});
    Fade(Hold, 0, 1, 0.2);
    Play<FillTween>(actObjList[Hold], 0.f, 1.f, 0.7);
    co_await seconds(0.8);
    Fade(Hold, 1, 0, 0.2);
    model->PlayUp();
    SetGridColor(4, 7, false);
    SetGridColor(0, 3, true);
    co_await seconds(0.2);
    Hide({Touch});
    co_await seconds(0.2);
    Show({Drag, EditButtons});
    Move(Drag, {16, 142}, {137, 73}, 0.9);
    co_await seconds(0.5);
    house->setPosition({0.55f, -0.3f, 0});
    Wobble(0, 5);
    SetGridColor(0, 1, false);
    SetGridColor(4, 5, true);
    co_await seconds(0.2);
    Wobble(5, 0);
    co_await seconds(0.3);
    Hide({Drag});
    house->setPosition({1.1f, -0.6f, 0});
    Wobble(0, 5);
    SetGridColor(2, 3, false);
    SetGridColor(6, 7, true);
    co_await seconds(0.2);
    Wobble(5, 0);
    Show({Press});
    Turn(Press, -5, 20);
    co_await seconds(0.1);
    Play<ColorTween>(actObjList[OkButton], Color(), Color{0.5, 0.5, 0.5, 1}, 0.2);
    co_await seconds(0.2);
    Hide({Press});
    Play<ColorTween>(actObjList[OkButton], Color{0.5, 0.5, 0.5, 1}, Color(), 0.2);
    model->PlayDown();
    ShowAll(actGridList, false);
    co_await seconds(0.2);
    Hide({EditButtons});
    Show({Done});
    co_await seconds(1);
}

// --- What they are made of

void TutorialGuideAnimation::HideAll()
{
    for (const auto* parts : {&actObjList, &actModelList, &actGridList})
        ShowAll(*parts, false);
}

void TutorialGuideAnimation::Show(Parts parts)
{
    for (const int part : parts)
        actObjList[size_t(part)]->setActive(true);
}

void TutorialGuideAnimation::Hide(Parts parts)
{
    for (const int part : parts)
        actObjList[size_t(part)]->setActive(false);
}

void TutorialGuideAnimation::Put(int part, vec2 at)
{
    actObjList[size_t(part)]->setPosition(vec3(at, 0));
}

void TutorialGuideAnimation::Move(int part, vec2 from, vec2 to, double time)
{
    Play<PositionTween>(actObjList[size_t(part)], vec3(from, 0), vec3(to, 0), time);
}

void TutorialGuideAnimation::Scale(int part, float from, float to)
{
    Play<ScaleTween>(actObjList[size_t(part)], vec3(from), vec3(to), usual / 2);
}

void TutorialGuideAnimation::Fade(int part, float from, float to, double time, double delay)
{
    Play<AlphaTween>(actObjList[size_t(part)], from, to, time, delay);
}

void TutorialGuideAnimation::Turn(int part, float from, float to)
{
    Play<RotationTween>(actObjList[size_t(part)], vec3(0, 0, from), vec3(0, 0, to), usual / 2);
}

void TutorialGuideAnimation::FloatUp(int part, vec2 from, bool grows)
{
    Show({part});
    Move(part, from, from + vec2(0, 270), 1.5);
    Fade(part, 1, 0, 1, 0.5);
    if (grows)
        Scale(part, 0, 1);
}

void TutorialGuideAnimation::WorkField(int field, bool isDone)
{
    const auto looks = actObjList[0]->child(size_t(field));
    looks->child("Before")->setActive(!isDone);
    looks->child("After")->setActive(isDone);
}

void TutorialGuideAnimation::SetLabelAll(const std::string& _text)
{
    for (const auto& label : labelList)
        label->text = _text;
}

void TutorialGuideAnimation::SetPose(int cow, const std::string& pose)
{
    PlayBarnPose(*actModelList[size_t(cow)]->get<Animator>(), "cow", pose);
}

void TutorialGuideAnimation::FeedCow(int cow, int feed, float x)
{
    SetPose(cow, "Play");
    Show({feed});
    Move(feed, {x, 160}, {x, -140});
    Fade(feed, 1, 0);
}

void TutorialGuideAnimation::MilkCow(int cow, int milk, int sign, float x)
{
    SetPose(cow, "Wait");
    Hide({sign});
    Show({milk});
    Move(milk, {x, -140}, {x, 160}, 1);
    Fade(milk, 1, 0, 1);
}

void TutorialGuideAnimation::SetGridColor(int _start, int _end, bool isFree)
{
    for (int cell = _start; cell <= _end; ++cell)
    {
        actGridList[size_t(cell)]->setActive(true);
        actGridList[size_t(cell)]->get<Widget>()->color = isFree ? Color{0, 1, 0, 0.5} : Color{1, 1, 1, 0.5};
    }
}

void TutorialGuideAnimation::Wobble(float from, float to)
{
    Play<RotationTween>(actModelList[0]->child(size_t(0)), vec3(0, 0, from), vec3(0, 0, to), usual / 2);
}

} // namespace quillhaven
