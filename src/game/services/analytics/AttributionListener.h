#pragma once

#include "engine/Runtime.h"
#include "engine/Signal.h"

#include <optional>
#include <string>

/// Keeps where this installation came from, for as long as the program runs.
class AttributionListener {
public:
    static AttributionListener& Instance() { return engine::Single<AttributionListener>(); }
    void Initialize();

    /// Both are none until the answer has come.
    const std::optional<std::string>& MediaSource() const { return _mediaSource; }
    const std::optional<std::string>& MediaSourceType() const { return _mediaSourceType; }

private:
    void OnConversionData(const std::string& text);

    std::optional<std::string> _mediaSource, _mediaSourceType;
    std::vector<engine::Subscription> _answers;
};
