import QtQuick
import Life.Faces
import Life.Parts

RowSheet {
    id: sheet

    readonly property string winner: view.part("dogInfo").text

    ListRow {
        width: parent.width
        enabled: false
        title: sheet.view.part("title").text
        detail: (sheet.winner === "" ? "" : sheet.winner + "<br>") + sheet.view.part("trophyInfo").text
        divider: !sheet.first
        picture: DogPicture {
            width: 64
            height: 64
            name: sheet.view.part("icon").icon
        }
    }
}
