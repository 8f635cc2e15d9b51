PersonButtonView {
    quiet: true
}
