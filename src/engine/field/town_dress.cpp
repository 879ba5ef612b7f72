#include "engine/field/town_dress.h"

#include "engine/picture_maker.h"

namespace engine
{

namespace
{

const TownDress* latest = nullptr;

} // namespace

const TownDress* TownDress::worn()
{
    return latest;
}

void TownDress::on_create()
{
    latest = this;
}

TownDress::~TownDress()
{
    if (latest == this)
        latest = nullptr;
}

const std::string& TownDress::pictureOf(const std::string& picture, bool isInTheOpen)
{
    if (!latest)
        return picture;
    const auto other = latest->standIns.find(picture);
    const std::string& bare = other == latest->standIns.end() ? picture : other->second;
    if (!latest->hasSnow || !isInTheOpen)
        return bare;
    std::string& white = latest->white_[bare];
    if (white.empty())
        white = bare + inSnow;
    return white;
}

const LayoutClasses townDressClass{classOf<TownDress>};

void TownDress::describe(Class<TownDress> c)
{
    c.fields<&TownDress::ground, &TownDress::standIns, &TownDress::hasSnow>();
}

} // namespace engine
