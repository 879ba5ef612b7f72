/*
 * Draws a sprite under the name that the season's dress gives its picture.
 */
#include "engine/field/open_air.h"

#include "engine/field/town_dress.h"
#include "engine/shown_picture.h"

namespace engine
{

void OpenAir::draw(Brush& brush)
{
    const glm::mat3x2 matrix = toPixels(brush);
    const std::string& dressed = TownDress::pictureOf(spriteName, false);
    // The column's length turns the height into pixels, the size the picture is looked up for.
    if (const Picture* picture = findShown(*this, atlas, dressed, glm::length(matrix[1]) * float(height)))
        drawFilled(brush, *picture, matrix);
}

const LayoutClasses openAirClass{classOf<OpenAir>};

void OpenAir::describe(Class<OpenAir> c)
{
    c.base<Sprite>();
}

} // namespace engine
