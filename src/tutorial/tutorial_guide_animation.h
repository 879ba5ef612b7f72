// The film itself: its layout has the parts, and this moves them.
#pragma once

#include <functional>
#include <initializer_list>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

// Lists the guide films and declares the component that plays them on the numbered parts of a
// layout. StartGuide takes a film's number, and playGuideType holds one, with GuideAni_None as its
// first value. The films are Sequences, and small helpers show, move, scale and fade the parts
// they are made of.
enum e_GuideAni
{
    // It is 0, so the films count from 1. A film put in between shifts the numbers after it, which
    // matters to callers that hand StartGuide a plain int.
    GuideAni_None,
    GuideAni_Product, // a harvest
    GuideAni_Harvest, // and sowing
    GuideAni_BrickHouse,
    GuideAni_Bakery,
    GuideAni_CowProduct,
    GuideAni_CowHarvest,
    GuideAni_Reposition,
};

class TutorialGuideAnimation : public Component
{
public:
    std::function<void()> finishAnimation; // after each round

    void StartGuide(int _type);

    void on_shown() override;
    static void describe(Class<TutorialGuideAnimation>);

private:
    Sequence PlayGuideRepeat();
    Sequence PlayOnce();
    Sequence PlayGuideCoroutine_Farm();
    Sequence PlayGuideCoroutine_BrickHouse();
    Sequence PlayGuideCoroutine_Bakery();
    Sequence PlayGuideCoroutine_CowProduct();
    Sequence PlayGuideCoroutine_CowHarvest();
    Sequence PlayGuideCoroutine_Reposition();

    // What they are made of. Parts go by their number in the layout's list.
    using Parts = std::initializer_list<int>;
    void HideAll();
    void Show(Parts);
    void Hide(Parts);
    void Put(int part, vec2 at);
    void Move(int part, vec2 from, vec2 to, double time = usual);
    void Scale(int part, float from, float to);
    void Fade(int part, float from, float to, double time = usual, double delay = 0);
    void Turn(int part, float from, float to); // degrees
    void FloatUp(int part, vec2 from, bool grows);
    void WorkField(int field, bool isDone);
    void SetLabelAll(const std::string& _text);
    void FeedCow(int cow, int feed, float x);
    void MilkCow(int cow, int milk, int sign, float x);
    void SetPose(int cow, const std::string& pose);
    void SetGridColor(int _start, int _end, bool isFree);
    void Wobble(float from, float to);

    // Move and Fade fall back on this, so a change reaches the calls that name no time. Default
    // arguments may use a member declared further down.
    static constexpr double usual = 0.4;

    int playGuideType = GuideAni_None;
    std::vector<Ref<Object>> actObjList, actModelList, actGridList;
    std::vector<Ref<Label>> labelList;
    Running cur_PlayGuideCoroutine;
};

} // namespace quillhaven
