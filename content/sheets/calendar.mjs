// Everything that comes round on the practice server (practice/Calendar.h), in the server's zone.
export const MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR, WEEK = 7 * DAY

// Turns are counted from a Monday's midnight, seven hours east of Greenwich.
const MONDAY = Date.UTC(2024, 0, 1) / 1000 - 7 * HOUR
const MORNING = 5 * HOUR

// A turn begins `at` some time after that midnight and then again and again. It lasts until the next one begins,
// unless `lasts` says otherwise.
export const every = (period, { at = MORNING, lasts = period } = {}) => ({ first: MONDAY + at, every: period, lasts })

export const calendarTable = () => ({
  hour: every(HOUR),
  day: every(DAY),
  week: every(WEEK),

  // The arenas.

  // The league.

  // The bosses.

  // The guilds.

  // The hub.

  // Events and their games.
})
