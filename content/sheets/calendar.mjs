// Everything that comes round on the practice server (practice/Calendar.h), in the server's zone.
import {MATCHES, MATCH_SECONDS} from './league.mjs';

const MINUTE = 60,
  HOUR = 60 * MINUTE,
  DAY = 24 * HOUR,
  WEEK = 7 * DAY;

// Turns are counted from a Monday's midnight in the server's zone (`kZone` in practice/Calendar.h).
const MONDAY = Date.UTC(2024, 0, 1) / 1000 - 7 * HOUR;
const MORNING = 5 * HOUR;

// A turn begins `at` some time after that midnight and then again and again. It lasts until the next one begins,
// unless `lasts` says otherwise.
export const every = (period, {at = MORNING, lasts = period} = {}) => ({first: MONDAY + at, every: period, lasts});

// Rows that follow each other, each for so many days.
const inTurns = (days, ...names) =>
  Object.fromEntries(
    names.map((name, i) => [name, every(names.length * days * DAY, {at: MORNING + i * days * DAY, lasts: days * DAY})]),
  );

export const calendarTable = () => ({
  hour: every(HOUR),
  day: every(DAY),
  week: every(WEEK),

  // The arenas.
  arena_season: every(WEEK),

  // The league.
  league: every(HOUR, {lasts: MATCHES * MATCH_SECONDS}),

  // The bosses. The game takes the world's boss to rise at full hours, and to stay for whole minutes.
  boss: every(HOUR, {lasts: 46 * MINUTE}),

  // The guilds.
  guild_watch: every(3 * HOUR), // captains come and go
  auction: every(DAY, {at: 20 * HOUR + 10 * MINUTE, lasts: DAY - 10 * MINUTE}), // the game knows these hours too

  // Events and their games. Pairs take turns, so that one of each kind is always running.
  ...inTurns(3, 'event_11', 'event_12'),
  ...inTurns(4, 'event_13', 'event_14'),
  ...inTurns(3, 'event_41', 'event_43'),
  ...inTurns(4, 'event_42', 'event_44'),
  event_15: every(DAY),
  event_21: every(3 * DAY),
  event_22: every(WEEK),
  event_31: every(WEEK),
  cards: every(3 * DAY),
  chess: every(WEEK),
  jars: every(5 * DAY),
  investment: every(4 * WEEK),
  duration_first: every(DAY, {at: 12 * HOUR, lasts: 2 * HOUR}),
  duration_second: every(DAY, {at: 18 * HOUR, lasts: 2 * HOUR}),
});
