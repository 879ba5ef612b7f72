// What a phone, a store or a partner offers the game. As written here each service does nothing and answers that there
// is nothing; a build that has the real one, or a test, puts it in its place. Answers come on the main thread, some
// before the call returns.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json_types.h"
#include "engine/vectors.h"

namespace engine
{

struct Achievement
{
    std::string id;
    bool completed = false;
};

struct SignIn
{
    virtual ~SignIn() = default;
    virtual bool offers(std::string_view /*platform*/) const { return false; }
    virtual bool signedIn(std::string_view /*platform*/) const { return false; }
    virtual std::string userId(std::string_view /*platform*/) const { return {}; }
    // `permissions`: what the game asks to know of the player.
    virtual void signIn(std::string_view /*platform*/, const std::vector<std::string>& /*permissions*/,
                        std::function<void(bool signedIn)> done)
    {
        done(false);
    }
    virtual void signOut(std::string_view /*platform*/) {} // over once `signedIn` says so
};

// The network on which the player meets friends outside the game. Signing in there goes through SignIn.
struct SocialNetwork
{
    virtual ~SocialNetwork() = default;
    virtual void start(std::function<void()> /*started*/, std::function<void(bool isGameShown)> /*covered*/) {}
    virtual bool started() const { return false; }
    virtual void tellActivated() {} // the player has opened the game
    // Asks for data such as "/me?fields=id"; answers JSON, or an empty text when there is none.
    virtual void ask(std::string_view /*query*/, std::function<void(std::string json)> done) { done({}); }
    virtual void invite(std::string_view /*message*/) {} // friends who don't play yet
};

struct Achievements
{
    virtual ~Achievements() = default;
    virtual void load(std::function<void(const std::vector<Achievement>&)> done) { done({}); }
    virtual void complete(std::string_view /*id*/) {}
    virtual void show() {} // the platform's own screen
};

struct PushMessages
{
    virtual ~PushMessages() = default;
    virtual void listen(std::function<void(std::string token)> /*registered*/,
                        std::function<void(std::string message)> /*received*/)
    {}
};

struct RemoteConfig
{
    virtual ~RemoteConfig() = default;
    virtual void start(std::function<void(bool available)> done) { done(false); }
    // Always anew, and in vain after so many seconds: then the values stay as they were, or the defaults.
    virtual void fetch(const OrderedJson& /*defaults*/, int /*longest*/, std::function<void()> done) { done(); }
    virtual std::string value(std::string_view /*key*/) const { return {}; }
};

struct Analytics
{
    virtual ~Analytics() = default;
    virtual void send(std::string_view /*event*/, double /*sum*/, const OrderedJson& /*values*/) {}
};

// Learns which advertisement brought the player.
struct Attribution
{
    struct App
    {
        std::string token;
        std::vector<int64_t> secret;
        bool production = false;
    };

    virtual ~Attribution() = default;
    virtual void start(const App&) {}
    virtual void send(std::string_view /*event*/, const std::map<std::string, std::string>& /*values*/) {}
};

struct RewardedVideos
{
    std::function<void()> onLoadFailed, onShowFailed, onRewarded, onClosed;

    virtual ~RewardedVideos() = default;
    virtual void start(std::function<void()> /*started*/) {}
    virtual void load() {}
    virtual bool ready() const { return false; }
    virtual void show() {}
};

// Offers of partners, each in a named place. What the player earns there is spent there for a reward of the game.
struct Offerwall
{
    std::function<void(std::string place)> onClosed;
    std::function<void(std::string currency, int amount)> onEarned;
    std::function<void(std::string place)> onRewardRequest; // answered by `completeRequest`

    virtual ~Offerwall() = default;
    virtual void connect() {}
    virtual bool connected() const { return false; }
    virtual void setUser(std::string_view /*id*/) {}
    virtual void setUserLevel(int) {}
    virtual void report(std::string_view /*category*/, std::string_view /*event*/) {}
    virtual void load(std::string_view /*place*/) {}
    virtual bool ready(std::string_view /*place*/) const { return false; }
    virtual void show(std::string_view /*place*/) {}
    virtual void askBalance() {} // whatever was earned meanwhile is then told
    virtual void spend(int /*amount*/) {}
    virtual void completeRequest(std::string_view /*place*/) {}
};

struct StorePrice
{
    std::string text; // as the player reads it
    double amount = 0;
    std::string currency;
};

struct Store
{
    virtual ~Store() = default;
    virtual StorePrice price(std::string_view /*product*/) const { return {}; }
};

struct Notification
{
    int id = 0;        // a later one with the same id takes its place
    int64_t delay = 0; // seconds
    std::string title, message;
    std::string icon, group;
    Color color;
    bool sound = true, vibration = true, light = true;
    bool atNight = false; // the player agreed to be woken
};

struct Notifications
{
    virtual ~Notifications() = default;
    virtual void schedule(const Notification&) {}
    virtual void cancelAll() {}
    virtual void poll() {} // while the player is away: for a device that leaves the waiting to the game
};

struct Permissions
{
    virtual ~Permissions() = default;
    virtual bool granted(std::string_view /*permission*/) const { return true; } // a desktop asks for none
    virtual void request(std::string_view /*permission*/) {}
    virtual void openSettings() {}
};

struct KeyboardLook
{
    bool ownTextLine = true; // besides the game's input field
    bool fullScreen = false;
    bool suggestions = true;
};

struct SoftKeyboard
{
    virtual ~SoftKeyboard() = default;
    virtual void setLook(KeyboardLook) {}
};

struct LoadingIndicator
{
    virtual ~LoadingIndicator() = default;
    virtual void start(vec2 /*pixel*/, std::string_view /*text*/) {}
    virtual void setText(std::string_view) {}
    virtual void stop() {}
};

struct Orientation
{
    virtual ~Orientation() = default;
    virtual int state() const { return 1; }
};

struct Share
{
    virtual ~Share() = default;
    virtual bool text(std::string_view /*text*/, std::string_view /*title*/) { return false; } // false: to nobody
    virtual void picture(const std::string& /*file*/, std::string_view /*text*/, std::string_view /*title*/) {}
};

struct Gallery
{
    virtual ~Gallery() = default;
    // Answers the picture's file, or an empty text when the player picked none.
    virtual void pick(std::string_view /*title*/, std::function<void(std::string file)> done) { done({}); }
    // Where the device can't ask, the game does, with these files. The latest comes first.
    virtual std::optional<std::vector<std::string>> pictures(std::string_view /*album*/) const { return {}; }
    virtual void save(const std::string& /*file*/, std::string_view /*album*/, std::function<void(bool saved)> done)
    {
        done(false);
    }
};

struct VideoTexts
{
    std::string skip, title, question, no, yes; // the last four ask whether to skip
};

struct Video
{
    using Subtitles = std::map<int, std::string>; // from which millisecond on the text stands

    virtual ~Video() = default;
    virtual void play(const std::string& /*file*/, const VideoTexts&, std::function<void(bool skipped)> ended)
    {
        ended(false);
    }
    virtual void setSubtitles(const Subtitles&) {}
    virtual void showSkipButton() {}
    virtual void stop() {} // without telling that it ended
};

struct Clipboard
{
    virtual ~Clipboard() = default;
    virtual std::string text() const;
    virtual void setText(const std::string&);
};

// Opens web pages and letters in the player's own programs. Addresses come from servers and tables: any other kind is
// refused with a report.
void openAddress(const std::string&);

// Ends the game as closing its window does.
void quit();

struct Services
{
    Services(); // in its source, or everybody would compile it

    std::unique_ptr<SignIn> signIn;
    std::unique_ptr<SocialNetwork> socialNetwork;
    std::unique_ptr<Achievements> achievements;
    std::unique_ptr<PushMessages> pushMessages;
    std::unique_ptr<RemoteConfig> remoteConfig;
    std::unique_ptr<Analytics> analytics;
    std::unique_ptr<Analytics> socialAnalytics; // of the social platform
    std::unique_ptr<Attribution> attribution;
    std::unique_ptr<RewardedVideos> rewardedVideos;
    std::unique_ptr<Offerwall> offerwall;
    std::unique_ptr<Store> store;
    std::unique_ptr<Notifications> notifications;
    std::unique_ptr<Permissions> permissions;
    std::unique_ptr<SoftKeyboard> softKeyboard;
    std::unique_ptr<LoadingIndicator> loadingIndicator;
    std::unique_ptr<Orientation> orientation;
    std::unique_ptr<Share> share;
    std::unique_ptr<Gallery> gallery;
    std::unique_ptr<Video> video;
    std::unique_ptr<Clipboard> clipboard;

    std::function<void(const std::string& address)> openAddress = engine::openAddress;
    std::function<bool(std::string_view app)> startApp = [](std::string_view) { return false; }; // false: not installed
    std::function<void()> quit = engine::quit;
};

Services& services();

} // namespace engine
