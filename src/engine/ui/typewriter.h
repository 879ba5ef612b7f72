// Writes a label's text letter by letter, each in the place where it will stay:
//
//     talkText->get<Typewriter>()->write("Good morning!");
#pragma once

#include "engine/ui/calls.h"

namespace engine
{

class Typewriter : public Component
{
public:
    float lettersPerSecond = 36;
    Calls onFinish; // it all stands

    void write(std::string text); // with its marks for colours
    void finish();                // at once
    bool writes() const { return written_ < text_.size(); }

    void on_update() override;

    static void describe(Class<Typewriter>);

private:
    void show(size_t end);

    std::string text_;
    size_t written_ = 0; // bytes
    double due_ = 0;     // letters
};

} // namespace engine
