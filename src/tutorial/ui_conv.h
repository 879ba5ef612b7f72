// A conversation, line by line. Who begins it may wait for its end:
//
//     OpenTalk(greeting, ShowGift);
#pragma once

#include <functional>
#include <string>

#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace engine
{
class AlphaTween;
class ScaleTween;
class Typewriter;
} // namespace engine

namespace quillhaven
{

class ConvReward;
class Speaker;
struct FieldConvData_DB;

enum CONV_NIGHT_ACTION // how it looks
{
    CONV_NIGHT_ACTION_NONE,
};

class UIConv : public Component
{
public:
    std::function<void(int)> UIConvEndCallBack; // once, with `returnValue`; set after the start
    int returnValue = 0;
    int reviewState = 0; // what the question for a review is to be answered with

    void StartOpenConv(int num, CONV_NIGHT_ACTION);
    void StartOpenConvCastleStory(int num, const std::string& title, int bgm);

    // How it goes on
    void NextConvSearch(); // a tap: first the whole text shows
    void NextConvSearchUp();
    void NextConvSearchDown();
    void SkipNextConvSearch();

    void ConvRewardCallBack(int line, bool isPaid); // false: the server had given before what that line brings

    void on_create() override;

    static void describe(Class<UIConv>);

private:
    void Begin(int num);

    // The lines
    const FieldConvData_DB* Line() const;
    void OpenConv(int num);
    void MakeRoom(const FieldConvData_DB&);
    void PlayScene(const FieldConvData_DB&);
    void PlayAnimation(const FieldConvData_DB&);
    Sequence ConvActiveCoroutine(double time);
    Sequence NextConvSearchCoroutine(double time);
    void ConvActive(const FieldConvData_DB&);
    void GoOn(const FieldConvData_DB&);
    bool IsHeld() const; // neither tap nor answer leads on
    void Answer(int FieldConvData_DB::*next);

    // Who speaks, and what is seen
    void Speak(const FieldConvData_DB&);
    void ShowTalk();
    void HideTalk();
    void Enter(const FieldConvData_DB&);
    void EndHeroMove();
    void ArrangeAnswers(const FieldConvData_DB&);
    void ShowPicture(const FieldConvData_DB&);

    // What a line gives
    void ConvRewardPop(const FieldConvData_DB&);
    void RewardItemUiEvent(int next); // the line that follows

    // The end
    void CloseConvPanel(int lastLine = 0);
    Sequence DelayConvCheck(int lastLine);
    void End(int lastLine);
    void EndCastleStory();

    Ref<Object> talkUiObj, panelBack;
    Ref<Sprite> talkUiBack; // the bubble's tail
    Ref<Label> characterName;
    Ref<Typewriter> talkText;
    Ref<Object> talkChoice;
    Ref<Label> Choice1, Choice2;
    Ref<Speaker> heroModelFrameLeft, heroModelFrameRight;
    Ref<TextureView> backImg;
    Ref<ConvReward> convReward;
    Ref<Object> skipBtn;
    Ref<AlphaTween> castleStoryWhite;
    Ref<Label> castleStoryTitle;

    int startContNum = 0, ConDataNum = 0; // the first line, and the one that is shown
    double started = 0;
    Running line;              // what the line plays; it ends with the line
    Running Co_DelayConvCheck; // the end
    Running giving;            // what the line gives: the server has yet to confirm it

    bool isOnRight = false; // the speaker
    std::string beforeNpcName;

    s_RewardItemData rewardUiEventData; // flies to the HUD with the next line

    bool gIsCastleConv = false;
    int gCastleConvBgm = 0;
};

Ref<UIConv> OpenTalk(int line, std::function<void()> ended = nullptr); // none while there is no screen for it

} // namespace quillhaven
