// A conversation, line by line. Who opens it starts it, and may then wait for its end:
//
//     const auto talk = OpenScreen<UIConv>(e_UiPanel_Conv);
//     talk->StartOpenConv(greeting, CONV_NIGHT_ACTION_NONE);
//     talk->UIConvEndCallBack = [](int) { ShowGift(); };
#pragma once

#include <functional>
#include <string>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

struct FieldConvData_DB;

enum CONV_NIGHT_ACTION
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

    void NextConvSearch(); // a tap

    static void describe(Class<UIConv>);

private:
    void OpenConv(int num);
    void CloseConvPanel();
    Sequence DelayConvCheck();
    void End();

    Ref<Object> talkUiObj;
    Ref<Label> characterName, talkText;

    int startContNum = 0, ConDataNum = 0; // the first line, and the one that is shown
    Running Co_DelayConvCheck;            // the end
};

} // namespace quillhaven
