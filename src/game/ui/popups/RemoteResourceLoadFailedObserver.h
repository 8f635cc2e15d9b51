#pragma once

#include "engine/Reflect.h"
#include "game/app/loading/LoadingOperation.h"

ENUM(RemoteResourceLoadFailType, CatalogNotAvailable, RemoteResourceNotReachable)

/// Asks what to do when something could not be downloaded: go back, or try that step again.
class RemoteResourceLoadFailedObserver {
public:
    RemoteResourceLoadFailedObserver(std::shared_ptr<LoadingOperation> resourceOperation,
                                     std::shared_ptr<LoadingOperation> catalogOperation)
        : _resourceOperation(std::move(resourceOperation)), _catalogOperation(std::move(catalogOperation)) {}
    void OnFail(RemoteResourceLoadFailType failType) const;

private:
    std::shared_ptr<LoadingOperation> _resourceOperation, _catalogOperation;
};
