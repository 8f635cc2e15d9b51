// What to do now: one a screen.
ActionButton {
    gold: true
}
