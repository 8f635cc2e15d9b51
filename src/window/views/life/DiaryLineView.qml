import Life.Bridge
import Life.Parts

DiaryLine {
    required property ElementNode view

    icon: view.part("icon").icon
    text: view.part("text").text
}
