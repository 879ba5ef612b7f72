// Tells the player something, or asks:
//
//     ShowMessage(Text(isCopied));
//     Ask({.text = Text(wearNow), .yes = Text(wear), .no = Text(later)}).then([skin] { Wear(skin); });
//     Ask({.text = Text(beFriends), .name = nickname, .picture = photo}).then(callOf(this, &T::AddFriendOk));
//
// Whoever needs no more than this needs to know no other popup.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/game.h"
#include "engine/canvas.h"

namespace quillhaven
{

struct Question
{
    std::string text;
    std::string yes = {}; // none: "OK"
    std::string no = {};  // none: there is nothing to refuse, and leaving means the same as "OK"

    // Of whom it is about. Then one can always refuse.
    std::string name = {};
    TexturePtr picture = {};

    // Shown with both of these, beside two buttons. Whoever asks takes the cash.
    std::string title = {};
    int price = 0;
};

class Asked
{
public:
    const Asked& then(std::function<void()> yes) const;
    const Asked& otherwise(std::function<void()> no) const;

private:
    friend Asked Ask(const Question&);

    struct Answers
    {
        std::function<void()> yes, no;
    };
    std::shared_ptr<Answers> answers = std::make_shared<Answers>();
};

Asked Ask(const Question&);

void ShowMessage(const std::string& text);

} // namespace quillhaven
