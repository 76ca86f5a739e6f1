import type { PictureOf } from '../art/pictures';
import { wayTo } from './function';

// The deeds that tasks count. The server counts them by these numbers. The client only knows the campaign's number.

export const deeds = {
  login: 1,
  quickIdle: 2,
  recruit: 3,
  strengthen: 4,
  levelHero: 5,
  arena: 6,
  dungeon: 7,
  boss: 8,
  tower: 9,
  boat: 10,
  garden: 11,
  mine: 12,
  gift: 13,
  shop: 14,
  siege: 15,
  gauntlet: 16,
  realm: 17,
  spendGold: 18,
  country: 19,
  chat: 20,
  /** Goals that a player reaches, instead of doing them a number of times. */
  lordLevel: 21,
  heroes: 22,
  power: 23,
  towerFloor: 24,
  stage: 25,
  /** A fight in the current event with fights: on the hill, at the beach, or against the beast. */
  contest: 26,
  /** Eggs, cards, wishes and wheels. */
  luck: 27,
} as const;
export type Deed = keyof typeof deeds;

/**
 * The way to the place of a deed. Idle rewards lie in a chest on the main screen, all others where their function is.
 */
export const wayOf = (deed: Deed, fun: number): string => (deed === 'quickIdle' ? '2,106,0' : wayTo(fun));

/** No task asks for a contest: a game server's first day has none. */
const looks: Record<Exclude<Deed, 'contest'>, PictureOf> = {
  login: ['calendar', 'orange'],
  quickIdle: ['hourglass', 'gold'],
  recruit: ['scroll-unfurled', 'blue'],
  strengthen: ['anvil', 'silver'],
  levelHero: ['upgrade', 'purple'],
  arena: ['crossed-swords', 'red'],
  dungeon: ['dungeon-gate', 'wood'],
  boss: ['dragon-head', 'red'],
  tower: ['white-tower', 'blue'],
  boat: ['galleon', 'wood'],
  garden: ['herbs-bundle', 'green'],
  mine: ['mining', 'silver'],
  gift: ['present', 'pink'],
  shop: ['swap-bag', 'orange'],
  siege: ['siege-tower', 'wood'],
  gauntlet: ['mounted-knight', 'orange'],
  realm: ['primitive-torch', 'orange'],
  spendGold: ['coins', 'gold'],
  country: ['flying-flag', 'blue'],
  chat: ['conversation', 'blue'],
  lordLevel: ['king', 'gold'],
  heroes: ['rank-3', 'purple'],
  power: ['mailed-fist', 'red'],
  towerFloor: ['castle', 'purple'],
  stage: ['flying-flag', 'red'],
  luck: ['clover', 'green'],
};
export const pictureOf = (deed: Deed): string => `deed_${deed}`;
export const deedPictures = Object.fromEntries(
  Object.entries(looks).map(([deed, look]) => [pictureOf(deed as Deed), look]),
);
