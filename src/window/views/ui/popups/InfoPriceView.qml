import Life.Bridge
import Life.Parts
import Life.Theme

InfoLine {
    required property ElementNode view

    label: view.part("title").text
    value: "$" + view.part("value").text
    icon: "💰"
    valueColor: Theme.leaf.text
}
