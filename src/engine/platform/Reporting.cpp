/*
 * Gathers events and crash reports as lines of JSON in memory and appends them to a file on
 * `Flush`, which also runs after a logged exception and on destruction. Changes of user properties
 * wait until the next event takes them along. The file is moved aside before it would outgrow its
 * limit. The attribution part answers through the loop, so its listeners are not called within
 * `Start`.
 */
#include "engine/platform/Reporting.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Loop.h"

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

namespace engine {

namespace {

class LogOfEvents : public AnalyticsService {
public:
    LogOfEvents(std::string path, std::size_t limit) : _path(std::move(path)), _limit(limit) {}
    ~LogOfEvents() override { Flush(); }

    void ReportUncaughtExceptions() override {
        // A second call keeps the first subscription, so no crash is written twice.
        if (_listening) return;
        _listening = Single<Log>().Listen([this](std::string_view text, std::string_view stack, LogType type) {
            if (type != LogType::Exception) return;
            nlohmann::ordered_json line{{"crash", text}, {"stack", stack}};
            line.update(_crashData);
            Add(line);
            Flush(); // nothing is saved after it
        });
    }
    void SetCrashData(const std::string& name, const std::string& value) override { _crashData[name] = value; }

    // Gathers only the differences from the last call: new or changed values, and null for a name
    // that is gone. Level 1, then 2 before any event, leaves just 2. After `Flush` has moved the
    // file aside, nothing counts as known and the next call gathers all.
    void SetUserProperties(const Analytics::Parameters& properties) override {
        Analytics::Parameters changed;
        for (const auto& [key, value] : properties)
            if (auto known = _properties.find(key); known == _properties.end() || known->second != value)
                changed.emplace(key, value);
        nlohmann::ordered_json line = ToJson(changed);
        for (const auto& [key, value] : _properties)
            if (!properties.contains(key)) line[key] = nullptr;
        _changedProperties.update(line);
        _properties = properties;
    }

    void LogEvent(const std::string& event, const Analytics::Parameters& parameters) override {
        nlohmann::ordered_json line{{"event", event}, {"parameters", ToJson(parameters)}};
        if (!_changedProperties.empty()) line["user"] = std::exchange(_changedProperties, NoMembers());
        Add(line);
    }

    void Flush() override {
        if (_lines.empty()) return;
        std::error_code error;
        // With a limit of 1048576, a file of 1048000 bytes and 1000 waiting make 1049000, so the
        // file is moved first. A missing file gives an error here and is simply created below.
        if (auto size = std::filesystem::file_size(_path, error); !error && size + _lines.size() > _limit) {
            std::filesystem::rename(_path, _path + ".1", error);
            // Dropping the lines keeps a file that cannot be moved from growing past the limit.
            if (error) return _lines.clear();
            _properties.clear(); // the new file gets all of them with the next event
        }
        std::ofstream(_path, std::ios::binary | std::ios::app) << std::exchange(_lines, {});
    }

private:
    static nlohmann::ordered_json NoMembers() { return nlohmann::ordered_json::object(); }
    static nlohmann::ordered_json ToJson(const Analytics::Parameters& parameters) {
        nlohmann::ordered_json members = NoMembers();
        for (const auto& [key, value] : parameters) {
            nlohmann::ordered_json& member = members[key];
            std::visit([&](const auto& held) { member = held; }, value.Held);
        }
        return members;
    }
    void Add(const nlohmann::ordered_json& line) {
        if (_lines.size() >= _limit) return; // nothing has been saved for very long
        // `dump` would throw on text that is not valid UTF-8; `replace` puts a substitute
        // character there. Line breaks inside values are escaped, so one entry stays one line.
        _lines += line.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace) + '\n';
    }

    Subscription _listening;
    std::string _path, _lines;
    std::size_t _limit;
    Analytics::Parameters _properties;
    nlohmann::ordered_json _changedProperties = NoMembers(), _crashData = NoMembers();
};

} // namespace

std::shared_ptr<AnalyticsService> AnalyticsLog(std::string path, std::size_t limitBytes) {
    return std::make_shared<LogOfEvents>(std::move(path), limitBytes);
}

void AttributionSdk::Start(const std::string&, const std::string&) {
    // The answer is copied now; changing `Answer` after this call does not alter what is told.
    Single<Loop>().Next(Phase::Input, [tell = ConversionData, answer = Answer] { tell(answer); });
}

} // namespace engine
