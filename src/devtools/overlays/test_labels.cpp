/*
 * Three small components: one shows its object's name, one filters what is typed, and one hides
 * and empties its four labels at the start.
 */
#include "devtools/overlays/test_labels.h"

#include "engine/text.h"

namespace quillhaven
{

const LayoutClasses testLabelClasses{classOf<TestLabel>, classOf<TextTestPanel>, classOf<NetTimeCheckScript>};

void TestLabel::on_start()
{
    object().get<Label>()->text = object().name;
}

void TextTestPanel::describe(Class<TextTestPanel> c)
{
    c.field<&TextTestPanel::input>();
}

void TextTestPanel::on_start()
{
    input->onChange = input->onSubmit = {[this] { InputText(); }};
}

void TextTestPanel::InputText()
{
    // Typing "a b!" leaves "ab". The last range holds single Hangul letters, the one before it
    // whole syllables.
    static constexpr CharacterRange kept[] = {{U'a', U'z'}, {U'A', U'Z'}, {U'0', U'9'}, {U'가', U'힣'}, {U'ㄱ', U'ㅣ'}};
    // Setting the value below may lead here again through onChange; the value then equals
    // inputText and the round ends.
    if (input->value() == inputText)
        return;
    inputText = keepCharacters(input->value(), kept);
    input->setValue(inputText);
}

void NetTimeCheckScript::describe(Class<NetTimeCheckScript> c)
{
    using T = NetTimeCheckScript;
    c.fields<&T::NetTimeLabel, &T::NetTimeLabel2, &T::StatusLabel, &T::InfoLabel>();
}

void NetTimeCheckScript::on_start()
{
    for (const auto& label : {NetTimeLabel, NetTimeLabel2, StatusLabel, InfoLabel})
    {
        label->object().setActive(false);
        label->text = "";
    }
}

} // namespace quillhaven
