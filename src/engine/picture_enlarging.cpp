#include "engine/picture_drawing.h"

namespace engine
{

namespace
{

constexpr int margin = 4; // of nothing around a picture, so that its outline is an edge like all others

// Colours multiplied by their alpha.
class Plane
{
public:
    Plane(int width, int height) : width(width), height(height), pixels_(size_t(width) * size_t(height)) {}

    glm::vec4& at(int x, int y) { return pixels_[size_t(y) * size_t(width) + size_t(x)]; }
    const glm::vec4& at(int x, int y) const { return pixels_[size_t(y) * size_t(width) + size_t(x)]; }
    const glm::vec4& near(vec2 place) const { return at(int(place.x + 0.5f), int(place.y + 0.5f)); }
    glm::vec4 between(vec2 place) const
    {
        const vec2 corner = glm::floor(place), share = place - corner;
        const int x = int(corner.x), y = int(corner.y);
        return glm::mix(glm::mix(at(x, y), at(x + 1, y), share.x), glm::mix(at(x, y + 1), at(x + 1, y + 1), share.x),
                        share.y);
    }

    const int width, height;

private:
    std::vector<glm::vec4> pixels_;
};

Plane planeOf(const Texture& texture)
{
    Plane plane(texture.width() + 2 * margin, texture.height() + 2 * margin);
    for (int y = 0; y < texture.height(); ++y)
        for (int x = 0; x < texture.width(); ++x)
        {
            const Color pixel = texture.pixel(x, y);
            plane.at(x + margin, y + margin) = glm::vec4(glm::vec3(pixel.r, pixel.g, pixel.b) * pixel.a, pixel.a);
        }
    return plane;
}

// Where the pixels of the larger picture lie in the smaller one, on one axis.
struct Scale
{
    float times;

    int margin() const { return int(std::ceil(times)) + 1; } // of the larger one
    float place(float pixel) const { return (pixel - float(margin()) + 0.5f) / times - 0.5f + float(engine::margin); }
};

// The pixels around a place and their weights on a cubic spline: smooth, with no steps left along slanted edges.
struct Neighbours
{
    explicit Neighbours(float place) : first(int(std::floor(place)) - 1)
    {
        const float t = place - float(first + 1), rest = 1 - t;
        const auto inner = [](float distance) { return (3 * distance - 6) * distance * distance + 4; };
        weights = glm::vec4(rest * rest * rest, inner(t), inner(rest), t * t * t) / 6.f;
    }

    glm::vec4 mix(const auto& pixel) const
    {
        return pixel(first) * weights[0] + pixel(first + 1) * weights[1] + pixel(first + 2) * weights[2] +
               pixel(first + 3) * weights[3];
    }

    int first;
    glm::vec4 weights;
};

Plane enlargeSmoothly(const Plane& from, int width, int height, Scale across, Scale down)
{
    Plane wide(width + 2 * across.margin(), from.height), whole(wide.width, height + 2 * down.margin());
    for (int x = 0; x < wide.width; ++x)
    {
        const Neighbours columns(across.place(float(x)));
        for (int y = 0; y < wide.height; ++y)
            wide.at(x, y) = columns.mix([&](int column) { return from.at(column, y); });
    }
    for (int y = 0; y < whole.height; ++y)
    {
        const Neighbours rows(down.place(float(y)));
        for (int x = 0; x < whole.width; ++x)
            whole.at(x, y) = rows.mix([&](int row) { return wide.at(x, row); });
    }
    return whole;
}

// Drawn art consists of plain colours. Enlarged smoothly, an edge between two of them becomes a slope; each pixel there
// takes the colour of the nearer side again, so that the edge is as sharp as before.
class Enlargement
{
public:
    Enlargement(const Texture& from, int width, int height)
        : across_{float(width) / float(from.width())}, down_{float(height) / float(from.height())},
          steps_(std::max(1, int(std::lround(std::max(across_.times, down_.times))))), source_(planeOf(from)),
          smooth_(enlargeSmoothly(source_, width, height, across_, down_))
    {}

    glm::vec4 color(int x, int y) const
    {
        x += across_.margin(), y += down_.margin();
        const glm::vec4 color = smooth_.at(x, y);
        const glm::vec4 right = smooth_.at(x + 1, y) - smooth_.at(x - 1, y);
        const glm::vec4 below = smooth_.at(x, y + 1) - smooth_.at(x, y - 1);
        const glm::vec4 steepness = right * right + below * below;
        int channel = 0;
        for (int other = 1; other < 4; ++other)
            if (steepness[other] > steepness[channel])
                channel = other;

        constexpr float leastSlope = 0.02f, leastDifference = 0.02f, sharpness = 1.3f;
        const float slope = std::sqrt(steepness[channel]);
        if (slope * float(steps_) < leastSlope)
            return color;
        const vec2 uphill = vec2(right[channel], below[channel]) / slope;
        const End high = follow({x, y}, uphill, channel, 1), low = follow({x, y}, uphill, channel, -1);
        const float difference = high.value - low.value;
        if (difference < leastDifference)
            return color;
        const float share = (color[channel] - low.value) / difference;
        const float steeper = (share - 0.5f) * float(steps_) * sharpness + 0.5f;
        return glm::mix(sourceAt(low.place), sourceAt(high.place), std::clamp(steeper, 0.f, 1.f));
    }

private:
    struct End
    {
        vec2 place;
        float value;
    };

    // From there on as long as the channel rises or falls, but no farther than an edge is wide.
    End follow(vec2 from, vec2 uphill, int channel, float sign) const
    {
        End end{from, smooth_.near(from)[channel]};
        for (int step = 1; step <= steps_; ++step)
        {
            const vec2 place = from + uphill * (sign * float(step));
            const float value = smooth_.near(place)[channel];
            if ((value - end.value) * sign <= 0)
                break;
            end = {place, value};
        }
        return end;
    }

    glm::vec4 sourceAt(vec2 place) const { return source_.between({across_.place(place.x), down_.place(place.y)}); }

    const Scale across_, down_;
    const int steps_; // pixels in one of the source
    const Plane source_, smooth_;
};

} // namespace

TexturePtr enlarge(const Texture& from, int width, int height)
{
    const Enlargement larger(from, width, height);
    auto to = std::make_shared<Texture>(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (const glm::vec4 color = larger.color(x, y); color.a > 0)
                to->setPixel(x, y, {color.r / color.a, color.g / color.a, color.b / color.a, color.a});
    return to;
}

} // namespace engine
