#pragma once

/// Nobody invites, gives, asks out, proposes or leaves just because a year has passed: for tests about something else.
void QuietTown();
