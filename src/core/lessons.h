// The words by which lessons know what the player does. A button's stands where it is described:
//
//     c.click("BuildBtn", &T::BuildBtnClick).lesson("Build");
//
// and `.lesson()` without one means that the button rests while a lesson leads. What is done in other ways says its
// own:
//
//     doGuided("PostIconClick"_lesson, [] { OpenMailbox(); });
//     TutorialManager::Instance()->TutorialNextStep("BuildOk"_lesson);
//
// When the tutorial is loaded, it names each of its rows that would wait for ever.
#pragma once

#include <algorithm>
#include <string>

#include "core/game.h"
#include "engine/guide.h"
#include "engine/listed.h"

namespace quillhaven
{

// A lesson holds the player: only what it asks for can be done.
inline bool IsLed()
{
    return guide().allows && !guide().allows({});
}

using LessonWords = Listed<std::string_view>;

template <size_t size>
struct LessonWord
{
    char text[size];

    consteval LessonWord(const char (&from)[size]) { std::copy_n(from, size, text); }
};

template <LessonWord word>
inline const LessonWords listedWord{word.text};

template <LessonWord word>
std::string operator""_lesson()
{
    static_cast<void>(&listedWord<word>);
    return word.text;
}

} // namespace quillhaven
