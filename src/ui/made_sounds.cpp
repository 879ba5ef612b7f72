/*
 * Turns short strings of note letters into audio samples. A lookup by path finds a score, the
 * longest of its parts sets the size of a buffer, and every note that isn't a blank is added into
 * it as a few fading sines. Since notes are summed, their order doesn't matter. A second way in
 * measures the same score but leaves the buffer silent. Nothing is kept between calls, so asking
 * twice for a path does the work twice.
 */
#include "ui/made_sounds.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <map>
#include <numbers>

#include "engine/sound.h"

namespace quillhaven
{

namespace
{

// Samples per second. A sine must stay below half of this, 12000 Hz; the highest here is the
// fourfold of B one octave up, about 7902 Hz.
constexpr int rate = 24000;

// c to b and C to B are two octaves of C major, from middle C; a space is a rest. All notes ring on.
struct Part
{
    // Views of string literals, which outlive the table; a view of a temporary string would
    // dangle. Leading blanks delay a part: the five before the C in Sound/Reveal hold it back by 5
    // * 0.05 = 0.25 seconds.
    std::string_view notes;
    double beat; // seconds from note to note
    double ring; // seconds until a note has faded to a third
    // Overlapping notes add up with nothing to cap the sum, so a long ring over a short beat calls
    // for a small value.
    double loudness = 0.2;
    int octave = 0;
};

struct Score
{
    std::vector<Part> parts;
    // The clip isn't told of this, so repeating it is up to whoever plays it.
    bool goesRound = false; // the last notes ring on into the beginning
};

// 128 places, as many as in the harmony, so both voices reach the seam together. The intro takes
// the first 64 of each.
constexpr std::string_view melody = "G  E G  A   E   A  G F  G   D   E  G E  C   E   D E F  DC       "
                                    "C  b a  a   C   E  D C  D   b   C   a   G   E   D  E D bC       ";
constexpr std::string_view harmony = "c g E g a C E C f C A C g D B D c g E g a C E C f C g D c g E g "
                                     "a C E C f C A C c g E g g D B D f C A C c g E g g D B D c g E g ";

// On the way: heroes march, climb a tower, and tiptoe among fairies.
constexpr std::string_view march = "a  aE D C  abC  a  aE G G FED   F  FA G F EFC   D  DG F D bDE   "
                                   "C  CE G G EGE   F  FA G F EFA   D  DF A A GFD   E D b E a       ";
constexpr std::string_view marching = "a E C E a E C E a E C E g D b D f C a C f C a C g D b D g D b D "
                                      "c g E g c g E g f C a C f C a C d a F a d a F a e b D b a E C E ";
constexpr std::string_view climb = "a C E A G E C E F A G F E   D   b D G b D G F D E   C   a   b   "
                                   "C E G C E G F E D F A F E   D   E G B G E D b D a       a       ";
constexpr std::string_view climbing = "a   E   a   E   f   C   f   C   g   D   g   D   a   E   a   E   "
                                      "c   g   c   g   d   a   d   a   e   b   e   b   a   E   a   E   ";
constexpr std::string_view tiptoe = "E G  B  A   F   E G  B  A       D F  A  G   E   F E D C b       ";
constexpr std::string_view tiptoeing = "c  g  E c  f  a c  g  E c  f  a d  a  F c  g  E d  a  F g  b  D ";

// Waves roll onto the coast of the continent.
constexpr std::string_view coast = "E  G  A G E C  D  E     F  A  G E D E     G     E  G  A G E C  D"
                                   "  a     b  D  C       a C      ga  C  E D C F  E  D     b  D  F "
                                   "E D E           a  C  E D C A  G  F     E  D  C b D C         g ";
constexpr std::string_view rolling = "c g E a C E f a C c g E f a C c g E a C E g b D c g E a C E f a "
                                     "C d f a g b D c g E f a C c g E a C E a C E f a C d f a g b D g "
                                     "b D c g E c g E a C E a C E f a C d f a c g E g b D c g E c g E ";

// Where animals hide and seek.
constexpr std::string_view glade = "C EG E GA FA F AG EG C ED BD G DE CE a CF CF A FD GB G DC  g C  ";
constexpr std::string_view hiding = "c g e g f C a C c g e g g D b D a E C E f C a C g D b D c g c   ";

// While the cherries blossom, and while the town has its fair.
constexpr std::string_view blossom = "E   G A G E   D E   C   D E G   A   G E G   E D C D E D C       "
                                     "A   A G E G A   G   E D E       A   G E D E G E D   E D C     g ";
constexpr std::string_view falling = "c g E g a E C E c g E g g D b D f C A C c g E g g D b D c g E g "
                                     "f C A C a E C E g D b D c g E g f C A C g D b D g D b D c g E g ";
constexpr std::string_view fair = "C E G E F A F   G E C E D   g   C E G E F A F A G E D b C   C   "
                                  "G G A G F F G F E E F E D   G   C E G E F A F A G E D b C       ";
constexpr std::string_view dancing = "c g g g f C C C c g g g g D D D c g g g f C C C g D D D c g c   "
                                     "c g g g f C C C c g g g g D D D c g g g f C C C g D D D c g c   ";

// Values follow the order of Part, so an octave needs a loudness before it. The table is filled
// during static initialization: static objects of other source files must not ask for sounds while
// they are being built.
const std::map<std::string, Score, std::less<>> scores = {
    {"Sound/BGM", {{{melody, 0.25, 0.4, 0.16}, {harmony, 0.25, 0.3, 0.07, -1}}, true}},
    {"Sound/BGM_Intro", {{{melody.substr(0, 64), 0.3, 0.5, 0.16}, {harmony.substr(0, 64), 0.3, 0.4, 0.07, -1}}, true}},
    {"Sound/BGM_March", {{{march, 0.2, 0.3, 0.16}, {marching, 0.2, 0.2, 0.07, -1}}, true}},
    {"Sound/BGM_Climb", {{{climb, 0.22, 0.35, 0.14}, {climbing, 0.22, 0.5, 0.1, -1}}, true}},
    {"Sound/BGM_Tiptoe", {{{tiptoe, 0.26, 0.6, 0.1, 1}, {tiptoeing, 0.26, 0.4, 0.08}}, true}},
    {"Sound/BGM_Coast", {{{coast, 0.2, 0.5, 0.13}, {rolling, 0.2, 0.45, 0.08, -1}}, true}},
    {"Sound/BGM_Glade", {{{glade, 0.19, 0.12, 0.1, 1}, {hiding, 0.19, 0.2, 0.08}}, true}},
    {"Sound/BGM_Blossom", {{{blossom, 0.24, 0.6, 0.14}, {falling, 0.24, 0.35, 0.07, -1}}, true}},
    {"Sound/BGM_Fair", {{{fair, 0.18, 0.25, 0.14}, {dancing, 0.18, 0.15, 0.08, -1}}, true}},
    {"Sound/UI_Touch_V1", {{{"G", 0.05, 0.03}}}},
    {"Sound/Item_Drop", {{{"Cg", 0.06, 0.05}}}},
    {"Sound/Knock", {{{"cc", 0.11, 0.04, 0.3, -1}}}},
    {"Sound/Sow", {{{"Ge", 0.05, 0.04, 0.12}}}},
    {"Sound/Touch_Wood", {{{"ge", 0.07, 0.03, 0.3, -1}}}},
    {"Sound/Touch_Stone", {{{"cg", 0.05, 0.02, 0.35, -1}}}},
    {"Sound/Touch_Saw", {{{"cdcd", 0.07, 0.03, 0.2, -1}}}},
    {"Sound/Touch_Bell", {{{"EC", 0.1, 0.3, 0.15}}}},
    {"Sound/Touch_Chime", {{{"CEG", 0.08, 0.25, 0.12, 1}}}},
    {"Sound/Touch_Low", {{{"cb", 0.16, 0.12, 0.3, -1}}}},
    {"Sound/Touch_Cluck", {{{"E CE", 0.05, 0.03, 0.15}}}},
    {"Sound/Touch_Bleat", {{{"aGaG", 0.05, 0.05, 0.15}}}},
    {"Sound/Gull", {{{"GE GE GE", 0.07, 0.05, 0.12, 1}}}},
    {"Sound/Gull_Happy", {{{"EG EG B", 0.06, 0.05, 0.12, 1}}}},
    {"Sound/Zoo_Rabbit", {{{"GB G", 0.04, 0.03, 0.14, 1}}}},
    {"Sound/Zoo_Rabbit_2", {{{"G GB", 0.04, 0.03, 0.14, 1}}}},
    {"Sound/Zoo_Duck", {{{"ec ec", 0.07, 0.03, 0.22, -1}}}},
    {"Sound/Zoo_Duck_2", {{{"ec ec ec", 0.07, 0.03, 0.22, -1}}}},
    {"Sound/Zoo_Fox", {{{"eC", 0.05, 0.04, 0.16, 1}}}},
    {"Sound/Zoo_Fox_2", {{{"eC eC", 0.05, 0.04, 0.16, 1}}}},
    {"Sound/Zoo_Panda", {{{"cec", 0.12, 0.1, 0.22, -1}}}},
    {"Sound/Zoo_Panda_2", {{{"ece", 0.12, 0.1, 0.22, -1}}}},
    {"Sound/Zoo_Penguin", {{{"gdgd", 0.06, 0.04, 0.2}}}},
    {"Sound/Zoo_Penguin_2", {{{"dg g", 0.06, 0.04, 0.2}}}},
    {"Sound/Zoo_Unicorn", {{{"EGBG", 0.06, 0.3, 0.12, 1}}}},
    {"Sound/Zoo_Unicorn_2", {{{"GEC G", 0.06, 0.3, 0.12, 1}}}},
    {"Sound/Voice_Well", {{{"gaG", 0.09, 0.05, 0.14}}}},
    {"Sound/Voice_Oh", {{{"Ge", 0.13, 0.08, 0.14}}}},
    {"Sound/Refuse", {{{"ec", 0.12, 0.08, 0.25, -1}}}},
    {"Sound/Fireworks", {{{"cdefgabCDE  G E G C   cdefgabCDE  G E G C", 0.05, 0.06, 0.09, 1}}}},
    {"Sound/Coin", {{{"gC", 0.07, 0.12, 0.15, 1}}}},
    {"Sound/Gem", {{{"egCE", 0.06, 0.15, 0.12, 1}}}},
    {"Sound/Harvest", {{{"cegC", 0.06, 0.1}}}},
    {"Sound/Whirlwind", {{{"cdefgabCDEFGABAGFEDCbagfedefgabCDEFGAB", 0.07, 0.2, 0.05}}}},
    {"Sound/Reward", {{{"g CEG", 0.09, 0.25, 0.15}}}},
    {"Sound/Reveal", {{{"cegCEG", 0.05, 0.35, 0.12}, {"     C", 0.05, 0.6, 0.08, 1}}}},
    {"Sound/Rustle", {{{"dedf gfed", 0.03, 0.015, 0.1}}}},
    {"Sound/Page_Turn", {{{"EDCa", 0.04, 0.02, 0.08}}}},
    {"Sound/Set_Out", {{{"c ccG  E  C  G", 0.08, 0.25, 0.16}, {"c   c  g  c  c", 0.08, 0.3, 0.12, -1}}}},
    {"Sound/Off_They_Go",
     {{{"C  E  G  E  A  G  E  C  ", 0.15, 0.2, 0.12}, {"c g c g c g c g c g c g ", 0.15, 0.05, 0.3, -1}}}},
    {"Sound/Off_They_Stumble", // after one and a half seconds; the others wait
     {{{"C  E  G  EAGFEDCba       b C D E", 0.15, 0.15, 0.12},
       {"c g c g c     c           cgcgcg", 0.15, 0.05, 0.3, -1}}}},
    {"Sound/Next_Floor", {{{"cegCdfaDegbEGB", 0.07, 0.15, 0.1}, {"c   d   e   g", 0.07, 0.1, 0.25, -1}}}},
    {"Sound/Footsteps", {{{"c g a g ", 0.11, 0.04, 0.2, -1}}, true}},
    {"Sound/Countdown", {{{"c   c   c   G", 0.25, 0.12, 0.2}}}},
    {"Sound/Rummage", {{{"cdecedgcedE  dcegdecdgeG  ecdgecdgaC", 0.1, 0.03, 0.14}}}},
    {"Sound/Trouble", {{{"a E a F a E b F ", 0.16, 0.12, 0.14}, {"a       a   a   ", 0.16, 0.2, 0.25, -1}}, true}},
    {"Sound/Trouble_Boss", {{{"a b C b a b F E ", 0.14, 0.15, 0.14}, {"aa  aa  aa  e   ", 0.14, 0.2, 0.4, -2}}, true}},
    {"Sound/Boss_Big", {{{"c    c    c  c  c", 0.12, 0.3, 0.38, -2}, {"a    a    f  e  b", 0.12, 0.3, 0.2, -1}}}},
    {"Sound/Boss_Sly", {{{"e f e f   EbEbEb  a", 0.1, 0.08, 0.2}, {"a         a       a", 0.1, 0.3, 0.4, -2}}}},
    // A box falls from the sky after two seconds, stirs, and opens after five.
    {"Sound/Draw_Show",
     {{{"g   e   c   e      cgcgcgcdadadadebebebe", 0.125, 0.15, 0.12},
       {"                   c                    c", 0.125, 0.3, 0.3, -1},
       {"                                        C  E  G C E G B", 0.125, 0.5, 0.12},
       {"                                        E", 0.125, 0.6, 0.1},
       {"                                        G", 0.125, 0.6, 0.1}}}},
    {"Sound/Fanfare", {{{"ggg C  E  G", 0.09, 0.3, 0.15}, {"c    g  C  E", 0.09, 0.3, 0.1}}}},
};

// Counts semitones from middle C in equal temperament. For a and octave 0 the index is 5, the step
// 9, and 261.626 * 2^(9/12) gives 440 Hz; octave -1 gives 220.
double FrequencyOf(char note, int octave)
{
    // A letter's position here is the index into steps, so both must keep the same order. The note
    // has to be one of these letters, as find's answer is used unchecked.
    constexpr std::string_view names = "cdefgabCDEFGAB";
    constexpr int steps[] = {0, 2, 4, 5, 7, 9, 11, 12, 14, 16, 17, 19, 21, 23};
    constexpr double middleC = 261.626;
    return middleC * std::exp2(octave + steps[names.find(note)] / 12.0);
}

// A soft stroke, its overtones gone first. What would sound after the end sounds at the beginning.
void Strike(std::vector<float>& samples, size_t start, double frequency, const Part& part)
{
    // Four rings leave e^-4, about 2 percent, of the lowest sine. LengthOf adds the same four
    // rings; a longer tail here would wrap into the start of a sound that doesn't loop.
    const auto length = int(4 * part.ring * rate);
    constexpr double attack = 0.006 * rate;
    for (const int overtone : {1, 2, 4})
    {
        // The factor per sample. With a ring of 0.4 seconds the lowest sine falls to 1/e in 9600
        // samples, the double in 4800 and the fourfold in 2400.
        const double fading = std::exp(-overtone / (part.ring * rate));
        // Multiplying by this advances the wave by one sample and shrinks it at once, without a
        // call to sin each time: 440 Hz turns by 6.6 degrees.
        const auto turn = std::polar(fading, 2 * std::numbers::pi * frequency * overtone / rate);
        // Real at first, so the imaginary part, which is what gets written, begins at zero. The
        // weights are 1, 1/4 and 1/16 of the loudness.
        std::complex<double> wave = part.loudness / (overtone * overtone);
        // Must already lie inside the buffer, as the index is checked only after a write.
        size_t at = start;
        // A note longer than the buffer goes round more than once. The volume rises over the first
        // 144 samples, and the last factor falls in a straight line to zero, so neither end makes
        // a jump.
        for (int i = 0; i < length; ++i, wave *= turn, at = at + 1 < samples.size() ? at + 1 : 0)
            samples[at] += float(wave.imag() * std::min(1.0, i / attack) * (length - i) / length);
    }
}

// A part that doesn't loop needs room for its tail. In Sound/Reveal the first takes 6 * 0.05 + 4 *
// 0.35 = 1.7 seconds and the second 6 * 0.05 + 4 * 0.6 = 2.7, so the sound lasts 2.7.
double LengthOf(const Score& score) // in seconds
{
    double seconds = 0;
    for (const Part& part : score.parts)
        seconds = std::max(seconds, part.beat * part.notes.size() + (score.goesRound ? 0 : 4 * part.ring));
    return seconds;
}

std::shared_ptr<const Clip> Perform(const Score& score)
{
    // Zeros, because Strike adds. The extra sample makes up for rounding down and keeps the buffer
    // from being empty, so that each note starts inside it.
    std::vector<float> samples(size_t(LengthOf(score) * rate) + 1);
    for (const Part& part : score.parts)
        for (size_t i = 0; i < part.notes.size(); ++i)
            if (part.notes[i] != ' ')
                Strike(samples, size_t(part.beat * i * rate), FrequencyOf(part.notes[i], part.octave), part);
    return Clip::fromSamples(samples, rate);
}

} // namespace

// Null tells the caller that the path isn't in the table.
std::shared_ptr<const Clip> MakeSound(const std::string& path)
{
    const auto score = scores.find(path);
    return score != scores.end() ? Perform(score->second) : nullptr;
}

std::shared_ptr<const Clip> MakeSilence(const std::string& path)
{
    // Enough to carry a duration: the 32 seconds of Sound/BGM take 32001 zeros here, against
    // 768001 samples in MakeSound.
    constexpr int coarse = 1000;
    const auto score = scores.find(path);
    if (score == scores.end())
        return nullptr;
    return Clip::fromSamples(std::vector<float>(size_t(LengthOf(score->second) * coarse) + 1), coarse);
}

} // namespace quillhaven
