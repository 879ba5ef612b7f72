/*
 * Turns rows of the "figures" resource into layered pictures and into the layouts of walking
 * figures. drawFigure finds a row, or puts one together from a name joined with '+', and has a
 * Drawing collect its painted layers. makeFigure merges parts into the "Person" layout and gives
 * them picture names that drawFigure can take apart again. FigurePart chooses between front and
 * back while it draws, mirrors itself and stretches arms from shoulder to hand. The lookups share
 * one set of rows, which is loaded at first need and let go by forgetFigures.
 */
#include "town/people/figures.h"

#include <sstream>

#include "data/resource_paths.h"
#include "engine/field/unit_layout.h"
#include "engine/picture_layers.h"
#include "engine/pictures.h"
#include "engine/resources.h"
#include "engine/world.h"

namespace quillhaven
{

namespace
{

struct Figure
{
    std::vector<std::string> head, body; // the parts, from the lowest
    std::map<std::string, std::string, std::less<>> colors;
    float size = 1;
    std::string weapon;

    static void describe(Class<Figure> c)
    {
        c.fields<&Figure::head, &Figure::body, &Figure::colors, &Figure::size, &Figure::weapon>();
    }
};

// The layers of parts name their colours by what is coloured: "hair", or "hair 80" for a darker shade of it. They may
// say on which "side" they are seen, and a "behind" puts them below all others: long hair, say.
struct Figures
{
    static constexpr auto folder = "town";

    std::map<std::string, Layout, std::less<>> parts;
    std::map<std::string, std::string, std::less<>> colors; // of who has no others
    std::map<std::string, Figure, std::less<>> people, clothes;

    static void describe(Class<Figures> c)
    {
        c.fields<&Figures::parts, &Figures::colors, &Figures::people, &Figures::clothes>();
    }
};

// Pointers into the rows, such as findCostume returns, must not be kept beyond forgetFigures,
// which may free them.
std::shared_ptr<const Figures> readFigures;

const Figures& figures()
{
    static const Figures none;
    // While the resource isn't found the pointer stays null, so lookups find nothing in the empty
    // set and the next call tries again.
    if (!readFigures)
        readFigures = findResource<Figures>("figures");
    return readFigures ? *readFigures : none;
}

// Parts of later clothes lie above those of earlier ones. With colours it is the other way round:
// insert keeps what is there, so the first clothes to name a colour win.
void putOn(Figure& who, const Figure& clothes)
{
    who.head.insert(who.head.end(), clothes.head.begin(), clothes.head.end());
    who.body.insert(who.body.end(), clothes.body.begin(), clothes.body.end());
    who.colors.insert(clothes.colors.begin(), clothes.colors.end());
}

std::optional<Figure> findFigure(const std::string& name)
{
    const Figures& all = figures();
    // A whole row goes first. Other names need a '+' to be taken as a list of clothes; a single
    // word without a row is nobody.
    if (const auto row = all.people.find(name); row != all.people.end())
        return row->second;
    if (name.find('+') == name.npos)
        return {};
    Figure dressed;
    std::istringstream pieces(name);
    // Clothes are tried before colours. The skin is assigned, so it replaces one that earlier
    // clothes brought, and later clothes can't replace it. Empty pieces are skipped, which allows
    // a '+' at the end; one unknown piece makes the whole name fail.
    for (std::string piece; std::getline(pieces, piece, '+');)
        if (const auto worn = all.clothes.find(piece); worn != all.clothes.end())
            putOn(dressed, worn->second);
        else if (parseColor(piece))
            dressed.colors["skin"] = piece;
        else if (!piece.empty())
            return {};
    return dressed;
}

// Of the icon "custom_head_bob".
const Figure* findCostume(const std::string& icon)
{
    constexpr std::string_view start = "custom_";
    const auto& clothes = figures().clothes;
    // "custom_head_bob" loses its first 7 characters and is looked up as "head_bob".
    const auto found = icon.starts_with(start) ? clothes.find(icon.substr(start.size())) : clothes.end();
    return found != clothes.end() ? &found->second : nullptr;
}

enum class Side
{
    Front,
    Back
};

class Drawing
{
public:
    explicit Drawing(const Figure& figure) : figure_(figure) {}

    // A box without any visible colour that sets the extent of the picture, centred on the origin.
    // Drawings that are made only to be measured leave it out, because area() reads all layers.
    void frame(vec2 size)
    {
        layers.push_back({{"box",
                           {{"size", {size.x, size.y}},
                            {"radius", 0},
                            {"border", 0},
                            {"shadow", 0},
                            {"top", "00000000"},
                            {"bottom", "00000000"}}}});
    }

    void add(const std::vector<std::string>& parts, Side side, vec2 at = vec2(0), float scale = 1)
    {
        // Two passes, so that the "behind" layers of all parts come before the first ordinary one.
        // This holds within one call: what earlier calls have added stays lower still. Parts
        // without an entry are skipped.
        for (const bool behind : {true, false})
            for (const std::string& part : parts)
                if (const auto found = figures().parts.find(part); found != figures().parts.end())
                    for (const Layout& layer : found->second)
                        if (layer.value("behind", false) == behind && isSeen(layer, side))
                            layers.push_back(painted(layer, at, scale));
    }

    Rect area() const
    {
        std::vector<PictureLayer> drawn;
        read(layers, drawn, {});
        std::vector<PicturePart> parts;
        for (PictureLayer& layer : drawn)
            parts.push_back({std::move(layer)});
        return areaOf(parts);
    }

    Layout layers = Layout::array();

private:
    static bool isSeen(const Layout& layer, Side side)
    {
        const std::string seen = layer.value("side", "");
        return seen.empty() || seen == (side == Side::Front ? "front" : "back");
    }

    // Works on a copy, as the rows are shared by all drawings. "side" and "behind" have been used
    // up by add() and are taken out before the layer is read as part of a picture.
    Layout painted(Layout layer, vec2 at, float scale) const
    {
        layer.erase("side");
        layer.erase("behind");
        for (const char* key : {"color", "below"})
            if (layer.contains(key))
                layer[key] = colorOf(layer[key]);
        for (const char* key : {"radius", "height"})
            if (layer.contains(key))
                layer[key] = layer[key].get<float>() * scale;
        // Scales first and shifts afterwards: with a scale of 1.5, {10, 20} shifted by {0, -10}
        // becomes {15, 20}.
        const auto move = [scale](Layout& place, vec2 by) {
            place = {place[0].get<float>() * scale + by.x, place[1].get<float>() * scale + by.y};
        };
        // A layer without a place gets the origin, so that the shift has something to act on;
        // emplace leaves a given place alone.
        layer.emplace("at", Layout{0, 0});
        move(layer["at"], at);
        // The points of a "shape" are only scaled, since "at" has taken the shift already. The
        // places in "again" take both, as "at" does.
        for (const auto& [places, by] : {std::pair("shape", vec2(0)), {"again", at}})
            if (layer.contains(places))
                for (Layout& place : layer[places])
                    move(place, by);
        return layer;
    }

    // One may be that of another thing.
    std::string colorOf(const std::string& name) const
    {
        // For "hair 80" end is 4: "hair" is looked up, and stof reads " 80" as 80, which makes a
        // light of 0.8. Without a space, end is the whole length and the colour stays unshaded.
        const size_t end = std::min(name.find(' '), name.size());
        const std::string thing = name.substr(0, end);
        // The figure's own colours hide the common ones. What is found may be a name again and is
        // resolved the same way, with any shade of its own applied first.
        for (const auto* colors : {&figure_.colors, &figures().colors})
            if (const auto found = colors->find(thing); found != colors->end())
            {
                const std::string color = colorOf(found->second);
                return end == name.size() ? color : shade(color, std::stof(name.substr(end)) / 100);
            }
        // A name that is in neither list comes back unchanged. That ends the recursion, and it
        // lets a layer or a row give a colour code directly.
        return name;
    }

    // Scales red, green and blue and keeps the alpha: at 0.8 a channel of 200 becomes 160, written
    // as a0. Text that is no colour counts as the default Color.
    static std::string shade(const std::string& color, float light)
    {
        const Color from = parseColor(color).value_or(Color());
        char text[16];
        std::snprintf(text, sizeof text, "%02x%02x%02x%02x", toByte(from.r * light), toByte(from.g * light),
                      toByte(from.b * light), toByte(from.a));
        return text;
    }

    // Only a reference, so the figure must outlive the drawing.
    const Figure& figure_;
};

// What the parts of a figure have in common, as pixels of their pictures.
constexpr vec2 headSize{150, 170}, bodySize{80, 130}, handSize{20, 30}, footSize{24, 36}, wholeSize{100, 190};
// As y grows downwards, a head picture of 170 pixels keeps 85 + 30 = 115 above this point for hats
// and 55 below it.
constexpr vec2 underHats{0, 30}; // where the middle of a head is

// The order of the calls is the order of covering: feet under the body, hands and head over it.
// Feet at 77 with half of their 36 pixels end at 95, the lower edge of a frame 190 high.
void drawWhole(Drawing& drawing, const Figure& figure)
{
    drawing.frame(wholeSize);
    drawing.add({"foot"}, Side::Front, {-9, 77});
    drawing.add({"foot"}, Side::Front, {9, 77});
    drawing.add(figure.body, Side::Front, {0, 40});
    drawing.add({"hand"}, Side::Front, {-21, 42});
    drawing.add({"hand"}, Side::Front, {21, 42});
    drawing.add(figure.head, Side::Front, {0, -30});
}

// As large as hats let it be, with the chin over the shoulders. Only a beard reaches the lower edge.
void drawPortrait(Drawing& drawing, const Figure& figure)
{
    constexpr float side = 128, edge = side / 2, chin = 52, place = 42, largest = 1.4f;
    // A first drawing, at the origin and in natural size, serves only to measure the head with its
    // hat and beard.
    Drawing head(figure);
    head.add(figure.head, Side::Front);
    const auto [low, high] = head.area();
    // The head has to fit the width, and what is above the chin has to fit the 64 + 42 = 106
    // pixels from the upper edge to the chin's place. A head 100 wide whose hat begins at -54 gets
    // min(1.4, 1.28, 106 / 106) = 1.
    const float scale = std::min({largest, side / (high.x - low.x), (edge + place) / (chin - low.y)});
    // Puts the chin at 42, or higher if something below it would cross the lower edge. At scale 1,
    // a beard down to 80 asks for 64 - 80 = -16 instead of 42 - 52 = -10.
    const float y = std::min(place - scale * chin, edge - scale * high.y);
    drawing.frame({side, side});
    drawing.add({"shoulders"}, Side::Front);
    // The upper edge has the last word: with the hat at -54, max(-16, -64 + 54) is -10, so the hat
    // stays whole and the beard is cut. Sideways the measured area is centred, not the face.
    drawing.add(figure.head, Side::Front, {-scale * (low.x + high.x) / 2, std::max(y, -edge - scale * low.y)}, scale);
}

// A hat or a hairdo on somebody, clothes with hands.
void drawCostume(Drawing& drawing, const Figure& clothes)
{
    constexpr float side = 128, margin = 4;
    // Used twice, to measure and to draw, so both have the same parts. The hands keep the distance
    // to the body that they have in drawWhole: 21 to each side and 42 - 40 = 2 below its middle.
    const auto add = [&clothes](Drawing& to, vec2 at, float scale) {
        to.add(clothes.body, Side::Front, at, scale);
        to.add(clothes.head, Side::Front, at, scale);
        if (!clothes.body.empty())
            for (const float hand : {-21.f, 21.f})
                to.add({"hand"}, Side::Front, at + scale * vec2(hand, 2), scale);
    };
    Drawing whole(clothes);
    add(whole, {}, 1);
    const Rect area = whole.area();
    // The longer side fills the 128 pixels less the margins. An area from (-40, -20) to (40, 40)
    // is 80 wide, gets 120 / 80 = 1.5 and is shifted by (0, -15) to be centred.
    const float scale = (side - 2 * margin) / std::max(area.size().x, area.size().y);
    drawing.frame({side, side});
    add(drawing, -scale * (area.low + area.high) / 2.f, scale);
}

// False for a part it doesn't know, and then nothing has been added. Only heads and bodies have a
// back: "hand back" is unknown.
bool drawPart(Drawing& drawing, const Figure& figure, std::string_view part)
{
    const Side side = part.ends_with(" back") ? Side::Back : Side::Front;
    const auto draw = [&](vec2 size, const std::vector<std::string>& parts, vec2 at = vec2(0)) {
        drawing.frame(size);
        drawing.add(parts, side, at);
        return true;
    };
    if (part == "head" || part == "head back")
        return draw(headSize, figure.head, underHats);
    if (part == "body" || part == "body back")
        return draw(bodySize, figure.body);
    if (part == "hand")
        return draw(handSize, {"hand"});
    return part == "foot" && draw(footSize, {"foot"});
}

} // namespace

void forgetFigures()
{
    readFigures = nullptr;
}

std::vector<std::string> figureNames()
{
    std::vector<std::string> names;
    for (const auto& [name, figure] : figures().people)
        names.push_back(name);
    return names;
}

std::optional<Layout> drawFigure(const std::string& atlas, const std::string& picture)
{
    const bool isPortrait = atlas == "UI/IconCharTb_Texture";
    if ((!isPortrait && atlas != "People") || picture.ends_with("_lights")) // nobody shines at night
        return {};
    // Among the portraits a costume is tried before the people; its pointer stays valid here
    // because nothing forgets the rows meanwhile.
    if (const auto costume = isPortrait ? findCostume(picture) : nullptr)
    {
        Drawing drawing(*costume);
        drawCostume(drawing, *costume);
        return drawing.layers;
    }
    // The first space ends the name: "guard_man head back" is the part "head back" of "guard_man".
    // So the name of a row must not contain a space.
    const size_t end = std::min(picture.find(' '), picture.size());
    const auto figure = findFigure(picture.substr(0, end));
    if (!figure)
        return {};
    Drawing drawing(*figure);
    if (isPortrait)
        drawPortrait(drawing, *figure);
    else if (end == picture.size())
        drawWhole(drawing, *figure);
    else if (!drawPart(drawing, *figure, std::string_view(picture).substr(end + 1)))
        return {};
    return drawing.layers;
}

// Put away until there is a fight.
Layout sheathed(const std::string& weapon)
{
    // A weapon without a picture gives an empty list, which leaves the hand without children.
    const Picture* picture = pictures().find("Weapons", weapon);
    if (!picture)
        return Layout::array();
    // Makes the height follow from the picture: one of 150 pixels becomes 0.75.
    constexpr float natural = 200; // pixels of a cell
    const Layout part{
        {"atlas", "Weapons"}, {"picture", weapon}, {"height", picture->size.y / natural}, {"isHeld", true}};
    const Layout place{0.03, -0.04, 0.04}, ahead{30, 0, -20};
    return Layout::array(
        {{{"name", weapon}, {"active", false}, {"position", place}, {"angles", ahead}, {"FigurePart", part}}});
}

LayoutPtr makeFigure(const std::string& path)
{
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is the name.
    const std::string model = path.substr(path.rfind('/') + 1);
    const auto found = findFigure(model);
    if (!found)
        return nullptr;
    const float size = found->size;
    Layout parts = Layout::array();
    for (const char* part : {"Head", "Body"})
    {
        // The name of the model goes in front of the part, the way drawFigure splits it.
        const std::string picture = model + (part[0] == 'H' ? " head" : " body");
        parts.push_back({{"name", part}, {"FigurePart", {{"picture", picture}, {"fromBehind", picture + " back"}}}});
    }
    const Layout hand{{"picture", model + " hand"}};
    parts.push_back({{"name", "RightHand"}, {"FigurePart", hand}, {"children", sheathed(found->weapon)}});
    parts.push_back({{"name", "LeftHand"}, {"FigurePart", hand}});
    for (const char* part : {"RightFoot", "LeftFoot"})
        parts.push_back({{"name", part}, {"FigurePart", {{"picture", model + " foot"}}}});
    // A copy, since the merge writes into it. The "Person" layout has to exist.
    Layout figure = *findLayout(ResourcePaths::characterPrefabUrl + "Person");
    mergeLayout(figure, {{"name", "C_person_" + model}, {"scale", {size, size, size}}, {"children", parts}});
    return std::make_shared<const Layout>(std::move(figure));
}

void dress(const Object& figure, const std::string& head, const std::string& body, const std::string& skin)
{
    const auto show = [&figure](const char* part, const std::string& picture, const std::string& fromBehind = "") {
        if (const auto child = figure.child(part))
            child->get<FigurePart>()->show(picture, fromBehind);
    };
    // Names for findFigure to take apart, such as "head_bob+ffd6ba head back". Head and body are
    // separate figures here, so colours that come with a hat don't reach the clothes.
    const std::string above = head + '+' + skin, below = body + '+' + skin;
    show("Head", above + " head", above + " head back");
    show("Body", below + " body", below + " body back");
    for (const char* hand : {"RightHand", "LeftHand"})
        show(hand, below + " hand");
    // The '+' at the end marks the name as a list of clothes; without it findFigure would look for
    // a row of people and give up.
    for (const char* foot : {"RightFoot", "LeftFoot"})
        show(foot, body + "+ foot");
}

void lookAway(const Object& figure, bool away)
{
    // Parts without a picture from behind, such as hands, feet and weapons, keep the one they
    // have.
    for (const auto& part : figure.getBelow<FigurePart>())
        part->turn(away);
}

float FigurePart::distance() const
{
    // Shared by all parts: the first call in a frame fetches the camera's third axis, the others
    // reuse it. exchange returns the frame of the call before, so an equal number means that the
    // axis is fresh. Without a camera the last one stays.
    static long frame = -1;
    static vec3 away;
    if (const auto camera = std::exchange(frame, Time::frames) == Time::frames ? nullptr : mainCamera())
        away = camera->object().worldMatrix()[2];
    // The depth along the view, less "nearer": a part at 5 with 0.5 counts as 4.5.
    return isInTown() ? glm::dot(object().worldPosition(), away) - nearer : FieldSprite::distance();
}

void FigurePart::on_create()
{
    // turn() overwrites the picture, so the one from the layout is kept to return to.
    fromBefore = picture;
}

// Shows the front at once, even on a part that was turned away; the next turn decides anew.
void FigurePart::show(const std::string& name, const std::string& nameFromBehind)
{
    picture = fromBefore = name;
    fromBehind = nameFromBehind;
}

void FigurePart::turn(bool away)
{
    picture = away && !fromBehind.empty() ? fromBehind : fromBefore;
}

void FigurePart::draw(Brush& brush)
{
    constexpr float clearly = 0.15f; // who walks straight away from the viewer doesn't waver
    const auto direction = [](const Object& of, int axis) { return glm::normalize(vec3(of.worldMatrix()[axis])); };
    const vec3 ahead = direction(object(), 2);
    // The part's forward axis measured along the camera's right and depth axes, each from -1 to 1.
    const float right = glm::dot(ahead, direction(brush.camera.object(), 0)),
                away = glm::dot(ahead, direction(brush.camera.object(), 2));
    // Within 0.15 of zero the last decision stands: -0.5 mirrors the part, and a following 0.1
    // leaves it mirrored.
    if (std::abs(right) > clearly)
        isMirrored = right < 0;
    // Outside the town the side is left as lookAway has set it.
    if (isInTown() && std::abs(away) > clearly)
        turn(away > 0);
    // A shoulder of zero means that the part is no arm.
    if (shoulder == vec2(0))
        FieldSprite::draw(brush);
    else
        drawArm(brush);
}

// The upper half of its picture is the sleeve, as long as it has to be; the lower one ends in the hand.
void FigurePart::drawArm(Brush& brush)
{
    constexpr float middleOfHand = 0.75f; // of the picture, from above
    // Found once and kept. An arm needs a parent with a child named "Body".
    if (!body)
        body = object().parent()->child("Body");
    const FieldView view(brush);
    const auto from = view.find(body->toWorld({shoulder.x, 0, 0})), to = view.find(object().worldPosition());
    if (!from || !to)
        return;
    const glm::mat3 pose(body->worldMatrix());
    // The body's vertical scale times the pixels of a unit at the hand: a height of 0.5 at scale 1
    // and 80 pixels gives a length of 40.
    const float size = glm::length(pose[1]) * to->unit, length = height * size;
    if (length < 1 || !view.shows({to->at - 2 * length, to->at + 2 * length}))
        return;
    const Picture* arm = pictures().find(atlas, picture, length);
    if (!arm)
        return;
    const vec3 up = glm::normalize(pose[1]);
    // The shoulder is raised along the body's own up axis, so it follows when the body leans. The
    // second component is negated because y grows downwards on the canvas.
    const vec2 start = from->at + shoulder.y * size * vec2(glm::dot(up, view.right), -glm::dot(up, fromGround()));
    // The place of the hand is the lower end of its picture; the middle of the hand lies a quarter
    // of the length higher, 10 pixels for 40.
    const vec2 hand = to->at - vec2(0, length * (1 - middleOfHand));
    const float reach = glm::length(hand - start);
    // A hand exactly at the shoulder gives no direction, so the arm then hangs straight down
    // instead of dividing by zero. The side is at right angles to it, half the picture's width
    // long.
    const vec2 along = reach > 0 ? (hand - start) / reach : vec2(0, 1),
               side = length * arm->size.x / arm->size.y / 2 * vec2(along.y, -along.x);
    // For a length of 40 the wrist is 10 pixels before the middle of the hand and the end 20
    // behind the wrist. The lower half thus keeps its natural length, and only the sleeve from
    // start to wrist stretches.
    const vec2 wrist = hand - along * length * (middleOfHand - 0.5f), end = wrist + along * length / 2.f;
    const auto draw = [&](vec2 above, vec2 below, float top, float bottom) {
        const Rect part{glm::mix(arm->part.low, arm->part.high, vec2(0, top)),
                        glm::mix(arm->part.low, arm->part.high, vec2(1, bottom))};
        brush.canvas.quad(arm->texture, {below - side, above - side, above + side, below + side}, light(brush), part);
    };
    draw(start, wrist, 0, 0.5f);
    draw(wrist, end, 0.5f, 1);
}

const LayoutClasses figurePartClass{classOf<FigurePart>};

void FigurePart::describe(Class<FigurePart> c)
{
    c.base<FieldSprite>().fields<&FigurePart::fromBehind, &FigurePart::nearer, &FigurePart::shoulder>();
}

} // namespace quillhaven
