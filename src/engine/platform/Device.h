#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine {

/// What the game can know of the machine it runs on, and the few things it asks of it. This one is made up: it
/// remembers what was asked for and does nothing. `DesktopDevice` is the real one.
class Device {
public:
    virtual ~Device() = default;

    /// Content and configurations are kept by platform; this program takes those of the phones.
    std::string Platform = "Android";
    std::string ApplicationVersion = "1.0.0";
    std::string ApplicationId = "example.onelife";
    std::string Id = "device";
    std::string Language = "English";
    std::string Name = "unknown", Model = "unknown", Type = "Desktop";
    std::string SystemFamily = "Linux", System = "unknown";
    int MemoryMegabytes = 8192;
    struct {
        std::string Name = "unknown", Vendor = "unknown", Version = "unknown", Type = "unknown";
        int MemoryMegabytes = 0, MaxTextureSize = 0;
    } Graphics;
    struct {
        std::string Type = "unknown";
        int Count = 0, Megahertz = 0;
    } Processor;

    /// Web pages, mails and pages of the store.
    virtual void OpenLink(const std::string& link) { OpenedLinks.push_back(link); }
    virtual bool IsOnline() { return Online; }
    virtual void Quit() { HasQuit = true; }
    /// Gives back to the system what the game holds and does not use.
    virtual void FreeMemory() { ++MemoryFreed; }

    std::vector<std::string> OpenedLinks;
    bool Online = true;
    bool HasQuit = false;
    int MemoryFreed = 0;
};

std::shared_ptr<Device> DesktopDevice();

} // namespace engine
