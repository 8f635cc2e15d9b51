/*
 * Turns a sent or stored text into the configuration in use, and the configuration back into text
 * for saving. The parsed text is first filled up from the built-in settings, then read into a
 * record. A parse or read error is logged and gives false.
 */
#include "game/services/ServerConfig.h"

#include "engine/Log.h"

REGISTER_SETTINGS(ServerConfigSettings);

namespace {

struct Stored {
    FIELDS(Stored, Data)
    ServerConfigData Data;
};

bool IsWhole(const json::Value& value) {
    return value.What == json::Value::Kind::Object || value.What == json::Value::Kind::List;
}

// An absent or null object or list is copied whole; an object present on both sides is filled up
// deeper down. A list that was sent stays as it is, even when empty, and missing plain values are
// not filled in.
void Complete(json::Value& sent, const json::Value& builtIn) {
    for (std::size_t i = 0; i < builtIn.Items.size(); ++i) {
        const json::Value& whole = builtIn.Items[i];
        if (!IsWhole(whole)) continue;
        json::Value& member = sent.Member(builtIn.Names[i]);
        if (member.IsNull())
            member = whole;
        else if (member.What == json::Value::Kind::Object && whole.What == json::Value::Kind::Object)
            Complete(member, whole);
    }
}

} // namespace

bool ServerConfig::TryRestore(const std::string& text) {
    try {
        json::Value sent = json::Parse(text, "configuration");
        json::Value* data = sent.Find("Data");
        if (!data || data->What != json::Value::Kind::Object) return false;
        Complete(*data, json::Parse(json::Write(SettingsProvider::Get<ServerConfigSettings>().Data)));
        // A fresh record, since an exception halfway through must leave `Data` as it was.
        ServerConfigData read;
        json::ReadInto(*data, reflect::TypeOf<ServerConfigData>(), &read, json::Form::Plain, "configuration");
        Data = std::move(read);
        IsBuiltIn = false;
        return true;
    } catch (const json::Error& error) {
        engine::LogWarning(error.what());
        return false;
    }
}

std::string ServerConfig::StateToString() const { return json::Write(Stored{Data}, json::Form::Tagged); }
