/*
 * Shows short texts that pop up, stay, then rise and fade. add builds each as an outer object with
 * a Label inside: the outer one moves up to make room for later texts while the label rises within
 * it, so the two motions add up. RisingText runs the label's course and then destroys the outer
 * object.
 */
#include "engine/ui/floating_text.h"

#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "engine/world.h"

namespace engine
{

namespace
{

constexpr double appearTime = 0.12, riseTime = 1;
constexpr float riseHeight = 80;

// One text. It ends when it has risen, or when something hides it.
class RisingText : public Component
{
public:
    Ref<Object> label;
    float stay = 0;

    void on_shown() override { start(rise()); }
    void on_hidden() override { object().destroy(); }

private:
    Sequence rise()
    {
        label->setScale(vec3(0));
        ScaleTween::begin(*label, appearTime, vec3(1));
        // With stay = 2 the rise starts after 2.12 s, the fade half a second later, and the text
        // ends after 3.12 s.
        co_await seconds(appearTime + stay);
        PositionTween::begin(*label, riseTime, vec3(0, riseHeight, 0));
        co_await seconds(riseTime / 2);
        AlphaTween::begin(*label, riseTime / 2, 0);
        co_await seconds(riseTime / 2);
        object().destroy();
    }
};

} // namespace

void FloatingText::add(std::string text, Color color, float stay)
{
    if (!texts_)
    {
        texts_ = world().create("Texts", object());
        texts_->setIndex(0);
    }
    // Those that are there already make room.
    for (size_t line = texts_->childCount(); const auto& earlier : texts_->children())
        PositionTween::begin(*earlier, appearTime, vec3(0, fontSize * int(line--), 0));

    // Created inactive, because on_shown starts rise(), which needs label and stay to be set.
    Object& place = world().create("Text", texts_, false);
    Label& label = world().create("Label", place).add<Label>();
    label.text = std::move(text);
    label.fontSize = fontSize;
    label.color = color;
    label.effectColor = effectColor;
    label.overflow = Overflow::Grow;
    RisingText& rising = place.add<RisingText>();
    rising.label = label.object();
    rising.stay = stay;
    place.setActive(true);
    texts_->setActive(true);
}

void FloatingText::on_update()
{
    // An empty list is switched off until add needs it again.
    if (texts_ && texts_->childCount() == 0)
        texts_->setActive(false);
}

const LayoutClasses floatingTextClass{classOf<FloatingText>};

void FloatingText::describe(Class<FloatingText> c)
{
    c.fields<&FloatingText::fontSize, &FloatingText::effectColor>();
}

} // namespace engine
