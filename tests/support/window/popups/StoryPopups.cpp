/*
 * Shows the story popup once in each of nine designs, with texts, scenes and answers of different
 * lengths. Told builds the record from what differs between stories, and a sample changes the
 * result afterwards if it needs more, as the red and gold ones do. Four of the stories have a
 * person beside the text; the others leave that pointer null.
 */
#include "support/window/PopupSamples.h"
#include "support/window/Somebody.h"

#include "game/stories/telling/StoryPopup.h"

namespace {

// Each answer becomes one button, in the order given. The header is the same for all stories
// unless the caller replaces it, and without the last argument Person stays null, so the popup
// must cope with that.
StoryPopup Told(StoryPopupDesignType design, std::vector<ui::Sprite> scene, std::string text,
                const std::vector<std::string>& answers, std::shared_ptr<Person> person = {}) {
    StoryPopup popup{.HeaderText = "One day…",
                     .ContentText = std::move(text),
                     .PopupDesignType = design,
                     .Scene = std::move(scene),
                     .Person = std::move(person)};
    for (const std::string& answer : answers) popup.StoryButtonSettings.push_back({answer});
    return popup;
}

using Design = StoryPopupDesignType;

POPUP_SAMPLE(StoryBlue) {
    // The second cat is one sprite made of several code points joined together, so the scene holds
    // two entries, not three.
    return ShowPopup(Told(Design::Blue, {"🐈", "🐈‍⬛"},
                          "A wet cat has followed me home three nights in a row. Tonight it brought a friend, and they "
                          "are both looking at the door handle.",
                          {"🚪 Let them both in", "📞 Call the shelter", "🐟 Offer a fish, then decide"}));
}

POPUP_SAMPLE(StoryYellow) {
    // Somebody makes the person anew from age, gender and race; the text speaks of a father, so
    // these have to fit him.
    return ShowPopup(Told(Design::Yellow, {"🖍️", "🥔"},
                          "I drew our family. Dad came out as a potato. He has just found it on the fridge.",
                          {"🖼️ Say it is a portrait", "✏️ Blame the pencil"},
                          Somebody(38, Genders::Male, Race::European)));
}

POPUP_SAMPLE(StoryCyanReply) {
    // The shortest case: one sprite and a single answer, which leaves nothing to choose.
    return ShowPopup(Told(Design::Cyan, {"🦆"}, "The duck took the whole sandwich. It has told the others.", {"OK"}));
}

POPUP_SAMPLE(StoryGreen) {
    return ShowPopup(
        Told(Design::Green, {"🐕", "🍪", "🍪"}, "The dog has a biscuit. I have a biscuit. His looks better.",
             {"🤝 Propose a swap", "😋 Eat mine quickly", "👀 Wait for him to blink", "📣 Report it to Mum"}));
}

POPUP_SAMPLE(StoryPink) {
    return ShowPopup(Told(Design::Pink, {"🎺"}, "My neighbour is learning the trumpet. So, it turns out, am I.",
                          {"🥁 Join in on the pipes", "🍰 Bring cake at practice time"},
                          Somebody(66, Genders::Female, Race::Nigerian)));
}

POPUP_SAMPLE(StoryRedLongest) {
    // The fullest case: three sprites, the longest text, five answers and a person all at once. A
    // layout that holds this one has room for the other stories here.
    StoryPopup popup = Told(Design::Red, {"🚌", "☂️", "🧳"},
                            "The bus has stopped between two stops, and the driver has got out to look at something. "
                            "Eleven of us are waiting. Somebody has begun to hand round sandwiches, and somebody else "
                            "would now like to elect a spokesperson.",
                            {"🗳️ Put myself forward, modestly", "🥪 Take charge of the sandwiches",
                             "🔧 Get out and look at it as well", "🚶 Walk home, whatever the weather",
                             "😴 Sleep until somebody decides"},
                            Somebody(27, Genders::Female, Race::Asian));
    // Told has already set its usual header, so this has to come after it.
    popup.HeaderText = "One of those days…";
    return ShowPopup(popup);
}

POPUP_SAMPLE(StoryBeige) {
    // A short text with two answers and no person, in contrast to the black story below, which has
    // the same number of sprites and answers but adds a person.
    return ShowPopup(Told(Design::Beige, {"📝", "⏰"}, "The exam asks for my opinion. I have one, but it is short.",
                          {"🖊️ Write it very large", "🧠 Borrow a longer one"}));
}

POPUP_SAMPLE(StoryBlack) {
    return ShowPopup(Told(Design::Black, {"♟️", "🍞"},
                          "My cellmate has made a chess set out of bread. We are two pawns short, and he is chewing.",
                          {"♟️ Play without them", "🍞 Give up my breakfast"},
                          Somebody(45, Genders::Male, Race::Asian)));
}

POPUP_SAMPLE(StoryGoldRated) {
    StoryPopup popup = Told(Design::Gold, {"🎂", "🥂", "🎁"},
                            "The cake has more candles than room. Somebody has opened a window, just in case.",
                            {"🌬️ Blow them out in shifts", "🙋 Ask for volunteers"});
    // Both flags are set in one chained assignment; no other sample here touches them, so this is
    // the one story that asks for a rating by itself.
    popup.IsStoryPopup = popup.StoryRateAutoShow = true;
    return ShowPopup(popup);
}

} // namespace
