// The whole world in one object: every table as the client reads it, the texts, and what the practice server serves.
import { readFileSync } from 'node:fs'
import { heroTable } from './sheets/heroes.mjs'
import { treasureTable } from './sheets/treasures.mjs'
import { amuletTable, equipmentTable, gemTable } from './sheets/equipment.mjs'
import { itemTable } from './sheets/items.mjs'
import { rulesTable } from './sheets/rules.mjs'
import { heroCards, treasureCards } from './sheets/cards.mjs'
import { start } from './sheets/start.mjs'
import { parseCsv } from './csv.mjs'

export function makeWorld() {
  const heroes = heroTable(), treasures = treasureTable()
  const textsFile = readFileSync(new URL('texts.csv', import.meta.url), 'utf8')
  return {
    tables: {
      7: rulesTable(),
      1: { collection_character: heroes.templates },
      2: { collection_accessories: treasures },
      3: { collection_equipment: equipmentTable() },
      4: { collection_items: itemTable() },
      5: { collection_amulets: amuletTable() },
      6: { collection_gems: gemTable() },
      1001: heroCards(),
      1002: treasureCards(treasures),
    },
    textsFile,
    texts: parseCsv(textsFile),
    practice: { skills: heroes.skills, start },
  }
}
