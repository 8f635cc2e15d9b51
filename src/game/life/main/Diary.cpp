#include "game/life/main/Diary.h"

#include "engine/Text.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/person/Person.h"
#include "game/ui/second/DifferentVTSettings.h"
#include "game/ui/second/SecondLayout.h"

#include <algorithm>

namespace {

/// Bytes of the emoji at the beginning, with the blank after it; 0 when there is none.
std::size_t PictureLength(std::string_view text) {
    std::size_t blank = text.find(' ');
    if (blank == text.npos || blank < 3 || blank > 32) return 0;
    auto byte = [&](std::size_t at) { return static_cast<unsigned char>(text[at]); };
    // The signs from U+2300 on, and everything from U+1F000 on; quotation marks and letters lie elsewhere.
    return byte(0) == 0xF0 || (byte(0) == 0xE2 && byte(1) >= 0x8C) ? blank + 1 : 0;
}

} // namespace

void DiaryLineView::Show(const std::string& record) {
    std::size_t picture = PictureLength(record);
    _icon.Picture = picture ? record.substr(0, picture - 1) : "";
    _text = text::UpperFirst(record.substr(picture)); // a mother may come first, whom Spanish writes small
}

void DiaryYearView::Show(const Person& owner, WorldDate date, const std::vector<Record>& records) {
    WorldDate age = date - owner.BirthDate;
    std::string title = LocalizationProvider::GetRandom("age") + " " + std::to_string(age.TotalYears());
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
        _age.Scale = static_cast<float>(titles.DiaryTitlesSize()) / UsualSize;
    }
    if (texts == _texts) return; // most years are over
    _texts = texts;
    std::size_t count = 0;
    for (const std::string& text : _texts)
        for (std::size_t from = 0, end; from <= text.size(); from = end + 1) {
            end = std::min(text.find('\n', from), text.size());
            if (end > from) Line(count++).Show(text.substr(from, end - from));
        }
}

DiaryLineView& DiaryYearView::Line(std::size_t place) {
    const auto& lines = _lines.Children();
    return place < lines.size() ? static_cast<DiaryLineView&>(*lines[place]) : _lines.Add<DiaryLineView>();
}
