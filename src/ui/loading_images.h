// The pictures that the player sees while the game loads, each with a tip.
#pragma once

#include "data/table.h"
#include "engine/canvas.h"

namespace engine
{
class Label;
}

namespace quillhaven
{

struct s_SubLoadingImgData
{
    std::string imgName;
    int imgType = 0;                // 3 suits every occasion
    int minLevel = 0, maxLevel = 0; // of the players who see it
    std::string loadingText;

    static void columns(Columns<s_SubLoadingImgData>&);
};

struct s_LoadingImgData
{
    int changeSec = 0;
    std::string defaultImgName, defaultLoadingText;
    std::vector<s_SubLoadingImgData> imgList;

    static void columns(Columns<s_LoadingImgData>&);
};
extern Table<s_LoadingImgData> loadingImgData; // one row

int LoadingImageSeconds(); // until the next one

// The last picture, or another one that suits the occasion and the player's level. What is given here takes the place
// of the usual picture and tip when there is none. The label shows the tip.
TexturePtr GetLoadingImgTexture2D(int imgType, bool imgChange, Label& refLabel, const std::string& imgName = "",
                                  const std::string& loadingText = "");

} // namespace quillhaven
