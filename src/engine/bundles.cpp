/*
 * Packs and unpacks checksummed archives of assets, and loads them in stages. A load hands back an
 * unfinished bundle at once while a job looks for it in the cache; a miss starts a download, which
 * a later poll finds finished and passes to a second job to check, store and unpack. The caller
 * holds the same object throughout and learns from it when the end has come. The list of downloads
 * has no lock, so the completions of jobs must run on the thread that polls.
 */
#include "engine/bundles.h"

#include <algorithm>

#include "engine/cipher.h"
#include "engine/http.h"
#include "engine/jobs.h"
#include "engine/report.h"

// A bundle is the SHA-256 of its content, then the content: name and bytes of each asset in turn, each led by its size
// in four bytes, the lowest first. A cached file begins with a line that holds the version.

namespace engine
{

namespace
{

constexpr size_t hashSize = 32;

std::string hashOf(std::string_view bytes)
{
    const auto hash = sha256(bytes);
    return {hash.begin(), hash.end()};
}

// Addresses hold names that the server chose, so they never become file names themselves.
std::string fileNameOf(std::string_view address)
{
    // Two digits a byte, the high half first: 0xAB becomes "ab". The 32 bytes of a hash make 64
    // digits, whatever the address contains.
    std::string name;
    for (const uint8_t byte : sha256(address))
        for (const int digit : {byte >> 4, byte & 15})
            name += "0123456789abcdef"[digit];
    return name.append(bundleExtension);
}

// "ab" is added as 2, 0, 0, 0, 'a', 'b'.
void addPiece(std::string& content, std::string_view piece)
{
    const auto size = uint32_t(piece.size());
    content.append(reinterpret_cast<const char*>(&size), sizeof size).append(piece);
}

// Cuts the piece off the front of `content`. A size beyond the end gives just what is left, and
// content that isn't empty gets shorter with each call, so the loop in `readBundle` ends.
std::string_view takePiece(std::string_view& content)
{
    uint32_t size = 0;
    content.copy(reinterpret_cast<char*>(&size), sizeof size);
    content.remove_prefix(std::min(sizeof size, content.size()));
    const std::string_view piece = content.substr(0, size);
    content.remove_prefix(piece.size());
    return piece;
}

// A bundle's place in the cache, for one version. Workers use it.
struct CacheFile
{
    Folder folder;
    std::string name;
    int version;

    // The line break keeps version 1 from matching a file of version 12.
    std::string firstLine() const { return std::to_string(version) + '\n'; }

    std::optional<Assets> read() const
    {
        const std::string bytes = folder.read(name).value_or("");
        // A missing file reads as empty and fails here like one of another version, without a
        // report.
        if (!bytes.starts_with(firstLine()))
            return {};
        auto assets = readBundle(std::string_view(bytes).substr(firstLine().size()));
        if (!assets)
            report("The cached bundle ", name, " is damaged and will be fetched again");
        return assets;
    }

    void write(std::string_view bundle) { folder.write(name, firstLine().append(bundle)); }
};

} // namespace

std::optional<Assets> readBundle(std::string_view bytes)
{
    std::string_view content = bytes.substr(std::min(hashSize, bytes.size()));
    // Fewer than 32 bytes can't equal a hash, so short or empty input ends here too.
    if (bytes.substr(0, hashSize) != hashOf(content))
        return {};
    Assets assets;
    while (!content.empty())
    {
        // Taken in a statement of its own, since the order in which arguments are evaluated isn't
        // fixed. Of two assets with the same name, the first stays.
        const std::string_view name = takePiece(content);
        assets.emplace(name, takePiece(content));
    }
    return assets;
}

std::string writeBundle(const Assets& assets)
{
    std::string content;
    // The map goes by sorted names, so equal assets give equal bytes and an equal hash.
    for (const auto& [name, bytes] : assets)
    {
        addPiece(content, name);
        addPiece(content, bytes);
    }
    return hashOf(content) + content;
}

const std::string* Bundle::find(std::string_view name) const
{
    const auto found = assets_.find(name);
    return found == assets_.end() ? nullptr : &found->second;
}

void Bundle::end(Assets assets, std::string error)
{
    assets_ = std::move(assets);
    error_ = std::move(error);
    done_ = true;
}

struct Bundles::Download
{
    std::shared_ptr<Bundle> bundle;
    Http::Request request;
    CacheFile file;
};

Bundles::Bundles(Http& http, Jobs& jobs, Folder cache) : http_(http), jobs_(jobs), cache_(std::move(cache))
{}

// Defined here because `Download` is incomplete in the header.
Bundles::~Bundles() = default;

std::shared_ptr<const Bundle> Bundles::load(const std::string& address, int version)
{
    std::shared_ptr<Bundle>& bundle = bundles_[{address, version}];
    // A bundle still on its way has no error either, so further calls share it. A failed one is
    // replaced; whoever holds the old one keeps seeing its error.
    if (bundle && bundle->error().empty())
        return bundle;

    bundle = std::make_shared<Bundle>();
    const CacheFile file{cache_, fileNameOf(address), version};
    const auto complete = [this, bundle, address, file](std::optional<Assets> assets) {
        if (assets)
            bundle->end(std::move(*assets), "");
        else
            downloads_.push_back({bundle, http_.get(address), file});
    };
    jobs_.run(
        address, [file] { return file.read(); }, complete);
    return bundle;
}

void Bundles::poll()
{
    std::erase_if(downloads_, [this](const Download& download) {
        if (!download.request->done())
            return false;
        if (download.request->error().empty())
            unpack(download);
        else
            download.bundle->end({}, download.request->error());
        return true;
    });
}

void Bundles::unpack(const Download& download)
{
    // Holds copies of the request and the file, because `poll` drops the download as soon as
    // `unpack` returns.
    const auto read = [request = download.request, file = download.file]() mutable {
        auto assets = readBundle(request->body());
        // Stored only after the check, so a damaged download never reaches the cache.
        if (assets)
            file.write(request->body());
        return assets;
    };
    const auto complete = [bundle = download.bundle](std::optional<Assets> assets) {
        if (assets)
            bundle->end(std::move(*assets), "");
        else
            bundle->end({}, "The downloaded bundle is damaged");
    };
    jobs_.run(download.file.name, read, complete);
}

} // namespace engine
