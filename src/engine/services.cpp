#include "engine/services.h"

#include <SDL.h>

#include "engine/report.h"

namespace engine
{

Services::Services()
{
    const auto make = []<class... Service>(std::unique_ptr<Service>&... services) {
        ((services = std::make_unique<Service>()), ...);
    };
    make(signIn, socialNetwork, achievements, pushMessages, remoteConfig, analytics, socialAnalytics, attribution,
         rewardedVideos, offerwall, store, notifications, permissions, softKeyboard, loadingIndicator, orientation,
         share, gallery, video, clipboard);
}

std::string Clipboard::text() const
{
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Clipboard::setText(const std::string& text)
{
    SDL_SetClipboardText(text.c_str());
}

void openAddress(const std::string& address)
{
    const auto startsWith = [&](std::string_view scheme) {
        return SDL_strncasecmp(address.c_str(), scheme.data(), scheme.size()) == 0;
    };

    const std::string page = address.substr(0, address.find('?')); // the rest may tell who the player is
    if (!startsWith("http://") && !startsWith("https://") && !startsWith("mailto:"))
        report(page, ": expected an address that starts with http://, https:// or mailto:");
    else if (SDL_OpenURL(address.c_str()) != 0) // no shell reads it, and nothing waits for the browser
        report(page, ": can't be opened: ", SDL_GetError());
}

void quit()
{
    SDL_Event event{};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
}

} // namespace engine
