#pragma once

/// Whether the character has a spouse; the engaged are as good as married.
bool IsMarried();
