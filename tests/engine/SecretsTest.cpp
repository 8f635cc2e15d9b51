/*
 * Stores a secret in a file, damages that file in several ways and checks what can still be read.
 * Each Secrets() is a new object, so the value has to come from the disk and not from memory. The
 * last part swaps in a disk that refuses to read.
 */
#include "engine/platform/Secrets.h"
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

TEST(Secrets, WithoutAKeyringLieInAFileOfTheirOwnersOnly) {
    using engine::Secrets;
    engine::Runtime fresh;
    engine::Single<engine::Log>().ToConsole = false;
    const std::string folder = testing::TempDir() + "secrets-" + std::to_string(getpid()), file = folder + "/secrets";
    fresh.Provide(std::make_shared<engine::UserFolder>(folder));
    auto& disk = fresh.Provide<engine::Disk>(std::make_shared<engine::RealDisk>());
    Secrets().Set("token", "open sesame");
    EXPECT_EQ(Secrets().Get("token"), "open sesame");
    EXPECT_EQ(disk.Read(file)->find("sesame"), std::string::npos);
    EXPECT_EQ(std::filesystem::status(file).permissions(), static_cast<std::filesystem::perms>(0600));

    std::string flipped = *disk.Read(file);
    flipped[flipped.size() / 2] ^= 0xFF;
    // One byte changed, the end cut off, and nothing left. Each time the spare copy has to supply
    // the value, and the file must keep its narrow permissions.
    for (const std::string& damaged : {flipped, flipped.substr(0, 40), std::string()}) {
        disk.Write(file, damaged);
        EXPECT_EQ(Secrets().Get("token"), "open sesame");
        EXPECT_EQ(std::filesystem::status(file).permissions(), static_cast<std::filesystem::perms>(0600));
    }
    // With both copies damaged there is no value, and no exception either.
    for (const std::string& copy : {file, file + ".spare"}) disk.Write(copy, flipped);
    EXPECT_EQ(Secrets().Get("token"), std::nullopt);
    disk.Remove(folder);

    // Out of reach is not the same as empty.
    auto refusing = std::make_shared<engine::MemoryDisk>();
    fresh.Provide<engine::Disk>(refusing);
    Secrets().Set("token", "kept");
    refusing->RefuseReading();
    // Created while reading fails, so it is locked. Setting a value now must not overwrite the
    // stored one, which Retry finds again as "kept".
    Secrets secrets;
    EXPECT_EQ(secrets.Status(), Secrets::State::Locked);
    secrets.Set("token", "lost");
    refusing->Repair();
    secrets.Retry();
    EXPECT_EQ(secrets.Get("token"), "kept");
}

} // namespace
