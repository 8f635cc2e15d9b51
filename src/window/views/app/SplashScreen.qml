import Life.Bridge

// A morning before anything has happened.
GameName {
    required property ElementNode view

    text: view.part("logo").text
}
