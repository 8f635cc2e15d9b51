#pragma once

#include "engine/Lifetime.h"
#include "game/app/loading/LoadingOperation.h"

/// Brings the configuration: the server's, else the one of an earlier start, else the built-in one.
class ServerConfigLoading : public LoadingOperation {
public:
    static std::string CONFIG_URL();
    void Begin() override;

private:
    void Take(const std::string& answer);
    void TakeStored();
    engine::Lifetime _life;
};
