#include "engine/ui/Stage.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/popups/PopupView.h"
#include "support/bot/Watch.h"

#include <regex>

namespace {

/// No popup, row or line of the diary shows a tag or an argument that was never filled in.
class RawWordsWatch : public bot::Watch {
    void OnPopup(const PopupViewBase& popup) override { Read(popup); }
    void AfterFrame() override {
        // After every press, also on the island and in the dating app.
        if (Notes().Presses != std::exchange(_presses, Notes().Presses)) Read(engine::Single<ui::Stage>().Root());
    }
    void OnDeath() override { ReadDiary(); }
    void OnYear() override { ReadDiary(); }

    void ReadDiary() const {
        const WorldDate today = WorldDateModule::CurrentDate();
        for (const WorldDate& date : {today - WorldDate::FromYears(1), today})
            if (const auto* year = Me().AgeLog.Log().Find(date))
                for (const Record& line : year->Records) Check(line.Text);
    }

    void Read(const ui::Element& element) const {
        if (!element.Active) return;
        if (const auto* text = dynamic_cast<const ui::Text*>(&element)) {
            Check(text->Value);
        } else if (const auto* button = dynamic_cast<const ui::Button*>(&element)) {
            Check(button->Text);
        } else if (const auto* list = dynamic_cast<const ui::Dropdown*>(&element)) {
            for (const ui::Option& option : *list->Options) Check(option.Text);
        }
        for (const ui::Element* child : element.Children()) Read(*child);
    }

    void Check(const std::string& words) const {
        if (words.find_first_of("%{") == words.npos) return;
        // Who types blindly calls somebody "{0} <b>%Name".
        static const std::regex raw(R"(%[A-Za-z]+(:\w|%)|\{\d+(:\w+)?\}(?! (<|‹)))");
        if (std::regex_search(words, raw)) Fail("a tag or an argument is left in '" + words + "'");
    }

    int _presses = 0;
};
REGISTER_WATCH(RawWordsWatch);

} // namespace
