/*
 * Holds the one shared table, built at the first call so that registrars in any file can fill it.
 */
#include "game/stories/effects/StorySubjects.h"

StorySubjects& StorySubjects::Known() {
    static StorySubjects known;
    return known;
}
