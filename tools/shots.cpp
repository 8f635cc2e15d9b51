// Writes every page of the gallery as a picture, by day and by night.

#include "window/Looks.h"

#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickView>

#include <iostream>

namespace {

void Wait(int milliseconds) {
    QElapsedTimer timer;
    timer.start();
    while (timer.elapsed() < milliseconds) QCoreApplication::processEvents(QEventLoop::AllEvents, 5);
}

} // namespace

int main(int argc, char** argv) {
    if (argc < 2) {
        std::cerr << "Use: shots DIR [part of a page's name]\n";
        return 2;
    }
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    qputenv("QT_SCALE_FACTOR", "2");
    PrepareSurface();
    QGuiApplication app(argc, argv);
    PrepareLooks();

    const QDir folder(QString::fromLocal8Bit(argv[1]));
    if (!folder.mkpath(".")) {
        std::cerr << "Cannot make the folder " << argv[1] << "\n";
        return 1;
    }
    const QString wanted = argc > 2 ? QString::fromLocal8Bit(argv[2]) : QString();
    int failures = 0;
    QStringList pages = QDir(":/qt/qml/Life/Gallery").entryList({"*Page.qml"}, QDir::Files, QDir::Name);
    for (const QString& page : pages) {
        if (!page.contains(wanted, Qt::CaseInsensitive)) continue;
        for (const bool dark : {false, true}) {
            QQuickView view;
            PrepareEngine(*view.engine());
            QQmlComponent probe(view.engine());
            probe.setData("import QtQuick\nimport Life.Theme\nQtObject { property QtObject theme: Theme }", QUrl());
            std::unique_ptr<QObject> holder(probe.create());
            if (!holder) {
                std::cerr << probe.errorString().toStdString();
                return 1;
            }
            holder->property("theme").value<QObject*>()->setProperty("dark", dark);
            view.setResizeMode(QQuickView::SizeRootObjectToView);
            view.resize(390, 844);
            view.setSource(QUrl("qrc:/qt/qml/Life/Gallery/" + page));
            view.show();
            Wait(60);
            const QString file = folder.filePath(page.chopped(8).toLower() + (dark ? "-dark.png" : "-light.png"));
            if (view.status() != QQuickView::Ready || !view.grabWindow().save(file)) {
                std::cerr << "No picture of " << page.toStdString() << "\n";
                ++failures;
                continue;
            }
            std::cout << file.toStdString() << "\n";
        }
    }
    return failures == 0 ? 0 : 1;
}
