import QtQuick
import Life.Theme

Serif {
    size: Theme.type.section
    strong: true
    leftPadding: 6
    bottomPadding: 8
    Accessible.role: Accessible.Heading
    Accessible.name: Accessible.stripHtml(text)
}
