// The steps of the tutorial, the guides over a screen, and the pages of help.
#pragma once

#include "data/table.h"

namespace quillhaven
{

struct s_Tutorial
{
    // What a row is about, where the tutorial itself has to know.
    enum Kind
    {
        Build = 4,
        CastleLevel = 5,
        Harvest = 12,
        EventObject = 37,
        Fog = 39,
        Sow = 45,
        CombatZone = 63,
        FieldDungeon = 83,
        Place = 100,   // of what was bought
        Skipped = 110, // at every start
        DragonBoard = 120,
        FillSlots = 200,
        EmptySlots = 300,
        GuildFloor = 500,
        Roulette = 600,
        Expedition = 700,
        UserLevel = 770, // the one that its value names
        HoldsTown = 800, // the town can't be dragged
        FillTwoSlots = 900,
        CollectTwoSlots = 1000,
        KeeperAtWork = 1100,
        Wardrobe = 1200,
        Friend = 1300,
        MarketStall = 1400,
        MarketClerk = 1500,
        Visitor = 1600,
        HeroOfInn = 1700,
        BakerAtWork = 1800,
        HeroForWork = 1850,
        HeroAtWork = 1900,
        Mastery = 2000,
        Zoo = 2100,
        FeedAnimal = 2200,
        Dealer = 2300,
        DealerSent = 2400,
        Craft = 2500,
        WorkshopLevel = 2600,
        MiniGame = 2700,
        CloseScreens = 2800,
        HireKeeper = 2900,
        HireGuard = 2950,
        ExpeditionOver = 3000,
        Order = 3100,
        WoodsBoss = 3200,
        UserLevels = 77000, // and the level
    };
    static constexpr int workplace = 177; // the unit to which the tutorial sends a hero

    int index = 0;
    int step = 0, sub_step = 0; // rows of a step follow one another, from sub_step 1 on
    int kind = 0;               // what it is about
    std::string value;          // the action that it waits for
    int amount = 0;             // of this action
    int conv_index = 0;         // a conversation at its start

    // What it says and where it points
    std::string explain_model, explain_ani, explain_text;
    std::vector<int> explain_position; // [x, y], as all positions here
    int finger_type = 0, finger_position_type = 0, finger_position_index = 0, finger_direction = 0;
    std::vector<int> finger_position;
    std::vector<int> arrow_position;
    int arrow_rotate = 0;
    int resolution = 0; // which positions keep to the edges of a wider or higher screen, see ResPosParse

    // How it goes on
    int jumpto = 0, time_jumpto = 0; // rows; the second while what it waits for takes its time
    int tutorial_end = 0;            // 1 and more: here it ends
    int tutorial_halffree = 0;       // 1: the player can do other things meanwhile

    // What is reported when a player gets here
    std::string offerwall_category, offerwall_event_name, attribution_token;

    static void columns(Columns<s_Tutorial>&);
};
extern Table<s_Tutorial> tutorialAllData;

const s_Tutorial* TutorialStepRow(int step);     // the first one of a step; null when there is none
const s_Tutorial* TutorialNextStepRow(int step); // the same, of the step after it
const s_Tutorial* FirstTutorialRow(const std::function<bool(const s_Tutorial&)>& fits);
int NumberIn(std::string_view value); // "MtrlReap12" names 12; 0: it names none

// Moves the positions of a step that is about to be shown, a copy of its row, outward by what the screen has more than
// 16:9 at the moment.
void ResPosParse(s_Tutorial&);

// A box of a guide.
struct s_UiTutorialInfo
{
    int type = 0, resolution = 0;
    std::vector<int> guide_spawn_position, guide_box_scale;
    std::string image;
    std::vector<int> image_position;
    int guide_arrow_kind = 0, guide_arrow_type = 0, guide_arrow_rotate = 0;
    std::string guide_arrow_name;
    std::vector<int> guide_arrow_scale, guide_arrow_position;
    std::string text;
    std::vector<int> text_postition, text_size;
    int text_allign_type = 0, spacingY = 0;

    static void columns(Columns<s_UiTutorialInfo>&);
};

struct s_UiTutorial
{
    int index = 0;
    double interval_time = 0;                        // seconds between two boxes
    std::vector<int> ui_guide_step;                  // how many boxes each step shows
    std::vector<vec2> ui_guide_touch_position;       // where the finger then points
    std::vector<s_UiTutorialInfo> ui_guide_tutorial; // the boxes of all steps

    // The button that ends it, for who has one
    int end_btn_state = 0, end_btn_index = 0, btn_resolution = 0;
    std::vector<int> end_btn_pos, end_btn_scale;

    static void columns(Columns<s_UiTutorial>&);
};
extern Table<s_UiTutorial> uiTutorialAllData;

struct s_UserGuide
{
    int index = 0, type = 0;
    std::string character_prefab, character_ani, title;
    std::string left_box_firstText, left_box_image, left_box_secondText;
    int right_box_image_type = 0;
    std::string right_box_image, right_box_Text;
    int link = 0;

    static void columns(Columns<s_UserGuide>&);
};
extern Table<s_UserGuide> userGuideAllData;

} // namespace quillhaven
