#include "engine/platform/Device.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QLocale>
#include <QNetworkInterface>
#include <QProcess>
#include <QSysInfo>
#include <algorithm>
#include <malloc.h>
#include <unistd.h>

namespace engine {

namespace {

class Desktop : public Device {
public:
    Desktop() {
        // Servers get to see it, so it is of no use anywhere else.
        Id = QCryptographicHash::hash(QSysInfo::machineUniqueId() + QByteArray::fromStdString(ApplicationId),
                                      QCryptographicHash::Sha256)
                 .toHex()
                 .left(32)
                 .toStdString();
        Language = QLocale::languageToString(QLocale::system().language()).toStdString();
        Model = QSysInfo::prettyProductName().toStdString();
        Processor = QSysInfo::currentCpuArchitecture().toStdString();
        MemoryMegabytes = static_cast<int>((sysconf(_SC_PHYS_PAGES) >> 10) * (sysconf(_SC_PAGESIZE) >> 10));
    }

    void OpenLink(const std::string& link) override {
        QProcess::startDetached("xdg-open", {QString::fromStdString(link)});
    }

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
