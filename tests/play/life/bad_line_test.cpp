// Between the game and its server lie networks that lose what they carry.
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "tests/engine/keeping_server.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

// Something in between keeps the game's connections open, and may hang up once the server has booked what was asked.
class BadLine : public InTown
{
protected:
    ~BadLine() { player.reset(); }

    std::optional<std::string> passOn(const std::string& form)
    {
        httplib::Client client("127.0.0.1", server.port());
        const auto result = client.Post("/user.php", form, "application/x-www-form-urlencoded");
        return hangsUp ? std::nullopt : std::optional(result->body);
    }

    std::atomic<bool> hangsUp = false;
    KeepingServer between{[this](const std::string& form) { return passOn(form); }};
};

TEST_F(BadLine, OneTapIsPaidOnce)
{
    constexpr int price = 20;
    AppClientManager::Instance()->serverUrl = "http://" + between.start() + "/";
    const Purse before = purse();
    OpenScreen<UIPanelHeroHotelScript>(e_UiPanel_HeroHotel)->StartHeroHotel(0);
    player->waitToSee("Draw");
    player->wait(1);
    hangsUp = true;
    tap("cashOneBtn/btn");
    player->tap("cashOneBtn/okBtn");
    player->waitToSee("Start Menu", 30);
    hangsUp = false;
    beginAnew();
    expectAllOrNothing(before, before + Purse{.cash = -price});
    EXPECT_EQ(purse().cash, before.cash - price) << "the server had booked it";
}

} // namespace
