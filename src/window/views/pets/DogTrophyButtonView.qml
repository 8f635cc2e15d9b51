import QtQuick
import Life.Faces
import Life.Parts

RowSheet {
    id: sheet

    ListRow {
        width: parent.width
        enabled: false
        title: sheet.view.part("title").text
        detail: [sheet.view.part("dogInfo").text, sheet.view.part("trophyInfo").text].filter(line => line !== "").join("<br>")
        divider: !sheet.first
        picture: DogPicture {
            width: 64
            height: 64
            name: sheet.view.part("icon").icon
        }
    }
}
