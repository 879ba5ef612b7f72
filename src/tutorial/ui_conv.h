// A conversation, page by page.
// The feature itself is still to come.
#pragma once

#include <functional>
#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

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

    void StartOpenConv(int /*conversation*/, CONV_NIGHT_ACTION) {}
    void StartOpenConvCastleStory(int conversation, const std::string& title, int bgm); // nobody speaks yet

private:
    Sequence End();
};

} // namespace quillhaven
