// What pointers to fields and methods tell, so that a class names each of them once:
//
//     c.fields<&Shop::title, &Shop::okBtn>(); // called "title" and "okBtn"
#pragma once

#include <bit>
#include <cstddef>
#include <string_view>
#include <vector>

namespace engine
{

// The names, given the __PRETTY_FUNCTION__ of a template whose last parameters the pointers are:
// "... [with auto ...members = {&quillhaven::Shop::title, &quillhaven::Shop::okBtn}; T = quillhaven::Shop]" by GCC,
// "... [T = quillhaven::Shop, members = <&quillhaven::Shop::title, &quillhaven::Shop::okBtn>]" by Clang
std::vector<std::string_view> memberNames(std::string_view function);

template <auto member>
std::string_view memberName()
{
    return memberNames(__PRETTY_FUNCTION__)[0];
}

// Where a field begins within its owner, in bytes. That is how compilers keep a pointer to it.
template <class T, class F>
ptrdiff_t offsetOf(F T::*field)
{
    return std::bit_cast<ptrdiff_t>(field);
}

} // namespace engine
