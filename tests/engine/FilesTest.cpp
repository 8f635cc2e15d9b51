/*
 * Checks encryption, changes to several files that happen as one, and the real disk against the
 * one in memory. The main test breaks a commit at one step after another, restarts the disk, lets
 * Changes::Finish clear up and then accepts only the full old or the full new state. The real disk
 * runs the same script as the memory disk, so that results from the latter carry over.
 */
#include "engine/files/Changes.h"
#include "engine/files/Cipher.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <sys/stat.h>

using namespace engine;

namespace {

const std::string Key(64, '7'), Vector(32, '3');

TEST(Cipher, KeepsTextsAndRefusesWhatIsDamaged) {
    Cipher cipher(Key, Vector);
    // The lengths lie around the block of 16 bytes. A full block gets another one: 15 gives 16, 16
    // gives 32 and 1000 gives 1008. So even an empty text has bytes, and no bytes at all are
    // refused below.
    for (std::size_t length : {0u, 1u, 15u, 16u, 1000u}) {
        std::string plain(length, 'x'), bytes = cipher.Encrypt(plain);
        EXPECT_EQ(bytes.size(), (length / 16 + 1) * 16);
        EXPECT_EQ(cipher.Decrypt(bytes), plain);
        // A wrong key need not be noticed; it just must not give the text back.
        EXPECT_NE(Cipher(std::string(64, '8'), Vector).Decrypt(bytes), plain);
        EXPECT_EQ(cipher.Decrypt(bytes.substr(1)), std::nullopt);
    }
    EXPECT_EQ(cipher.Decrypt(""), std::nullopt);
    EXPECT_THROW(Cipher("", Vector), std::logic_error);
    EXPECT_THROW(Cipher(std::string(64, 'g'), Vector), std::logic_error);
    EXPECT_EQ(Md5("Global"), "4cc6684df7b4a92b1dec6fce3264fac8");
}

// Together the two maps hold a replaced file, one written with the same bytes, a new one in a new
// folder, and one that goes with its folder.
const std::map<std::string, std::string> Before{{"/d/1/a", "old a"}, {"/d/1/b", "old b"}, {"/d/9/a", "late"}};
const std::map<std::string, std::string> After{{"/d/1/a", "new a"}, {"/d/1/b", "old b"}, {"/d/2/c", "new c"}};

void Prepare(Disk& disk) {
    for (const auto& [path, bytes] : Before) {
        disk.MakeFolder(ParentOf(path));
        disk.WriteWhole(path, bytes);
    }
}

// Nothing is meant to show in /d before Commit; the work folder lies beneath /d too, so leftovers
// in it would spoil the comparison.
void Change(Disk& disk) {
    Changes changes(disk, "/d/work");
    for (const auto& [path, bytes] : After) changes.Put(path, bytes);
    changes.Remove("/d/9");
    changes.Commit();
}

TEST(Changes, HappenWhollyOrNotAtAllWhateverStopsThem) {
    int happened = 0, failed = 0;
    using Fault = MemoryDisk::Fault;
    for (Fault fault : {Fault::Error, Fault::Full, Fault::PowerCut})
        for (bool namesReachedDisk : {false, true})
            for (int step = 1, steps = 1; step <= steps; ++step) {
                MemoryDisk disk;
                Prepare(disk);
                disk.FailAt(step, fault);
                bool done = false;
                try {
                    Change(disk);
                    done = true;
                } catch (const DiskError&) {
                } catch (const MemoryDisk::PowerCut&) {
                }
                // The bound grows as long as the disk got as far as the failing step, so the loop
                // finds the number of steps by itself and ends when a fault comes too late to
                // matter.
                if (disk.Steps() >= step) steps = step + 1;
                disk.Restart(namesReachedDisk);
                // Takes the place of the next program start, which completes or drops what was
                // left half done. It runs after successful commits as well, since those have to
                // last through a restart.
                Changes::Finish(disk, "/d/work");
                auto found = disk.ReadAll("/d");
                EXPECT_TRUE(found == Before || found == After) << "fault " << int(fault) << " at step " << step;
                EXPECT_TRUE(found == After || !done) << "what was reported as done must last";
                ++(found == After ? happened : failed);
            }
    // Guards the sweep itself: if nearly all runs ended one way, the checks above would show
    // little.
    EXPECT_GT(happened, 30);
    EXPECT_GT(failed, 30);
}

TEST(RealDisk, DoesWhatTheTestDiskDoes) {
    std::string folder = std::filesystem::temp_directory_path() / ("disk-test-" + std::to_string(getpid()));
    RealDisk real;
    MemoryDisk memory;
    for (Disk* disk : {static_cast<Disk*>(&real), static_cast<Disk*>(&memory)}) {
        disk->MakeFolder(folder + "/d/1");
        disk->WriteWhole(folder + "/d/1/a", "text");
        Changes changes(*disk, folder + "/work");
        changes.Put(folder + "/d/1/a", "other");
        changes.Put(folder + "/d/2/b", std::string(100000, 'b'));
        changes.Commit();
        EXPECT_EQ(disk->Read(folder + "/d/1/a"), "other");
        EXPECT_EQ(disk->Read(folder + "/d/2/b")->size(), 100000u);
        EXPECT_EQ(disk->Read(folder + "/d/3/b"), std::nullopt);
        EXPECT_EQ(disk->List(folder + "/d"), (std::vector<Disk::Entry>{{"1", true}, {"2", true}}));
        EXPECT_THROW(disk->Read(folder + "/d"), DiskError);
        EXPECT_THROW(disk->Write(folder + "/no/file", ""), DiskError);
        disk->Remove(folder);
        // Removing what is already gone is no error.
        disk->Remove(folder);
        EXPECT_FALSE(disk->HasFolder(folder));
    }
}

TEST(RealDisk, ReadsAFolderWithOddThingsInIt) {
    const std::string folder = std::filesystem::temp_directory_path() / ("links-" + std::to_string(getpid()));
    RealDisk disk;
    disk.MakeFolder(folder);
    disk.WriteWhole(folder + "/a", "text");
    // The first link leads nowhere, the next to itself, and the third makes the folder contain
    // itself. Only the link to a real file is read, under its own name.
    std::filesystem::create_symlink("nobody@nowhere:1", folder + "/.#a");
    std::filesystem::create_symlink("itself", folder + "/itself");
    std::filesystem::create_directory_symlink(".", folder + "/circle");
    std::filesystem::create_symlink("a", folder + "/b");
    // Opening a pipe without a writer would block, so ReadAll has to tell it from a file
    // beforehand.
    mkfifo((folder + "/pipe").c_str(), 0600);
    EXPECT_EQ(disk.ReadAll(folder),
              (std::map<std::string, std::string>{{folder + "/a", "text"}, {folder + "/b", "text"}}));
    EXPECT_EQ(disk.ReadAll(folder, "b").size(), 1u);
    std::filesystem::remove(folder + "/circle");
    disk.Remove(folder);
}

} // namespace
