/*
 * Shows the shuffled texts in an endless round of 3.3 seconds: 0.4 to slide in, 2 to stand, 0.4 to
 * leave on the left, 0.5 of rest.
 */
#include "game/app/loading/LoadingTextAnimation.h"

#include "engine/ui/Stage.h"
#include "game/core/Choice.h"

void LoadingTextAnimation::InitText() {
    _shuffleTextList = ShuffleExtension::Shuffle(LocalizationProvider::GetAll(_localizedText, "text"));
    _iterator = 0;
    Active = true;
    auto moveTo = [this](float share) { Offset = {share * ui::Stage::Width, 0}; };
    engine::Motion motion;
    // The remainder starts the list over: three texts give 0, 1, 2, 0.
    motion.Call([this] { Value = _shuffleTextList[_iterator++ % _shuffleTextList.size()]; })
        .Add(0.4, engine::Ease::OutCirc, [=](float t) { moveTo(1 - t); })
        .Pause(2)
        .Add(0.4, engine::Ease::InCirc, [=](float t) { moveTo(-t); })
        .Pause(0.5)
        .Endless();
    Keep(std::move(motion)).Start();
}
