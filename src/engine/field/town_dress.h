// What the town wears in a season: another ground, other trees and flowers, and snow on all that stands in the open.
// Snow is laid on a picture as it comes, unless there is one by hand, as "fir in snow".
//
// Screens show the season, too: a picture whose first layer says "isOpenAir" has the season's sky, meadows and trees,
// unless `standIns` name one that was drawn for it.
#pragma once

#include <map>

#include "engine/field/ground.h"

namespace engine
{

struct PictureLayer;

// The colours of pictures of the open air; as they were drawn where they are none.
struct Scenery
{
    Color sky{0, 0, 0, 0}, horizon;
    Color meadow{0, 0, 0, 0}, hills, shade; // of all that is green: near, far away, and below a hill's edge
    Color sand{0, 0, 0, 0};                 // of ways that cross the whole picture

    static void describe(Class<Scenery>);
};

class TownDress : public Component
{
public:
    std::string season;
    std::vector<GroundKind> ground; // in place of the first of the map's kinds
    // Pictures, by those whose places they take; in pictures of the open air by emoji, too, and "" is none.
    std::map<std::string, std::string, std::less<>> standIns;
    Scenery scenery;
    bool hasSnow = false;

    static const TownDress* worn(); // none: the town is as it was built
    static const std::string& pictureOf(const std::string& picture, bool isInTheOpen); // as it looks now
    // The layers of a picture of the open air, as they look in this season.
    std::vector<PictureLayer> dressed(const std::string& picture, std::vector<PictureLayer>) const;

    void on_create() override;
    ~TownDress() override;

    static void describe(Class<TownDress>);

private:
    mutable std::map<std::string, std::string> white_; // the names of pictures in snow
};

} // namespace engine
