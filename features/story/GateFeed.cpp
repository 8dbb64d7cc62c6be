/*
 * Fetches gates from one route and remembers whether they are known and still hold. Outdate marks
 * them and fires `changed`; a screen that follows the feed then has them fetched again, and shows
 * the old ones meanwhile.
 */
#include "features/story/GateFeed.h"

#include "core/FullHours.h"
#include "engine/scene/Watch.h"
#include "net/Ask.h"

GateFeed::GateFeed(const char* route, Read read) : route(route), read(std::move(read)) {
  AtFullHours(this, [this] { Outdate(); });
  ReadAnew(this, [this] { Outdate(); });
}

void GateFeed::Load(std::function<void(bool)> done) {
  if (isKnown && !isOutdated) return done(true);
  // Passes on whether there are gates at all, not whether this request succeeded: after a failed
  // refresh the old ones still serve.
  Update([this, done](bool) { done(isKnown); });
}

void GateFeed::Follow(Component& screen, std::function<void()> show) {
  Watch(screen, changed, [this, show] {
    if (isOutdated) Update({});
    show();
  });
}

void GateFeed::Outdate() {
  // Gates that were never read can't be outdated; Load asks for them anyway.
  isOutdated = isKnown;
  changed();
}

void GateFeed::Update(std::function<void(bool)> done) {
  const auto take = [this](const JsonNode& reply) {
    if (!read(reply)) return;
    isKnown = true;
    isOutdated = false;
    changed();
  };
  Fetch(this, route, JsonNode::NewObject(), take, std::move(done));
}
