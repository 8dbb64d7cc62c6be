// The whole world in one object: every table as the client reads it, the texts, and what the practice server serves.
import {readdirSync, readFileSync} from 'node:fs';
import {heroTable} from './sheets/heroes.mjs';
import {treasureTable} from './sheets/treasures.mjs';
import {amuletTable, equipmentOfServer, equipmentTable, gemTable} from './sheets/equipment.mjs';
import {eventTable} from './sheets/events.mjs';
import {gameTable} from './sheets/games.mjs';
import {itemTable} from './sheets/items.mjs';
import {MAX_LEVEL, rulesTable, trainingOfServer} from './sheets/rules.mjs';
import {heroCards, treasureCards} from './sheets/cards.mjs';
import {beastsOfServer} from './sheets/beasts.mjs';
import {bossTables} from './sheets/bosses.mjs';
import {guildTables} from './sheets/guilds.mjs';
import {treasuryTable} from './sheets/treasury.mjs';
import {hubTable} from './sheets/hub.mjs';
import {leagueTable} from './sheets/league.mjs';
import {luckTables} from './sheets/luck.mjs';
import {arenaTable, arenaTexts, robberyTable, seasonTable} from './sheets/arena.mjs';
import {calendarTable} from './sheets/calendar.mjs';
import {furnaceTable, towerTable, vipTable} from './sheets/market.mjs';
import {missionTable} from './sheets/missions.mjs';
import {firstCrewOf, otherCaptains} from './sheets/others.mjs';
import {itemSources} from './sheets/sources.mjs';
import {start} from './sheets/start.mjs';
import {activityTables, storyTables} from './sheets/story.mjs';
import {parseCsv} from './csv.mjs';

// texts.csv holds the texts that the game's rules name; a feature keeps the captions of its screens in
// texts/<feature>.csv.
function readTexts() {
  const read = path => readFileSync(new URL(path, import.meta.url), 'utf8').replace(/\n+$/, '');
  const folder = new URL('texts/', import.meta.url);
  const captions = readdirSync(folder)
    .filter(name => name.endsWith('.csv'))
    .sort();
  return (
    [read('texts.csv'), ...captions.map(name => read(`texts/${name}`).replace(/^KEY,English\n/, ''))].join('\n') + '\n'
  );
}

// What only the server knows: some of it is made by the sheets, the rest stands in practice/ as it is served.
function serverTables(skills, treasures) {
  const {story, battles} = storyTables(),
    others = otherCaptains(),
    day = activityTables(others.captains.map(one => ({...one, collection_team: firstCrewOf(one)})));
  const folder = new URL('practice/', import.meta.url);
  const plain = readdirSync(folder).map(name => [
    name.replace('.json', ''),
    JSON.parse(readFileSync(new URL(name, folder), 'utf8')),
  ]);
  return {
    league: leagueTable(),
    events: eventTable(),
    games: gameTable(),
    skills,
    start,
    story,
    activities: day.activities,
    battles: {story: battles, activity: day.battles},
    hub: hubTable(),
    beasts: beastsOfServer(),
    bosses: bossTables(),
    luck: luckTables(),
    others,
    guilds: guildTables(),
    treasury: treasuryTable(),
    equipment: equipmentOfServer(MAX_LEVEL),
    training: trainingOfServer(),
    furnace: furnaceTable(treasures),
    vip: vipTable(),
    missions: missionTable(),
    tower: towerTable(),
    calendar: calendarTable(),
    arena: arenaTable(),
    season: seasonTable(),
    robbery: robberyTable(),
    ...Object.fromEntries(plain),
  };
}

export function makeWorld() {
  const heroes = heroTable(),
    treasures = treasureTable();
  const textsFile = readTexts() + arenaTexts() + '\n';
  const rules = rulesTable(),
    items = itemTable(),
    practice = serverTables(heroes.skills, treasures);
  rules.config.ITEM_SOURCES = itemSources(practice, items);
  return {
    tables: {
      7: rules,
      1: {collection_character: heroes.templates},
      2: {collection_accessories: treasures},
      3: {collection_equipment: equipmentTable()},
      4: {collection_items: items},
      5: {collection_amulets: amuletTable()},
      6: {collection_gems: gemTable()},
      1001: heroCards(),
      1002: treasureCards(treasures),
    },
    textsFile,
    texts: parseCsv(textsFile),
    practice,
  };
}
