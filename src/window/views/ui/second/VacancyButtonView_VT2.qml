import QtQuick
import Life.Theme

MenuTile {
    locked: view.part("lock").active
    detail: locked ? view.part("lock").text : view.part("description").text
    price: Theme.money(view.part("salary").text) + " " + view.part("per").text
}
