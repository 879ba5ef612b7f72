// Brings the tables in the player's language and loads them on the workers while the town is built. A table that nobody
// has loaded yet loads itself at its first look-up.
#pragma once

#include <memory>

#include "core/singletons.h"
#include "engine/bundles.h"

namespace quillhaven
{

class AnyTable;

class LocalJsonCallManager : public HVSingleton<LocalJsonCallManager>
{
public:
    using VoidDelegateMethod = std::function<void()>;

    // For the developer tools, which time the loading: told of each table that is done.
    static inline VoidDelegateMethod ChkLoadTime;
    static inline bool jsonLoadState = false;

    // At first the player's language: "eng", "kor". The texts come from its data bundle, once there is one, and else
    // from what came with the game. Both empty all tables.
    void UseLanguage(std::string code);
    void UseDataBundle(std::shared_ptr<const Bundle>);

    std::string GetJsonAssetbundleName() const;
    std::string TableText(const std::string& asset) const; // empty when there is no such asset

    // Starts to read every table that isn't in place. The town waits for all of them. A broken one leads back to the
    // title.
    void LoadTables();
    bool AreTablesReady();

    void on_create() override;

private:
    void Fail(const AnyTable&);

    std::string language;
    std::shared_ptr<const Bundle> dataBundle;
    bool hasFailed = false; // which the player knows
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::LocalJsonCallManager>();
