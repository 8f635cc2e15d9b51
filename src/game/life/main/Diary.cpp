/*
 * Shows what happened on one date of a life. The year view makes a title from the owner's age,
 * cuts the records into single lines and hands each to a line view, which separates the leading
 * picture from the words.
 */
#include "game/life/main/Diary.h"

#include "engine/Text.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/Emoji.h"
#include "game/model/person/Person.h"
#include "game/ui/second/DifferentVTSettings.h"
#include "game/ui/second/SecondLayout.h"

#include <algorithm>

void DiaryLineView::Show(const std::string& record) {
    const auto [icon, words] = SplitIcon(record);
    _icon.Picture = icon;
    _text = text::UpperFirst(words); // a mother may come first, whom Spanish writes small
}

void DiaryYearView::Show(const Person& owner, WorldDate date, const std::vector<Record>& records) {
    WorldDate age = date - owner.BirthDate;
    std::string title = LocalizationProvider::GetRandom("age") + " " + std::to_string(age.TotalYears());
    // Whole years stand alone: 12 years and 3 months name both numbers, exactly 12 years just the
    // 12.
    if (age.Months() != 0)
        title += ", " + std::to_string(age.Months()) + " " + LocalizationProvider::GetRandom("months");
    std::vector<std::string> texts;
    for (const Record& record : records) texts.push_back(record.Text);
    Show(title, texts);
}

void DiaryYearView::Show(const std::string& title, const std::vector<std::string>& texts) {
    _age = title;
    if (SecondLayout::IsOn()) {
        constexpr float UsualSize = 48;
        const auto& titles = SettingsProvider::Get<DifferentVTSettings>();
        _age.Color = titles.DiaryTitlesColors();
        // The scale is relative to the usual size, so a setting of 36 gives 36 / 48 = 0.75.
        _age.Scale = static_cast<float>(titles.DiaryTitlesSize()) / UsualSize;
    }
    if (texts == _texts) return; // most years are over
    _texts = texts;
    std::size_t count = 0;
    for (const std::string& text : _texts)
        for (std::size_t from = 0, end; from <= text.size(); from = end + 1) {
            // After the last break the search finds nothing, and the minimum turns that into the
            // end of the text. "a\n\nb" gives two lines, as the empty piece is skipped.
            end = std::min(text.find('\n', from), text.size());
            if (end > from) Line(count++).Show(text.substr(from, end - from));
        }
}

DiaryLineView& DiaryYearView::Line(std::size_t place) {
    const auto& lines = _lines.Children();
    return place < lines.size() ? static_cast<DiaryLineView&>(*lines[place]) : _lines.Add<DiaryLineView>();
}
