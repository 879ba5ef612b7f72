// What many screens say, by the numbers of the texts.
#pragma once

namespace quillhaven
{

enum CommonTexts
{
    Ok = 89,
    FromLevel = 248, // followed by it
    Cancel = 517,
    CostsNothing = 1745,
};

} // namespace quillhaven
