#include "app/Program.h"

#include <QCoreApplication>
#include <QQuickWindow>
#include <QTimer>
#include <cstdio>
#include <fstream>
#include <string>

namespace {

/// For `tools/bench`: tells when the first frame is on the screen, and the memory at rest; then the game ends.
void MeasureStart(QQuickWindow& window) {
    QObject::connect(
        &window, &QQuickWindow::frameSwapped, &window, [] { std::puts("first_frame"), std::fflush(stdout); },
        static_cast<Qt::ConnectionType>(Qt::QueuedConnection | Qt::SingleShotConnection));
    QTimer::singleShot(4000, &window, [] {
        std::ifstream status("/proc/self/status");
        for (std::string line; std::getline(status, line);)
            if (line.starts_with("VmRSS:")) std::printf("memory_mb %.1f\n", std::atof(line.c_str() + 6) / 1024);
        QCoreApplication::quit();
    });
}

} // namespace

int main(int argc, char** argv) { return RunProgram(argc, argv, &MeasureStart); }
