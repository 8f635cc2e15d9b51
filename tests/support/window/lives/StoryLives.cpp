/*
 * Lives on from thirty-three, for at most sixty rounds, until a story is shown.
 */
#include "support/samples/ShownStory.h"
#include "support/window/LifeSamples.h"

LIFE_SAMPLE(YearsStory) {
    life.NewLife();
    life.Live(33);
    for (int second = 0; second < 60 && !ShownStory::Now(); ++second) {
        if (!life.AnswerPopup()) life.Press("agePlus");
        life.Pass(1);
    }
    life.Pass(3);
}
