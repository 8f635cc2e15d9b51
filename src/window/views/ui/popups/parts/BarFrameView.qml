import Life.Bridge

ViewRows {
    required property ElementNode view

    part: view.part("bars")
    spacing: 12
}
