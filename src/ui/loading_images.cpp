/*
 * Chooses the loading picture and its tip. The last choice is kept in GameDataManager, so that a
 * caller can show the same pair again or ask for a different one. A new choice is drawn at random
 * from the table's pictures that suit the occasion and the level, with a usual picture when none
 * does.
 */
#include "ui/loading_images.h"
#include "data/table_reading.h"

#include "core/game_res_manager.h"
#include "data/game_data_manager.h"
#include "engine/random.h"
#include "engine/ui/label.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int anyOccasion = 3;

TexturePtr PictureOf(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::LOADING_IMG, name, -4);
}

// Both level limits are included: a picture for 5 to 10 is seen at 5 and at 10. Leaving out the
// last picture makes a change visible, but also means that a single suitable picture is no
// candidate twice running. The pointers lead into the table's row and hold only as long as it
// stays unchanged.
std::vector<const s_SubLoadingImgData*> Candidates(int imgType, const std::string& lastImgName)
{
    const int level = UserDataManager::Instance()->UserLevel();
    std::vector<const s_SubLoadingImgData*> found;
    for (const s_SubLoadingImgData& image : loadingImgData.first().imgList)
        if ((image.imgType == anyOccasion || image.imgType == imgType) && image.minLevel <= level &&
            level <= image.maxLevel && image.imgName != lastImgName)
            found.push_back(&image);
    return found;
}

} // namespace

void s_SubLoadingImgData::columns(Columns<s_SubLoadingImgData>& c)
{
    using R = s_SubLoadingImgData;
    c.fields<&R::imgName, &R::imgType, &R::minLevel, &R::maxLevel, &R::loadingText>();
}

void s_LoadingImgData::columns(Columns<s_LoadingImgData>& c)
{
    using R = s_LoadingImgData;
    c.fields<&R::changeSec, &R::defaultImgName, &R::defaultLoadingText, &R::imgList>();
}

Table<s_LoadingImgData> loadingImgData({.asset = "LoadingImgData", .place = {.isOneRow = true}});

int LoadingImageSeconds()
{
    return loadingImgData.first().changeSec;
}

TexturePtr GetLoadingImgTexture2D(int imgType, bool imgChange, Label& refLabel, const std::string& imgName,
                                  const std::string& loadingText)
{
    const auto game = GameDataManager::Instance();
    // Without a last picture one is chosen even if no change was asked for.
    if (!imgChange && !game->lastImgName.empty())
    {
        refLabel.text = game->lastLoadingText;
        return PictureOf(game->lastImgName);
    }

    game->loadingImgType = imgType;
    // Must come before the first row is used, here and in Candidates. The label and the last
    // picture stay as they were.
    if (loadingImgData.size() == 0)
        return nullptr;
    const s_LoadingImgData& usual = loadingImgData.first();
    const auto candidates = Candidates(imgType, game->lastImgName);
    if (!candidates.empty())
    {
        const s_SubLoadingImgData& image = *candidates[randomInt(0, int(candidates.size()))];
        game->lastImgName = image.imgName;
        // The tip is stored with the picture's name, so that the repeat above shows the two
        // together.
        refLabel.text = game->lastLoadingText = image.loadingText;
    }
    else
    {
        // If A is the only one that suits and D is the usual one, changes give A, D, A: after D, A
        // is a candidate again.
        game->lastImgName = imgName.empty() ? usual.defaultImgName : imgName;
        if (loadingText.empty())
            refLabel.text = game->lastLoadingText = usual.defaultLoadingText;
    }
    return PictureOf(game->lastImgName);
}

} // namespace quillhaven
