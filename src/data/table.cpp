#include "data/table.h"

#include "data/table_loading.h"
#include "engine/jobs.h"
#include "engine/report.h"
#include "engine/text.h"

namespace quillhaven
{

void AnyTable::useAsset(std::string name)
{
    if (name == asset_)
        return;
    asset_ = std::move(name);
    clear();
}

bool AnyTable::load()
{
    return loadText(tableText(asset_));
}

bool AnyTable::loadText(const std::string& text)
{
    ++request_;
    finish(tryToRead(text, asset_));
    return state_ == Loaded;
}

std::shared_ptr<const Job> AnyTable::loadOnWorker()
{
    const auto work = [this, asset = asset_, text = tableText(asset_)] { return tryToRead(text, asset); };
    const auto completion = [this, request = ++request_](const PutInPlace& putInPlace) {
        if (request == request_)
            finish(putInPlace);
    };
    state_ = Loading;
    return jobs().run(asset_, work, completion);
}

void AnyTable::clear()
{
    ++request_;
    ++edition_;
    state_ = Empty;
    hasRows_ = false;
    drop();
}

void AnyTable::loadAtFirstUse()
{
    if (state_ == Empty || (state_ == Loading && !hasRows_))
        load();
}

AnyTable::PutInPlace AnyTable::tryToRead(const std::string& text, const std::string& asset)
try
{
    if (text.empty())
        throw TableFault("there is no such table");
    return read(text);
}
catch (const std::exception& fault)
{
    report(asset, ": ", fault.what());
    return {};
}

void AnyTable::finish(const PutInPlace& putInPlace)
{
    state_ = putInPlace ? Loaded : Failed;
    if (!putInPlace)
        return;
    hasRows_ = true;
    ++edition_;
    putInPlace();
}

void failRepeatedKey(size_t row, const Json& key)
{
    TableFault fault("an earlier row has the key " + key.dump());
    fault.addPlace({"row", row});
    throw fault;
}

} // namespace quillhaven
