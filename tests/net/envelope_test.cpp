#include <gtest/gtest.h>

#include "net/envelope.h"

namespace
{

using namespace quillhaven;

// Sealed with the openssl command.
TEST(Envelope, SealsARequestAsTheServerExpects)
{
    const std::string json = R"({"mode":"svrinfo","data":"[]","ping":["7"],"os":"2","os_ver":"13","ver":"1.2.0"})";
    const std::string sealed = "S3fLH6PQeFNfUQGIOEau7Qi39fR2EBk/H6ybAp0H6DPhFdEPtvhqEG47aEhr9ZDs"
                               "mQLbjZr1OkluAJzi85L7B1rLSfKXDl8vT+oJQgm17Rwe6u0txosQjHCX3/eqgqMM";
    EXPECT_EQ(sealRequest(json, "harbour"), sealed);
    EXPECT_EQ(openRequest(sealed, "harbour"), json);
    EXPECT_FALSE(openRequest(sealed, "harbor"));
    EXPECT_FALSE(openRequest("no Base64", "harbour"));
}

} // namespace
