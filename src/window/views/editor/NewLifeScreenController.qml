// Somebody stands on the stage and becomes me.
PersonEditorPages {
    values: ["happiness", "health", "smarts", "looks"]
}
