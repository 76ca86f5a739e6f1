import { STAGES } from '../../src/mainscene/campaign/rules';
import { encounters } from './encounters';
import functions from './function';
import { upTo } from './heroGrowth';
import { blueprintId } from './itemSeries';

// The road through Yunchuan: thirty cities of forty stages. In the middle and at the end of each the player meets
// somebody to remember.

interface City {
  name: string;
  /** Battlefield: 0 lair of fire, 1 walls, 2 frozen gorge, 3 terrace in the clouds, 4 port, 6 lanterns, 7 bamboo, 8 road, 9 sands. */
  field: number;
  /** Models of the foes who roam there, in the order in which they are met. */
  foes: number[];
  /** The leaders of the foes before and behind the middle of the road. */
  captain: number;
  /** The place of a rival in the middle of the way, who has a word to say. */
  rival: number;
  /** The boss at the end: from 1000 on a hero. */
  boss: number;
}
const city = (name: string, field: number, foes: number[], captain: number, rival: number, boss: number): City => ({
  name,
  field,
  foes,
  captain,
  rival,
  boss,
});

export const cities: City[] = [
  // 岚国
  city('青石镇', 8, [1, 3, 7, 5, 12, 10, 2, 4], 18, 1009, 109),
  city('竹溪村', 7, [1, 2, 10, 3, 27, 7, 4, 14], 22, 1027, 101),
  city('鹿鸣林', 7, [3, 4, 10, 25, 1, 2, 7, 14], 15, 1029, 102),
  city('雾隐桥', 4, [2, 6, 11, 12, 27, 9, 17, 26], 20, 1005, 1078),
  city('茶马驿', 8, [5, 7, 11, 4, 10, 14, 21, 18], 16, 1016, 112),
  city('风语崖', 3, [4, 2, 15, 10, 13, 9, 1, 18], 22, 1053, 106),
  city('岚京', 1, [14, 10, 25, 11, 15, 3, 6, 22], 23, 1058, 107),
  // 沧国
  city('白沙渡', 4, [12, 5, 27, 2, 13, 24, 1, 11], 17, 1007, 113),
  city('渔火湾', 6, [12, 6, 17, 13, 20, 8, 16, 1], 27, 1013, 108),
  city('盐田堡', 1, [9, 17, 24, 13, 14, 12, 6, 4], 30, 1035, 110),
  city('雨巷城', 4, [11, 16, 20, 12, 6, 2, 10, 14], 26, 1048, 1082),
  city('断潮关', 1, [14, 9, 27, 16, 13, 24, 12, 20], 17, 1019, 103),
  city('寒江渡', 2, [24, 12, 4, 13, 2, 6, 27, 9], 30, 1033, 1069),
  city('沧京', 4, [17, 16, 30, 14, 24, 26, 20, 12], 27, 1040, 1104),
  // 炎国
  city('枫火驿', 8, [8, 5, 16, 10, 25, 7, 11, 18], 23, 1038, 115),
  city('铁炉堡', 0, [8, 13, 28, 5, 21, 14, 9, 16], 29, 1020, 1039),
  city('赤关', 1, [7, 18, 29, 14, 16, 8, 15, 5], 21, 1059, 1111),
  city('硫磺谷', 0, [25, 28, 29, 3, 8, 13, 2, 22], 19, 1046, 116),
  city('熔岩桥', 0, [8, 14, 19, 13, 9, 25, 29, 26], 28, 1060, 105),
  city('焚风塔', 3, [8, 19, 26, 2, 20, 28, 23, 11], 29, 1070, 1108),
  city('炎京', 6, [14, 23, 28, 29, 16, 21, 25, 8], 19, 1067, 1114),
  // 曜国
  city('金砂集', 6, [5, 16, 7, 11, 18, 10, 13, 4], 21, 1008, 117),
  city('骆铃道', 9, [9, 11, 18, 13, 4, 16, 21, 7], 23, 1063, 1054),
  city('无字碑', 3, [9, 20, 28, 6, 26, 14, 11, 24], 13, 1017, 1083),
  city('流沙城', 9, [21, 9, 23, 5, 13, 18, 29, 11], 15, 1045, 118),
  city('鸣沙关', 1, [21, 13, 29, 14, 9, 23, 19, 4], 16, 1037, 1100),
  city('日轮台', 3, [8, 23, 21, 28, 15, 19, 14, 13], 30, 1064, 111),
  city('曜京', 6, [14, 21, 30, 16, 29, 19, 15, 26], 23, 1096, 1115),
  // Beyond the countries
  city('永夜原', 0, [20, 9, 19, 6, 2, 25, 11, 17], 26, 1090, 1109),
  city('天门', 3, [20, 26, 23, 19, 28, 29, 15, 24], 30, 1079, 120),
];

export const LAST = cities.length * STAGES;
export const cityOf = (stage: number): number => Math.ceil(stage / STAGES);
export const inCity = (stage: number): number => ((stage - 1) % STAGES) + 1;

/** The last stage can't be fought, as the road goes on there: what would stand at its end is one before it. */
const markOf = (stage: number): number => (stage === LAST ? 1 : stage === LAST - 1 ? LAST : stage);
export const isCityEnd = (stage: number): boolean => inCity(markOf(stage)) === STAGES;
export const isHalfWay = (stage: number): boolean => inCity(stage) === STAGES / 2;

/**
 * What foes can't stand, in turn, from the end of the first week on: on every fifth stage the player may line up anew. Nobody
 * has to own more than everybody does by then. What one asks for, the next of its kind doesn't want: who stands where, who
 * comes along, the formation and the beast all change.
 */
const weaknesses: ((turn: number) => string)[] = [
  () => 'thin_1',
  (turn) => `formation_${1 + ((4 * turn) % OLD_FORMATIONS)}`,
  () => 'spells_3',
  () => 'hidden_1',
  (turn) => `beast_${1 + ((2 * turn) % BEASTS)}`,
  () => 'wide_1',
  // By turns 沧国 and another one whose heroes have joined lately.
  (turn) => `country_${turn % 2 ? (turn < 17 ? 3 : 1) : 2}`,
  () => 'arms_1',
  () => 'bold_1',
  (turn) => `formation_${1 + ((4 * turn + 2) % OLD_FORMATIONS)}`,
  (turn) => `beast_${2 + ((2 * turn) % BEASTS)}`,
];
/** Formations and beasts that everybody has by then. */
const [OLD_FORMATIONS, BEASTS] = [5, 4];
/** The first stage behind the first week, and how far apart those are. */
export const WEEK = 330;
const EVERY = 5;
/** Whether a stage belongs to those whose foes have a weakness one after the other. */
export const isGuarded = (stage: number): boolean => stage >= WEEK && stage % EVERY === 0;
export function weaknessAt(stage: number): string {
  const met = encounters[stage]?.weakness;
  if (met || !isGuarded(stage)) return met ?? '';
  const nth = stage / EVERY;
  return weaknesses[nth % weaknesses.length](Math.floor(nth / weaknesses.length));
}

/**
 * What the stage's foes are worth, and so what a player's line-up should be. The first city is kind; then the other modes
 * come, and all that they bring is asked for.
 *
 * When steps cost or bring something else, this changes as well. `npm run balance` prints both: a player who pays
 * nothing has as much as is needed on the first days, 0.75 of it on day 7, 0.7 on day 14, 0.6 at the end, and gets there on
 * day 51.
 */
export const strengthOf = (stage: number): number => {
  const road = 700 + (410 * stage ** 2) / (stage + 16) + 0.84 * stage ** 2 + (stage / 38.6) ** 4;
  const others = (0.85 * Math.max(0, stage - STAGES)) / (stage + 60) + (0.66 * Math.max(0, stage - 5 * STAGES)) / 1000;
  // Percents multiply all that heroes have: first those of equipment that grows together, later by much what heroes learn
  // with tenth levels, advances and stars.
  const learnt = (0.8 * Math.max(0, stage - 10)) / (stage + 40) + 9 * (stage / LAST) ** 3.8;
  return Math.round(road * (1 + others) * (1 + learnt));
};

/** What a line-up is usually worth that stands there: with every stage more can be done by skill and patience. */
export const usualPower = (stage: number): number =>
  Math.round(strengthOf(stage) * (0.69 + 70 / (stage + 200) - 0.05 * (stage / 1000) ** 2));

/** The level that a stage asks for: players who have come so far have reached it already. */
export const levelFor = (stage: number): number => Math.max(1, Math.floor(2.1 * stage ** 0.58) - 3);

/** Who fights on for the first evening and claims little has fewer levels: until then the road asks for less. */
const [EASE, EVENING, EASING] = [4, 60, 15];
export const entryLevel = (stage: number): number => {
  const ease = EASE - Math.floor(Math.max(0, stage - EVENING) / EASING);
  return Math.max(1, levelFor(stage) - Math.max(0, ease));
};

/** The stages at the borders of the countries, behind which idle time begins to bring one more thing. */
const borders: [stage: number, item: number][] = [
  [280, 101],
  [560, 102],
  [840, 302],
  [1120, 305],
];

/** What five idle minutes bring. Winning a stage brings as much as a quarter of an hour. */
export const WIN = 3;
export const idleOf = (stage: number): string => {
  const rise = (first: number, every: number) => first + Math.floor(stage / every);
  const more = borders.filter(([border]) => stage > border);
  return [
    `[copper:-1:${300 + stage * 10}]`,
    `[hero_exp:-1:${40 + stage * 2 + Math.round(stage ** 2 / 160)}]`,
    `[lord_exp:-1:${rise(20, 3)}]`,
    `[item:104:${rise(1, 80)}]`,
    `[item:301:${rise(1, 120)}]`,
    ...more.map(([border, item]) => `[item:${item}:${1 + Math.floor((stage - border) / 280)}]`),
  ].join(';');
};

/** Equipment has ten stages, each for three cities. */
export const tierOf = (city: number): number => Math.ceil(city / 3);

/** Some of each herb that grows in the garden. */
const herbs = (city: number): string => [201, 202, 203, 204].map((id) => `[item:${id}:${3 + city}]`).join(';');

/** Chests on the map stand on every fifth stage of a city. The first thing in a chest is what the map shows. */
const chests: ((city: number) => string)[] = [
  (city) => `[item:105:${3 + Math.floor(city / 3)}];[item:103:${10 + city * 5}];${herbs(city)}`,
  (city) => `[item:101:${10 + city * 5}];[item:103:${10 + city * 5}]`,
  (city) => `[item:${42000 + tierOf(city)}:4]`,
  (city) => `[gold:-1:${100 + city * 10}];${herbs(city)}`,
  (city) => `[item:102:${20 + city * 8}];[item:306:${5 + city}]`,
  (city) => `[item:101:${10 + city * 5}];[item:115:1]`,
  (city) => (city < 13 ? `[item:${42000 + tierOf(city)}:4]` : `[item:${42100 + tierOf(city)}:4]`),
  (city) => `[item:107:${1 + Math.floor(city / 6)}];[item:311:${5 + city * 2}]`,
];
/** The forge has just opened: the first set's blueprints, and what they take. */
const firstSet = `;${[1, 2, 3, 4].map((slot) => `[item:${blueprintId(6, 1, slot)}:1]`).join(';')};[iron:-1:400]`;
export const chestOf = (stage: number): string =>
  markOf(stage) % 5
    ? ''
    : chests[inCity(markOf(stage)) / 5 - 1](cityOf(stage)) + (markOf(stage) === STAGES ? firstSet : '');

/**
 * Heroes who join the player on the way, some of them after a fight: never one of a lower grade than the one before.
 */
export const companions: Record<number, number> = {
  10: 1026,
  20: 1052,
  40: 1042,
  80: 1065,
  120: 1043,
  160: 1078,
  180: 1072,
  220: 1068,
  240: 1076,
  260: 1095,
  360: 1073,
  440: 1082,
  520: 1069,
  560: 1104,
  640: 1102,
  680: 1111,
  800: 1108,
  880: 1105,
  920: 1103,
  960: 1099,
  1040: 1100,
  1080: 1107,
  1120: 1115,
  1160: 1114,
  1200: 1116,
};

/** There is a reward half-way through a city and at its end: a new hero, or else one of these in turn. */
const gifts: ((city: number) => string)[] = [
  () => '[item:107:2]',
  (city) => `[item:${42100 + tierOf(city)}:${city < 10 ? 1 : 2}]`,
  (city) => `[item:101:${20 + city * 5}]`,
];
export const cityRewardOf = (stage: number): string => {
  const mark = markOf(stage);
  if (companions[mark]) return `[hero:${companions[mark]}:1]`;
  return mark % (STAGES / 2) ? '' : gifts[(mark / (STAGES / 2)) % gifts.length](cityOf(stage));
};

/** Functions that a stage opens, by the stage. Of several the one that is announced. */
export const openings: Record<number, number> = Object.fromEntries(
  functions.rows
    .filter(({ win_type, condition }) => win_type && /^3_\d+$/.test(String(condition)))
    .map(({ id, condition }) => [Number(String(condition).slice(2)), Number(id)]),
);

export const stages = upTo(LAST);
