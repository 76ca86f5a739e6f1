import { some } from '../../src/config/items';
import { STAGES } from '../../src/mainscene/campaign/rules';
import { cityOf, inCity, LAST } from './cities';
import functions from './function';
import { upTo } from './heroGrowth';
import { blueprintId } from './itemSeries';

// What each stage of the campaign asks for and gives. `cities.ts` has its cities.

/** Players can't fight the last stage, as nothing comes after it. So the end of the last city is one stage earlier. */
const markOf = (stage: number): number => (stage === LAST ? 1 : stage === LAST - 1 ? LAST : stage);
export const isCityEnd = (stage: number): boolean => inCity(markOf(stage)) === STAGES;
export const isHalfWay = (stage: number): boolean => inCity(stage) === STAGES / 2;

/** The first stage after the first week. */
export const SECOND_WEEK_AT = 330;
/**
 * The power of a stage's opponents, and so the power that a player's line-up needs. The first city is easy. Later
 * stages expect all that the other modes bring.
 *
 * When steps of growth cost or bring something else, this formula has to change, too. `npm run balance` prints how
 * strong players get. A player who pays nothing has all the power that is needed on the first days, 0.75 of it on day
 * 7, 0.7 on day 14 and 0.6 at the end, and gets there on day 51.
 */
export const strengthOf = (stage: number): number => {
  const road = 700 + (410 * stage ** 2) / (stage + 16) + 0.84 * stage ** 2 + (stage / 38.6) ** 4;
  const others = (0.85 * Math.max(0, stage - STAGES)) / (stage + 60) + (0.66 * Math.max(0, stage - 5 * STAGES)) / 1000;
  // Percents multiply all that heroes have. At first they come from equipment whose four pieces grow together, later
  // above all from every tenth level, advances and stars.
  const learnt = (0.8 * Math.max(0, stage - 10)) / (stage + 40) + 9.1 * (stage / LAST) ** 3.8;
  return Math.round(road * (1 + others) * (1 + learnt));
};

/** The usual power of a line-up on a stage. Its share of `strengthOf` shrinks, as skill and patience win ever more. */
export const usualPower = (stage: number): number =>
  Math.round(strengthOf(stage) * (0.69 + 70 / (stage + 200) - 0.05 * (stage / 1000) ** 2));

/** The player's level that a stage expects. Players have that level when they get to the stage. */
export const levelFor = (stage: number): number => Math.max(1, Math.floor(2.1 * stage ** 0.58) - 3);

/**
 * Players who fight on through the first evening gain few levels. Until then the campaign expects this many levels
 * less.
 */
const EVENING_EASE = 4;
const EVENING_END = 60;
/** After that evening the difference gets one level smaller each time so many stages are won. */
const STAGES_PER_EASE = 15;
export const entryLevel = (stage: number): number => {
  const ease = EVENING_EASE - Math.floor(Math.max(0, stage - EVENING_END) / STAGES_PER_EASE);
  return Math.max(1, levelFor(stage) - Math.max(0, ease));
};

/** The stages at the borders of countries. Behind each border, idle time also brings the border's item. */
const borders: [stage: number, item: number][] = [
  [280, 101],
  [560, 102],
  [840, 302],
  [1120, 305],
];

/** A won stage brings as much as a quarter of an hour of idle time, in steps of five minutes. */
export const WIN_STEPS = 3;
/** Idle rewards for five minutes. */
export const idleOf = (stage: number): string => {
  const rise = (first: number, every: number) => first + Math.floor(stage / every);
  const more = borders.filter(([border]) => stage > border);
  return [
    some({ copper: 300 + stage * 10 }),
    some({ hero_exp: 40 + stage * 2 + Math.round(stage ** 2 / 160) }),
    some({ lord_exp: rise(20, 3) }),
    some({ trainingPill: rise(1, 80) }),
    some({ refiningStone: rise(1, 120) }),
    ...more.map(([border, item]) => `[item:${item}:${1 + Math.floor((stage - border) / 280)}]`),
  ].join(';');
};

/** The stage of equipment in a city. There are ten, each for three cities. */
export const tierOf = (city: number): number => Math.ceil(city / 3);

/** Some of each garden herb. In the first cities, that is enough to train heroes until the garden opens. */
const herbs = (city: number): string => [201, 202, 203, 204].map((id) => `[item:${id}:${4 * (3 + city)}]`).join(';');

/**
 * Pages for formations in a city's last chest. Formations open soon after the first city, and its pages are enough for
 * the first seven steps at once.
 */
export const pagesOf = (city: number): number => (city === 1 ? 28 : 5 + city * 2);

/** From this city on, chests on the map bring sets of equipment. */
const SETS_FROM = 13;

/** Contents of the chests on the map, on every fifth stage of a city. The map shows the first item of each. */
const chests: ((city: number) => string)[] = [
  (city) => `${some({ normalToken: 3 + Math.floor(city / 3), bodyTonic: 10 + city * 5 })};${herbs(city)}`,
  (city) => some({ advancePill: 10 + city * 5, bodyTonic: 10 + city * 5 }),
  (city) => `[item:${42000 + tierOf(city)}:4]`,
  (city) => `${some({ gold: 100 + city * 10 })};${herbs(city)}`,
  (city) => some({ starStone: 20 + city * 8, starIron: 5 + city }),
  (city) => some({ advancePill: 10 + city * 5, gemChest: 1 }),
  (city) => (city < SETS_FROM ? `[item:${42000 + tierOf(city)}:4]` : `[item:${42100 + tierOf(city)}:4]`),
  (city) => some({ highToken: 1 + Math.floor(city / 6), formationPage: pagesOf(city) }),
];
/** The first city's last chest also has the blueprints of a first set and iron for it, as the forge has just opened. */
const firstSet = `;${[1, 2, 3, 4].map((slot) => `[item:${blueprintId(6, 1, slot)}:1]`).join(';')};${some({ iron: 400 })}`;
export const chestOf = (stage: number): string =>
  markOf(stage) % 5
    ? ''
    : chests[inCity(markOf(stage)) / 5 - 1](cityOf(stage)) + (markOf(stage) === STAGES ? firstSet : '');

/** Heroes who join the player on the campaign. None has a lower grade than the one before. */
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

/**
 * The stage of the equipment that a city's reward brings. Once players have sets from the chests, it is one stage
 * ahead, so that every piece is better than what the heroes wear.
 */
const rewardTier = (city: number): number => Math.min(tierOf(cityOf(LAST)), tierOf(city) + Number(city >= SETS_FROM));

/** Rewards in the middle and at the end of a city without a new hero. They take turns. */
const gifts: ((city: number) => string)[] = [
  () => some({ highToken: 2 }),
  (city) => `[item:${42100 + rewardTier(city)}:${city < 10 ? 1 : 2}]`,
  (city) => some({ advancePill: 20 + city * 5 }),
];
/** The stage that opens the fifth place of the line-up. The lesson about that place begins with a reward. */
const FIFTH_PLACE = 15;
export const cityRewardOf = (stage: number): string => {
  const mark = markOf(stage);
  if (stage === FIFTH_PLACE) return some({ advancePill: 5 });
  if (companions[mark]) return `[hero:${companions[mark]}:1]`;
  return mark % (STAGES / 2) ? '' : gifts[(mark / (STAGES / 2)) % gifts.length](cityOf(stage));
};

/** The function that each stage opens. Where it opens several, this is the one that the game announces. */
export const openings: Record<number, number> = Object.fromEntries(
  functions.rows
    .filter(({ win_type, condition }) => win_type && /^3_\d+$/.test(String(condition)))
    .map(({ id, condition }) => [Number(String(condition).slice(2)), Number(id)]),
);

export const stages = upTo(LAST);
