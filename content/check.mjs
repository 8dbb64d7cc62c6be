// The test of the world: it is whole. Run by ctest, or by hand: node content/check.mjs
import assert from 'node:assert/strict'
import { findProblems } from './problems.mjs'
import { makeWorld } from './world.mjs'

const world = makeWorld()
assert.deepEqual(findProblems(world), [])

// The checks see what they are there for.
const broken = structuredClone(world)
broken.tables[7].config.STAR_REQUIRE_NEXT[0].conditions[1].id = 9999
broken.tables[7].collection_leveluser.splice(4, 1)
broken.texts.push(['ui_thong_bao', 'again'])
assert.equal(findProblems(broken).filter((p) => /9999|collection_leveluser|stands twice/.test(p)).length >= 3, true)

console.log(`world: ${world.tables[1].collection_character.length} heroes, ${world.texts.length - 1} texts, no problems`)
