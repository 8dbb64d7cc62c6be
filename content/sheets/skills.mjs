// Kinds of skill that heroes, beasts and bosses share: what they do in battle, and the sentence that says so.

// Words of a skill effect: the enums of model/heroes/SkillItem.h. A new one needs code in combat/rules/fighters, too.
const OWN = 1,
  FOES = 2;
const ALL = 1,
  TARGET = 2,
  SELF = 3,
  SOME = 4;
const BUFF = 1,
  WOUND = 2,
  STUN = 4,
  SILENCE = 5,
  STRIKE = 6,
  HEAL = 7,
  LIFE = 8,
  RAGE = 9,
  THORNS = 10,
  CLEANSE = 11,
  WAKE = 13,
  REVIVE = 15;
const POISON = 0,
  BURN = 1,
  MIRROR = 4;

// percent: a share of the stat; grows: what a skill level adds to the value.
const effect = (
  team,
  affect,
  calculation,
  value,
  {type = 'hp', turns = 1, some = 0, flat = false, icon = 0, grows = 0} = {},
) => ({
  team,
  affect,
  num_turn: turns,
  num_random: some,
  num_effect: 0,
  icon,
  grows,
  parameter: {calculation, operator: flat ? 'number' : 'percent', value: Math.round(value), type},
});
const strike = (affect, percent) =>
  effect(FOES, affect, STRIKE, percent, {type: 'attack', grows: Math.round(percent * 0.04)});

// p is the strength of who casts it, s how far the skill has grown: 0, 1 or 2. In the text {0} is the value of the
// first effect.
const KITS = {
  pierce: {
    kind: 1,
    text: s => `Gây {0}% sát thương lên một mục tiêu${s > 0 ? `, giảm ${10 + 5 * s}% thủ trong 2 hiệp` : ''}`,
    make: (p, s) => [
      strike(TARGET, (210 + 20 * s) * p),
      ...(s ? [effect(FOES, TARGET, BUFF, -(10 + 5 * s), {type: 'defense', turns: 2})] : []),
    ],
  },
  sweep: {
    kind: 2,
    text: () => 'Gây {0}% sát thương lên toàn bộ kẻ địch',
    make: (p, s) => [strike(ALL, (115 + 10 * s) * p)],
  },
  burn: {
    kind: 2,
    text: s => `Gây {0}% sát thương lên toàn bộ kẻ địch và thiêu đốt ${4 + s}% HP trong 2 hiệp`,
    make: (p, s) => [strike(ALL, (95 + 10 * s) * p), effect(FOES, ALL, WOUND, -(4 + s), {turns: 2, icon: BURN})],
  },
  poison: {
    kind: 1,
    text: s => `Gây {0}% sát thương lên một mục tiêu và hạ độc ${8 + 2 * s}% HP trong 3 hiệp`,
    make: (p, s) => [
      strike(TARGET, (170 + 15 * s) * p),
      effect(FOES, TARGET, WOUND, -(8 + 2 * s), {turns: 3, icon: POISON}),
    ],
  },
  stun: {
    kind: 3,
    text: s => `Gây {0}% sát thương lên một mục tiêu và làm choáng ${s > 1 ? 2 : 1} hiệp`,
    make: (p, s) => [
      strike(TARGET, (150 + 15 * s) * p),
      effect(FOES, TARGET, STUN, 1, {turns: s > 1 ? 2 : 1, flat: true}),
    ],
  },
  quake: {
    kind: 3,
    text: s => `Gây {0}% sát thương lên toàn bộ kẻ địch, làm choáng ngẫu nhiên ${s > 1 ? 2 : 1} kẻ địch`,
    make: (p, s) => [strike(ALL, (85 + 10 * s) * p), effect(FOES, SOME, STUN, 1, {flat: true, some: s > 1 ? 2 : 1})],
  },
  hush: {
    kind: 3,
    text: s => `Gây {0}% sát thương lên toàn bộ kẻ địch, cấm kỹ năng ngẫu nhiên ${1 + s} kẻ địch trong 2 hiệp`,
    make: (p, s) => [
      strike(ALL, (80 + 10 * s) * p),
      effect(FOES, SOME, SILENCE, 1, {turns: 2, flat: true, some: 1 + s}),
    ],
  },
  bulwark: {
    kind: 4,
    text: s => `Tăng {0}% thủ cho bản thân, thu hút đòn đánh và phản ${15 + 5 * s}% sát thương trong 2 hiệp`,
    make: (p, s) => [
      effect(OWN, SELF, BUFF, (60 + 15 * s) * p, {type: 'defense', turns: 2, grows: 4}),
      effect(OWN, SELF, BUFF, 60, {type: 'haunting', turns: 2, flat: true}),
      effect(OWN, SELF, THORNS, 15 + 5 * s, {turns: 2, icon: MIRROR}),
    ],
  },
  shelter: {
    kind: 4,
    text: s => `Tăng {0}% thủ và ${8 + 4 * s}% HP tối đa cho toàn đội trong 2 hiệp`,
    make: (p, s) => [
      effect(OWN, ALL, BUFF, (30 + 10 * s) * p, {type: 'defense', turns: 2, grows: 3}),
      effect(OWN, ALL, LIFE, 8 + 4 * s, {turns: 2}),
    ],
  },
  rally: {
    kind: 5,
    text: s => `Tăng {0}% công cho toàn đội trong 2 hiệp${s > 0 ? `, thêm ${5 * s}% bạo` : ''}`,
    make: (p, s) => [
      effect(OWN, ALL, BUFF, (22 + 5 * s) * p, {type: 'attack', turns: 2, grows: 1}),
      ...(s ? [effect(OWN, ALL, BUFF, 5 * s, {type: 'crit', turns: 2, flat: true})] : []),
    ],
  },
  fury: {
    kind: 5,
    text: () => 'Tăng {0} điểm nộ cho toàn đội',
    make: (p, s) => [effect(OWN, ALL, RAGE, (25 + 5 * s) * p, {flat: true, grows: 1})],
  },
  weaken: {
    kind: 5,
    text: s => `Giảm {0}% công của toàn bộ kẻ địch trong 2 hiệp và gây ${60 + 10 * s}% sát thương`,
    make: (p, s) => [
      effect(FOES, ALL, BUFF, -(16 + 4 * s) * p, {type: 'attack', turns: 2, grows: -1}),
      strike(ALL, 60 + 10 * s),
    ],
  },
  mend: {
    kind: 6,
    text: () => 'Hồi HP cho toàn đội bằng {0}% chỉ số hồi phục',
    make: (p, s) => [effect(OWN, ALL, HEAL, (85 + 15 * s) * p, {grows: 4})],
  },
  purify: {
    kind: 6,
    text: s => `Hồi HP cho toàn đội bằng {0}% chỉ số hồi phục, xoá hiệu ứng xấu${s > 1 ? ' và giải choáng' : ''}`,
    make: (p, s) => [
      effect(OWN, ALL, HEAL, (70 + 12 * s) * p, {grows: 3}),
      effect(OWN, ALL, CLEANSE, -1, {flat: true}),
      ...(s > 1 ? [effect(OWN, ALL, WAKE, 1, {flat: true})] : []),
    ],
  },
  revive: {
    kind: 6,
    text: s => `Mỗi trận hồi sinh được {0} đồng đội; hồi HP toàn đội bằng ${45 + 10 * s}% chỉ số hồi phục`,
    make: (p, s) => [
      effect(OWN, ALL, REVIVE, s > 1 ? 2 : 1, {flat: true, some: s > 1 ? 2 : 1}),
      effect(OWN, ALL, HEAL, 45 + 10 * s, {grows: 3}),
    ],
  },
};

// Names of the kinds, shown beside the skill.
export const SKILL_KINDS = ['Đơn mục tiêu', 'Toàn diện', 'Khống chế', 'Phòng thủ', 'Tiếp sức', 'Cứu chữa'];

export function makeSkill(kitName, strength, step) {
  const kit = KITS[kitName],
    effects = kit.make(strength, step);
  return {kind: kit.kind, effects, text: kit.text(step).replace('{0}', Math.abs(effects[0].parameter.value))};
}

// Whom a skill is for: its own side or the other, all of it or one.
export function aimOf(kit) {
  const [{team, affect}] = makeSkill(kit, 1, 0).effects;
  return {helps: team === 1, all: affect === 1};
}
