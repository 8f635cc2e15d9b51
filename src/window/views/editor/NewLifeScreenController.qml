import Life.Keys

// Somebody stands on the stage and becomes me.
PersonEditorPages {
    id: screen

    values: ["happiness", "health", "smarts", "looks"]

    EscapeKey { onPressed: screen.pages.part("left").press() }
}
