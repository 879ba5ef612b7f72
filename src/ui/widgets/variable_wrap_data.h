#pragma once

namespace quillhaven
{

// What a list with rows of different heights shows.
struct c_VariableWrapData
{
    int ItemIndex = 0;

    virtual ~c_VariableWrapData() = default;
};

} // namespace quillhaven
