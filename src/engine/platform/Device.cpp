/*
 * Fills the fields of Device once, at construction, from Qt, /proc, /sys and sysconf, and passes
 * the few requests on to the desktop. What is not set here, such as Platform or Graphics, keeps
 * the defaults of the base.
 */
#include "engine/platform/Device.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QLocale>
#include <QNetworkInterface>
#include <QProcess>
#include <QSysInfo>
#include <algorithm>
#include <fstream>
#include <malloc.h>
#include <thread>
#include <unistd.h>

namespace engine {

namespace {

/// The first line of a file that begins with a name, without that name.
std::string Line(const char* path, std::string_view name = {}) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(name)) return name.empty() ? line : line.substr(line.find(':') + 2);
    return "unknown";
}

class Desktop : public Device {
public:
    // ApplicationId already has its default here, as the base is built first; changing it later
    // leaves Id as it was.
    Desktop() {
        // Servers get to see it, so it is of no use anywhere else.
        Id = QCryptographicHash::hash(QSysInfo::machineUniqueId() + QByteArray::fromStdString(ApplicationId),
                                      QCryptographicHash::Sha256)
                 .toHex()
                 .left(32)
                 .toStdString();
        Language = QLocale::languageToString(QLocale::system().language()).toStdString();
        Name = QSysInfo::machineHostName().toStdString();
        System = QSysInfo::prettyProductName().toStdString();
        Model = Line("/sys/devices/virtual/dmi/id/product_name");
        // Without such a line atoi gets "unknown" and the speed is 0.
        Processor = {Line("/proc/cpuinfo", "model name"), static_cast<int>(std::thread::hardware_concurrency()),
                     std::atoi(Line("/proc/cpuinfo", "cpu MHz").c_str())};
        // Both factors are brought to units of 1024 first, which keeps the product small: 4194304
        // pages of 4096 bytes give 4096 * 4 = 16384.
        MemoryMegabytes = static_cast<int>((sysconf(_SC_PHYS_PAGES) >> 10) * (sysconf(_SC_PAGESIZE) >> 10));
    }

    void OpenLink(const std::string& link) override {
        QProcess::startDetached("xdg-open", {QString::fromStdString(link)});
    }

    // A running interface with an address is enough, loopback aside; whether any server can be
    // reached is not tried.
    bool IsOnline() override {
        const auto interfaces = QNetworkInterface::allInterfaces();
        return std::any_of(interfaces.begin(), interfaces.end(), [](const QNetworkInterface& interface) {
            return interface.flags().testFlag(QNetworkInterface::IsRunning) &&
                   !interface.flags().testFlag(QNetworkInterface::IsLoopBack) && !interface.addressEntries().isEmpty();
        });
    }

    void Quit() override { QCoreApplication::quit(); }
    void FreeMemory() override { malloc_trim(0); }
};

} // namespace

std::shared_ptr<Device> DesktopDevice() { return std::make_shared<Desktop>(); }

} // namespace engine
