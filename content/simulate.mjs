// Plays every gate of the story with the crew that a player is likely to have there: node content/simulate.mjs [battles a gate]
// A sketch of the battle rules, good enough to see where the way is too steep or too flat. What it should show: hardly a
// lost battle in the first hour, commanders that take some tries later, and three to eight turns a battle.
import { makeWorld } from './world.mjs'

const { tables, practice } = makeWorld()
const times = Number(process.argv[2] ?? 60)
const template = new Map(tables[1].collection_character.map((hero) => [hero.char_id, hero]))
const growth = tables[7].config.EQUATION_UP_START
const GROWING = ['hp', 'attack', 'defense', 'hp_regeneration']

let seed = 1
const random = () => { seed = (seed * 48271) % 2147483647; return seed / 2147483647 }
const pick = (list) => list[Math.floor(random() * list.length)]

function fighter({ char_id, star, level, level_skill = 1 }, gear = {}) {
  const source = template.get(char_id), stats = { ...source.attribute }
  for (const key of GROWING) {
    for (let s = 2; s <= star; s++) stats[key] *= 1 + growth.findLast((row) => row.star_min <= s).base.find((e) => e.attribute === key).number
    stats[key] = stats[key] * (1 + 0.05 * (level - 1)) + (gear[key] ?? 0)
  }
  const steps = practice.skills[char_id], step = Object.keys(steps).map(Number).filter((s) => s <= star).at(-1)
  const skills = steps[step].map((e) => ({ ...e, value: (e.parameter.value + e.grows * (level_skill - 1)) / (e.parameter.operator === 'percent' ? 100 : 1) }))
  return { stats, skills, hp: stats.hp, mana: source.class_type === 5 ? 1 : 0, isCaster: source.class_type === 5, effects: [] }
}

// What a player has at a level: more heroes as places open, some stars, the equipment of that level.
function crewAt(level) {
  const places = Object.values(tables[7].config.REQUIRE_LEVEL_OPEN_SLOT_TEAM).filter((slot) => slot.level <= level).length
  const star = 1 + [6, 16, 28].filter((from) => level >= from).length
  const gear = {}
  tables[3].collection_equipment.slice(0, 4).forEach((chain, i) => {
    const form = chain.findLast((item) => item.require_level <= level - 3) ?? (i < 3 && level > 1 ? chain[0] : null)
    if (form && (level >= 6 || i === 1)) gear[GROWING[[0, 1, 2, 3][i]]] = form.value * (1 + 0.05 * Math.max(0, level - 6))
  })
  return [24, 35, 4, 3, 20].slice(0, places).map((char_id) => fighter({ char_id, star, level: Math.max(1, level - 1), level_skill: level < 25 ? 1 : 3 }, gear))
}

const now = (who, key) => who.stats[key] + who.effects.filter((e) => e.type === key).reduce((sum, e) => sum + e.by, 0)
const alive = (team) => team.filter((who) => who.hp > 0)

function hit(from, to, factor) {
  if (random() * 100 > now(from, 'accuracy') - now(to, 'dodges')) return
  let damage = Math.max(now(from, 'attack') * factor - Math.max(0, now(to, 'defense') - now(from, 'armor_penetration')), 1) * (1 - now(to, 'armor') / 100)
  if (random() * 100 < now(from, 'crit')) damage *= Math.max(0, now(from, 'crit_damage') - now(to, 'enduring')) / 100
  to.hp -= damage
}

function cast(who, own, foes, target) {
  for (const e of who.skills) {
    const side = e.team === 1 ? own : foes
    const reached = e.affect === 1 ? alive(side) : e.affect === 2 ? [target] : e.affect === 3 ? [who] : alive(side).sort(() => random() - 0.5).slice(0, e.num_random)
    for (const one of reached) {
      const { calculation, type } = e.parameter
      if (calculation === 6) hit(who, one, e.value)
      else if (calculation === 7) one.hp = Math.min(one.stats.hp, one.hp + now(who, 'hp_regeneration') * e.value)
      else if (calculation === 9) one.mana += e.value / 100
      else if (calculation === 2) one.hp *= (1 + e.value) ** e.num_turn
      else if (calculation === 4) one.stunned = e.num_turn
      else if (calculation === 5) one.silenced = e.num_turn
      else if (calculation === 1) one.effects.push({ type, by: e.parameter.operator === 'percent' ? one.stats[type] * e.value : e.value, turns: e.num_turn })
    }
    if (e.parameter.calculation === 15) own.filter((one) => one.hp <= 0).slice(0, e.value).forEach((one) => { one.hp = one.stats.hp * 0.5 })
  }
}

function turn(own, foes, isPlayer) {
  const { soul, heart } = tables[7].combat_ratio_drop_items
  for (const who of own) {
    if (who.hp <= 0 || !alive(foes).length) continue
    if (who.stunned > 0) { who.stunned--; continue }
    const drawn = Math.max(...alive(foes).map((one) => now(one, 'haunting')))
    const target = isPlayer ? alive(foes)[0] : pick(alive(foes).filter((one) => now(one, 'haunting') === drawn))
    if (who.mana >= 1 && !(who.silenced-- > 0)) {
      cast(who, own, foes, target)
      who.mana = who.isCaster ? 1 : 0
    } else {
      hit(who, target, 1)
      if (!isPlayer) who.mana = Math.min(1, who.mana + 0.5)
    }
    if (!isPlayer) continue
    const tired = alive(own)
    if (random() * 100 < soul.rate) pick(tired).mana += 0.1 * (soul.min + Math.floor(random() * (soul.max - soul.min + 1)))
    if (random() * 100 < heart.rate) { const one = pick(tired); one.hp = Math.min(one.stats.hp, one.hp + one.stats.hp_regeneration / 5) }
  }
  for (const who of own) who.effects = who.effects.filter((e) => e.turns-- > 0)
}

function battle(level, waves) {
  const crew = crewAt(level)
  let turns = 0
  for (const wave of waves) {
    const foes = wave.map((one) => fighter(one))
    while (alive(foes).length) {
      if (++turns > 60) return { won: false, turns }
      turn(crew, foes, true)
      turn(foes, crew, false)
      if (!alive(crew).length) return { won: false, turns }
    }
  }
  return { won: true, turns, whole: crew.every((who) => who.hp > 0) }
}

console.log('point  level  won% of each gate   turns   all standing %')
for (const map of practice.story.collection_map) {
  for (const point of map.collection_point) {
    const gates = point.collection_gate.map((gate) => {
      const { waves, level } = practice.battles.story[`${map.map_id}.${point.point_id}.${gate.gate_id}`]
      const played = Array.from({ length: times }, () => battle(level, waves))
      const share = (test) => Math.round((100 * played.filter(test).length) / times)
      return { level, won: share((b) => b.won), whole: share((b) => b.whole), turns: played.reduce((sum, b) => sum + b.turns, 0) / times }
    })
    const row = (key, digits = 0) => gates.map((gate) => gate[key].toFixed(digits).padStart(4)).join(' ')
    console.log(`${map.map_id}.${point.point_id}   ${String(gates[0].level).padStart(3)}   ${row('won')}   ${row('turns', 1)}   ${row('whole')}   ${point.name}`)
  }
}
