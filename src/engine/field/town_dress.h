// What the town wears in a season: another ground, other trees and flowers, and snow on all that stands in the open.
// Snow is laid on a picture as it comes, unless there is one by hand, as "fir in snow".
#pragma once

#include <map>

#include "engine/field/ground.h"

namespace engine
{

class TownDress : public Component
{
public:
    std::vector<GroundKind> ground;                           // in place of the first of the map's kinds
    std::map<std::string, std::string, std::less<>> standIns; // pictures, by those whose places they take
    bool hasSnow = false;

    static const TownDress* worn(); // none: the town is as it was built
    static const std::string& pictureOf(const std::string& picture, bool isInTheOpen); // as it looks now

    void on_create() override;
    ~TownDress() override;

    static void describe(Class<TownDress>);

private:
    mutable std::map<std::string, std::string> white_; // the names of pictures in snow
};

} // namespace engine
